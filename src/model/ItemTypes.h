#pragma once
#include "engine/base/Enums.h"
#include "foundation/Tiers.h"
#include <array>

// The kinds of items. Numbers and widths are stored and travel: never change them.
DESCRIBED_ENUM(AmmunitionType, uint8_t, None, Arrow, Bolt)
DESCRIBED_ENUM(ArmorType, uint8_t, None, Cloth, Leather, Heavy, Shield)
DESCRIBED_ENUM(EquipmentSlotType, uint8_t, Weapon, Armor, Helmet, Gloves, Pants, Boots, Offhand, Necklacke, LeftRing,
    RightRing, Pet, Wings, FishRod, PickAxe, LumberjackAxe, SkinningKnife, ClassSigil)
DESCRIBED_ENUM(EquipmentType, uint8_t, None, Weapon, Armor, Helmet, Gloves, Pants, Boots, Offhand, Ammunition,
    Necklacke, Ring, Pet, Wings, ClassSigil, FishRod, PickAxe, LumberjackAxe, SkinningKnife)
DESCRIBED_ENUM(PetType, int32_t, None, GuardianAngel, Devil, Skeleton)
DESCRIBED_ENUM(PotionType, int32_t, Health, Mana, Preservation)
DESCRIBED_ENUM(ShardMaterialType, int32_t, Sigil, Bless, Chaos, Soul, Life, Creation, Trials)
// None is 7: a record full of zeros holds a sword.
DESCRIBED_ENUM(WeaponType, uint8_t, Sword, Axe, Spear, Mace, Bow, Staff, Crossbow, None)
DESCRIBED_ENUM(MarketCategory, int32_t, Shield, Tool, Consumable, RawMaterial, Material, Jewel, Sigil, Misc, Heavy,
    Leather, Cloth, Axe, Sword, Spear, Bow, Crossbow, Staff, Mace, Ammunition, Necklace, Ring, Key, Orb, Collar,
    MagicBook, Wings, Pets)

// The slots whose items carry defence.
inline constexpr std::array EquipmentWithDefense{EquipmentSlotType::Helmet, EquipmentSlotType::Armor,
    EquipmentSlotType::Pants, EquipmentSlotType::Gloves, EquipmentSlotType::Boots, EquipmentSlotType::Wings};
