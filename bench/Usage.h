#pragma once
#include <ctime>
#include <fstream>
#include <string>

// What a measure uses of its machine.

// Seconds that this thread has had of a core: what passes by the clock also counts whoever else works there.
inline double WorkedSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// A line as the kernel writes it: "VmRSS:   123456 kB".
inline std::string ResidentMemory() {
    std::ifstream status("/proc/self/status");
    std::string line;
    while (std::getline(status, line) && !line.starts_with("VmRSS")) {}
    return line;
}
