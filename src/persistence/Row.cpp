/*
 * Converts between DbTime and the text of a DATETIME column by way of Unix seconds in UTC, so the
 * machine's time zone changes nothing.
 */
#include "persistence/Row.h"
#include <cstdio>

std::string DbTime::Text() const {
    const std::time_t seconds = (ticks - UtcTicks::UnixStart) / UtcTicks::PerSecond;
    std::tm utc{};
    gmtime_r(&seconds, &utc);
    return fmt::format("{:%Y-%m-%d %H:%M:%S}", utc);
}

DbTime DbTime::Parse(std::string_view text) {
    std::tm utc{};
    // Three fields suffice: "2026-12-22" reads as midnight.
    if (std::sscanf(std::string(text).c_str(), "%d-%d-%d %d:%d:%d", &utc.tm_year, &utc.tm_mon, &utc.tm_mday,
            &utc.tm_hour, &utc.tm_min, &utc.tm_sec) < 3) {
        return {};
    }
    utc.tm_year -= 1900;
    utc.tm_mon -= 1;
    return {UtcTicks::UnixStart + timegm(&utc) * UtcTicks::PerSecond};
}
