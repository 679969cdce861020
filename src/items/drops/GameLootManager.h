#pragma once
#include "items/drops/Loot.h"

// Lays bags on the ground of the running server, within half a unit of the place.
namespace GameLootManager {
// It is the player's (in a party, as that shares its loot); nobody's: everybody's. `isPlayers`: these items were a
// player's, and are stored nowhere now: whoever takes them is stored at once.
Loot& CreateLoot(Player* lootOwner, const std::vector<GameItem>& items, Vector2 position, bool isPlayers = false);
// Of one object.
Loot& CreateLoot(int lootOwner, const std::vector<GameItem>& items, Vector2 position, bool isPlayers = false);
// At its feet.
Loot& CreatePlayerDropLoot(Player& player, const GameItem& item);
}
