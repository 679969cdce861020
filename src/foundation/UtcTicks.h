#pragma once
#include <chrono>
#include <cstdint>
#include <ctime>
#include <fmt/chrono.h>

// Instants as the game stores and sends them: 100 ns since the start of the year 1, in UTC.
namespace UtcTicks {
inline constexpr int64_t PerSecond = 10'000'000, UnixStart = 62'135'596'800 * PerSecond;

inline int64_t Now() {
    using namespace std::chrono;
    return UnixStart +
           duration_cast<duration<int64_t, std::ratio<1, PerSecond>>>(system_clock::now().time_since_epoch()).count();
}
// "07:42:10" for a time span. Whole days are left out.
inline std::string Clock(int64_t ticks) {
    const int64_t seconds = ticks / PerSecond;
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}
// "2024-01-31", in the time zone of the reader.
inline std::string LocalDate(int64_t ticks) {
    const std::time_t seconds = (ticks - UnixStart) / PerSecond;
    std::tm local{};
    return localtime_r(&seconds, &local) ? fmt::format("{:%Y-%m-%d}", local) : "";
}
}
