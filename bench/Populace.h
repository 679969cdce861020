#pragma once
#include "LiveServer.h"

// Players who do on all maps what players do: they walk, hunt alone and in parties, cast, gather, craft, better and
// store their things, trade and talk. However many there are, as large a part of them does each.
class Populace {
public:
    // Before the server starts. `most`: so many can come. `frames`: each bot makes so many in a second.
    Populace(LiveServer& server, int most, int frames = 20) : _server(server), _most(most), _frames(frames) {
        const DatabaseSettings& database = server.database.settings;
        // Who craft, better and trade are in town.
        Recruits{.count = Of(500, most), .rich = true}.Enlist(database);
        // Who gather.
        Recruits{.count = Of(600, most), .where = Recruits::Where::AllMaps, .level = 300, .tools = true, .geared = true}
            .Enlist(database);
        // Naked ones die, and crowd the town.
        Recruits{.count = most, .where = Recruits::Where::AllMaps, .level = 300, .geared = true}.Enlist(database);
        int first = 0;
        for (const Part& part : Parts) {
            const int end = first + part.of4000;
            if (part.beside) Recruits::MoveTo(part.beside, database, Of(first, most), Of(end, most) - Of(first, most));
            first = end;
        }
    }

    // Lets more come until so many play. False: not all came in time.
    bool Come(int players, double seconds = 90) {
        Ways::OfProcess().FindAll();  // or each crowd's process would look for them while the server is measured
        int first = 0;
        for (const Part& part : Parts) {
            const int end = first + part.of4000, here = Of(first, _most) + Of(end, _came) - Of(first, _came),
                      all = Of(first, _most) + Of(end, players) - Of(first, players);
            _server.Send(
                {
                    .first = here,
                    .count = all - here,
                    .comeInOneFrame = 5,
                    .framesASecond = _frames,
                    .each = {.habit = part.habit},
                },
                1 + (all - here) / MostInAProcess);
            first = end;
        }
        _came = players;
        return _server.Wait(seconds, [&] { return _server.deeds->playing >= players; });
    }

private:
    struct Part {
        int of4000;
        const Habit* habit;
        const char* beside;  // whom in town they begin beside
    };
    static constexpr std::array<Part, 9> Parts{{
        {100, &Habit::Craft, "Weaponsmithing"},
        {100, &Habit::Tinker, "Weaponsmithing"},
        {100, &Habit::Tinker, "StorageNpc"},
        {200, &Habit::Trade, nullptr},
        {100, &Habit::Craft, nullptr},
        {900, &Habit::Hunt, nullptr},
        {700, &Habit::Party, nullptr},
        {300, &Habit::Chat, nullptr},
        {1500, &Habit::Walk, nullptr},
    }};
    static constexpr int MostInAProcess = 250;  // a process has one thread, and more bots would be too slow in it
    static int Of(int of4000, int players) { return of4000 * players / 4000; }

    LiveServer& _server;
    const int _most, _frames;
    int _came = 0;
};
