#pragma once
#include <cmath>
#include <cstdint>
#include <limits>

// Conversions of computed numbers. The game rounds down unless a rule says "nearest"; a value that doesn't fit the type
// gives the nearest one that does, and NaN gives 0.
template <class Whole> Whole Fit(double value) {
    using Limits = std::numeric_limits<Whole>;
    if (std::isnan(value)) return 0;
    // The largest 64-bit number is no double: the next one is its exclusive bound.
    if (value >= static_cast<double>(Limits::max())) return Limits::max();
    return value <= static_cast<double>(Limits::min()) ? Limits::min() : static_cast<Whole>(value);
}
inline int32_t RoundFloorToInt(float value) { return Fit<int32_t>(std::floor(value)); }
inline int64_t RoundFloorToLong(float value) { return Fit<int64_t>(std::floor(value)); }
inline uint8_t RoundFloorToByte(float value) { return Fit<uint8_t>(std::floor(value)); }

// To the nearest, halves away from zero.
inline int32_t RoundToInt(double value) { return Fit<int32_t>(std::round(value)); }
inline int64_t RoundToLong(double value) { return Fit<int64_t>(std::round(value)); }
inline uint8_t RoundToByte(double value) { return Fit<uint8_t>(std::round(value)); }
inline float Round(double value, int digits) {
    if (!(std::abs(value) < 1e16)) return static_cast<float>(value);
    const double scale = std::pow(10.0, digits);
    return static_cast<float>(std::round(value * scale) / scale);
}
