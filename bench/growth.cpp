// What one more player costs: the server's cores and memory with 500, 1,000, 2,000 and 4,000 players who do everything.
// Target: with 4,000 one player costs at most 1.3 times what he costs with 1,000. With --full also 6,000, with no late
// tick. Slow bots cost the server less, so they prove nothing; these make five frames a second and send their steps in
// fours, or 4,000 of them would need more than eight cores. They also slow down whatever else runs on this machine:
// beside them the same 1,000 players cost half as much again. So there are always 4,000 at least, and whoever does not
// play on the measured server plays on another one.
#include "Populace.h"
#include <optional>

namespace {
struct Elsewhere {
    LiveServer server;
    Populace populace;
    Elsewhere(int players, int frames) : populace(server, players, frames) {
        server.Start();
        populace.Come(players);
    }
};
}

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    const double seconds = full ? 60 : 8;
    constexpr int Frames = 5, Stretches = 3;
    std::vector<int> steps{500, 1000, 2000, 4000};
    if (full) steps.push_back(6000);
    LiveServer server;
    Populace populace(server, steps.back(), Frames);
    server.StartApart(2);
    std::printf("with nobody the server has %.0f MB\n", server.Megabytes());
    std::printf(
        "players  cores    MB  ms a second for one  half of the ticks  late  the bots' cores  frames a second\n");
    std::map<int, double> costs;  // of one player: milliseconds of a core in each second
    std::string wrong;
    for (const int players : steps) {
        std::optional<Elsewhere> others;
        if (players < 4000) others.emplace(4000 - players, Frames);
        if (!populace.Come(players)) wrong = "; not all came";
        server.Play(3);
        server.measures->Clear();
        const double crowd = server.CrowdCpu();
        const uint64_t made = server.deeds->frames;
        // Whatever else the machine does only makes the server slower: so the cheapest stretch counts.
        double cores = std::numeric_limits<double>::max();
        for (int i = 0; i < Stretches; ++i) {
            const double before = server.Cpu();
            server.Play(seconds);
            cores = std::min(cores, (server.Cpu() - before) / seconds);
        }
        const double all = Stretches * seconds;
        const int playing = std::max(1, server.deeds->playing.load());
        const double frames = static_cast<double>(server.deeds->frames - made) / all / playing;
        costs[players] = 1000 * cores / playing;
        std::printf("%7d  %5.2f  %4.0f  %19.3f  %14.1f ms  %4zu  %15.1f  %15.1f\n", playing, cores, server.Megabytes(),
            costs[players], server.measures->work.Part(0.5), server.measures->Late(), (server.CrowdCpu() - crowd) / all,
            frames);
        std::fflush(stdout);
        if (frames < 0.95 * Frames) wrong = "; the bots were too slow";
        else if (players > 4000 && server.measures->Late()) wrong = "; ticks were late with 6,000";
    }
    const double growth = costs[4000] / costs[1000];
    std::printf(
        "%s; %lu links lost\n%s", LiveServer::Load().c_str(), server.deeds->lost.load(), server.LateTicks().c_str());
    std::printf(
        "growth: with 4,000 one player costs %.2f times what he costs with 1,000, target 1.3, each in the cheapest of "
        "%d stretches; 4,000 bots ran at every step, on this server or another, with %d frames a second; with %d "
        "players %s%s\n",
        growth, Stretches, Frames, steps.back(), server.OfAllTicks().c_str(), wrong.c_str());
    return !wrong.empty() || growth > 1.3;
}
