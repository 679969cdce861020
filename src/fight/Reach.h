#pragma once
#include <string>
#include <string_view>

class GameEntity;
class Player;

// What keeps a character from every blow and skill for the moment; empty: nothing.
std::string WhyHelpless(const Player& player);
// What keeps a character from reaching somebody with a blow or a skill of this range, in words for its player; empty:
// nothing. Wherever the game tells it, it tells it in these words.
std::string WhyOutOfReach(const Player& player, const GameEntity& target, float range);
// The same of an attack that is on and waits for its target.
std::string WhyAttackWaits(const Player& player);

// The answer that is only a matter of walking there. ShowReach says it without words.
inline constexpr std::string_view TooFar = "Too far: go closer";
// Draws a ring of this range around the player's character for some seconds.
void ShowReach(const Player& player, float range, float seconds);
// What to tell a player whose blow or skill could not reach `target`; empty: the ring that it shows him is enough.
std::string RefuseReach(const Player& player, const GameEntity& target, float range);
// The same for a player who has chosen nobody, when there is nobody whom he could strike.
std::string RefuseEmptyReach(Player& player, float range);
