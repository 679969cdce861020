/*
 * Decides which perks an item may get, rolls them, and turns stored rolls back into values. The
 * constant tables give the range of each perk; TableFor picks one by kind and rarity for rolling,
 * while Ranges merges them by kind for reading. RollPerks calls RollPerk once for each rarity step
 * and hands it the perks so far, so that none comes twice. An item keeps only the perk and a roll
 * in percent, so changing a range here also changes the value of items that already exist.
 * Jewelery's base perks go another way: their roll is 0 and GetJeweleryPerkValue works from level
 * and tier.
 */
#include "model/PerksProvider.h"
#include "engine/base/Random.h"
#include "foundation/Rounding.h"
#include "model/GameItem.h"
#include <array>

namespace {
using P = PerkType;

// How a roll is read. Steps of 0, the default, mark a perk that the kind of item cannot have.
struct ReadValues {
    float min = 0, max = 0;     // at a roll of 0 and of 100
    float steps = 0, half = 0;  // 1 and 0: rounded down; 100 and 0.5: to the nearest hundredth
};
// A table row: the range and the perk it belongs to. Storing it as ReadValues in Ranges drops the
// perk, which the index there already tells.
struct PerkRange : ReadValues {
    constexpr PerkRange(PerkType perk, float min, float max, bool floatValue = false)
        : ReadValues{min, max, floatValue ? 100.0f : 1.0f, floatValue ? 0.5f : 0.0f}, perk(perk) {}
    PerkType perk;
};
using Table = std::span<const PerkRange>;

// The order of rows in this and the following tables is the order in which ToolPerks, WeaponPerks
// and the like list them. Each row is equally likely in a roll.
constexpr PerkRange ToolTable[]{
    {P::GatheringYield, 5, 21},
    {P::GatheringSpeed, 20, 107},
    {P::GatheringExperience, 3, 25},
    {P::GatheringLuck, 2, 11},
    {P::CraftingRarity, 1, 11},
    {P::GatheringLessDurabilityLoss, 10, 60},
    {P::InventoryWeight, 1, 10},
    {P::LessOverweightWeight, 1, 12},
};
constexpr PerkRange WeaponTable[]{
    {P::Strength, 1, 30},
    {P::Agility, 1, 30},
    {P::Vitality, 1, 30},
    {P::Intelligence, 1, 30},
    {P::MinDamage, 1, 20},
    {P::MaxDamage, 1, 29},
    {P::AttackDamage, 1, 19},
    {P::CriticalDamage, 1, 20},
    {P::SkillDamage, 1, 20},
    {P::IgnoreSd, 1, 30},
    {P::CriticalChance, 1, 15},
    {P::ReduceRequirements, 5, 20},
};
constexpr PerkRange MagicTable[]{
    {P::Strength, 1, 30},
    {P::Agility, 1, 30},
    {P::Vitality, 1, 30},
    {P::Intelligence, 1, 30},
    {P::MagicDamage, 1, 40},
    {P::CriticalDamage, 1, 30},
    {P::SkillDamage, 1, 25},
    {P::IgnoreSd, 1, 30},
    {P::CriticalChance, 1, 15},
};
constexpr PerkRange WeaponLegendaryTable[]{
    {P::DamagePerLevel, 0.5f, 2, true},
    {P::DamagePercent, 0.5f, 2, true},
    {P::AttackSpeed, 1, 10},
    {P::HpPerKill, 2, 12, true},
    {P::ManaPerKill, 2, 12, true},
    {P::ExcellentDamageChance, 1, 10},
    {P::IgnoreDefense, 0.5f, 4, true},
    {P::AllAttributes, 1, 15},
};
// The last one is not for rings.
constexpr PerkRange ArmorTable[]{
    {P::Strength, 1, 30},
    {P::Agility, 1, 30},
    {P::Vitality, 1, 30},
    {P::Intelligence, 1, 30},
    {P::HpFlat, 1, 165},
    {P::ManaFlat, 1, 165},
    {P::PhysicalDefense, 1, 20},
    {P::MagicDefense, 1, 20},
    {P::HpRecovery, 1, 25},
    {P::ManaRecovery, 1, 25},
    {P::ReduceRequirements, 5, 20},
};
// Cuts by position, so ReduceRequirements has to stay last in ArmorTable. A row added after it
// would be kept from rings in its place.
constexpr Table RingTable = Table(ArmorTable).first(std::size(ArmorTable) - 1);
constexpr PerkRange ArmorLegendaryTable[]{
    {P::HpPercent, 1, 4, true},
    {P::ManaPercent, 1, 4, true},
    {P::DefenseRate, 1, 11, true},
    {P::DamageDecreaseLegendary, 1, 4, true},
    {P::ReflectDamage, 1, 5, true},
    {P::IncreaseZenDrop, 2, 35, true},
    {P::PhysicArmorPerLevel, 0.25f, 1.5f, true},
    {P::MagicArmorPerLevel, 0.25f, 1.5f, true},
    {P::CriticalChance, 1, 15, true},
    {P::AllAttributes, 1, 15},
};
// The armor's legendary table without the two defences per level. The ranges are written out
// twice, so a change meant for both belongs in both.
constexpr PerkRange RingLegendaryTable[]{
    {P::HpPercent, 1, 4, true},
    {P::ManaPercent, 1, 4, true},
    {P::DefenseRate, 1, 11, true},
    {P::DamageDecreaseLegendary, 1, 4, true},
    {P::ReflectDamage, 1, 5, true},
    {P::IncreaseZenDrop, 2, 35, true},
    {P::CriticalChance, 1, 15, true},
    {P::AllAttributes, 1, 15},
};
// The perks of WeaponTable without ReduceRequirements, but with MagicDamage.
constexpr PerkRange OffhandTable[]{
    {P::Strength, 1, 30},
    {P::Agility, 1, 30},
    {P::Vitality, 1, 30},
    {P::Intelligence, 1, 30},
    {P::MagicDamage, 1, 40},
    {P::IgnoreSd, 1, 30},
    {P::CriticalChance, 1, 15},
    {P::MinDamage, 1, 20},
    {P::MaxDamage, 1, 29},
    {P::AttackDamage, 1, 19},
    {P::CriticalDamage, 1, 20},
    {P::SkillDamage, 1, 20},
};

struct JeweleryReadValues {  // the perk's value at level 0 in tier I, and how much each level and tier adds
    float min, perLevel;
};
// One for each perk from IgniteResitance on, in the order of PerkType.
constexpr JeweleryReadValues JeweleryRanges[]{{1, 1}, {1, 1}, {1, 1}, {1, 1}, {1, 1}, {1, 1}, {3, 0.7f}, {1, 0.25f},
    {1, 0.25f}, {1, 1}, {1, 0.4f}, {1, 0.4f}, {1, 0.9f}, {1, 0.4f}, {1, 0.4f}};
// Place 0 is IgniteResitance, and the rest follow by number. This holds only while the jewelery
// perks have no gaps in PerkType.
constexpr PerkType JeweleryPerk(std::size_t place) {
    return static_cast<PerkType>(static_cast<std::size_t>(P::IgniteResitance) + place);
}

constexpr PerkType ClassSigilBonusOptions[]{
    P::SigilAgilityBonus, P::SigilStrengthBonus, P::SigilVitalityBonus, P::SigilIntelligenceBonus};

// The kinds of equipment by the perks they may have.
enum Kind { Weapon, Staff, Necklace, Tool, Ring, Armor, Offhand, None, Kinds };

// Wings, pets and whatever else matches no class here end as None, which CanHavePerks and RollPerk
// turn away.
Kind KindOf(const ScriptableItem& item) {
    if (item.Is<ArmorItem>()) return Armor;
    if (const auto* weapon = item.As<WeaponItem>()) return weapon->IsStaff() ? Staff : Weapon;
    if (item.Is<NecklaceItem>()) return Necklace;
    if (item.Is<ToolItem>()) return Tool;
    if (item.Is<RingItem>()) return Ring;
    if (item.Is<OffhandItem>()) return Offhand;
    return None;
}

// All ranges by kind and perk, so that one array access finds a range. If two tables of a kind name the same perk, the
// first one counts.
constexpr std::size_t Numbers = 46;
// Packs three blocks of perk numbers into places without the gaps between them: 8 + 23 + 15 = 46.
// Strength, 200, goes to place 8 and HpPercent, 300, to place 31. Any other perk gives Numbers,
// one past the end, which callers must check before they use it as an index.
constexpr std::size_t Index(PerkType perk) {
    const int number = static_cast<int>(perk);
    if (number >= 1 && number <= 8) return number - 1;
    if (number >= 200 && number <= 222) return number - 200 + 8;
    if (number >= 300 && number <= 314) return number - 300 + 31;
    return Numbers;
}
// Built at compile time, so a table row whose perk has no place in Index stops the build instead
// of writing past the array.
constexpr auto Ranges = [] {
    // Starts with zeros everywhere. The row of None stays so, and GetRealValue then answers 0 for
    // such items.
    std::array<std::array<ReadValues, Numbers>, Kinds> ranges{};
    const auto add = [&](Kind kind, Table table) {
        // A max of 0 means that the place is still free, so every range needs a max above 0.
        for (const PerkRange& range : table)
            if (ReadValues& place = ranges[kind][Index(range.perk)]; place.max == 0) place = range;
    };
    add(Weapon, WeaponLegendaryTable);
    add(Weapon, WeaponTable);
    add(Staff, WeaponLegendaryTable);
    add(Staff, MagicTable);
    // The necklace is the one kind whose tables overlap, so the order of its calls matters.
    // CriticalDamage is read with the 1 to 30 of MagicTable even when it was rolled from
    // WeaponTable, where it ends at 20.
    add(Necklace, WeaponLegendaryTable);
    add(Necklace, MagicTable);
    add(Necklace, WeaponTable);
    add(Tool, ToolTable);
    add(Ring, RingTable);
    add(Ring, RingLegendaryTable);
    add(Armor, ArmorTable);
    add(Armor, ArmorLegendaryTable);
    add(Offhand, WeaponLegendaryTable);
    add(Offhand, OffhandTable);
    return ranges;
}();

Table TableFor(Kind kind, RarityType rarity) {
    const bool legendary = rarity >= RarityType::Unique;
    switch (kind) {
    case Tool: return ToolTable;
    case Ring: return legendary ? Table(RingLegendaryTable) : RingTable;
    case Armor: return legendary ? Table(ArmorLegendaryTable) : ArmorTable;
    case Offhand: return legendary ? Table(WeaponLegendaryTable) : OffhandTable;
    // A necklace has no table of its own and tosses a coin at each call, so its perks may mix both
    // sides. From Unique on, both sides lead to the same table.
    case Necklace: kind = Random::Value() < 0.5f ? Staff : Weapon; [[fallthrough]];
    default: return legendary ? Table(WeaponLegendaryTable) : kind == Staff ? Table(MagicTable) : WeaponTable;
    }
}

std::vector<PerkType> PerksOf(Table table) {
    std::vector<PerkType> perks;
    for (const PerkRange& range : table) perks.push_back(range.perk);
    return perks;
}
}

