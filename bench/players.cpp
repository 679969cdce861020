// 4,000 players do on all maps what players do, on the real server over the real link; all are saved once on the way.
// Target: at most 0.1 % of the ticks over 50 ms, and at most 2 cores.
#include "Populace.h"

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    constexpr int players = 4000;
    LiveServer server;
    Populace populace(server, players);
    server.Start();
    const auto start = Clock::now();
    const bool came = populace.Come(players);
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
