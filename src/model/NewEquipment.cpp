/*
 * Two ways lead to a finished item: GameItem::SetupEquipmentItem rolls a copy of an item that
 * already exists, and EquipmentItem::CreateGameItem starts from the definition and the crafter's
 * level. Both settle the quality first and then let SetRarity choose rarity and perks. RollScores
 * comes last and takes its draw from the caller, because the two paths roll gear scores
 * differently.
 */
#include "engine/base/Random.h"
#include "foundation/Rounding.h"
#include "model/AncientSets.h"
#include "model/GameItem.h"
#include "model/PerksProvider.h"

// Rolls the quality, rarity, perks and gear scores of new equipment, dropped or crafted.
namespace {
using enum RarityType;

void SetRarity(GameItem& item, const EquipmentItem& definition, RarityType rarity, bool includeAncient) {
    if (!PerksProvider::CanHavePerks(definition)) return;  // stays Normal: wings, pets, ammunition, sigils
    if (rarity == Ancient) {
        if (const auto set = includeAncient ? AncientSetProvider::TryGetPerk(definition) : std::nullopt) {
            item.perks = {*set};
            item.perksValues = {static_cast<uint8_t>(Random::Range(5, 11))};
            item.rarity = Ancient;
            return;
        }
        // When sets are ruled out, or none exists for this item, the roll counts as Epic and goes
        // on to ordinary perks.
        rarity = Epic;
    }
    item.rarity = rarity;
    // Jewelery goes on even at Normal, because RollPerks gives it a base perk at that step.
    if (rarity == Normal && !definition.Is<JeweleryItem>()) return;
    auto rolled = PerksProvider::RollPerks(definition, rarity);
    item.perks = rolled.perks;
    item.perksValues = rolled.perksValues;
}

void RollScores(GameItem& item, const EquipmentItem& definition, const auto& draw) {
    if (!item.IsGameScore()) return;
    item.gearScore.clear();
    for (int i = 0; i < definition.GameScoresCount(); ++i) item.gearScore.push_back(draw());
}
}

GameItem GameItem::SetupEquipmentItem(float raritymodifier, float qualityModifier, bool includeAncient) const {
    const auto* definition = EquipmentItem();
    if (!definition) return *this;
    GameItem item = *this;
    item.quality = ::CraftableItem::RollQuality(qualityModifier);
    SetRarity(item, *definition, ::CraftableItem::RollRarity(raritymodifier), includeAncient);
    RollScores(item, *definition, [] { return static_cast<uint8_t>(Random::Range(0, 101)); });
    return item;
}

GameItem EquipmentItem::CreateGameItem(const ItemUser& player, int professionLevel) const {
    const float modifier = CraftingRarityModifier(player, professionLevel);
    const auto quality = Is<JeweleryItem>() ? QualityType::Normal : RollQuality(modifier * 0.5f);
    GameItem item = GameItem::CreateNew(*this, 0, 0, quality);
    SetRarity(item, *this, RollRarity(modifier), true);
    // The gear scores of crafted items: up to 100 is possible only 40 levels above the required one.
    const float above = static_cast<float>(professionLevel - _requiredProfessionLevel);
    // The added 1 lets the floor below reach the cap itself. At the required level top is 2.5 + 1
    // = 3.5, so scores are 0 to 3; 20 levels above, it is 53.5, so they go up to 53.
    const float top = std::min((above * 100 + 100) / 40, 100.0f) + 1;
    RollScores(item, *this, [&] { return RoundFloorToByte(Random::Range(0.0f, top)); });
    return item;
}
