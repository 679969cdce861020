// The server dies with 4,000 players in the world. From the moment when it listens again: how long until all
// are back, each with its whole character from the database? Target: 3 s. Fewer processes of players would be
// slower than the server.
#include "LiveServer.h"

int main() {
    constexpr int players = 4000, framesASecond = 5;
    LiveServer server;
    Recruits{.count = players, .where = Recruits::Where::AllMaps, .level = 300, .full = true}.Enlist(
        server.database.settings);
    server.Start();
    server.Send({.count = players, .comeInOneFrame = 50, .framesASecond = framesASecond}, 6);
    if (!server.Wait(120, [&] { return server.deeds->playing >= players; })) {
        std::printf("only %d of %d players came\n", server.deeds->playing.load(), players);
        return 1;
    }
    server.Play(15);  // until the bots know their ways: each is found once, and that costs more than coming back
    server.Kill();
    server.Wait(30, [&] { return server.deeds->playing == 0; });  // they have noticed
    const double ready = server.Start();
    server.measures->frames.Clear();
    server.measures->work.Clear();
    const auto start = Clock::now();
    const double cpu = server.Cpu(), crowds = server.CrowdCpu();
    server.Wait(120, [&] { return server.deeds->playing >= players; });
    const double seconds = std::chrono::duration<double>(Clock::now() - start).count();
    std::printf(
        "the server was ready again after %.2f s; %lu refusals; 99 %% of the ticks took at most %.1f ms, and %.1f ms "
        "of a core; all cores worked %.1f s for the server and %.1f s for the players; %s\n",
        ready, server.deeds->refused.load(), server.measures->frames.Part(0.99), server.measures->work.Part(0.99),
        server.Cpu() - cpu, server.CrowdCpu() - crowds, LiveServer::Load().c_str());
    std::printf(
        "comeback: %d of %d players are back after %.1f s, target 3; the bots make %d frames a second, a real client "
        "20\n",
        server.deeds->playing.load(), players, seconds, framesASecond);
    return server.deeds->playing < players || seconds > 3;
}
