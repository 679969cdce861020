/*
 * Defines colors as four floats and holds the palette from which items, messages and floating
 * texts take theirs. Palette entries are written as bytes and turned into floats at compile time
 * by New; ToHexString goes the other way for text tags. Rarities and qualities find their color by
 * their number in a table, with white for numbers outside it.
 */
#pragma once
#include "foundation/Tiers.h"
#include <algorithm>
#include <cmath>
#include <fmt/format.h>

// Red, green, blue and opacity, each 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    friend constexpr bool operator==(Color, Color) = default;
};
// Replaces the opacity instead of scaling it, so FullVisible undoes HalfInvisible but does not
// bring back an earlier partial opacity.
constexpr Color SetAlpha(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }
constexpr Color HalfInvisible(Color color) { return SetAlpha(color, 0.5f); }
constexpr Color FullVisible(Color color) { return SetAlpha(color, 1); }

// "FF4646", for the colour tags of rich text.
inline std::string ToHexString(Color color) {
    // The clamp keeps a channel at two hex digits even if it lies outside 0 to 1. A channel of 0.5
    // gives 127.5, rounded to 128 and written as "80". Opacity is left out of the result.
    const auto part = [](float value) {
        return static_cast<int>(std::clamp(std::nearbyint(value * 255.0f), 0.0f, 255.0f));
    };
    return fmt::format("{:02X}{:02X}{:02X}", part(color.r), part(color.g), part(color.b));
}

// The one palette: names of items, notices, chat and floating texts look the same on every screen.
namespace CustomColor {
// Takes channels from 0 to 255 and does not clamp them: 51 becomes 0.2. The result is opaque.
constexpr Color New(int red, int green, int blue) {
    return {static_cast<float>(red) / 255.0f, static_cast<float>(green) / 255.0f, static_cast<float>(blue) / 255.0f, 1};
}
inline constexpr Color NormalRarityColor = New(255, 255, 255), MagicRarityColor = New(78, 123, 240),
                       RareRarityColor = New(255, 208, 72), UniqueRarityColor = New(164, 60, 234),
                       EpicRarityColor = New(234, 59, 63), AncientRarityColor = New(30, 255, 0),
                       GoodQualityColor = New(78, 123, 240), OutstandingQualityColor = New(255, 208, 72),
                       PerfectQualityColor = New(164, 60, 234), MasterpieceQualityColor = New(255, 43, 60),
                       RequiredColor = New(255, 70, 70), BlueInfo = New(0, 148, 236), Gold = New(255, 215, 0),
                       Orange = New(255, 165, 0), Red = New(255, 0, 0), Green = New(0, 255, 0),
                       Crismon = New(220, 20, 60), Purple = New(128, 0, 128), LightGreen = New(144, 238, 144),
                       Cyan = New(0, 255, 255), Silver = New(192, 192, 192), LightBlue = New(173, 216, 230),
                       LightPurple = New(148, 0, 211);
}

constexpr Color GetRarityColor(RarityType rarity) {
    using namespace CustomColor;
    // The place in the table is the number of the rarity, so both must keep the same order; a new
    // rarity needs its color at the matching place.
    constexpr Color Colors[]{
        NormalRarityColor, MagicRarityColor, RareRarityColor, UniqueRarityColor, EpicRarityColor, AncientRarityColor};
    const auto index = static_cast<std::size_t>(rarity);
    return index < std::size(Colors) ? Colors[index] : Color{};
}
// The frame of an item's icon.
constexpr Color GetViewColor(QualityType quality) {
    using namespace CustomColor;
    // Ordered by the number of the quality, like the table above. The first entry is plain white,
    // which leaves the frame untinted.
    constexpr Color Colors[]{
        Color{}, GoodQualityColor, OutstandingQualityColor, PerfectQualityColor, MasterpieceQualityColor};
    const auto index = static_cast<std::size_t>(quality);
    return index < std::size(Colors) ? Colors[index] : Color{};
}
