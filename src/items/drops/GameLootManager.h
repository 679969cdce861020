#pragma once
#include "items/drops/Loot.h"

// Lays bags on the ground of the running server, within half a unit of the place.
namespace GameLootManager {
// The bag belongs to `lootOwner` or to members of his party, as that shares its loot; without an owner everybody may
// take from it. `isPlayers`: the items were a player's and are in nobody's database row now, so whoever takes one is
// stored at once.
Loot& CreateLoot(Player* lootOwner, const std::vector<GameItem>& items, Vector2 position, bool isPlayers = false);
// The same for one owner, named by its object id.
Loot& CreateLoot(int lootOwner, const std::vector<GameItem>& items, Vector2 position, bool isPlayers = false);
// Lays the bag at the player's feet.
Loot& CreatePlayerDropLoot(Player& player, const GameItem& item);
}
