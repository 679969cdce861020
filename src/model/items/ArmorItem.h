/*
 * Holds the defence values of armour and, in a class derived from it, the defence rate and block
 * chance of shields. The getters that take gear scores pick a point between a base value for score
 * 0 and a top value for score 100. The fields are public and described by name, because the
 * content reader fills them in by these names.
 */
#pragma once
#include "model/items/CraftableItem.h"

// Gear scores: [0] for defence, [1] for magic defence.
class ArmorItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Armor;
    ArmorItem() { Add(Kind); }

    ::ArmorType ArmorType() const { return _armorType; }
    int32_t DefaultDefense() const { return _defense; }
    int32_t GetDefense(GearScore scores) const;
    int32_t GetMagicalDefense(GearScore scores) const;
    int32_t LegendaryBonusDefense() const;
    int32_t MaxDurability() const override;
    int GameScoresCount() const override { return 2; }

    ::ArmorType _armorType{};
    int32_t _defense = 0, _maxDefense = 0, _magicDefense = 0, _maxMagicDefense = 0;
};
BOOST_DESCRIBE_STRUCT(ArmorItem, (EquipmentItem), (_armorType, _defense, _maxDefense, _magicDefense, _maxMagicDefense))

// Gear scores: [0] for defence, [1] for magic defence and defence rate, [2] for block chance.
class ShieldItem : public ArmorItem {
public:
    static constexpr ItemKind Kind = ItemKind::Shield;
    // The base constructors have run by now, so a shield also carries the kinds of armour,
    // equipment and craftable items.
    ShieldItem() { Add(Kind); }

    float BlockChance() const { return _blockChance; }
    float MaxBlockChance() const { return _maxBlockChance; }
    float LegendaryBlockChance() const { return _legendaryBlockChance; }
    float LegendaryDefenseRate() const { return _legendaryDefenseRate; }
    int32_t GetDefenseRate(GearScore scores) const;
    float GetBlockRate(GearScore scores) const;
    // Has to cover the highest place that the getters read, which is 2 for block chance.
    int GameScoresCount() const override { return 3; }

    float _blockChance = 0, _maxBlockChance = 0, _legendaryBlockChance = 0;
    int32_t _defenseRate = 0;
    float _maxDefenseRate = 0, _legendaryDefenseRate = 0;
};
BOOST_DESCRIBE_STRUCT(ShieldItem, (ArmorItem),
    (_blockChance, _maxBlockChance, _legendaryBlockChance, _defenseRate, _maxDefenseRate, _legendaryDefenseRate))
