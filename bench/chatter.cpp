// 4,000 players walk about and talk on the real server over the real link: 20 lines a second to everybody, and busy
// ones to those near by. Target: no tick over 50 ms, and every line is heard by all.
#include "LiveServer.h"

int main(int count, char** words) {
    const bool full = count > 1 && std::string(words[1]) == "--full";
    constexpr int players = 4000;
    LiveServer server;
    Recruits{.count = players, .where = Recruits::Where::AllMaps, .level = 300}.Enlist(server.database.settings);
    server.Start();
    server.Send({.count = players, .comeInOneFrame = 10, .each = {.habit = &Habit::Chat}}, 4);
    const bool came = server.Wait(90, [&] { return server.deeds->playing >= players; });
    server.Play(3);

    const double seconds = full ? 600 : 30;
    server.measures->Clear();
    const double before = server.Cpu();
    const uint64_t said = server.deeds->said, heard = server.deeds->heard;
    server.Play(seconds);
    const double cores = (server.Cpu() - before) / seconds;
    const auto lines = static_cast<double>(server.deeds->said - said),
               ears = static_cast<double>(server.deeds->heard - heard) / lines;
    const FrameTimes &frames = server.measures->frames, &work = server.measures->work;
    std::printf(
        "ticks: %u of %.0f; half took %.1f ms, 99.9 %% %.1f; of a core: half %.1f, 99.9 %% %.1f; %.1f cores; %s\n",
        frames.Count(), seconds * 20, frames.Part(0.5), frames.Part(0.999), work.Part(0.5), work.Part(0.999), cores,
        LiveServer::Load().c_str());
    std::printf("%s", server.LateTicks().c_str());
    std::printf(
        "chatter: %lu late ticks, target 0, at %.1f lines a second to everybody, each heard by %.0f of %d; %s\n",
        server.measures->Late(), lines / seconds, ears, players, server.OfAllTicks().c_str());
    return !came || server.measures->Late() || lines < 18 * seconds || ears < 0.98 * players;
}
