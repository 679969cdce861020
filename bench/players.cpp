// 4,000 players do on all maps what players do: they walk, hunt alone and in parties, cast, gather, craft, better and
// store their things, trade and talk, on the real server over the real link; all are saved once on the way. Target: at
// most 0.1 % of the ticks over 50 ms, and at most 2 cores.
#include "LiveServer.h"

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    constexpr int players = 4000;
    LiveServer server;
    // Who craft, better and trade are in town.
    Recruits{.count = 500, .rich = true}.Enlist(server.database.settings);
    // Who gather.
    Recruits{.count = 600, .where = Recruits::Where::AllMaps, .level = 300, .tools = true, .geared = true}.Enlist(
        server.database.settings);
    // Naked ones die, and crowd the town.
    Recruits{.count = players, .where = Recruits::Where::AllMaps, .level = 300, .geared = true}.Enlist(
        server.database.settings);
    Recruits::MoveTo("Weaponsmithing", server.database.settings, 0, 200);
    Recruits::MoveTo("StorageNpc", server.database.settings, 200, 100);
    server.Start();
    int first = 0;
    const auto send = [&](int many, const Habit& habit) {
        server.Send(
            {
                .first = std::exchange(first, first + many),
                .count = many,
                .comeInOneFrame = 5,
                .each = {.habit = &habit},
            },
            1);
    };
    send(100, Habit::Craft);
    send(200, Habit::Tinker);
    send(200, Habit::Trade);
    send(100, Habit::Craft);
    send(900, Habit::Hunt);
    send(700, Habit::Party);
    send(300, Habit::Chat);
    send(players - first, Habit::Walk);
    const auto start = Clock::now();
    const bool came = server.Wait(90, [&] { return server.deeds->playing >= players; });
    std::printf("%d of %d players are in the world after %.1f s\n", server.deeds->playing.load(), players,
        std::chrono::duration<double>(Clock::now() - start).count());
    server.Play(3);

    const double seconds = full ? 600 : 30;
    server.measures->Clear();
    const double before = server.Cpu(), crowd = server.CrowdCpu();
    server.measures->savesInFrame = std::max(1, static_cast<int>(players / (seconds * 20) * 1.25));
    server.Play(seconds);
    const double cores = (server.Cpu() - before) / seconds;
    const FrameTimes &frames = server.measures->frames, &work = server.measures->work;
    std::printf(
        "%d in the world at the end, %d saved; %lu warps, %lu deaths, %lu links "
        "lost; %.0f MB; the bots took %.1f cores; %s\n",
        server.deeds->playing.load(), server.measures->saved.load(), server.deeds->warps.load(),
        server.deeds->deaths.load(), server.deeds->lost.load(), server.Megabytes(),
        (server.CrowdCpu() - crowd) / seconds, LiveServer::Load().c_str());
    const Deeds& deeds = *server.deeds;
    std::printf(
        "since they came: %lu blows, %lu skills, %lu gathered, %lu crafted, %lu things worked on, %lu asked of the "
        "market, %lu bags, %lu lines to all\n",
        deeds.attacks.load(), deeds.casts.load(), deeds.gathered.load(), deeds.crafted.load(), deeds.worked.load(),
        deeds.traded.load(), deeds.looted.load(), deeds.said.load());
    const bool lazy = !deeds.attacks || !deeds.casts || !deeds.gathered || !deeds.crafted || !deeds.worked ||
                      !deeds.traded || !deeds.looted || !deeds.said;
    std::printf(
        "ticks: %u of %.0f; half took %.1f ms, 95 %% at most %.1f, 99.9 %% %.1f; of a "
        "core: half %.1f, 95 %% %.1f, 99.9 %% %.1f\n",
        frames.Count(), seconds * 20, frames.Part(0.5), frames.Part(0.95), frames.Part(0.999), work.Part(0.5),
        work.Part(0.95), work.Part(0.999));
    const double late = 100 * server.measures->LatePart();
    std::printf("%s", server.LateTicks().c_str());
    std::printf(
        "players: %d with %.2f %% of the ticks over 50 ms, target 0.1 (%.2f %% of all, also while the machine looked "
        "after its memory), on %.1f cores, target 2\n",
        server.deeds->playing.load(), late, 100.0 * frames.Count(50) / frames.Count(), cores);
    return !came || lazy || late > 0.1 || cores > 2 || server.measures->saved < players;
}
