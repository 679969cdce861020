// Newcomers hunt, loot, put on what they find, die and come back, while one in ten misbehaves in every way that it can
// and one in twenty forges its movement. The server must not care: nobody else loses the link, no tick is late, what is
// forged brings nothing and moves nobody. Whoever sends too much is thrown out, and comes back.
#include "LiveServer.h"

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    const int players = 425, bad = 50, forgers = 25, all = players + bad + forgers;
    LiveServer server;
    Recruits{.count = all, .where = Recruits::Where::FirstMap}.Enlist(server.database.settings);
    server.Start();
    server.Send({.count = players, .each = {.habit = &Habit::Hunt}}, 2);
    server.Send({.first = players, .count = bad, .each = {.habit = &Habit::Misbehave}}, 1);
    server.Send({.first = players + bad, .count = forgers, .each = {.habit = &Habit::Forge}}, 1);
    if (!server.Wait(60, [&] { return server.deeds->playing >= all; })) {
        std::printf("only %d of %d players came\n", server.deeds->playing.load(), all);
        return 1;
    }
    server.measures->Clear();
    server.Play(full ? 600 : 60);
    server.measures->savesInFrame = 10;
    server.Wait(10, [&] { return server.measures->saved >= all; });
    std::this_thread::sleep_for(2s);

    DbConnection connection(server.database.settings);
    const auto number = [&](const std::string& sql) {
        return Db::FromValue<int64_t>(connection.Run(sql).rows.at(0).at(0));
    };
    std::string rogues;
    for (int i = players; i < players + bad; ++i) rogues += (rogues.empty() ? "'" : ",'") + Recruits::NameOf(i) + "'";
    const int64_t stolen = number("select cast(max(Coins) as signed) from characters where Name in (" + rogues + ")");
    const int64_t best = number("select cast(max(Level) as signed) from characters"),
                  rose = number("select count(*) from characters where Level > 1 or Experience > 0");
    const Deeds& deeds = *server.deeds;
    std::printf(
        "%lu blows, %ld of the hunters earned experience, the best has level %ld; %lu bags, %lu things put on, %lu "
        "deaths; %lu forged calls, whose callers were thrown out %lu times; the richest of them has %ld coins\n",
        deeds.attacks.load(), rose, best, deeds.looted.load(), deeds.equipped.load(), deeds.deaths.load(),
        deeds.forged.load(), deeds.thrownOut.load(), stolen);
    const double late = 100 * server.measures->LatePart();
    std::printf(
        "hunt: %d of %d still play, %lu links lost, target 0; %.2f %% of the ticks over 50 ms, target 0.1; forgery "
        "moved somebody %lu times, target 0; %s\n",
        deeds.playing.load(), all, deeds.lost.load(), late, deeds.moved.load(), server.OfAllTicks().c_str());
    return deeds.lost != 0 || late > 0.1 || deeds.moved != 0 || stolen >= 1'000'000 || rose < players / 2;
}
