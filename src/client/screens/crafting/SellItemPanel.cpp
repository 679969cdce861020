/*
 * Sells the ticked inventory items in one request. The ticks are a set of item ids, which the
 * actions change before asking for a redraw. Draw derives the rest from that set: the ticks in the
 * full list, the separate list of chosen items, their total price and whether selling is possible.
 */
#include "client/screens/crafting/SellItemPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"

namespace {
// Rare finds, and things that players keep spares of: "All" leaves them to be ticked one by one.
bool IsKept(const Player& player, const GameItem& item) {
    // The pointer is null for an item that is not a class sigil. Only sigils of the player's own
    // class are kept back, so those of other classes may be ticked by "All".
    const ClassSigilItem* sigil = item.ClassSigilItem();
    return item.rarity >= RarityType::Rare || item.IsWings() || item.IsPet() || item.IsTool() ||
           (sigil && sigil->ClassType() == player.ClassTypeValue());
}
}

void SellItemPanel::Draw(const Player& player) {
    int64_t sum = 0;
    std::vector<Row> chosen;
    // Ids that have left the inventory go first, so they cannot make the panel ready to sell.
    std::erase_if(_selectedItems, [&](const auto& id) { return player.FindInventoryIndex(id) < 0; });
    _items.Show(ItemList::Each(player.InventoryItems(), &GameItem::IsSellable), [&](const GameItem& item, Row& row) {
        row.value = Grouped(item.SellPrice()) + " coins";
        row.color = "#f2cd7a";
        row.checked = _selectedItems.contains(std::string_view(item.id));
        if (row.checked) {
            chosen.push_back(row);
            sum += item.SellPrice();
        }
    });
    _chosen.Show(std::move(chosen));
    ready = !_selectedItems.empty() && !IsBusy();
    _value = _selectedItems.empty() ? QString() : Grouped(sum) + " coins";
}

void SellItemPanel::TickAction(int row) {
    const GameItem* item = _items.At(row);
    if (!item) return;
    // The id is copied because the question may be answered after the rows, and the item in them,
    // have been replaced.
    const auto tick = [this, id = std::string(item->id)] {
        _selectedItems.insert(id);
        Changed();
    };
    // Unticking is tried first, since it needs no question even for a valuable item.
    if (_selectedItems.erase(std::string(item->id)) > 0) return Changed();
    if (!IsValuable(*item)) return tick();
    ConfirmUIController::Show(
        "SELL CONFIRM", fmt::format("Are you sure you want to sell {}?", ColouredName(*item)), tick);
}

void SellItemPanel::AllAction() {
    const Player* player = Own();
    if (!player) return;
    // Becomes true as soon as one new tick is added. The |= operator runs the insertion for each
    // candidate, even when the flag is already true.
    bool more = false;
    for (const GameItem& item : _items.Items())
        if (!IsValuable(item) && !IsKept(*player, item)) more |= _selectedItems.insert(std::string(item.id)).second;
    if (_selectedItems.empty() && !_items.Items().empty())
        GameMessageUIController::ShowMessage("What is left may be worth keeping: tick it yourself");
    // With 5 candidates and 3 ticked, the first press ticks the other 2. The next adds nothing and
    // so clears every tick, including those set by hand.
    if (!more) _selectedItems.clear();
    Changed();
}

void SellItemPanel::LookAction(int row) {
    if (const GameItem* item = _items.At(row))
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(ItemInformationType::None, Own(), *item);
}

void SellItemPanel::SellAction() {
    if (_selectedItems.empty() || !Own() || IsBusy()) return;
    Own()->CmdSellITems(std::vector<std::string>(_selectedItems.begin(), _selectedItems.end()));
    // The request has been given its own list of ids by now, so the ticks can be cleared.
    _selectedItems.clear();
    Asked();
}
