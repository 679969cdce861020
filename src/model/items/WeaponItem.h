#pragma once
#include "model/items/CraftableItem.h"

// Damage and speed follow from type and tier (I to V). Gear scores: [0] for minimum damage and wizardry power, [1] for
// maximum damage, [2] for speed.
class WeaponItem : public EquipmentItem {
public:
    static constexpr ItemKind Kind = ItemKind::Weapon;
    WeaponItem() { Add(Kind); }

    ::WeaponType WeaponType() const { return _weaponType; }
    bool IsStaff() const { return _isStaff; }  // has wizardry power
    float Range() const { return _range; }
    AmmunitionType RequiredAmunition() const { return _requiredAmunition; }
    bool IsTwoHanded() const;
    bool IsBow() const { return _weaponType == WeaponType::Bow || _weaponType == WeaponType::Crossbow; }

    int32_t GetMinDamage(GearScore scores) const;
    int32_t GetMaxDamage(GearScore scores) const;
    int32_t GetAttackSpeed(GearScore scores) const;
    int32_t GetWizardryPower(GearScore scores) const;
    int32_t MaxDurability() const override { return 10 * Tier() + 10; }
    int GameScoresCount() const override { return 3; }

    ::WeaponType _weaponType{};
    bool _isStaff = false;
    float _range = 1.42f;
    AmmunitionType _requiredAmunition{};

private:
    int32_t Damage(std::optional<uint8_t> score) const;
};
BOOST_DESCRIBE_STRUCT(WeaponItem, (EquipmentItem), (_weaponType, _isStaff, _range, _requiredAmunition))
