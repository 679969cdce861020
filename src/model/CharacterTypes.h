#pragma once
#include "engine/base/Enums.h"

// The enumerations that describe a character. Their numbers and widths stand in the database and cross the network:
// never change them. `None` is 255, so a record that is all zeros means Knight and Fishing.
DESCRIBED_ENUM(ClassType, uint8_t, Knight, Ranger, Wizard, Paladin, None = 255)
DESCRIBED_ENUM(CharacterSkinType, uint8_t, Female1, Female2, Female3, Female4, Female5, Male1, Male2, Male3, Male4,
    Male5, FemaleVampire, GreenDryad, FireBeast, Odin, Lightbringer, Priest, HolyWarrior)
DESCRIBED_ENUM(StatType, int32_t, None, Strength, Agility, Vitality, Intelligence)
DESCRIBED_ENUM(ProfessionType, uint8_t, Fishing, Mining, Woodcutting, Skinning, Weaponsmithing = 50, Armoring,
    Engineering, Arcana, Jewelery, Cooking = 100, Smelting, Carpentry, Leatherworking, Misc = 254, None = 255)
DESCRIBED_ENUM(PvpStatus, uint8_t, Off, On, Pk)
DESCRIBED_ENUM(PermissionType, int32_t, None, Admin)
DESCRIBED_ENUM(PremiumItemType, int32_t, VIP, XpBoost_1, XpBoost_2, XpBoost_5, PetSkeleton_14 = 100, PetSkeleton_30,
    SkinFemaleVampire = 200, SkinHolyWarrior)
DESCRIBED_ENUM(ContractQuestType, uint8_t, LevelKill, Points, LevelRangeKill)
DESCRIBED_ENUM(ContractRewardType, uint8_t, Weapon, Offhand, ClothArmor, HeavyArmor, LeatherArmor, Jewelery, Jewel,
    BarMaterial, PlankMaterial, LeatherMaterial, Coins)
