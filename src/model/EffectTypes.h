#pragma once
#include "engine/base/Enums.h"

// What the server asks clients to show.
DESCRIBED_ENUM(FloatingValueType, int32_t, Normal, Critical, Miss, Monster, Experience, LevelUp, Gold, EnemyCritical,
    Heal, Bleeding, Reflect, Poison, Absorb, Parry, Block, PreservationDamage, ProfessionLevelUp, Excellent, Mana,
    Ignite, ClassLevelUp, DoubleDamage, ManaDamage)
DESCRIBED_ENUM(ProjectileType, int32_t, Default, Arrow, Bolt, EnergyBall, FireArrow, IceShard, Fireball, LightningBolt,
    IceArrow, PoisonArrow, Forcewave, AegisOfMenhir, Monster, FireTornado, Meteorite, Starfall, HolyBurst, SacredFlame,
    Rock, HolyShield, SmiteStar)
DESCRIBED_ENUM(GameAnimationProjectileType, int32_t, None, Arrow, Bolt, EnergyBall, Fireball, ArrowWithoutImpact,
    BoltWithoutImpact, IceArrow, IceBolt, PoisonArrow, PoisonBolt, AegisOfMenhir, IceShard, IceShardSmall,
    LightningBolt, HolyShield, Monster)
DESCRIBED_ENUM(GameAnimationEffectType, int32_t, None, Cut, Slash, Pierce, Smash, Hit_1, ArrowHit, SpellImpact,
    Explosion_1, Hit_2, Hit_3, Hit_4, Hit_5, SpinningSlash = 100, Fireblow, CuttingSlash, RiseMorale, WarCry,
    MightySlash, IceArrowImpact = 200, IceArrowMasteryImpact, PoisonArrowImpact, Heal, InfinityArrow, GreaterDamage,
    GreaterDefense, IceNova = 300, Inferno, Storm, ManaShield, InnerMagic, Teleport, HolyShieldFlame = 400,
    Consecration, ShockWaveStaff, Smite, HolyShield)
