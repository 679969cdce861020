#pragma once
#include "engine/base/Enums.h"

// The twelve trees, three for each class.
DESCRIBED_ENUM(MasteryType, int32_t, Protection, Bravery, Vigor, Blessing, Salvation, Storm, Peace, Wisdom, Overcome, Determination,
               Justice, Conquer)
DESCRIBED_ENUM(MasterySkillType, int32_t,
    DurabilityReductionOne, DurabilityReductionTwo, DurabilityReductionThree, PvpDefenceRateIncrease, MaximumSdIncrease,
    AutomaticIncreaseManaRecovery, PoisonResistanceIncrease, AutomaticSdRecoveryIncrease, IncreaseAutomaticHpRecovery,
    IncreaseStunResistance, IncreaseDefense, IncreaseSlowResistance, IncreaseDefenseSuccessRate, ArmorSetBonusIncrease, Revenge,
    IntelligenceIncrease, WisdomIncrease, VitalityIncrease, AgilityIncrease, StrengthIncrease, IncreaseMovementSpeed, ShieldBlock,
    WeaponBlock, IncreaseIgniteResistance, IncreaseBleedingResistance, IncreaseAttackRate, IncreaseMaximumLife, WeaponMastery,
    IncreaseMaximumMana, IncreasedMaximumPP, ShieldMastery, SpinningSlashStrengthener, SpinningSlashMastery, FireBlowStrengthener,
    FireBlowMastery, CuttingSlashStrengthener, CuttingSlashMastery, SlashStrengthener, SlashMastery, MightySlashStrengthener,
    MightySlashMastery, ForcewaveStrengthener, ForcewaveMastery, WarCryStrengthener, AegisOfMenhirStrengthener,
    AegisOfMenhirMastery, PvPAttackRate, AxeStrengthener, SwordStrengthener, MaceStrengthener, SpearStrengthener, AxeMastery,
    SwordMastery, MaceMastery, SpearMastery, RiseMoraleStrengthener, ManaReduction, RiseMoraleProficiency,
    IncreaseMinimumAttackPower, RiseMoraleMastery, IncreaseMaximumAttackPower, IncreaseCriticalDamageRate,
    IncreaseExcellentDamageRate, DoubleDamageChance, IgnoreArmorChance, AbsorbLife, AbsorbShield, BonusThreat,
    FireballStrengthener, FireballMastery, IceShardStrengthener, IceShardMastery, IceNovaStrengthener, IceNovaMastery,
    FireTornadoStrengthener, FireTornadoMastery, InfernoStrengthener, InfernoMastery, LightningBoltStrengthener,
    LightningBoltMastery, StormStrengthener, StormMastery, InnerMagicPowerUp, InnerMagicMastery, MagicMastery, OffhandMastery,
    OneHandedStaffStrengthener, OneHandedStaffMastery, TwoHandedStaffStrengthener, TwoHandedStaffMaster, ShieldStrengthener,
    NormalShieldMastery, ManaShieldStrengthener, ManaShieldProficiency, ManaShieldMastery, IncreaseMinimumMagic,
    IncreaseMaximumMagic, GrandMagicPowUp, BowStrengthener, BowMastery, CrossbowStrengthener, CrossbowMastery, Marksman,
    GreaterDefenseStregthener, GreaterDefenseMastery, GreaterDamageStregthener, GreaterDamageMastery, HealStregthener,
    PartyHealing, TripleShotStregthener, TripleShotMastery, SummonedMonsterPowerUpOne, SummonedMonsterPowerUpTwo,
    SummonedMonsterPowerUpThree, SummonWolf, PenetrationStregthener, PenetrationMastery, IceArrowStrengthener, IceArrowMastery,
    MultiShotStrengthener, MultiShotMastery, PoisonArrowStrengthener, PoisonArrowMastery, FocusShotStrengthener, FocusShotMastery,
    InfinityArrow, StarfallStrengthener, StarfallMastery, HealBannerStrengthener, DevotionStrengthener, InnovationStrengthener,
    ObsidianStrengthener, SmiteStrengthener, SmiteMastery, ZealStrengthener, ZealMastery, ShockWaveStrengthener, ShockWaveMastery,
    SacredFlameStrengthener, SacredFlameMastery, HolyShieldStrengthener, HolyShieldMastery, HolyBurstStrengthener,
    HolyBurstMastery, ConsecrationStrengthener, ConsecrationMastery)
