#pragma once
#include "foundation/Tiers.h"

struct GameItem;

// What things are worth, in coins.
namespace ItemPriceProvider {
inline constexpr int64_t MaximumPrice = 3'000'000'000;

int64_t Calculate(const GameItem& item, bool ignoreQuality);
// Of rolling one perk again; the rarity is the step at which the item gained it.
int64_t CalculatePerkRollPrice(const GameItem& item, RarityType rarity);
int64_t GetPotionPrice(TierType tier);
int64_t GetPotionUpgradePrice(TierType tier);  // from the tier below
}
