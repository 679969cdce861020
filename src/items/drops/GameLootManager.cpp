#include "items/drops/GameLootManager.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "player/Player.h"

namespace {
Loot& Lay(const std::vector<int>& owners, const std::vector<GameItem>& items, Vector2 position, Player* from) {
    World& world = World::Current();
    Object& bag = Templates::Create(world, Loot::Template, position + Vector2{Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f)});
    Loot& loot = *bag.Get<Loot>();
    loot.Setup(owners, items, from);
    NetworkServer::Of(world).Spawn(bag);
    return loot;
}
// Parties are not in the game yet.
std::vector<int> GetLootOwners(const Player* player) { return player ? std::vector{player->ObjectId()} : std::vector<int>{}; }
}

Loot& GameLootManager::CreateLoot(Player* lootOwner, const std::vector<GameItem>& items, Vector2 position, Player* from) {
    return Lay(GetLootOwners(lootOwner), items, position, from);
}
Loot& GameLootManager::CreateLoot(int lootOwner, const std::vector<GameItem>& items, Vector2 position) {
    return Lay({lootOwner}, items, position, nullptr);
}
Loot& GameLootManager::CreatePlayerDropLoot(Player& player, const GameItem& item) {
    return Lay(GetLootOwners(&player), {item}, player.Position(), &player);
}
