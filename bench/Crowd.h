#pragma once
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/PredictedMove.h"
#include "engine/net/Templates.h"
#include "engine/net/link/Link.h"
#include <chrono>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <list>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

// Real clients over the real link, in processes of their own, each with its own copy of what it sees.
using Clock = std::chrono::steady_clock;
using namespace std::chrono_literals;

class Stroller : public PredictedMove {  // around a small square, for ever
public:
    MoveData BuildMoveData() override {
        constexpr std::array<MoveData, 4> Ways{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
        return Ways[_tick++ / 40 % 4];
    }
    void Simulate(const MoveData& input, float seconds) override {
        Owner().SetPosition(Position() + input.Direction() * (3.3f * seconds));
    }

private:
    int _tick = ObjectId() * 7;
};

// A process that ends with this one. Fork before there are threads.
template <class Work> pid_t Child(Work&& work) {
    std::fflush(stdout);  // or the child says it again
    const pid_t child = fork();
    if (child) return child;
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    work();
    std::fflush(stdout);
    _exit(0);
}
inline void EndChild(pid_t child) {
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
}

inline double CpuSeconds() {  // of this process
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    return used.ru_utime.tv_sec + used.ru_stime.tv_sec + (used.ru_utime.tv_usec + used.ru_stime.tv_usec) * 1e-6;
}

template <class Step> void TickUntil(Clock::time_point end, Step&& step) {
    for (auto due = Clock::now(); Clock::now() < end; std::this_thread::sleep_until(due += 50ms)) step();
}

inline void Stroll(uint16_t port, int count) {
    struct Player {
        World world{World::Role::Client, 1};
    };
    std::list<Player> players;
    TickUntil(Clock::time_point::max(), [&] {
        for (int i = 0; i < 20 && int(players.size()) < count; ++i)
            NetworkClient::Of(players.emplace_back().world).Connect(ConnectLink({"127.0.0.1", port}));
        for (Player& player : players) NetworkClient::Of(player.world).Frame(TickLength);
    });
}

inline void RegisterStroller() {
    Templates::Register("Stroller", [](Object& object) { object.Add<Stroller>(); });
}

// A server where everybody who comes strolls in a place of his own, with some 20 others in view.
class StrollingServer {
public:
    explicit StrollingServer(std::unique_ptr<ServerTransport> transport) : world(World::Role::Server, 1) {
        network.Start(std::move(transport));
        network.OnConnection.Listen(&_ears, [this](Connection* connection, bool came) {
            if (!came) return void(--players);
            network.Authenticate(*connection);
            const World::Use use(world);
            const int place = players++;
            network.Spawn(
                Templates::Create(world, "Stroller", {place % 32 * 8.7f, static_cast<float>(place / 32) * 8.7f}),
                connection);
        });
    }
    World world;
    NetworkServer& network = NetworkServer::Of(world);
    int players = 0;

private:
    Tracked _ears;
};
