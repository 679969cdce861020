// Colours in the form that the vertices need: 0xAABBGGRR, premultiplied with alpha.
#pragma once
#include "foundation/CustomColor.h"
#include <algorithm>
#include <cstdint>

inline uint32_t Tint(uint32_t rgb, float visible) {
    const auto part = [&](int shift) {
        return static_cast<uint32_t>(static_cast<float>(rgb >> shift & 255) * visible);
    };
    return static_cast<uint32_t>(255 * visible) << 24 | part(0) << 16 | part(8) << 8 | part(16);
}
inline uint32_t Tint(Color c, float visible) {
    const auto part = [&](float value) {
        return static_cast<uint32_t>(255 * std::clamp(value * visible * c.a, 0.f, 1.f));
    };
    return part(1) << 24 | part(c.b) << 16 | part(c.g) << 8 | part(c.r);
}
inline uint32_t White(float visible) { return visible >= 1 ? 0xffffffff : Tint(0xffffff, visible); }
// With alpha 0 the graphics processor adds the colour to what is there, as light does.
inline uint32_t Light(uint32_t rgb, float strong) { return Tint(rgb, strong) & 0xffffff; }
