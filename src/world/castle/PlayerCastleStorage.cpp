/*
 * Moves items between a player's inventory and the castle storage of the account. The client asks
 * through the Cmd calls at the end; the server checks each request for itself and changes the
 * synced list in Player, which shows the client the outcome. Opening must come first, because
 * storing is refused until the list has been loaded. A move only marks the storage as changed, and
 * ServerSave hands it over with the character.
 */
#include "world/castle/PlayerCastleStorage.h"
#include "items/ItemList.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"

void PlayerCastleStorage::Awake() {
    _player = Get<Player>();
    // A Complete does not count as an arrival, whatever else happens to the list does. Once set,
    // the flag stays set.
    if (GetWorld().IsClient())
        _player->_castleStorage.OnChange.Listen(this,
            [this](const auto& change) { _isCastleStorageLoaded |= change.operation != SyncOperation::Complete; });
}

// The client waits for a change of the list. Clearing it counts as one even if it was empty.
Routine PlayerCastleStorage::ServerOpen() {
    if (_isCastleStorageLoaded) {
        if (_player->_castleStorage.empty()) _player->_castleStorage.Clear();
        co_return;
    }
    const DbAccountCastleStorage stored =
        co_await DbAccountCastleStorageRepository::GetByAccountId(_player->AccountId());
    const auto items = GameItems(stored.Items());  // may throw; then nothing has changed, and the client can ask again
    _player->_castleStorage.Clear();
    ItemList::Load(_player->_castleStorage, _unknownItems, items, _player->Nickname());
    _isCastleStorageLoaded = true;
}

// After the first change it is part of every save. If one save fails, the next one still writes storage and inventory
// together.
void PlayerCastleStorage::ServerSave(CharacterSave& save) const {
    // Until a move has set the flag, the list may not even have been loaded, and saving it empty
    // would overwrite the stored items.
    if (_castleStorageRequireUpdate)
        save.CastleStorage = ItemList::ForSaving(_player->_castleStorage.All(), _unknownItems);
}

// The limit counts entries, not pieces. With 200 entries, an item that finds a stack to join can
// still be added, but one that needs an entry of its own cannot.
bool PlayerCastleStorage::CanStorageItem(const GameItem& item, int amount) const {
    const auto& items = _player->_castleStorage.All();
    return amount >= 1 && ItemList::CanAdd(items, item, amount) &&
           (ItemList::StackFor(items, item) || items.size() < MaxCastleStorageAmount);
}

void PlayerCastleStorage::ServerStore(std::string_view itemId, int amount) {
    const GameItem item = _player->GetInventoryItem(itemId);
    // Anything added before loading would be lost, because ServerOpen clears the list before it
    // fills it.
    if (item.IsEmpty() || !_isCastleStorageLoaded || !_player->MayUse(NeutralNpcType::CastleStorage) ||
        !CanStorageItem(item, amount)) {
        return;
    }
    // Add runs only after the removal has succeeded, so a refused removal cannot double the item.
    // The copy in `item` was taken before, as the inventory entry may be gone by now.
    if (_player->ServerTryRemoveInventoryItem(itemId, amount)) {
        _castleStorageRequireUpdate = true;
        ItemList::Add(_player->_castleStorage, item, amount);
    }
}

void PlayerCastleStorage::ServerWithdraw(std::string_view itemId, int amount) {
    const GameItem item = ItemList::First(_player->_castleStorage.All(), ItemList::HasId(itemId));
    // Room in the inventory is checked before Take, since nothing here would put the item back
    // afterwards. An id that is not in the list gives an empty item and ends here.
    if (item.IsEmpty() || amount < 1 || !_player->MayUse(NeutralNpcType::CastleStorage) ||
        !_player->CanAddItemToInventory(item, amount)) {
        return;
    }
    if (ItemList::Take(_player->_castleStorage, amount, ItemList::HasId(itemId))) {
        _castleStorageRequireUpdate = true;
        _player->ServerAddItemToInventory(item, amount);
    }
}

bool PlayerCastleStorage::ClientTryStorageItem(const GameItem& item, int amount) {
    // Judged by the client's copy of the list. ServerStore repeats the check with the server's
    // own.
    const bool fits = CanStorageItem(item, amount);
    if (fits) _player->CmdStorageItemToCastleStorage(std::string(item.id), amount);
    else GameMessageUIController::ShowMessage("Castle storage is full");
    return fits;
}

// ---- Calls of the client

void Player::CmdLoadCastleStorage(FromOwner) { ServerAsked(Get<PlayerCastleStorage>()->ServerOpen()); }
void Player::CmdStorageItemToCastleStorage(FromOwner, const std::string& itemId, int amount) {
    Get<PlayerCastleStorage>()->ServerStore(itemId, amount);
}
// The server works out the amount itself: 37 for a stack of 37, 1 for a thing that does not stack.
// An empty item is left for ServerStore to refuse.
void Player::CmdStorageAllItemToCastleSiege(FromOwner, const std::string& itemId) {
    Get<PlayerCastleStorage>()->ServerStore(itemId, PlayerCastleStorage::Whole(GetInventoryItem(itemId)));
}
void Player::CmdWithdrawCastleStorageItem(FromOwner, const std::string& itemId, int amount) {
    Get<PlayerCastleStorage>()->ServerWithdraw(itemId, amount);
}
void Player::CmdAllWithdrawCastleStorageItem(FromOwner, const std::string& itemId) {
    Get<PlayerCastleStorage>()->ServerWithdraw(
        itemId, PlayerCastleStorage::Whole(ItemList::First(_castleStorage.All(), ItemList::HasId(itemId))));
}