namespace PerksProvider {
bool CanHavePerks(const EquipmentItem& item) { return KindOf(item) != None; }

// Each step rolls with its own rarity, so a legendary item still gets its first perks from the
// ordinary table. With a target rarity of number 3, armor makes steps 1 to 3 and a ring 0 to 3.
// Both lists grow together, and the same place in them belongs to one perk.
RolledPerks RollPerks(const EquipmentItem& item, RarityType itemTargetRarity) {
    RolledPerks rolled;
    for (int step = item.Is<JeweleryItem>() ? 0 : 1; step <= Number(itemTargetRarity); ++step) {
        const auto perk = RollPerk(rolled.perks, item, static_cast<RarityType>(step));
        if (!perk) break;
        rolled.perks.push_back(perk->perk);
        rolled.perksValues.push_back(perk->roll);
    }
    return rolled;
}

std::optional<RolledPerk> RollPerk(
    std::span<const PerkType> currentPerks, const EquipmentItem& item, RarityType rarity) {
    // The base perk of jewelery, each one equally likely. Its value follows from the item, so the
    // roll stays 0.
    if (rarity == RarityType::Normal && item.Is<JeweleryItem>())
        return RolledPerk{JeweleryPerk(Random::Range(0, std::size(JeweleryRanges))), 0};

    const Kind kind = KindOf(item);
    if (kind == None) return std::nullopt;
    auto candidates = PerksOf(TableFor(kind, rarity));
    // A perk is kept out by its type, whatever its roll, so an item cannot hold the same one
    // twice.
    std::erase_if(candidates, [&](PerkType perk) { return std::ranges::count(currentPerks, perk) > 0; });
    if (candidates.empty()) return std::nullopt;

    const bool byTier = kind == Tool || rarity == RarityType::Magic || rarity == RarityType::Rare;
    // The highest roll. Tools, and other kinds at Magic and Rare, are held back by tier: tier 2
    // gives 33, which is at most 1 + 29 * 0.33, read as 10, for Strength on a weapon. Legendary
    // perks of other kinds stop at 60 in any tier, so AllAttributes starts at 9 or less out of 15.
    const int cap = byTier ? RoundFloorToInt(std::min(static_cast<float>(item.Tier()) * 16.666666f, 100.0f)) : 60;
    const auto perk = candidates[Random::Range(0, static_cast<int>(candidates.size()))];
    // The upper end is left out, and the added 1 turns 0 to cap - 1 into 1 to cap.
    return RolledPerk{perk, static_cast<uint8_t>(Random::Range(0, cap) + 1)};
}

// Goes from min to max in proportion to the roll and then cuts to the perk's steps. Strength from
// 1 to 30 at a roll of 50 is 15.5 and reads 15; DamagePerLevel from 0.5 to 2 at 25 is 0.875 and
// reads 0.88.
float GetRealValue(const GameItem& item, PerkType perk, uint8_t percent) {
    const std::size_t index = Index(perk);
    if (!item.Data() || index >= Numbers) return 0;
    const auto& [min, max, steps, half] = Ranges[KindOf(*item.Data())][index];
    if (steps == 0) return 0;
    const double value = min + (max - min) * percent / 100;
    return static_cast<float>(static_cast<int>(value * steps + half) / static_cast<double>(steps));
}

float GetJeweleryPerkValue(const GameItem& item, PerkType perk) {
    if (!IsJeweleryPerk(perk) || !item.Data()) return 0;
    // The check above keeps this index inside the table. Widening IsJeweleryPerk needs a new entry
    // in JeweleryRanges as well.
    const auto [min, perLevel] = JeweleryRanges[static_cast<int>(perk) - static_cast<int>(P::IgniteResitance)];
    // JeweleryAttackSpeed at level 4 in tier 2 gives 3 + 0.7 * 5 = 6.5. Level 0 with tier 0 would
    // count as -1, which the next line lifts back to min.
    const float value = min + perLevel * static_cast<float>(item.level + item.Tier() - 1);
    return value < min ? min : Round(value, 2);
}

// Asks whether some kind of item has a range for it. DamageDecrease has a place in Index but is in
// no table, so the answer is no, as it is for jewelery and sigil perks.
bool IsRarePerk(PerkType perk) {
    const std::size_t index = Index(perk);
    return index < Numbers && std::ranges::any_of(Ranges, [&](const auto& kind) { return kind[index].steps > 0; });
}

std::vector<PerkType> WeaponPerks() { return PerksOf(WeaponTable); }
std::vector<PerkType> WeaponLegendaryPerks() { return PerksOf(WeaponLegendaryTable); }
std::vector<PerkType> ArmorPerks() { return PerksOf(ArmorTable); }
std::vector<PerkType> ArmorLegendaryPerks() { return PerksOf(ArmorLegendaryTable); }
std::vector<PerkType> OffhandPerks() { return PerksOf(OffhandTable); }
std::vector<PerkType> MagicNormalPerks() { return PerksOf(MagicTable); }
std::vector<PerkType> ToolPerks() { return PerksOf(ToolTable); }
std::vector<PerkType> JeweleryPerks() {
    std::vector<PerkType> perks;
    for (std::size_t i = 0; i < std::size(JeweleryRanges); ++i) perks.push_back(JeweleryPerk(i));
    // The resistances stand together, though one of them came later.
    const auto stun = std::ranges::find(perks, P::StunResistance);
    // Moves StunResistance from place 9 to place 4, right behind BleedResistance; the five perks
    // between shift back by one and keep their order.
    std::rotate(std::ranges::find(perks, P::JeweleryDamage), stun, stun + 1);
    return perks;
}
std::span<const PerkType> GetClassSigilBonusPerks() { return ClassSigilBonusOptions; }
}
