/*
 * Declares equipment such as jewelery, pets, tools, wings, ammunition and class sigils. A
 * definition is shared and stays constant, so the level and rarity of a single item come in as
 * arguments, and the methods combine them with the stored base values. Each class sets its own
 * kind bit, and JeweleryItem takes a second one from its subclass.
 */
#pragma once
#include "model/items/CraftableItem.h"
#include "model/items/MaterialItem.h"

class JeweleryItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Jewelery;
    int ItemMaxLevel() const override { return 2; }
    int32_t GetRequiredLevel(RarityType rarity, int itemLevel) const;

protected:
    explicit JeweleryItem(ItemKind kind) {
        Add(Kind);
        Add(kind);
    }
};
BOOST_DESCRIBE_STRUCT(JeweleryItem, (EquipmentItem), ())

class NecklaceItem : public JeweleryItem {
public:
    static constexpr ItemKind Kind = ItemKind::Necklace;
    NecklaceItem() : JeweleryItem(Kind) {}
    // Each tier adds one more than for a ring: 54 against 50 at tier 4.
    int32_t MaxDurability() const override { return 11 * Tier() + 10; }
};
BOOST_DESCRIBE_STRUCT(NecklaceItem, (JeweleryItem), ())

class RingItem : public JeweleryItem {
public:
    static constexpr ItemKind Kind = ItemKind::Ring;
    RingItem() : JeweleryItem(Kind) {}
    int32_t MaxDurability() const override { return 10 * Tier() + 10; }
};
BOOST_DESCRIBE_STRUCT(RingItem, (JeweleryItem), ())

class PetItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Pet;
    PetItem() { Add(Kind); }
    PetType Type() const { return type; }
    // 0 stands for no wear, which is how premium pets are exempt.
    int32_t MaxDurability() const override { return IsPremium() ? 0 : 255; }

    // GetPet searches by this value and returns the first match in loading order.
    PetType type{};
};
BOOST_DESCRIBE_STRUCT(PetItem, (EquipmentItem), (type))

class ToolItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Tool;
    ToolItem() { Add(Kind); }
    int32_t RequiredProfessionLevelToEquip() const { return _requiredProfessionLevelToEquip; }
    ::ProfessionType ProfessionType() const { return _professionType; }
    bool IsRookieTool() const { return _isRookieTool; }  // a beginner's tool, which does not wear
    // A Tier() of 1 gives 180, and each further tier adds 20.
    int32_t MaxDurability() const override { return _isRookieTool ? 0 : 20 * Tier() + 160; }

    int32_t _requiredProfessionLevelToEquip = 0;
    ::ProfessionType _professionType{};
    bool _isRookieTool = false;
};
BOOST_DESCRIBE_STRUCT(ToolItem, (EquipmentItem), (_requiredProfessionLevelToEquip, _professionType, _isRookieTool))

class WingItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Wing;
    WingItem() { Add(Kind); }
    // The stored value holds at level 0 and each level adds 3, so a base of 20 gives 35 at level
    // 5. The three methods below work the same way with their own steps.
    int32_t GetDefense(int itemLevel) const { return _defense + 3 * itemLevel; }
    int32_t GetIncreaseDamage(int itemLevel) const { return _increaseDamage + 2 * itemLevel; }  // percent
    int32_t GetAbsorbDamage(int itemLevel) const { return _absorbDamage + 2 * itemLevel; }      // percent
    int32_t GetRequiredLevel(int itemLevel) const { return _requiredLevel + 4 * itemLevel; }
    int32_t MaxDurability() const override { return 200; }

    int32_t _requiredLevel = 0, _defense = 0, _increaseDamage = 0, _absorbDamage = 0;
};
BOOST_DESCRIBE_STRUCT(WingItem, (EquipmentItem), (_requiredLevel, _defense, _increaseDamage, _absorbDamage))

class AmmunitionItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Ammunition;
    AmmunitionItem() { Add(Kind); }
    ::AmmunitionType AmmunitionType() const { return _ammunitionType; }
    // The cast drops the fraction: tier 3 gives 5.25, hence 5 percent.
    int32_t InceaseDamagePercent() const { return static_cast<int32_t>(1.75f * static_cast<float>(Tier())); }
    int32_t InceaseAttackPower() const { return Tier(); }
    int32_t MaxDurability() const override { return 255; }

    ::AmmunitionType _ammunitionType{};
};
BOOST_DESCRIBE_STRUCT(AmmunitionItem, (EquipmentItem), (_ammunitionType))

DESCRIBED_ENUM(ClassSigilStatsType, int32_t, None, Dual, Rotate)

struct SigilRequirementModel {
    // The order of the fields matters, because the table in SigilRequirementModels fills them by
    // position.
    int32_t minLevel, maxLevel, requiredShards, requiredArcanaLevel;
    TierType requiredLeatherTier;
    std::string ViewInfo() const;  // "31-60 level"
};

class ClassSigilItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::ClassSigil;
    ClassSigilItem() { Add(Kind); }
    ::ClassType ClassType() const { return _classType; }
    ClassSigilStatsType StatsType() const { return _statsType; }
    const std::string& StatsDescription() const { return _statsDescription; }
    // Null while no shard is set. Inside this class the plain name MaterialItem means this method,
    // not the class.
    const ShardMaterialItem* MaterialItem() const { return _materialItem.Get(); }
    // The chance is 1 whatever the argument, so the parameter has no name.
    float GetCraftingChance(int) const override { return 1; }

    static std::span<const SigilRequirementModel> SigilRequirementModels();
    // Draws a level at random and upgrades a new sigil that many times, then returns it by value.
    GameItem CreateRandomSigilitem(int minLevel, int maxLevel) const;

    ::ClassType _classType{};
    StatType _mainStat{}, _subStat{};
    ClassSigilStatsType _statsType{};
    std::string _statsDescription;
    Definition<ShardMaterialItem> _materialItem;
};
BOOST_DESCRIBE_STRUCT(
    ClassSigilItem, (EquipmentItem), (_classType, _mainStat, _subStat, _statsType, _statsDescription, _materialItem))
