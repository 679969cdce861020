#pragma once
#include "foundation/SmallList.h"
#include "foundation/Tiers.h"
#include "model/PerkType.h"
#include <optional>

struct GameItem;
class EquipmentItem;

// The extra properties of items: which an item may get, what a roll is worth on it, and how players read it.
namespace PerksProvider {
struct RolledPerk {
    PerkType perk;
    uint8_t roll;  // 1 to 100: how far into the perk's range; 0 for jewelery perks, whose value follows from the item
};
struct RolledPerks {
    SmallList<PerkType, 8> perks;
    SmallList<uint8_t, 8> perksValues;
};
// The perks of a new item: one for each rarity above Normal, and before them one more for jewelery. Kinds without perks
// (wings, pets, ammunition, class sigils) get none.
bool CanHavePerks(const EquipmentItem& item);
RolledPerks RollPerks(const EquipmentItem& item, RarityType itemTargetRarity);
// One more perk for an item that reaches this rarity; none when it has all of them.
std::optional<RolledPerk> RollPerk(
    std::span<const PerkType> currentPerks, const EquipmentItem& item, RarityType rarity);

float GetRealValue(const GameItem& item, PerkType perk, uint8_t percent);  // 0: the item cannot have this perk
float GetJeweleryPerkValue(const GameItem& item, PerkType perk);

inline bool IsJeweleryPerk(PerkType perk) {
    return perk >= PerkType::IgniteResitance && perk <= PerkType::JeweleryExcellentDamageChance;
}
inline bool IsSigilPerk(PerkType perk) {
    return perk >= PerkType::SigilAgilityBonus && perk <= PerkType::SigilIntelligenceBonus;
}
bool IsRarePerk(PerkType perk);  // a perk whose value is rolled

// The perks that the market's filters offer.
std::vector<PerkType> WeaponPerks();
std::vector<PerkType> WeaponLegendaryPerks();
std::vector<PerkType> ArmorPerks();
std::vector<PerkType> ArmorLegendaryPerks();
std::vector<PerkType> OffhandPerks();
std::vector<PerkType> MagicNormalPerks();
std::vector<PerkType> ToolPerks();
std::vector<PerkType> JeweleryPerks();
std::span<const PerkType> GetClassSigilBonusPerks();

// The text that players read, with the value in it. `color` puts the value into a tag of that colour. Empty for perks
// without a text.
std::string GetDisplayName(PerkType perk, float value, std::string_view color = {});
std::string GetDropdownDisplayName(PerkType perk);
// The word that this perk puts before a piece of jewelery's name; empty for any other perk.
std::string_view GetJeweleryPrefixName(PerkType perk);
}
