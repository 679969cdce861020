#pragma once
#include <cstdint>
#include <ctime>
#include <fmt/chrono.h>

// Instants as the game stores and sends them: 100 ns since the start of the year 1, in UTC.
namespace UtcTicks {
inline constexpr int64_t PerSecond = 10'000'000, UnixStart = 62'135'596'800 * PerSecond;

// The machine's date counts only at the program's start, and from then on the time since it was switched on: a date
// that is set wrongly, even for a moment, must not end what players have paid for.
inline int64_t Now() {
    const auto read = [](clockid_t clock) {
        timespec time{};
        clock_gettime(clock, &time);
        return time.tv_sec * PerSecond + time.tv_nsec / 100;
    };
    static const int64_t switchedOn = UnixStart + read(CLOCK_REALTIME) - read(CLOCK_BOOTTIME);
    return switchedOn + read(CLOCK_BOOTTIME);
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
