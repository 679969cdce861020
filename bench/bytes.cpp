// What comes to a player who sees some 20 others walk, with all headers. Target: 3.5 KB/s.
#include "LiveServer.h"
#include "Received.h"

int main(int count, char** words) {
    const double seconds = count > 1 && std::string(words[1]) == "--full" ? 300 : 30;
    constexpr int Players = 21;
    LiveServer server;
    const Shared<std::atomic<uint64_t>> bytes;
    // Set before the forks, so that the crowd's process inherits it; the count itself lies in
    // shared memory, where this process can read it.
    receivedBytes = bytes.all;
    Recruits{.count = Players, .where = Recruits::Where::OneView, .level = 300}.Enlist(server.database.settings);
    // Clears only the copy in the server's process, or what the bots send would count too.
    server.Start([] { receivedBytes = nullptr; });
    server.Send({.count = Players, .each = {.habit = &Habit::Pace}}, 1);
    if (!server.Wait(30, [&] { return server.deeds->playing >= Players; })) {
        std::printf("only %d of %d players came\n", server.deeds->playing.load(), Players);
        return 1;
    }
    server.Play(3);
    const uint64_t received = *bytes;
    server.Play(seconds);
    // For example, 2,205,000 bytes in 30 s are 3.5 KB/s for each of the 21.
    const double each = static_cast<double>(*bytes - received) / seconds / Players / 1000;
    std::printf("bytes: %.2f KB/s to each with %d others who walk in view, target 3.5\n", each, Players - 1);
    return each > 3.5;
}
