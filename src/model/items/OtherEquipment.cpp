/*
 * Computes required levels for jewelery and supplies the level bands and random creation of class
 * sigils.
 */
#include "engine/base/Random.h"
#include "model/GameItem.h"
#include <fmt/format.h>

int32_t JeweleryItem::GetRequiredLevel(RarityType rarity, int itemLevel) const {
    const int legendary =
        rarity == RarityType::Unique    ? 7
        : rarity == RarityType::Epic    ? 15
        : rarity == RarityType::Ancient ? 20
                                        : 0;
    // An Epic piece of tier 3 at level 2 needs 8 + 60 - 20 + 15 = 63.
    return 4 * itemLevel + 20 * Tier() - 20 + legendary;
}

std::string SigilRequirementModel::ViewInfo() const { return fmt::format("{}-{} level", minLevel, maxLevel); }

std::span<const SigilRequirementModel> ClassSigilItem::SigilRequirementModels() {
    using enum TierType;
    static constexpr SigilRequirementModel Models[]{
        {1, 30, 10, 1, I},
        {31, 60, 30, 25, II},
        {61, 90, 90, 45, III},
        {91, 120, 270, 65, IV},
        {121, 150, 810, 85, V},
    };
    return Models;
}

GameItem ClassSigilItem::CreateRandomSigilitem(int minLevel, int maxLevel) const {
    GameItem sigil = GameItem::CreateNew(*this);
    // The clamp turns a negative draw into no upgrades and a large one into 255; each step goes
    // through UpgradeLevel instead of setting the level.
    for (int left = std::clamp(Random::Range(minLevel, maxLevel + 1), 0, 255); left > 0; --left) sigil.UpgradeLevel();
    return sigil;
}
