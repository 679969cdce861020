#pragma once
#include "LiveServer.h"
#include "Received.h"

// 500 players in one view, where all see all, with one habit. Target: 95 % of the ticks take at most so many
// milliseconds, and at most so many KB/s come to each, all headers counted.
struct OneViewTarget {
    double milliseconds, kilobytes;
};
inline int MeasureOneView(
    const std::string& name, OneViewTarget target, const Habit& habit, Recruits recruits, bool full,
    const std::function<void()>& everyFrame = [] {}) {
    constexpr int Players = 500;
    LiveServer server;
    const Shared<std::atomic<uint64_t>> bytes;
    receivedBytes = bytes.all;  // the server's process counts as well, apart from the crowds'
    recruits.count = Players;
    recruits.where = Recruits::Where::OneView;
    recruits.level = 300;
    recruits.fight = true;
    recruits.Enlist(server.database.settings);
    server.everyFrame = everyFrame;
    server.Start([] { receivedBytes = nullptr; });
    // Each process must keep up: who answers late is sent things again.
    server.Send({.count = Players, .comeInOneFrame = 2, .framesASecond = 5, .each = {.habit = &habit}}, 6);
    if (!server.Wait(120, [&] { return server.deeds->playing >= Players; })) {
        std::printf("only %d of %d players came\n", server.deeds->playing.load(), Players);
        return 1;
    }
    server.Play(16);  // who comes is protected for a while

    const double seconds = full ? 120 : 20;
    server.measures->Clear();
    const uint64_t received = *bytes, blows = server.deeds->attacks, casts = server.deeds->casts;
    const double before = server.Cpu(), crowd = server.CrowdCpu();
    server.Play(seconds);
    const double each = static_cast<double>(*bytes - received) / seconds / Players / 1000;
    const FrameTimes &frames = server.measures->frames, &work = server.measures->work;
    std::printf(
        "%d in the world, %zu objects in a view; %.0f blows and %.0f skills a second, %lu deaths, %lu links lost; "
        "server %.1f cores and %.0f MB, bots %.1f cores; %s\n",
        server.deeds->playing.load(), server.deeds->seen.load(),
        static_cast<double>(server.deeds->attacks - blows) / seconds,
        static_cast<double>(server.deeds->casts - casts) / seconds, server.deeds->deaths.load(),
        server.deeds->lost.load(), (server.Cpu() - before) / seconds, server.Megabytes(),
        (server.CrowdCpu() - crowd) / seconds, LiveServer::Load().c_str());
    std::printf("ticks: %u of %.0f; half took %.1f ms, 99 %% %.1f; of a core: half %.1f, 95 %% %.1f\n", frames.Count(),
        seconds * 20, frames.Part(0.5), frames.Part(0.99), work.Part(0.5), work.Part(0.95));
    std::printf("%s: 95 %% of the ticks took at most %.1f ms, target %.0f; %.1f KB/s to each, target %.0f\n",
        name.c_str(), frames.Part(0.95), target.milliseconds, each, target.kilobytes);
    return frames.Part(0.95) > target.milliseconds || each > target.kilobytes;
}
