/*
 * Declares the usable items of the inventory as a class tree: UsableItem at the root,
 * ConsumableItem between it and potions and cooked fish, maps and boxes directly below it. A
 * concrete class hands its kind up through the protected constructors, and each level adds its
 * own, so an item can be found under the general kinds as well as its own. CanUse takes a const
 * player and only answers, while TryUse may change the player. The fields are public because the
 * BOOST_DESCRIBE_STRUCT lines outside the classes name them.
 */
#pragma once
#include "model/items/MaterialItem.h"
#include "model/items/ScriptableItem.h"

// Items that are used from the inventory. Client and server call CanUse; only the server calls TryUse.
class UsableItem : public ScriptableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Usable;
    ::TierType TierType() const { return _tierType; }
    // Holds a value for each usable item, even if no tier was set: the field then has the
    // enumerator of value zero.
    std::optional<::TierType> GetTierType() const override { return _tierType; }
    // Const, because using an item changes the player and not this object; the result is what
    // tells the caller that it is spent.
    virtual bool TryUse(ItemUser& player) const = 0;  // true: it was used up
    virtual bool CanUse(const ItemUser& player) const = 0;

    ::TierType _tierType{};

protected:
    // A PotionItem passes Potion to ConsumableItem, which passes Consumable to here, so Usable,
    // Consumable and Potion are added in this order.
    explicit UsableItem(ItemKind kind) {
        Add(Kind);
        Add(kind);
    }
};
// A field that is added to the class must be named here too, or code that goes through the
// description does not see it.
BOOST_DESCRIBE_STRUCT(UsableItem, (ScriptableItem), (_tierType))

class ConsumableItem : public UsableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Consumable;

protected:
    // Kind is this class's own constant here and hides the one of UsableItem; the parameter is the
    // kind of the derived class.
    explicit ConsumableItem(ItemKind kind) : UsableItem(Kind) { Add(kind); }
};
BOOST_DESCRIBE_STRUCT(ConsumableItem, (UsableItem), ())

class PotionItem : public ConsumableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Potion;
    static constexpr int Duration = 10;  // seconds over which it restores
    PotionItem() : ConsumableItem(Kind) {}
    PotionType Type() const { return _type; }
    std::string Description() const override;
    bool CanUse(const ItemUser& player) const override;
    bool TryUse(ItemUser& player) const override;

    PotionType _type{};
    int32_t _usageValue = 0, _minValue = 0;  // points, or percent of the maximum, but no less than _minValue
    bool _procentRecovery = true;
};
BOOST_DESCRIBE_STRUCT(PotionItem, (ConsumableItem), (_type, _usageValue, _procentRecovery, _minValue))

class CookedFishItem : public ConsumableItem {
public:
    static constexpr ItemKind Kind = ItemKind::CookedFish;
    CookedFishItem() : ConsumableItem(Kind) {}
    int32_t RecoveryValue() const { return _recoveryValue; }  // health for each step of recovery
    int32_t RecoveryTimeInSeconds() const { return _recoveryTimeInSeconds; }
    int32_t CoockingExperience() const { return _cookingExperience; }
    float CookMinChance() const { return _cookMinChance; }
    int32_t CookingProfessionLevelRequired() const { return _cookingProfessionLevelRequired; }
    // Gives the cooking level to callers that know only the base class.
    int32_t RequiredProfessionLevel() const override { return _cookingProfessionLevelRequired; }
    const RawMaterialItem* RequiredRawFish() const { return _requiredRawFish.Get(); }
    // Sets no condition on the player, so a refusal can only come from TryUse.
    bool CanUse(const ItemUser&) const override { return true; }
    bool TryUse(ItemUser& player) const override;
    static int32_t GetManaRecovery(int32_t recoveryValue);
    float GetCookingChance(int professionLevel) const;

    int32_t _recoveryValue = 0, _recoveryTimeInSeconds = 0, _cookingExperience = 0;
    float _cookMinChance = 0;
    int32_t _cookingProfessionLevelRequired = 0;
    Definition<RawMaterialItem> _requiredRawFish;
};
BOOST_DESCRIBE_STRUCT(CookedFishItem, (ConsumableItem),
    (_recoveryValue, _recoveryTimeInSeconds, _cookingExperience, _cookMinChance, _cookingProfessionLevelRequired,
        _requiredRawFish))

// Opens a dark dimension of its tier.
class DimensionMap : public UsableItem {
public:
    static constexpr ItemKind Kind = ItemKind::DimensionMap;
    struct MonsterLevels {  // of tier I; each further tier adds 20
        int lowest, highest;
    };
    DimensionMap() : UsableItem(Kind) {}
    bool CanUse(const ItemUser& player) const override;
    bool TryUse(ItemUser&) const override { return false; }  // a map needs a level: see below
    // Not virtual: a caller that holds the map as a UsableItem reaches only the overload above,
    // which uses nothing up.
    bool TryUse(ItemUser& player, uint8_t level) const;
    static std::span<const MonsterLevels> Levels();  // of the instance levels 1 to 6
};
BOOST_DESCRIBE_STRUCT(DimensionMap, (UsableItem), ())

class LegendaryBoxItem : public UsableItem {
public:
    static constexpr ItemKind Kind = ItemKind::LegendaryBox;
    LegendaryBoxItem() : UsableItem(Kind) {}
    std::string Description() const override;
    bool CanUse(const ItemUser& player) const override;
    bool TryUse(ItemUser& player) const override;
};
BOOST_DESCRIBE_STRUCT(LegendaryBoxItem, (UsableItem), ())
