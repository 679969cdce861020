/*
 * Gives skills, buffs and debuffs their numbers, which count up from 0 in the order written unless
 * one is set. Inserting or moving a name shifts those after it, so anything kept or sent as a
 * number would change its meaning.
 */
#pragma once
#include "engine/base/Enums.h"

/* The count jumps from PaladinRush at 42 to FireTornado at 166 and ends with HolyBurstMastery at
   173; a uint8_t holds up to 255. None is 0, so a default SkillType{} is None. */
DESCRIBED_ENUM(SkillType, uint8_t, None, Fireball, IceNova, IceShard, LightningBolt, ManaShield, InnerMagic, Inferno,
    Storm, TripleShot, Penetration, Escape, IceArrow, Multishot, FocusShot, PoisonArrow, Healing, Protect, PowerUp,
    Devotion, SummonSpider, Evasion, Slash, RiseMorale, MightySlash, Forcewave, CuttingSlash, SpinningSlash,
    AegisOfMenhir, WarCry, FireBlow, Starfall, Invisibility, Teleport, Smite, ShockWave, SacredFlame, HolyBurst,
    ShockWaveStaff, HolyShield, Consecration, Rush, PaladinRush, FireTornado = 166, InfinityArrow, Zeal, Innovation,
    Obsidian, HealBanner, HolyShieldFlame, HolyBurstMastery)
DESCRIBED_ENUM(BuffType, int32_t, TauntDefense, RiseMorale, PowerUp, Protect, Shell, ManaShield, InnerMagic, SpeedUp,
    Evasion, RiseMoraleProficiency, CookedFish, RiseMoraleMastery, InfinityArrow, ManaShieldMastery, Invisibility,
    HolyShield, Innovation, Obsidian, Potion, Ether, Rush)
DESCRIBED_ENUM(DebuffType, uint8_t, Bleeding, Ignite, Slow, Poison, Dazzle, DamageReduction, DefenseReduction,
    ResistanceReduction, AttackRateReduction, DefenseRateReduction, Casting, Taunt, ForceMove, MonsterRangeAttack,
    None = 255)
