#pragma once
#include "Crowd.h"
#include "Usage.h"
#include "crowd/Crowd.h"
#include "crowd/Recruits.h"
#include "engine/base/LargePages.h"
#include "lobby/Lobby.h"
#include "lobby/RunServer.h"
#include "lobby/ServerSettings.h"
#include "support/Folder.h"
#include "support/FreePort.h"
#include "support/TestDatabase.h"
#include "world/GameTemplates.h"
#include "world/maps/Maps.h"
#include <fstream>
#include <sched.h>
#include <spdlog/spdlog.h>
#include <sys/mman.h>

// Lies in memory that all processes of a measure share.
template <class T> struct Shared {
    T* const all = new (mmap(nullptr, sizeof(T), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) T;
    T* operator->() const { return all; }
    T& operator*() const { return *all; }
};

// How long the frames of a server took, in steps of 0.1 ms; the last one holds all that took longer.
struct FrameTimes {
    std::array<std::atomic<uint32_t>, 5000> tenths{};

    void Add(double seconds) { ++tenths[std::min(tenths.size() - 1, static_cast<std::size_t>(seconds * 10000))]; }
    void Add(const FrameTimes& more) {
        for (std::size_t i = 0; i < tenths.size(); ++i) tenths[i] += more.tenths[i];
    }
    void Clear() {
        for (auto& each : tenths) each = 0;
    }
    uint32_t Count(double fromMilliseconds = 0) const {
        uint32_t count = 0;
        for (auto i = static_cast<std::size_t>(fromMilliseconds * 10); i < tenths.size(); ++i) count += tenths[i];
        return count;
    }
    double Part(double part) const {  // 0.95: as long as 95 of 100 took at most, in milliseconds
        const double wanted = part * Count();
        uint32_t count = 0;
        for (std::size_t i = 0; i < tenths.size(); ++i)
            if ((count += tenths[i]) >= wanted) return static_cast<double>(i + 1) / 10;
        return 500;
    }
};

// The real server, in a process of its own, on a database of its own; and processes full of bots that play on it.
class LiveServer {
public:
    struct Measures {
        // A late tick that worked little stood in line for a core, or waited for its memory: the machine was busy.
        struct Tick {
            double milliseconds, worked;
            long faults, pushed;
            bool watched;
        };
        // As the clock says, and as the loop's thread took of a core.
        FrameTimes frames, work;
        std::array<Tick, 5> late;  // the first of them
        // Watched: while the machine looked after its memory.
        std::atomic<std::size_t> lates{0}, watched{0}, lateWatched{0};
        // Those ticks are left out, unless they are most of them: then nothing would be left to judge by.
        bool Excuses() const { return 2 * watched < frames.Count(); }
        std::size_t Late() const { return lates - (Excuses() ? lateWatched.load() : 0); }
        double LatePart() const {
            return static_cast<double>(Late()) / static_cast<double>(frames.Count() - (Excuses() ? watched.load() : 0));
        }
        double LatePartOfAll() const { return static_cast<double>(lates) / frames.Count(); }
        void Clear() {
            frames.Clear();
            work.Clear();
            lates = watched = lateWatched = 0;
        }
        std::atomic<int> savesInFrame{0}, saved{0};  // so many characters are saved in each frame, until all are
    };

    LiveServer() {
        spdlog::set_level(spdlog::level::warn);
        RegisterGameTemplates();
        Maps::Content();  // read once: the processes share it
        Setting settings;
        settings.Database = database.settings;
        settings.Game.Address = "127.0.0.1";
        settings.Game.Port = port;
        settings.Game.StatusPort = statusPort;
        settings.Game.DataFolder = folder.path;
        settings.Game.TickPriority = getuid() ? 0 : -10;  // others may work on this machine
        folder.Write("settings.json", Json::Write(settings));
    }
    ~LiveServer() {
        for (const pid_t crowd : _crowds) EndChild(crowd);
        if (_server) {
            kill(_server, SIGTERM);
            waitpid(_server, nullptr, 0);
        }
    }

    // Seconds until players can log in. `first` runs in the server's process.
    double Start(const std::function<void()>& first = {}) {
        const auto start = Clock::now();
        measures->Clear();
        _server = Child([&] {
            setsid();  // its priority counts beside everybody else's only in a session of its own
            if (first) first();
            spdlog::set_level(spdlog::level::info);
            std::filesystem::current_path(folder.path);
            if (!std::freopen("server.log", "a", stdout) || !std::freopen("server.log", "a", stderr)) return;
            RunServer([this](double seconds) { Measure(seconds); });
        });
        while (folder.Read("server.log").find("Server fully loaded", _read) == std::string::npos) {
            if (waitpid(_server, nullptr, WNOHANG))
                throw std::runtime_error("the server has ended:\n" + folder.Read("server.log"));
            std::this_thread::sleep_for(5ms);
        }
        _read = folder.Read("server.log").size();
        return std::chrono::duration<double>(Clock::now() - start).count();
    }
    // The server has so many cores to itself, as on a machine of its own; everybody else shares the others.
    void StartApart(unsigned cores) {
        const auto all = std::thread::hardware_concurrency();
        const auto keepTo = [all](unsigned first, unsigned end) {
            cpu_set_t mine;
            CPU_ZERO(&mine);
            for (unsigned i = first; i < end; ++i) CPU_SET(i, &mine);
            if (all > 1) sched_setaffinity(0, sizeof mine, &mine);  // of this process, and of what it starts
        };
        Start([&] { keepTo(0, cores); });
        keepTo(cores, all);
    }
    void Kill() { EndChild(std::exchange(_server, 0)); }
    void Stop() {  // it saves everybody first
        kill(_server, SIGTERM);
        waitpid(std::exchange(_server, 0), nullptr, 0);
    }

    // So many bots, spread over some processes.
    void Send(CrowdPlan plan, int processes) {
        plan.server = {"127.0.0.1", door, {}};
        const int all = plan.count, first = plan.first;
        for (int i = 0; i < processes; ++i) {
            plan.first = first + all * i / processes;
            plan.count = first + all * (i + 1) / processes - plan.first;
            _crowds.push_back(Child([&] {
                UseLargePages(true);  // thousands log in at once here, not each on a device of his own
                Crowd(plan, *deeds).Run();
            }));
        }
    }
    // All bots are gone at once: after a kill they would take half a minute to miss the server.
    void Dismiss() {
        for (const pid_t crowd : std::exchange(_crowds, {})) EndChild(crowd);
        deeds->listed = deeds->playing = 0;
    }
    // Bots that have ended would count as still there.
    void CheckCrowds() const {
        for (const pid_t crowd : _crowds)
            if (int how = 0; waitpid(crowd, &how, WNOHANG))
                throw std::runtime_error(fmt::format("a crowd has ended with {}", how));
    }
    // False: it took longer.
    template <class Done> bool Wait(double seconds, Done&& done) const {
        for (const auto end = Clock::now() + std::chrono::duration<double>(seconds); Clock::now() < end;
             std::this_thread::sleep_for(10ms)) {
            CheckCrowds();
            if (done()) return true;
        }
        return done();
    }
    void Play(double seconds) const {
        Wait(seconds, [] { return false; });
    }
    double Cpu() const { return CpuOf(_server); }  // seconds so far
    double CrowdCpu() const {
        double all = 0;
        for (const pid_t crowd : _crowds) all += CpuOf(crowd);
        return all;
    }
    double Megabytes() const {
        std::ifstream from(fmt::format("/proc/{}/statm", _server));
        long size = 0, resident = 0;
        from >> size >> resident;
        return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / 1e6;
    }
    std::string LateTicks() const {  // what they did, each in a line
        std::string all;
        for (std::size_t i = 0; i < std::min<std::size_t>(measures->lates, measures->late.size()); ++i) {
            const auto& [took, worked, faults, pushed, watched] = measures->late[i];
            all += fmt::format(
                "a late tick: {:.0f} ms, {:.0f} of a core, {} pages of new memory, {} times pushed off its core{}\n",
                took, worked, faults, pushed, watched ? ", while the machine looked after its memory" : "");
        }
        if (measures->watched)
            all += fmt::format(
                "the machine looked after its memory in {} ticks; {} of them were late, and are {}counted\n",
                measures->watched.load(), measures->lateWatched.load(), measures->Excuses() ? "not " : "");
        return all;
    }
    // For the last line of a measure that judges by Late() or LatePart(): it says what those leave out.
    static std::string OfAllTicks(double latePart) {
        return fmt::format(
            "{:.2f} % of all ticks were late, with those while the machine looked after its memory", 100 * latePart);
    }
    std::string OfAllTicks() const { return OfAllTicks(measures->LatePartOfAll()); }
    static std::string Load() {  // of the whole machine: others may work on it too
        double minute = 0;
        std::ifstream("/proc/loadavg") >> minute;
        return fmt::format("load of the machine {:.1f} on {} cores", minute, std::thread::hardware_concurrency());
    }

    std::function<void()> everyFrame = [] {};  // in the server's process; set it before the start

    TestDatabase database;
    Folder folder;
    // Below those that the system hands out: thousands of bots take these, and one would be in the way of a
    // server that comes back.
    const uint16_t port = FreePort() / 2;
    const uint16_t statusPort = FreePort();
    uint16_t door = port;  // where bots knock
    const Shared<Deeds> deeds;
    const Shared<Measures> measures;

private:
    static double CpuOf(pid_t process) {
        std::ifstream from(fmt::format("/proc/{}/stat", process));
        std::string word;
        double user = 0, system = 0;
        for (int i = 0; i < 13; ++i) from >> word;
        from >> user >> system;
        return (user + system) / static_cast<double>(sysconf(_SC_CLK_TCK));
    }
    // In the server's process, after each frame.
    void Measure(double seconds) {
        everyFrame();
        const double worked = WorkedSeconds();
        measures->frames.Add(seconds);
        measures->work.Add(worked - _worked);
        rusage used{};
        getrusage(RUSAGE_THREAD, &used);
        const bool watched = _watcher.Worked();
        measures->watched += watched;
        measures->lateWatched += watched && seconds >= 0.05;
        if (const std::size_t at = measures->lates; seconds >= 0.05 && measures->lates++ < measures->late.size())
            measures->late[at] = {seconds * 1000, (worked - _worked) * 1000, used.ru_minflt - _used.ru_minflt,
                used.ru_nivcsw - _used.ru_nivcsw, watched};
        _worked = worked;
        _used = used;
        if (!measures->savesInFrame || (measures->saved && measures->saved >= std::ssize(_toSave))) return;
        if (!measures->saved) _toSave = Lobby::Current().Clients();
        for (int i = 0; i < measures->savesInFrame && measures->saved < std::ssize(_toSave); ++i)
            if (const LobbyModel* entry = Lobby::Current().Find(_toSave[static_cast<std::size_t>(measures->saved++)]);
                entry && entry->Player()) {
                entry->Player()->ServerSavePlayerState(true);
            }
    }

    pid_t _server = 0;
    std::vector<pid_t> _crowds;
    std::size_t _read = 0;
    double _worked = 0;
    rusage _used{};
    MemoryWatcher _watcher;
    std::vector<uint32_t> _toSave;  // who was there when the saving began
};
