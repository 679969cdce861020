#include "client/screens/crafting/SellItemPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "items/BetterGear.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"

namespace {
using Better = std::vector<const GameItem*>;  // than what the player wears
bool Holds(const Better& better, const GameItem& item) {
    return std::ranges::find(better, item.id, &GameItem::id) != better.end();
}
bool IsOfUse(const Player& player, const Better& better, const GameItem& item) {
    const ClassSigilItem* sigil = item.ClassSigilItem();
    const bool waitsForShots = item.RequiredAmunition() != AmmunitionType::None && BeatsWorn(player, item, true);
    return sigil ? sigil->ClassType() == player.ClassTypeValue() : Holds(better, item) || waitsForShots;
}
}

void SellItemPanel::Draw(const Player& player) {
    int64_t sum = 0;
    std::vector<Row> chosen;
    std::erase_if(_selectedItems, [&](const auto& id) { return player.FindInventoryIndex(id) < 0; });
    _items.Show(ItemList::Each(player.InventoryItems(), &GameItem::IsSellable), [&](const GameItem& item, Row& row) {
        row.value = Grouped(item.SellPrice());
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
    const Player* player = Own();
    if (!item || !player) return;
    const auto tick = [this, id = std::string(item->id)] {
        _selectedItems.insert(id);
        Changed();
    };
    if (_selectedItems.erase(std::string(item->id)) > 0) return Changed();
    const Better better = BetterGear(*player);
    if (!IsValuable(*item) && !IsOfUse(*player, better, *item)) return tick();
    ConfirmUIController::Show("SELL CONFIRM",
        fmt::format("Are you sure you want to sell {}?{}", ColouredName(*item),
            Holds(better, *item) ? " It is better than what you wear." : ""),
        tick);
}

void SellItemPanel::AllAction() {
    const Player* player = Own();
    if (!player) return;
    const Better better = BetterGear(*player);
    bool more = false;
    for (const GameItem& item : _items.Items())
        if (!IsValuable(item) && item.rarity < RarityType::Rare && !IsOfUse(*player, better, item))
            more |= _selectedItems.insert(std::string(item.id)).second;
    if (_selectedItems.empty() && !_items.Items().empty())
        GameMessageUIController::ShowMessage("What is left is valuable, or of use to you: tick it yourself");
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
    _selectedItems.clear();
    Asked();
}
