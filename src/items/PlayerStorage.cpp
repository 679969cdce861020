/*
 * Keeps the item storage and moves items between it and the inventory in both directions. Each
 * move first checks the amount, the storage keeper and the room at the destination. Then it
 * removes the item from its source, and only if that worked adds it to the other side, so a failed
 * removal cannot double an item. The limit on entries is checked in CanStorageItem, not when
 * adding.
 */
#include "items/PlayerStorage.h"
#include "foundation/UtcTicks.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"

namespace {
// The amount that stands for the whole entry. For an item that does not stack, the number is its
// durability: one with 80 left still counts as 1.
int Whole(const GameItem& item) { return item.IsStackable() ? item.amountOrDurability : 1; }
}

void PlayerStorage::Awake() { _player = Get<Player>(); }

int PlayerStorage::MaxSlots() const {
    // Worked out at each call, so the limit drops as soon as the VIP time ends. Entries above it
    // stay, but new ones are refused until Count is below the limit again.
    return _player->_vipEndDate > UtcTicks::Now() ? GameConstants::VipStorageMaxSlots : GameConstants::StorageMaxSlots;
}

// A full storage takes only stackable items that were taken out of it: these still bear the id of their stack.
bool PlayerStorage::CanStorageItem(const GameItem& item, int amount) const {
    const bool comesBack = item.IsStackable() && !GetItem(item.id).IsEmpty();
    return ItemList::CanAdd(Slots(), item, amount) && (comesBack || Count() < MaxSlots());
}

bool PlayerStorage::ServerAddItem(const GameItem& item, int amount) {
    return ServerOnly("ServerAddItem") && ItemList::Add(_slots, item, amount);
}
bool PlayerStorage::ServerRemoveItem(std::string_view itemId, int amount) {
    return ServerOnly("ServerRemoveItem") && ItemList::Take(_slots, amount, ItemList::HasId(itemId));
}

GameItem PlayerStorage::GetItem(std::string_view itemId) const {
    return ItemList::First(Slots(), ItemList::HasId(itemId));
}
GameItem PlayerStorage::GetStorageItem(int hash) const { return ItemList::First(Slots(), ItemList::HasHash(hash)); }
GameItem PlayerStorage::GetStorageItemByRarity(int hash, RarityType rarity) const {
    return ItemList::First(Slots(), ItemList::HasHash(hash, rarity));
}
std::vector<GameItem> PlayerStorage::GetTradableItems() const { return ItemList::Each(Slots(), &GameItem::IsTradable); }

void PlayerStorage::ServerLoad(std::vector<GameItem> stored) {
    // Needs _player for the name, so Awake must have run before.
    ItemList::Load(_slots, _unknownItems, std::move(stored), _player->Nickname());
}
std::vector<GameItem> PlayerStorage::ServerGetAccountStorage() const {
    return ItemList::ForSaving(Slots(), _unknownItems);
}

void PlayerStorage::Withdraw(const GameItem& item, int amount) {
    if (item.IsEmpty() || amount < 1 || !_player->MayUse(NeutralNpcType::Storage) ||
        !_player->CanAddItemToInventory(item, amount)) {
        return;
    }
    // The item is the caller's copy, so it can still be added after its entry has left the
    // storage.
    if (ServerRemoveItem(item.id, amount)) _player->ServerAddItemToInventory(item, amount);
}
void PlayerStorage::CmdWithdrawItem(FromOwner, const std::string& itemId, int amount) {
    Withdraw(GetItem(itemId), amount);
}
void PlayerStorage::CmdAllWithdrawItem(FromOwner, const std::string& itemId) {
    // Looked up once, so that the item and its whole amount belong together.
    const GameItem item = GetItem(itemId);
    Withdraw(item, Whole(item));
}

// ---- From the inventory into the storage

void Player::CmdStorageItem(FromOwner, const std::string& itemId, int amount) {
    const GameItem item = GetInventoryItem(itemId);
    if (item.IsEmpty() || amount < 1 || !MayUse(NeutralNpcType::Storage) || !_storage->CanStorageItem(item, amount))
        return;
    if (ServerTryRemoveInventoryItem(itemId, amount)) _storage->ServerAddItem(item, amount);
}
void Player::CmdAllStorageItem(FromOwner from, const std::string& itemId) {
    // If the id is not found, CmdStorageItem turns the empty item away.
    CmdStorageItem(from, itemId, Whole(GetInventoryItem(itemId)));
}

bool Player::ClientTryStorageItem(const GameItem& item, int amount) {
    if (!ClientOnly("ClientTryStorageItem")) return false;
    // Asked here only to show the message at once. The result true means that the command was
    // sent, not that the item has been stored.
    const bool fits = _storage->CanStorageItem(item, amount);
    if (fits) CmdStorageItem(std::string(item.id), amount);
    else GameMessageUIController::ShowMessage("Storage is full");
    return fits;
}
bool Player::ClientTryAllStorageItem(const GameItem& item) { return ClientTryStorageItem(item, Whole(item)); }
