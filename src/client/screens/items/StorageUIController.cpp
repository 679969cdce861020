/*
 * Moves items between the inventory and one of two stores; the type of the person spoken to
 * decides which. An action finds the item of a row, asks for an amount if it is a stack, and ends
 * in Store or Withdraw. Requests are marked with Asked, and a change in the inventory or in either
 * store calls Answered.
 */
#include "client/screens/items/StorageUIController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/InventoryRoom.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "items/PlayerStorage.h"
#include "player/Player.h"
#include "world/castle/PlayerCastleStorage.h"
#include "world/maps/Placements.h"

namespace {
// A single piece leaves nothing to choose, so it moves without a question.
bool IsStack(const GameItem& item) { return item.IsStackable() && item.amountOrDurability > 1; }
}

void StorageTransferAmountPanel::Show(const QString& where, const GameItem& what, std::function<void(int)> transfer) {
    shown = true;
    title = where;
    text = Markup("Do you want to transfer " + what.FullName() + "?");
    most = what.amountOrDurability;
    // Clears the icon first, so that nothing of the previous item remains in it.
    item = {};
    item.Setup(what);
    _transferAction = std::move(transfer);
    emit changed();
}

void StorageTransferAmountPanel::ConfirmAction(int amount) {
    CloseAction();
    // Amounts outside the stack are dropped silently: with 20 pieces, 0 and 21 only close the
    // panel.
    if (amount >= 1 && amount <= most) _transferAction(amount);
}

void StorageUIController::SetupPlayer(Player& player) {
    ShowInventoryTab(0);
    ShowStorageTab(0);
    // Accepts any arguments, so that one handler fits all three events.
    const auto moved = [this](const auto&...) { Answered(); };
    player._inventory.OnChange.Listen(this, moved);
    player.Storage()._slots.OnChange.Listen(this, moved);
    player._castleStorage.OnChange.Listen(this, moved);
    Follow(player._vipEndDate);
}

bool StorageUIController::IsCastles() const { return _person && _person->npcType == NeutralNpcType::CastleStorage; }

void StorageUIController::Show() {
    title = IsCastles() ? "Castle storage" : "Storage";
    note = IsCastles() ? "Only the castle's owners can come back for it." : "";
    ServiceScreen::Show();
    Changed();
    // Castle contents are requested only when they have not been loaded yet. The other store needs
    // no request here.
    if (!IsCastles() || !Own() || Own()->Get<PlayerCastleStorage>()->IsLoaded()) return;
    Own()->CmdLoadCastleStorage();
    Asked();
}

// The player must exist, which both callers check. They call Asked only if this returns true.
bool StorageUIController::Store(const GameItem& item, int amount) {
    return IsCastles() ? Own()->Get<PlayerCastleStorage>()->ClientTryStorageItem(item, amount)
                       : Own()->ClientTryStorageItem(item, amount);
}
void StorageUIController::Withdraw(const GameItem& item, int amount) {
    if (!Own() || !HasRoomFor(*Own(), item, amount)) return;
    const std::string id(item.id);
    if (IsCastles()) Own()->CmdWithdrawCastleStorageItem(id, amount);
    else Own()->Storage().CmdWithdrawItem(id, amount);
    Asked();
}

void StorageUIController::CloseAction() {
    // Closes the question for an amount too, so it does not wait there with an old item at the
    // next visit.
    _transferAmountController.CloseAction();
    ServiceScreen::CloseAction();
}

void StorageUIController::Draw(const Player& player) {
    const std::vector<GameItem>& stored = IsCastles() ? player._castleStorage.All() : player.Storage().Slots();
    const int count = static_cast<int>(stored.size()),
              most = IsCastles() ? PlayerCastleStorage::MaxCastleStorageAmount : player.Storage().MaxSlots();
    _inventoryRows.Show(player.InventoryItems());
    _storageRows.Show(stored);
    _storageCapacity = QString("%1 / %2").arg(count).arg(most);
    // Whole numbers avoid rounding at the three-quarter mark. With 40 places, 40 items give the
    // first colour, 31 to 39 the second (4 * 31 = 124 is more than 120), and 30 or fewer the last.
    capacityColor = count == most ? "#ffa793" : 4 * count > 3 * most ? "#f8e060" : "#f6ecd8";
}

void StorageUIController::StorageAction(int row) {
    const GameItem* found = _inventoryRows.At(row);
    if (!found || !Own()) return;
    // The item is copied because the answer may come after the rows have been redrawn. The player
    // is checked again inside for the same reason: the one checked above may be gone by then.
    const auto move = [this, item = *found](int amount) {
        if (Own() && Store(item, amount)) Asked();
    };
    if (IsStack(*found)) _transferAmountController.Show("To the storage", *found, move);
    else move(1);
}
void StorageUIController::AllStorageAction(int row) {
    const GameItem* found = _inventoryRows.At(row);
    if (found && Own() && Store(*found, PlayerCastleStorage::Whole(*found))) Asked();
}

void StorageUIController::WithdrawAction(int row) {
    const GameItem* found = _storageRows.At(row);
    if (!found || !Own()) return;
    const auto move = [this, item = *found](int amount) { Withdraw(item, amount); };
    if (IsStack(*found)) _transferAmountController.Show("Out of the storage", *found, move);
    else move(1);
}
void StorageUIController::AllWithdrawAction(int row) {
    // Passes a copy, so the item does not depend on the list of rows while the request is being
    // made.
    if (const GameItem* found = _storageRows.At(row)) Withdraw(GameItem(*found), PlayerCastleStorage::Whole(*found));
}

void StorageUIController::ShowInventoryItemInfo(int row) {
    // The card's button looks the row up again when it is pressed, and StorageAction then decides
    // whether to ask for an amount.
    if (const GameItem* found = _inventoryRows.At(row))
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::StorageInventory, Own(), *found, {{"Storage", [this, row] { StorageAction(row); }}});
}
void StorageUIController::ShowStorageItemInfo(int row) {
    if (const GameItem* found = _storageRows.At(row))
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::StorageStorage, Own(), *found, {{"Withdraw", [this, row] { WithdrawAction(row); }}});
}
