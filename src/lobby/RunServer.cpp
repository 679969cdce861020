#include "lobby/RunServer.h"
#include "engine/base/LargePages.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/link/Link.h"
#include "lobby/ServerScene.h"
#include "lobby/ServerSettings.h"
#include "lobby/ServerStatus.h"
#include "player/PlayerLoading.h"
#include "social/guild/GuildSystem.h"
#include "social/market/GameMarketController.h"
#include "world/GameTemplates.h"
#include "world/TestAids.h"
#include "world/castle/CastleController.h"
#include "world/events/RedDragonInvasionController.h"
#include "world/instances/CaveInstance.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/maps/Maps.h"
#include "world/spawning/MonsterSpawnPointsManager.h"
#include <csignal>
#include <cstdio>
#include <fstream>
#include <future>
#include <spdlog/async.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>
#include <sys/resource.h>
#include <thread>
#include <unistd.h>

namespace {
volatile std::sig_atomic_t askedToEnd = 0;

// Starts one frame for each tick. After a long frame the next ones follow without a pause until the lost time is made
// up for, but at most four ticks of it.
class Pace {
public:
    void Wait() {
        _next = std::max(_next + Length, Clock::now() - 4 * Length);
        std::this_thread::sleep_until(_next);
    }

private:
    using Clock = std::chrono::steady_clock;
    static constexpr auto Length =
        std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(TickLength));
    Clock::time_point _next = Clock::now();
};

void OpenWorld(World& world) {
    world.Create("Guilds", [](Object& object) { object.Add<GuildSystem>(); });
    world.Create("Market", [](Object& object) { object.Add<GameMarketController>(); });
    world.Of<Maps>().Open(world);
    PopulateMaps(world);
    CastleController::Open(world);
    world.Create("Events", [](Object& object) {
        object.Add<CavesController>();
        object.Add<DarkDimensionInstanceController>();
        object.Add<RedDragonInvasionController>();
    });
}

int Run(const std::function<void(double seconds)>& onFrame, const std::filesystem::path& aids) {
    UseLargePages(true);  // for those who come back after a restart
    World world(World::Role::Server);
    const World::Use use(world);
    RegisterGameTemplates();
    ServerSettings::Initialize();
    const GameConfig& settings = ServerSettings::Instance()->Settings.Game;
    std::filesystem::create_directories(settings.DataFolder);
    ServerController& host = MakeServerScene(
        world,
        [&](World& opened) {
            OpenWorld(opened);
            if (!aids.empty()) opened.Create("Test aids", [&](Object& object) { object.Add<TestAids>(aids); });
        },
        ServerCreatePlayer);
    Log::Info("Start Server");

    NetworkServer& server = NetworkServer::Of(world);
    try {
        server.Start(ListenLink({
            .address = settings.Address,
            .port = settings.Port,
            .key = std::filesystem::path(settings.DataFolder) / "server.key",
        }));
    } catch (const std::exception& error) {
        Log::Error("The server cannot start: {}", error.what());
        Log::Deliver();  // the log's subscribers write the files; they must have the error before the program ends
        return 1;
    }
    ServerStatus status(settings.StatusPort);
    if (settings.TickPriority && setpriority(PRIO_PROCESS, 0, settings.TickPriority))  // of this thread alone
        Log::Warning("The priority {} is refused; the server runs with the usual one.", settings.TickPriority);
    // Linux may share the processor among sessions before it looks at processes. A server in a session of its own, as a
    // service has, must set the priority of that session too. A terminal's session belongs to others as well.
    if (settings.TickPriority && getsid(0) == getpid()) std::ofstream("/proc/self/autogroup") << settings.TickPriority;

    std::size_t characters = 0;
    uint32_t frame = 0;
    std::chrono::steady_clock::duration took{};  // how long the last Frame() took
    for (Pace pace; !host.HasEnded(); pace.Wait()) {
        const auto start = std::chrono::steady_clock::now();
        if (askedToEnd) host.Quit();
        // After a restart thousands log in at once: answers of the database get all the time that the last frame left
        // of its tick.
        MySqlDataContext::Instance().Deliver(std::chrono::milliseconds(35) - took);
        const auto begin = std::chrono::steady_clock::now();
        server.Frame();  // runs the world and sends what has changed
        took = std::chrono::steady_clock::now() - begin;
        if (frame++ % 20 == 0) characters = Lobby::Current().Characters();  // thousands are counted once a second
        if (frame == 60 * 20) UseLargePages(false);                         // after a minute
        status.Show(host.IsLoading, characters);
        if (onFrame) onFrame(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    server.Stop();
    Log::Deliver();          // the last lines, too
    if (host.HasFailed()) {  // a database that hangs could hold us for another minute
        std::signal(SIGALRM, [](int) { std::_Exit(1); });
        alarm(10);
    }
    return host.HasFailed();
}
}

// Writes console lines on a thread of its own: the console may be a pipe that nobody reads for a while, or a file on a
// disk that hangs. The oldest waiting lines are then dropped, so that the game never stops for them. The program's end
// waits for the last lines, but only for some seconds.
class ConsoleAside {
public:
    ConsoleAside() {
        spdlog::set_default_logger(std::make_shared<spdlog::async_logger>(
            "", _console, _writer, spdlog::async_overflow_policy::overrun_oldest));
    }
    int End(int code) {
        spdlog::set_default_logger(std::make_shared<spdlog::logger>("", _console));
        std::promise<void> written;
        const std::future<void> all = written.get_future();
        std::thread([writer = std::move(_writer), written = std::move(written)]() mutable {
            writer.reset();
            written.set_value();
        }).detach();
        if (all.wait_for(std::chrono::seconds(5)) == std::future_status::timeout) std::_Exit(code);
        return code;
    }

private:
    std::shared_ptr<spdlog::sinks::stdout_color_sink_mt> _console =
        std::make_shared<spdlog::sinks::stdout_color_sink_mt>();
    std::shared_ptr<spdlog::details::thread_pool> _writer = std::make_shared<spdlog::details::thread_pool>(8192, 1);
};

int RunServer(const std::function<void(double seconds)>& onFrame, const std::filesystem::path& aids) {
    ConsoleAside console;
    for (const int each : {SIGTERM, SIGINT, SIGHUP}) std::signal(each, [](int) { askedToEnd = 1; });
    std::signal(SIGPIPE, SIG_IGN);
    try {
        return console.End(Run(onFrame, aids));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The server does not start: %s\n", error.what());
        return console.End(1);
    }
}
