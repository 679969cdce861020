#pragma once
#include <string>

class GameEntity;
class Player;

// What keeps a character from reaching somebody with a blow or a skill of this range, in words for its player; empty:
// nothing. Wherever the game tells it, it tells it in these words.
std::string WhyOutOfReach(const Player& player, const GameEntity& target, float range);
// The same of an attack that is on and waits for its target.
std::string WhyAttackWaits(const Player& player);
