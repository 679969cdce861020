/*
 * Decides what the character can carry, puts items in and takes them out, and works out how much
 * the load slows him. Questions about room come first, through CanAddItemToInventory or the two
 * free functions that also tell the player, and the changes follow. The work on single entries is
 * left to the ItemList helpers. Inventory_OnChange turns the new weight into a small step on the
 * server, and Overweight makes a speed factor from that step. Loading and saving share the list of
 * unknown items.
 */
#include "foundation/Rounding.h"
#include "items/ItemList.h"
#include "items/Room.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "social/chat/PlayerChat.h"

using namespace GameConstants;

using namespace ItemList;

// With MostEntries entries the inventory is full, but an item for which StackFor finds an entry
// can still go in, because a larger stack needs no new entry.
bool Player::CanAddItemToInventory(const GameItem& item, int amount) const {
    return CanAdd(InventoryItems(), item, amount) &&
           (_inventory.size() < MostEntries || StackFor(InventoryItems(), item));
}

static bool Told(const Player& player, bool room) {
    if (!room) player.Get<PlayerChat>()->TargetMsgRefusal(std::string(Messages::NoInventorySpace));
    return room;
}
bool ServerHasRoomFor(Player& player, const GameItem& item, int amount) {
    return Told(player, player.CanAddItemToInventory(item, amount));
}
bool ServerHasRoom(Player& player) { return Told(player, player.InventoryItems().size() < MostEntries); }

// Asks for room again, so a full inventory refuses the item even if the caller did not ask.
bool Player::ServerAddItemToInventory(const GameItem& item, int amount) {
    return ServerOnly("ServerAddItemToInventory") && CanAddItemToInventory(item, amount) &&
           Add(_inventory, item, amount);
}
// An id picks out one entry, while the hash in TryRemoveInventoryItem stands for a kind of item.
bool Player::ServerTryRemoveInventoryItem(std::string_view itemId, int amount) {
    return ServerOnly("ServerTryRemoveInventoryItem") && Take(_inventory, amount, HasId(itemId));
}
bool Player::TryRemoveInventoryItem(int hash, int amount) {
    return ServerOnly("TryRemoveInventoryItem") && Take(_inventory, amount, HasHash(hash));
}

void Player::ServerInventorySetItem(const GameItem& item, int index) {
    if (!ServerOnly("ServerInventorySetItem")) return;
    // Entries move up when an earlier one is removed, so an index can be out of date. It is used
    // only if the entry there still bears the item's id. Otherwise the entry is looked up by id.
    const bool there = index >= 0 && index < static_cast<int>(_inventory.size()) &&
                       _inventory[static_cast<std::size_t>(index)].id == item.id;
    _inventory.Set(there ? index : FindInventoryIndex(item.id), item);
}

// For items that were the character's before: they come back even into a full inventory.
bool Player::ServerTakeBackToInventory(const GameItem& item, bool forced) {
    if (!ServerOnly("ServerTakeBackToInventory")) return false;
    // MostEntries is not asked here, which is what lets an item return to a full inventory. A
    // stack returns with its whole amount. Other items count as one, since their number is a
    // durability.
    if (Add(_inventory, item, item.IsStackable() ? item.amountOrDurability : 1)) return true;
    if (forced) _inventory.Add(item);  // the old stack would overflow: it becomes a second one
    return forced;
}

// Takes the first matching stack out whole, and from then on it exists only in the returned value.
GameItem Player::ServerTakeAmmunition(AmmunitionType type) {
    for (std::size_t i = 0; type != AmmunitionType::None && i < _inventory.size(); ++i) {
        // This must be a copy: the entry is gone after RemoveAt.
        const GameItem stack = _inventory[i];
        if (stack.AmmunitionType() != type || !stack.CanBeEquiped(*this)) continue;
        _inventory.RemoveAt(static_cast<int>(i));
        return stack;
    }
    return GameItem::Empty();
}

