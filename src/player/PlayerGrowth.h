#pragma once

class Player;

// What a character makes of itself: stat points, which come with levels and rebirths, and the two ways to begin anew.
namespace PlayerGrowth {
int AllStatsPoints(const Player& player);               // those that it has given to its attributes, and the free ones
int GivenStatsPoints(const Player& player);
int GetStatsResetCost(const Player& player);
}
