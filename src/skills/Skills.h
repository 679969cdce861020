/*
 * Keeps one list of skill names as a macro and expands it here into a declaration for each skill,
 * so that other code can refer to them through the namespace Skills. The data itself is defined in
 * the skills' own source files.
 */
#pragma once
#include "skills/ScriptableSkill.h"

// All skills of the game, sorted.
// clang-format off
#define SKILLS(Each)     \
    Each(AegisOfMenhir)  \
    Each(Consecration)   \
    Each(CuttingSlash)   \
    Each(Devotion)       \
    Each(FireBlow)       \
    Each(FireTornado)    \
    Each(Fireball)       \
    Each(FocusShot)      \
    Each(Forcewave)      \
    Each(GreaterDamage)  \
    Each(GreaterDefense) \
    Each(Heal)           \
    Each(HealBanner)     \
    Each(HolyBurst)      \
    Each(HolyShield)     \
    Each(IceArrow)       \
    Each(IceNova)        \
    Each(IceShard)       \
    Each(Inferno)        \
    Each(InfinityArrow)  \
    Each(InnerMagic)     \
    Each(Innovation)     \
    Each(Invisibility)   \
    Each(LightningBolt)  \
    Each(ManaShield)     \
    Each(MightySlash)    \
    Each(Multishot)      \
    Each(Obsidian)       \
    Each(PaladinRush)    \
    Each(Penetration)    \
    Each(PoisonArrow)    \
    Each(RiseMorale)     \
    Each(Rush)           \
    Each(SacredFlame)    \
    Each(ShockWave)      \
    Each(Slash)          \
    Each(Smite)          \
    Each(SpinningSlash)  \
    Each(Starfall)       \
    Each(Storm)          \
    Each(SummonSpider)   \
    Each(Teleport)       \
    Each(TripleShot)     \
    Each(WarCry)         \
    Each(Zeal)
// clang-format on

namespace Skills {
// The extern is needed because a const object at namespace scope would otherwise be private to one
// source file. A listed skill that is used but has no definition fails at link time.
#define DECLARE(name) extern const ScriptableSkill name;
SKILLS(DECLARE)
#undef DECLARE
}
