/*
 * Prices items in coins. Calculate folds drop level, upgrades and rarity into one level, turns
 * that into a price by a cubic formula, then applies factors for kind, quality and rarity; potions
 * take a fixed price by tier instead.
 */
#include "model/ItemPriceProvider.h"
#include "foundation/Rounding.h"
#include "model/GameItem.h"

namespace {
// A price follows from a level that sums up all properties of an item. Upgrades from +16 on raise it by these amounts.
constexpr int HighLevels = 16, HighLevelStart = 365 - 900, PerHighLevel = 60;

float RarityLevels(RarityType rarity) {
    return rarity >= RarityType::Epic ? 25 : rarity == RarityType::Unique ? 12.5f : 0;
}
}

namespace ItemPriceProvider {
int64_t Calculate(const GameItem& item, bool ignoreQuality) {
    const ScriptableItem* data = item.Data();
    if (!data) return 0;
    if (item.IsPotion()) return GetPotionPrice(data->GetTierType().value_or(TierType::Rookie));

    const bool sigil = item.IsClassSigilItem(), wings = item.IsWings();
    float level = data->MinDropLootLevel() + (sigil ? 0.5f : 3.0f) * item.level + RarityLevels(item.rarity);
    // Comes on top of the 3 per upgrade above: +16 adds -535 + 960 = 425, and +17 adds 485.
    if (!sigil && item.level >= HighLevels) level += static_cast<float>(HighLevelStart + PerHighLevel * item.level);

    // For a level of 10 without wings: 100 + 10 * (10 * 50) * 0.125 = 725.
    float price = (wings ? 4'000'000.0f : 100.0f) + level * (level * (level + 40)) * (wings ? 11.0f : 0.125f);
    if (data->Is<ShieldItem>() || (item.IsWeaponItem() && !item.IsTwoHanded())) price *= 0.8f;
    if (!ignoreQuality) {
        const int quality = Number(item.quality);
        // Quality 1 adds 60%, quality 2 adds 70%, and quality 5 adds 140%, as the root of 4 is 2.
        if (quality == 1) price += price * 0.6f;
        if (quality > 1) price += price * 0.7f * std::sqrt(static_cast<float>(quality - 1));
    }
    for (int step = std::min(Number(item.rarity), Number(RarityType::Ancient)); step > 0; --step) price *= 1.5f;
    return price > MaximumPrice ? MaximumPrice : RoundFloorToLong(price);
}

int64_t CalculatePerkRollPrice(const GameItem& item, RarityType rarity) {
    // A fortieth of the price without quality, times the rarity's number: 10,000 coins and rarity
    // 2 give 500.
    return RoundFloorToLong(
        static_cast<float>(Calculate(item, true)) / 10 * 0.25f * static_cast<float>(Number(rarity)));
}

int64_t GetPotionPrice(TierType tier) {
    static constexpr int64_t PotionPrices[]{20, 80, 330, 1500, 7500, 42000};
    constexpr int Last = std::size(PotionPrices) - 1;
    int64_t price = PotionPrices[std::min(Number(tier), Last)];
    // Beyond the table each tier costs five times the one before, up to IX: tier number 6 gives
    // 210,000.
    for (int above = std::min(Number(tier), Number(TierType::IX)); above > Last; --above) price *= 5;
    return price;
}

int64_t GetPotionUpgradePrice(TierType tier) {
    return tier == TierType::Rookie ? 0
                                    : GetPotionPrice(tier) - GetPotionPrice(static_cast<TierType>(Number(tier) - 1));
}
}
