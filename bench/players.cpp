// 4,000 players do on all maps what players do, on the real server over the real link; all are saved once on the way.
// Target: at most 0.1 % of the ticks that the machine left alone over 50 ms, and at most 1.2 cores. --full: for an
// hour, in which memory, log and ticks of the last ten minutes must be as in the first. The bots are asked for 10
// frames a second; a real client makes 20, which costs the server more.
#include "Populace.h"

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    constexpr int players = 4000;
    LiveServer server;
    Populace populace(server, players, 10);  // more frames of so many bots would leave the server no core
    server.Start();
    const auto start = Clock::now();
    const bool came = populace.Come(players, full ? 600 : 90);
    std::printf("%d of %d players are in the world after %.1f s\n", server.deeds->playing.load(), players,
        std::chrono::duration<double>(Clock::now() - start).count());
    std::fflush(stdout);
    server.Play(3);

    const double seconds = full ? 600 : 30;
    server.measures->savesInFrame = std::max(1, static_cast<int>(players / (seconds * 20) * 1.25));
    const FrameTimes &frames = server.measures->frames, &work = server.measures->work;
    const std::filesystem::path log = server.folder.path / "server.log";
    struct Stretch {
        double megabytes, logged, tick, late, lateOfAll, cores;
    };
    std::vector<Stretch> stretches;
    const double crowd = server.CrowdCpu();
    const uint64_t botFrames = server.deeds->frames;
    for (int i = 0; i < (full ? 6 : 1); ++i) {
        server.measures->Clear();
        const double before = server.Cpu();
        const auto lines = std::filesystem::file_size(log);
        server.Play(seconds);
        stretches.push_back({server.Megabytes(), static_cast<double>(std::filesystem::file_size(log) - lines) / 1000,
            work.Part(0.5), 100 * server.measures->LatePart(), server.measures->LatePartOfAll(),
            (server.Cpu() - before) / seconds});
        const Stretch& now = stretches.back();
        std::printf(
            "ticks: %u of %.0f, %.3f %% late (%.3f %% with those while the machine looked after its memory); half took "
            "%.1f ms, 95 %% at most %.1f, 99.9 %% %.1f; of a core: half %.1f, 95 %% %.1f, 99.9 %% %.1f; %.2f cores, "
            "%.0f MB, %.0f KB of log\n%s",
            frames.Count(), seconds * 20, now.late, 100 * now.lateOfAll, frames.Part(0.5), frames.Part(0.95),
            frames.Part(0.999), now.tick, work.Part(0.95), work.Part(0.999), now.cores, now.megabytes, now.logged,
            server.LateTicks().c_str());
        std::fflush(stdout);
    }
    const double played = seconds * static_cast<double>(stretches.size());
    const double framesASecond = static_cast<double>(server.deeds->frames - botFrames) / played / players;
    std::printf(
        "%d in the world at the end, %d saved; %lu warps, %lu deaths, %lu links lost; the bots took %.1f cores; %s\n",
        server.deeds->playing.load(), server.measures->saved.load(), server.deeds->warps.load(),
        server.deeds->deaths.load(), server.deeds->lost.load(), (server.CrowdCpu() - crowd) / played,
        LiveServer::Load().c_str());
    const Deeds& deeds = *server.deeds;
    std::printf(
        "since they came: %lu blows, %lu skills, %lu gathered, %lu crafted, %lu things worked on, %lu asked of the "
        "market, %lu bags, %lu lines to all\n",
        deeds.attacks.load(), deeds.casts.load(), deeds.gathered.load(), deeds.crafted.load(), deeds.worked.load(),
        deeds.traded.load(), deeds.looted.load(), deeds.said.load());
    const bool lazy = !deeds.attacks || !deeds.casts || !deeds.gathered || !deeds.crafted || !deeds.worked ||
                      !deeds.traded || !deeds.looted || !deeds.said;
    const Stretch &first = stretches.front(), &last = stretches.back();
    const double late = std::ranges::max(stretches, {}, &Stretch::late).late,
                 cores = std::ranges::max(stretches, {}, &Stretch::cores).cores;
    const bool grew =
        last.megabytes > 1.1 * first.megabytes || last.logged > 1.1 * first.logged + 10 || last.tick > 1.1 * first.tick;
    std::printf(
        "players: %d with %.2f %% of the ticks over 50 ms, target 0.1, on %.2f cores, target 1.2; %s; the bots made "
        "%.1f frames a second, a real client makes 20%s\n",
        server.deeds->playing.load(), late, cores,
        LiveServer::OfAllTicks(std::ranges::max(stretches, {}, &Stretch::lateOfAll).lateOfAll).c_str(), framesASecond,
        grew ? "; memory, log or ticks were not at the end as at the beginning" : "");
    return !came || lazy || late > 0.1 || cores > 1.2 || grew || server.measures->saved < players;
}
