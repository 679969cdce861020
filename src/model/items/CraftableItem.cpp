#include "model/items/CraftableItem.h"
#include "engine/base/Random.h"
#include "foundation/GameConstants.h"
#include "foundation/Rounding.h"
#include "model/ItemUser.h"
#include <numeric>

namespace {
// Draws anew for each row of the table, the rarest first, until one succeeds. Chances are in percent; `cap` is the
// highest one allowed.
template <class Kind, class Table> Kind Roll(const Table& chances, float modifier, float cap) {
    for (const auto& [kind, chance] : chances)
        if (Random::Value() * 100 <= std::min(chance * modifier, cap)) return kind;
    return Kind::Normal;
}

// How much of an attribute an item requires: `base` at a mean gear score of 0, `most` at 100.
int32_t Required(int32_t base, int32_t most, GearScore scores) {
    if (scores.empty()) return base;
    const float mean =
        static_cast<float>(std::accumulate(scores.begin(), scores.end(), 0)) / static_cast<float>(scores.size());
    return base + RoundFloorToInt(mean / 100 * static_cast<float>(most - base));
}
}

float CraftableItem::GetRefiningChance(int professionLevel) const {
    const int above = std::max(0, professionLevel - _requiredProfessionLevel);
    return std::min(1.0f, _chance + static_cast<float>(above) * 0.005f);
}

RarityType CraftableItem::RollRarity(float modifier) {
    return Roll<RarityType>(GameConstants::RarityChances, modifier, 25);
}
QualityType CraftableItem::RollQuality(float modifier) {
    return Roll<QualityType>(GameConstants::QualityChances, modifier, 50);
}

int32_t EquipmentItem::GetStrenghtRequired(GearScore scores) const { return Required(_strenght, _maxStrenght, scores); }
int32_t EquipmentItem::GetAglityRequired(GearScore scores) const { return Required(_agility, _maxAgility, scores); }
int32_t EquipmentItem::GetIntelligenceRequired(GearScore scores) const {
    return Required(_intelligence, _maxIntelligence, scores);
}

float EquipmentItem::CraftingRarityModifier(const ItemUser& player, int professionLevel) const {
    const float experience = static_cast<float>(professionLevel - _requiredProfessionLevel) / 30;
    const float modifier = 2 + experience * experience;
    const auto perk = player.TryGetActivePerkValue(PerkType::CraftingRarity);
    return perk ? modifier * (*perk / 100 + 1) : modifier;
}
