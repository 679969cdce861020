#pragma once
#include "skills/ScriptableSkill.h"

// Every skill of the game. One line for each, sorted.
#define SKILLS(Each)       \
    Each(Consecration)     \
    Each(Fireball)         \
    Each(Heal)             \
    Each(HealBanner)       \
    Each(MightySlash)      \
    Each(Penetration)      \
    Each(RiseMorale)       \
    Each(Rush)             \
    Each(Slash)            \
    Each(SummonSpider)     \
    Each(Teleport)

namespace Skills {
#define DECLARE(name) extern const ScriptableSkill name;
SKILLS(DECLARE)
#undef DECLARE
}
