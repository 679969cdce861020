/*
 * Turns items into a bag in the current world and settles who may take from it. The public
 * functions all end in Lay and differ in the owners that they pass: GetLootOwners follows the
 * party's way of sharing, while WithParty names the whole party.
 */
#include "items/drops/GameLootManager.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "player/Player.h"
#include "social/party/PartyService.h"
#include "social/party/PlayerParty.h"

namespace {
Loot& Lay(const std::vector<int>& owners, const std::vector<GameItem>& items, Vector2 position, bool isPlayers) {
    World& world = World::Current();
    Object& bag = Templates::Create(
        world, Loot::Template, position + Vector2{Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f)});
    Loot& loot = *bag.Get<Loot>();
    // Setup must come before Spawn, so that the bag enters the network with its owners and items.
    loot.Setup(owners, items, isPlayers);
    NetworkServer::Of(world).Spawn(bag);
    return loot;
}
std::vector<int> WithParty(const Player& player) {
    if (!PlayerParty::Of(player).InParty()) return {player.ObjectId()};
    std::vector<int> all;
    for (const GamePartyMember& member : PlayerParty::Of(player).Members()) all.push_back(member.objectId);
    return all;
}
// The object ids of those who may take the loot of this player: his party's way of sharing decides.
std::vector<int> GetLootOwners(Player* player) {
    if (!player) return {};
    const std::vector<int> all = WithParty(*player);
    const PlayerParty& party = PlayerParty::Of(*player);
    if (!party.InParty() || party.PartyShareLoot() == PartyShareLootOption::Free) return all;
    // Either number is used as an index into all, so the sequence number must be below the count
    // of members. In a party of three, a turn of 1 gives the bag to the second member alone.
    const int turn = party.PartyShareLoot() == PartyShareLootOption::Random
                         ? Random::Range(0, static_cast<int>(all.size()))
                         : PartyService::Instance().GetLootNextSequenceNumber(party.PartyId());
    return {all[static_cast<std::size_t>(turn)]};
}
}

Loot& GameLootManager::CreateLoot(
    Player* lootOwner, const std::vector<GameItem>& items, Vector2 position, bool isPlayers) {
    return Lay(GetLootOwners(lootOwner), items, position, isPlayers);
}
Loot& GameLootManager::CreateLoot(int lootOwner, const std::vector<GameItem>& items, Vector2 position, bool isPlayers) {
    return Lay({lootOwner}, items, position, isPlayers);
}
Loot& GameLootManager::CreatePlayerDropLoot(Player& player, const GameItem& item) {
    // WithParty lets the whole party take the item, even if the party shares monsters' loot in
    // turn.
    return Lay(WithParty(player), {item}, player.Position(), true);
}
