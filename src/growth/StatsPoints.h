#pragma once

class Player;

// The points that players distribute among the attributes of a character. It gets them with levels and rebirths, and
// can distribute them anew for coins.
namespace StatsPoints {
int All(const Player& player);  // all points that the character has earned, given to attributes or not
int Given(const Player& player);
int GetStatsResetCost(const Player& player);
void ServerReset(Player& player);  // takes all points back from the attributes
}
