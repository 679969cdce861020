/*
 * Turns an armour definition and the gear scores of one item into the values of that item.
 * Defence, defence rate and block chance go through Scored, which runs in a straight line from
 * base to top and falls back to the base if the score is missing. Legendary bonus and durability
 * ignore the scores and depend on tier and type.
 */
#include "model/items/ArmorItem.h"
#include "foundation/Rounding.h"

int32_t ArmorItem::GetDefense(GearScore scores) const {
    return RoundFloorToInt(Scored(static_cast<float>(_defense), static_cast<float>(_maxDefense), scores, 0));
}

int32_t ArmorItem::GetMagicalDefense(GearScore scores) const {
    const bool leather = _armorType == ::ArmorType::Leather;  // protects against blows and magic alike
    // Leather uses its plain defence range here too, but with the second score. With a range of 40
    // to 60 and scores of 50 and 100 it has defence 50 and magic defence 60.
    const int32_t base = leather ? _defense : _magicDefense, top = leather ? _maxDefense : _maxMagicDefense;
    return RoundFloorToInt(Scored(static_cast<float>(base), static_cast<float>(top), scores, 1));
}

int32_t ArmorItem::LegendaryBonusDefense() const {
    const auto byTier = [&] {
        switch (_itemTierType) {
        case TierType::I: return 0;
        case TierType::II: return 1;
        case TierType::III: return 2;
        case TierType::VI: return 4;
        default: return 13;
        }
    };
    // A tier III helmet gets 2 + 12 = 14.
    switch (_equipmentType) {
    case ::EquipmentType::Armor: return byTier() + 15;
    case ::EquipmentType::Helmet: return byTier() + 12;
    case ::EquipmentType::Gloves: return byTier() + 9;
    case ::EquipmentType::Pants: return byTier() + 13;
    case ::EquipmentType::Boots: return byTier() + 10;
    default: return 0;  // shields
    }
}

int32_t ArmorItem::MaxDurability() const {
    // With a Tier() of 3, cloth has 38, leather 44, heavy 50 and a shield 46.
    switch (_armorType) {
    case ::ArmorType::Cloth: return 6 * Tier() + 20;
    case ::ArmorType::Leather: return 8 * Tier() + 20;
    case ::ArmorType::Heavy: return 10 * Tier() + 20;
    case ::ArmorType::Shield: return 12 * Tier() + 10;
    default: return 0;  // cannot happen: such content is refused at start
    }
}

int32_t ShieldItem::GetDefenseRate(GearScore scores) const {
    return RoundFloorToInt(Scored(static_cast<float>(_defenseRate), _maxDefenseRate, scores, 1));
}

float ShieldItem::GetBlockRate(GearScore scores) const { return Scored(_blockChance, _maxBlockChance, scores, 2); }
