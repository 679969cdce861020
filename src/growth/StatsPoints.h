#pragma once

class Player;

// The points that a character gives to its attributes. They come with levels and rebirths, and can be
// taken back for coins.
namespace StatsPoints {
int All(const Player& player);  // those that it has given, and the free ones
int Given(const Player& player);
int GetStatsResetCost(const Player& player);
void ServerReset(Player& player);  // all are free again
}
