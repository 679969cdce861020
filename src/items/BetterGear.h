#pragma once
#include "model/CharacterTypes.h"
#include <string_view>
#include <vector>

struct GameItem;
class Player;

// What the player carries and would do well to wear: of each kind the best one, if it is better than what he wears
// there. More defence is better, and more damage by a weapon that serves the same skills.
std::vector<const GameItem*> BetterGear(const Player& player);
// Whether it is better than what he wears there, if he had it; and the arrows or bolts for it, if `hasShots`.
bool BeatsWorn(const Player& player, const GameItem& item, bool hasShots = false);
bool SuitsClass(const Player& player, const GameItem& item);          // armour of the kind whose set helps his class
std::string_view Praise(const Player& player, const GameItem& item);  // of a better thing, to be read beside it
StatType MainStat(ClassType type);                                    // which a class needs most, before Vitality
