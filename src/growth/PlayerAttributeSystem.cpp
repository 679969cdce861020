/*
 * Recalculates the cached attributes, defences and perk sums of a player. A change of equipment
 * empties the perk sums, adds the perks of each worn item, then the bonuses of the ancient sets.
 * Both public recalculations end in UpdateDefences, so listeners of ValueChanged are told once the
 * new values are in place.
 */
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerClassData.h"
#include "model/AncientSets.h"
#include "model/PerksProvider.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

void PlayerAttributeSystem::Awake() { _player = Get<Player>(); }

void PlayerAttributeSystem::UpdateStats() {
    for (const StatType type : {StatType::Strength, StatType::Agility, StatType::Vitality, StatType::Intelligence})
        _stats[static_cast<std::size_t>(type)] = _player->ClassData().CalculateStat(type, {}, true);
    UpdateDefences();
}

void PlayerAttributeSystem::UpdateDefences() {
    // In the order of AttributeType, whose number GetStats uses as the index.
    _defences = {_player->CalculateDefense(), _player->CalculateMagicDefense()};
    ValueChanged();
}

void PlayerAttributeSystem::EquipmentUpdated() {
    _perkAttibutes.clear();
    std::vector<std::pair<PerkType, int>> sets;  // each ancient set, with how many pieces of it are worn
    for (const auto& [slot, item] : _player->Equipment().Slots()) {
        SetPerks(item);
        // The first perk tells which set a piece belongs to, so an ancient item without perks
        // counts for none.
        if (item.rarity != RarityType::Ancient || item.perks.empty()) continue;
        const auto set = std::ranges::find(sets, item.perks[0], &std::pair<PerkType, int>::first);
        if (set == sets.end()) sets.emplace_back(item.perks[0], 1);
        else ++set->second;
    }
    // Which bonuses are active depends on the number of pieces, so they can be added only after
    // all slots were counted.
    for (const auto& [set, pieces] : sets)
        for (const AncientBonus& bonus : BaseAncientSet::GetActivePerks(set, pieces))
            SetPerkAttribute(bonus.perk, static_cast<float>(bonus.amount));
    UpdateDefences();
}

// In place of its first perk, which names its set, a piece of an ancient set gives an attribute. The perks that it got
// by enchanting count like those of any other item.
void PlayerAttributeSystem::SetPerks(const GameItem& item) {
    for (std::size_t i = 0; i < item.perks.size(); ++i) {
        const PerkType perk = item.perks[i];
        if (BaseAncientSet::IsSetPerk(perk)) {
            const auto [stat, bonus] = BaseAncientSet::GetStatBonus(perk, item);
            SetPerkAttribute(stat, static_cast<float>(bonus));
            continue;
        }
        // Values belong to perks by position. A perk without a value of its own counts as a roll
        // of 0.
        const uint8_t roll = i < item.perksValues.size() ? item.perksValues[i] : uint8_t{0};
        SetPerkAttribute(perk, PerksProvider::IsJeweleryPerk(perk) ? PerksProvider::GetJeweleryPerkValue(item, perk)
                               : item.IsClassSigilItem()           ? static_cast<float>(roll)
                                                                   : PerksProvider::GetRealValue(item, perk, roll));
    }
}

// Keeps one entry for each perk: 3 from one item and 4 from another become a single 7.
void PlayerAttributeSystem::SetPerkAttribute(PerkType perk, float value) {
    const auto entry = std::ranges::find(_perkAttibutes, perk, &std::pair<PerkType, float>::first);
    if (entry == _perkAttibutes.end()) _perkAttibutes.emplace_back(perk, value);
    else entry->second += value;
}

// An empty result means that nothing added this perk, which differs from a sum of 0.
std::optional<float> PlayerAttributeSystem::TryGetPerkValue(PerkType perk) const {
    const auto entry = std::ranges::find(_perkAttibutes, perk, &std::pair<PerkType, float>::first);
    return entry == _perkAttibutes.end() ? std::nullopt : std::optional(entry->second);
}
