#pragma once
#include "engine/base/Vector2.h"
#include <optional>
#include <span>
#include <string>

class Player;
class Screens;

struct Advice {
    std::string text;  // empty: there is no reason for it now
    std::optional<Vector2> place = {};
    float near = 3;         // units: so close the arrow has done its work
    std::string name = {};  // of the place
};

// One thing to tell a newcomer. FirstSteps decides when.
struct Step {
    // An arrow gives way to one that weighs more. Choice is the weight of what the player has chosen on the map.
    enum Weight { Light, Contract, Choice, Skill };
    const char* key;  // under which the device remembers a hint without a place: it is told once to each account
    Advice (*find)(const Player& player, const Screens& all);
    int pause = 0;  // seconds without a hint before it; 0: later it would come too late
    Weight weight = Light;

    static std::span<const Step> All();  // what comes first is said first
};

constexpr int LongAgo = 180;  // seconds: who has not gone there by then does not want to

// Who teaches the first skill of the player's class, for how much, and who pays for finds.
std::string WayToFirstSkill(const Player& player);
