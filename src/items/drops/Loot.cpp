/*
 * Runs a bag from its setup to its end and serves the players who take from it. Each command asks
 * Taker whether the caller may take; ServerPickupItem then moves one slot from _drop to the
 * player, with coins going through ServerPickupCoins. The change handlers of the synced _drop and
 * _lootOwners do the rest: the server destroys an emptied bag, and clients show the new state. An
 * empty _lootOwners stands for everybody.
 */
#include "items/drops/Loot.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "foundation/GameUtils.h"
#include "foundation/Rounding.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/Figure.h"

namespace {
// OwnedSeconds serves both the timer on the server and the countdown in SecondsUntilEverybodys, so
// the two agree.
constexpr float OwnedSeconds = 29, LifeSeconds = 60;
}

void RegisterLootTemplate() {
    Templates::Register(Loot::Template, [](Object& object) {
        object.tag = GameConstants::Tag::Loot;
        object.Add<Loot>();
        object.Add<Figure>();
    });
}

void Loot::Awake() { _figure = Get<Figure>(); }

void Loot::Setup(const std::vector<int>& lootOwners, const std::vector<GameItem>& items, bool isPlayers) {
    for (const int owner : lootOwners) _lootOwners.Add(owner);
    // Slots are uint8_t keys, so a bag holds 256 items at most; further ones are left out.
    for (std::size_t slot = 0; slot < std::min<std::size_t>(items.size(), 256); ++slot)
        _drop.Set(static_cast<uint8_t>(slot), items[slot]);
    _spawnTime = NetworkTime::Time();
    _isPlayers = isPlayers;
}

void Loot::OnStartServer() {
    After(OwnedSeconds, [this] {
        if (!_lootOwners.empty()) _lootOwners.Clear();
    });
    After(LifeSeconds, [this] { Owner().Destroy(); });
}

void Loot::Contents_OnChange(const SyncChange<uint8_t, GameItem>& change) {
    if (change.asServer && _drop.empty()) Owner().Destroy();
    if (!change.asServer && change.operation == SyncOperation::Complete) ClientShow();
}
void Loot::Owners_OnChange(const SyncChange<int, int>& change) {
    if (!change.asServer && change.operation == SyncOperation::Complete) ClientShow();
}

bool Loot::CanPickup(int objectId) const {
    return _lootOwners.empty() || std::ranges::find(_lootOwners, objectId) != _lootOwners.end();
}

// Ten seconds after Setup this gives 19; when the owners' time is over, it goes below zero.
double Loot::SecondsUntilEverybodys() const { return _spawnTime + OwnedSeconds - NetworkTime::Time(); }

RarityType Loot::GetDropRarity() const {
    RarityType highest = RarityType::Normal;
    for (const auto& [slot, item] : _drop) highest = std::max(highest, item.rarity);
    return highest;
}

std::optional<uint8_t> Loot::CoinsSlot() const {
    for (const auto& [slot, item] : _drop)
        if (item.IsCoins()) return slot;
    return {};
}

Player* Loot::Taker(const FromAnyone& caller, int playerObjectId, float range) const {
    NetworkObject* object = CanPickup(playerObjectId) ? NetworkServer::Of(GetWorld()).Find(playerObjectId) : nullptr;
    Player* player = object ? object->Get<Player>() : nullptr;
    // The id comes from the caller, so the character must belong to the calling connection. If
    // object is null, player is too, and the first test ends the line before object is read.
    if (!player || object->OwnerLink() != caller.from || player->IsDead()) return nullptr;
    return GameUtils::IsInRange(*player, *this, range) ? player : nullptr;
}

void Loot::CmdPickUpAll(FromAnyone caller, int playerObjectId) {
    Player* player = Taker(caller, playerObjectId, GameConstants::InteractionRange);
    if (!player) return;
    bool found = false;
    const auto all = Drop();  // an item that does not fit stays; the others are still taken
    // The loop runs over a copy, because ServerPickupItem removes slots from _drop. The |= still
    // calls it when found is already true.
    for (const auto& [slot, item] : all) found |= ServerPickupItem(*player, slot);
    if (found && _isPlayers) player->ServerSaveSoon();
}

void Loot::CmdPickup(FromAnyone caller, int playerObjectId, uint8_t slot) {
    Player* player = Taker(caller, playerObjectId, GameConstants::InteractionRange);
    if (player && ServerPickupItem(*player, slot) && _isPlayers) player->ServerSaveSoon();
}

void Loot::CmdPickupCoinsOnly(FromAnyone caller, int playerObjectId) {
    Player* player = Taker(caller, playerObjectId, PetRange);
    const auto slot = CoinsSlot();
    if (player && slot && player->Equipment().Pet().PetType() == PetType::Skeleton) ServerPickupItem(*player, *slot);
}

void Loot::CmdPickupCoins(FromAnyone caller, int playerObjectId) {
    Player* player = Taker(caller, playerObjectId, GameConstants::InteractionRange);
    const auto slot = CoinsSlot();
    if (player && slot) ServerPickupItem(*player, *slot);
}

// The item leaves the bag first, so that no error can double it.
bool Loot::ServerPickupItem(Player& player, uint8_t slot) {
    if (!_drop.Contains(slot)) return false;
    // This is a copy, because Remove ends the stored item and its values are needed afterwards.
    const GameItem item = *_drop.Find(slot);
    // The field counts pieces only for stackable items; for others it is a durability, and one
    // piece is taken.
    const int amount = item.IsStackable() ? item.amountOrDurability : 1;
    // Coins need no room in the inventory. An item that does not fit is refused before Remove and
    // keeps its slot.
    if (!item.IsCoins() && !player.CanAddItemToInventory(item, amount)) return false;
    _drop.Remove(slot);
    if (item.IsCoins()) ServerPickupCoins(player, item.amountOrDurability);
    else player.ServerAddItemToInventory(item, amount);
    return true;
}

// The guild's bonus is added, and all party members nearby get equal shares.
void Loot::ServerPickupCoins(Player& player, int amount) {
    const int64_t total = int64_t{amount} + RoundFloorToLong(player.GetCoinsBonus() * static_cast<float>(amount));
    // Position() is that of the bag, so nearness is measured from there and not from the player.
    const std::vector<Player*> near = player.Companions(Position());  // the player himself is always among them
    // With a bonus of 0.25, 1000 coins become 1250, and four players get 312 each; the division
    // drops the last 2.
    for (Player* each : near) each->ServerAddCoins(total / static_cast<int64_t>(near.size()));
}
