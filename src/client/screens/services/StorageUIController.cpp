/*
 * Shows inventory and storage side by side and moves an entry with a tap. The tapped row is looked
 * up in the list that Draw filled last, and a row without an item does nothing.
 */
#include "client/screens/services/StorageUIController.h"

#include "items/PlayerStorage.h"
#include "player/Player.h"

void StorageUIController::SetupPlayer(Player& player) { Follow(player._inventory, player.Storage()._slots, player._vipEndDate); }

void StorageUIController::Draw(const Player& player) {
    _inventoryRows.Show(player.InventoryItems());
    _storageRows.Show(player.Storage().Slots());
    _storageCapacity = QString("%1 / %2").arg(player.Storage().Count()).arg(player.Storage().MaxSlots());
}

void StorageUIController::Deposit(int row) {
    if (const GameItem* item = _inventoryRows.At(row)) Own()->ClientTryAllStorageItem(*item);
}
void StorageUIController::Withdraw(int row) {
    if (const GameItem* item = _storageRows.At(row)) Own()->Storage().CmdAllWithdrawItem(std::string(item->id));
}
