/*
 * Lists the damaged items that a player wears or carries, and asks the server to repair one of
 * them, all worn ones or all carried ones. Show chooses the first damaged item, and Draw then
 * rebuilds the rows and price texts from the player's present state. The three repair actions pass
 * through Enough, which compares the price with the coins and calls Asked before the request goes
 * out.
 */
#include "client/screens/crafting/RepairItemPanel.h"

#include "client/screens/Screens.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/GameMessageUIController.h"

namespace {
// Worn items come before carried ones, so Show chooses a worn item if any of them is damaged.
std::vector<GameItem> Broken(const Player& player) {
    std::vector<GameItem> items;
    for (const auto& [slot, item] : player.Equipment().Slots())
        if (item.RequireRepair()) items.push_back(item);
    std::ranges::copy_if(player.InventoryItems(), std::back_inserter(items), &GameItem::RequireRepair);
    return items;
}
// A price of zero or less gives an empty text, so nothing is shown when there is nothing to
// repair.
QString Price(int64_t price) { return price > 0 ? QString("%1 coins.").arg(price) : QString(); }
}

void RepairItemPanel::Show() {
    const auto all = Own() ? Broken(*Own()) : std::vector<GameItem>();
    _selectedItem = all.empty() ? GameItem::Empty() : all.front();
    Changed();
    CraftsmanScreen::Show();
}

void RepairItemPanel::Draw(const Player& player) {
    const auto all = Broken(player);
    // The item is looked up again by its id, so the durability and price below are current. A
    // repaired item is no longer in this list.
    _selectedItem = ItemList::First(all, ItemList::HasId(_selectedItem.id));
    selected = !_selectedItem.IsEmpty();
    _items.Show(all, [&](const GameItem& item, Row& row) {
        const bool worn = player.Equipment().TryGetItem(item.id).has_value();
        row.note = QString("%1Durability: [%2/%3]")
                       .arg(worn ? "Equipped, " : "")
                       .arg(item.amountOrDurability)
                       .arg(item.MaxDurability());
        row.checked = selected && item.id == _selectedItem.id;
        if (row.checked) {
            // The chosen item is also shown apart from the list, where its row carries no tick.
            line = row;
            line.checked = false;
        }
    });
    _repairCostTxt = QString("Repair price: %1 coins.").arg(_selectedItem.RepairItemPrice());
    _inventoryRepairAllPriceTxt = Price(player.GetRepairAllCosts());
    _equipmentRepairAllPriceTxt = Price(player.Equipment().GetRepairAllCosts());
}

void RepairItemPanel::SelectAction(int row) {
    if (const GameItem* item = _items.At(row)) {
        _selectedItem = *item;
        Changed();
    }
}
void RepairItemPanel::LookAction() {
    All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(ItemInformationType::None, Own(), _selectedItem);
}

bool RepairItemPanel::Enough(int64_t price) {
    // A price below 1 is refused without a message, so no request is sent when there is nothing to
    // pay for.
    if (IsBusy() || !Own() || price < 1) return false;
    const bool enough = Own()->Coins() >= price;
    if (enough) Asked();
    else GameMessageUIController::ShowMessage("You don't have enough coins!");
    return enough;
}

void RepairItemPanel::RepairAction() {
    if (!Enough(_selectedItem.RepairItemPrice())) return;
    const std::string id(_selectedItem.id);
    // Worn and carried items are repaired by different requests, so the equipment is searched for
    // the id first.
    if (Own()->Equipment().TryGetItem(id)) Own()->Equipment().ServerRepairItem(id);
    else Own()->CmdRepairItem(id);
}
void RepairItemPanel::RepairInventoryAction() {
    // The player is tested here as well as in Enough, because the price is read from the player
    // before Enough runs.
    if (Own() && Enough(Own()->GetRepairAllCosts())) Own()->CmdRepairAllItems();
}
void RepairItemPanel::RepairEquipmentAction() {
    if (Own() && Enough(Own()->Equipment().GetRepairAllCosts())) Own()->Equipment().ServerRepairAllItems();
}
