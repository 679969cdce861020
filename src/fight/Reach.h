#pragma once
#include "engine/base/Vector2.h"
#include <string>
#include <string_view>

class GameEntity;
class Player;

// Whether a blow or a missile gets there: straight, or so close past a tree or a corner that people see nothing between
// the two.
bool IsWayOpen(const GameEntity& from, Vector2 to);

// What keeps a character from reaching somebody with a blow or a skill of this range, in words for its player; empty:
// nothing. Wherever the game tells it, it tells it in these words.
std::string WhyOutOfReach(const Player& player, const GameEntity& target, float range);
// The same of an attack that is on and waits for its target.
std::string WhyAttackWaits(const Player& player);

// The answer that is only a matter of walking there. ShowApproach says it without words.
inline constexpr std::string_view TooFar = "Too far: go closer";
// Shows the player for some seconds where to go, to reach `target` from this range.
void ShowApproach(const Player& player, const GameEntity& target, float range, float seconds);
// What to tell a player whose blow or skill could not reach `target`; empty: what ShowApproach shows him is enough.
std::string RefuseReach(const Player& player, const GameEntity& target, float range);