GameItem Player::GetInventoryItem(std::string_view itemId) const { return First(InventoryItems(), HasId(itemId)); }
GameItem Player::GetInventoryItem(int hash) const { return First(InventoryItems(), HasHash(hash)); }
GameItem Player::GetInventoryItemByRarity(int hash, RarityType rarity) const {
    return First(InventoryItems(), HasHash(hash, rarity));
}
GameItem Player::GetItemByLevel(int hash, uint8_t itemLevel) const {
    return First(
        InventoryItems(), [&](const GameItem& item) { return item.hashId == hash && item.level == itemLevel; });
}

std::vector<GameItem> Player::GetItems(RarityType rarity, int hash, int amount) const {
    // The amount counts entries, not pieces, and falls only when hash and rarity match. With an
    // amount of 2 and three matching entries, the third finds 0 and is left out.
    return Each(InventoryItems(),
        [&](const GameItem& item) { return item.hashId == hash && item.rarity == rarity && amount-- > 0; });
}
std::vector<GameItem> Player::GetAllUsableItems() const {
    return Each(InventoryItems(),
        [&](const GameItem& item) { return item.IsConsumableItem() && item.CanBeUsableItemBeEquipped(*this); });
}
std::vector<GameItem> Player::GetTradableItems() const {
    return Each(InventoryItems(), [&](const GameItem& item) {
        // Stacks have no wear. Other items can be traded only at full durability.
        return item.IsTradable() && (item.IsStackable() || item.amountOrDurability == item.MaxDurability());
    });
}

// Added up anew at each call, so that rounding errors don't build up. The client's windows call it too.
float Player::InventoryWeight() const {
    double weight = 0;
    for (const GameItem& item : _inventory)
        if (item.Data()) weight += double{item.Data()->Weight()} * (item.IsStackable() ? item.amountOrDurability : 1);
    return static_cast<float>(weight);
}

// Used as the weight limit in ServerRefreshOverweight. The number of entries is limited by
// MostEntries instead.
int Player::GetInventorySlots() const { return InventorySlots + RoundFloorToInt(Perk(PerkType::InventoryWeight)); }

void Player::Inventory_OnChange(const SyncChange<int, GameItem>& change) {
    if (change.asServer) ServerRefreshOverweight();
}

// Each 10 units of weight above the limit make the character a quarter slower.
void Player::ServerRefreshOverweight() {
    const float over = InventoryWeight() - static_cast<float>(GetInventorySlots());
    // For example, 25 units above the limit give step 3, and anything over 30 gives step 4.
    _overweight = static_cast<uint8_t>(over <= 0 ? 0 : over <= 10 ? 1 : over <= 20 ? 2 : over <= 30 ? 3 : 4);
}
float Player::Overweight() const {
    // Step 3 slows by 0.75, which leaves a factor of 0.25. A perk of 20 cuts the 0.75 to 0.6 and
    // leaves 0.4. In a safe zone the load does not matter.
    const float slow = 0.25f * static_cast<float>(std::min<int>(_overweight, 4));
    return _inSafeZone ? 1 : 1 - slow * (1 - Perk(PerkType::LessOverweightWeight) / 100);
}

// Trials moved here can no longer be lost by dying, because ServerDropItemsOnDeath takes only
// _tempTrials.
void Player::ServerTempTrialsTransfer() {
    ServerAddTrials(_tempTrials);
    _tempTrials = 0;
}

void Player::ServerPetPickedCoins(int64_t amount) {
    if (_equipment->Pet().PetType() == PetType::Skeleton) TargetRpcPetPickCoins(amount);
}

void Player::ServerLoadInventory(std::vector<GameItem> stored) {
    if (ServerOnly("ServerLoadInventory")) Load(_inventory, _unknownItems, std::move(stored), Nickname());
}

// Passes on _unknownItems as well, the same list that was given to Load, so that saving does not
// leave those entries out.
std::vector<GameItem> Player::ServerPrepareInventoryForSave() const {
    return ForSaving(InventoryItems(), _unknownItems);
}
