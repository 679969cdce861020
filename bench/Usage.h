#pragma once
#include <algorithm>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <string>
#include <utility>
#include <vector>

// What a measure uses of its machine.

// Seconds that this thread has had of a core: what passes by the clock also counts whoever else works there.
inline double WorkedSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// 0.99: what 99 of 100 don't exceed.
inline double Part(std::vector<double> all, double share) {
    if (all.empty()) return 1e9;
    std::ranges::sort(all);
    return all[static_cast<std::size_t>(share * static_cast<double>(all.size() - 1))];
}

// The most memory that this process has held at one time.
inline double PeakMegabytes() {
    std::ifstream status("/proc/self/status");
    std::string line;
    while (std::getline(status, line) && !line.starts_with("VmHWM:")) {}
    return std::stod(line.substr(line.find(':') + 1)) * 1024 / 1e6;
}

// Some rented machines watch which pages of their memory are used: a kernel thread asks thousands of pages at a time,
// and each program that has been asked stands still for some milliseconds, over and over.
class MemoryWatcher {
public:
    // Whether it has worked since the last call.
    bool Worked() {
        std::string worked;
        if (!_path.empty()) std::getline(std::ifstream(_path), worked, ' ');
        return worked != std::exchange(_worked, worked);
    }

private:
    static std::string Find() {
        std::string name;
        for (const auto& process : std::filesystem::directory_iterator("/proc"))
            if (std::getline(std::ifstream(process.path() / "comm"), name) && name.starts_with("kdamond"))
                return process.path() / "schedstat";
        return {};
    }
    std::string _path = Find(), _worked;
};
