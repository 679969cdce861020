#pragma once
#include "engine/base/Enums.h"
#include <memory>

// What a bot can be told to do: a file beside this one, and a line here, sorted.
// clang-format off
#define HABITS(Each) \
    Each(Barter)     \
    Each(Besiege)    \
    Each(Chat)       \
    Each(Craft)      \
    Each(Delve)      \
    Each(Duel)       \
    Each(Errands)    \
    Each(Forge)      \
    Each(Give)       \
    Each(Guild)      \
    Each(Hunt)       \
    Each(Hurry)      \
    Each(Misbehave)  \
    Each(Pace)       \
    Each(Party)      \
    Each(Reign)      \
    Each(Stand)      \
    Each(Storm)      \
    Each(Tinker)     \
    Each(Trade)      \
    Each(Walk)
// clang-format on

class Mind;
struct MindSetting;

struct Habit {
    const char* name;
    std::unique_ptr<Mind> (*make)(const MindSetting&);
    bool operator==(const Habit& other) const { return make == other.make; }
    static const Habit* Find(std::string_view name);
#define DECLARE(name) static const Habit name;
    HABITS(DECLARE)
#undef DECLARE
};
