#pragma once
#include "engine/base/Enums.h"
#include <cstdint>

// What classifies every item and item definition. The numbers and widths are stored and travel: never change them.
DESCRIBED_ENUM(TierType, uint8_t, Rookie, I, II, III, IV, V, VI, VII, VIII, IX)
DESCRIBED_ENUM(RarityType, int32_t, Normal, Magic, Rare, Unique, Epic, Ancient)
DESCRIBED_ENUM(QualityType, uint8_t, Normal, Good, Outstanding, Perfect, Masterpiece)

constexpr int Number(TierType tier) { return static_cast<int>(tier); }
constexpr int Number(RarityType rarity) { return static_cast<int>(rarity); }
constexpr int Number(QualityType quality) { return static_cast<int>(quality); }

// "I" to "X"; nothing for 0 and for what lies above.
std::string_view GetRomanNumerals(uint8_t value);
inline std::string_view GetRomanNumerals(TierType tier) { return GetRomanNumerals(static_cast<uint8_t>(tier)); }
