#pragma once
#include "foundation/Tiers.h"

struct GameItem;

// What things are worth, in coins.
namespace ItemPriceProvider {
inline constexpr int64_t MaximumPrice = 3'000'000'000;

int64_t Calculate(const GameItem& item, bool ignoreQuality);
// The price of rolling a perk again. `rarity` is the one at which the item gained that perk.
int64_t CalculatePerkRollPrice(const GameItem& item, RarityType rarity);
int64_t GetPotionPrice(TierType tier);
int64_t GetPotionUpgradePrice(TierType tier);  // for making it out of potions of the tier below
}
