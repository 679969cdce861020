// Log-ins a second, from the opening of a real link to the list of characters, of 2,000 players who come at once
// (--full: 10,000). Target: 2,000. Also how soon an empty server with all maps is ready and what it takes.
#include "LiveServer.h"

int main(int count, char** words) {
    const int players = count > 1 && std::string(words[1]) == "--full" ? 10000 : 2000;
    LiveServer server;
    Recruits{.count = players}.Enlist(server.database.settings);
    const double ready = server.Start();
    std::this_thread::sleep_for(2s);
    const double before = server.Cpu();
    std::this_thread::sleep_for(3s);
    std::printf(
        "fully loaded after %.2f s, its maps already read; an idle server takes %.0f MB and %.1f %% of a core\n", ready,
        server.Megabytes(), (server.Cpu() - before) / 3 * 100);

    server.measures->frames.Clear();
    const double cpu = server.Cpu();
    const auto start = Clock::now();
    server.Send({.count = players, .comeInOneFrame = 50, .each = {.onlyLists = true}}, 4);
    server.Wait(60, [&] { return server.deeds->listed >= players; });
    const double seconds = std::chrono::duration<double>(Clock::now() - start).count();
    std::printf(
        "%d of %d players have their list after %.1f s; 99 %% of the ticks took at most %.1f ms; all cores worked %.1f "
        "s for the server and %.1f s for the players; %s\n",
        server.deeds->listed.load(), players, seconds, server.measures->frames.Part(0.99), server.Cpu() - cpu,
        server.CrowdCpu(), LiveServer::Load().c_str());
    const double rate = server.deeds->listed / seconds;
    std::printf("logins: %.0f a second to the character list, target 2000\n", rate);
    return rate < 2000;
}
