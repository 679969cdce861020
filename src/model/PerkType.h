#pragma once
#include "engine/base/Enums.h"

// 1 to 8 belong to tools, 107 to 110 to class sigils, 200 to 222 to all items, 300 to 314 to legendary ones, 400 on to
// jewelery and resistances; 1000 to 1023 name one ancient set each.
DESCRIBED_ENUM(PerkType, int32_t, None, GatheringYield, GatheringSpeed, GatheringExperience, GatheringLuck,
    CraftingRarity, GatheringLessDurabilityLoss, InventoryWeight, LessOverweightWeight, SigilAgilityBonus = 107,
    SigilStrengthBonus, SigilVitalityBonus, SigilIntelligenceBonus, Strength = 200, Agility, Vitality, Intelligence,
    AllAttributes = 206, HpFlat, ManaFlat, MinDamage, MaxDamage, AttackDamage, CriticalDamage, SkillDamage, IgnoreSd,
    MagicDamage, PhysicalDefense, DamageDecrease, HpRecovery, ManaRecovery, CriticalChance, MagicDefense,
    ReduceRequirements, HpPercent = 300, ManaPercent, DefenseRate, DamageDecreaseLegendary, ReflectDamage,
    IncreaseZenDrop, ExcellentDamageChance, DamagePerLevel, PhysicArmorPerLevel, DamagePercent, AttackSpeed, HpPerKill,
    ManaPerKill, IgnoreDefense, MagicArmorPerLevel, IgniteResitance = 400, SlowResistance, PoisonResistance,
    BleedResistance, JeweleryDamage, JeweleryDefense, JeweleryAttackSpeed, JeweleryHpRecovery, JeweleryManaRecovery,
    StunResistance, JeweleryMaxHp, JeweleryMaxMana, JeweleryCriticalChance, JeweleryDoubleDamageChance,
    JeweleryExcellentDamageChance, DefensePercentWhenShieldIsEquipped, DoubleDamageChance, MagicDamagePercent,
    AttackRate, AncientCriticalChance, AncientIgnoreDefense, ExcellentDamage, Warrior = 1000, Anonymous, Ceto, Drake,
    Apollo, Barnake, Evis, Sylion, Hera, Minet, Hyperion, Mist, Garuda, Enis, Anubis, Cloud, Berserker, Eplete, Fase,
    Gaia, Elvian, Odin, Argo, Karis, BonusPerk = 9999)
