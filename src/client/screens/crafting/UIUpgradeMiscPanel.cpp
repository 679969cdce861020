/*
 * Lets a player exchange several items of one tier for one of the next, for health potions, mana
 * potions or maps. The first window passes the chosen kind to the panel through Show and OpenAt.
 * From then on Draw works out everything on display from the player's current coins and inventory,
 * and decides whether the exchange may be asked for. UpgradeAction only sends the request; the
 * listeners set up in SetupPlayer react when inventory or coins change.
 */
#include "client/screens/crafting/UIUpgradeMiscPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/crafting/UpgradeItemNormalController.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "items/crafting/Upgrading.h"
#include "player/Player.h"

namespace {
bool IsOf(const ScriptableItem& item, UpgradeMistType type) {
    // Null for anything that is not a potion, hence the check before each Type() call.
    const auto* potion = item.As<PotionItem>();
    switch (type) {
    case UpgradeMistType::Potions: return potion && potion->Type() == PotionType::Health;
    case UpgradeMistType::Ethers: return potion && potion->Type() == PotionType::Mana;
    case UpgradeMistType::Maps: return item.Is<DimensionMap>();
    }
    return false;
}

// What can be made, the lowest tier first.
std::vector<const ScriptableItem*> Made(UpgradeMistType type) {
    std::vector<const ScriptableItem*> made;
    for (const ScriptableItem* item : ScriptableItem::All())
        if (IsOf(*item, type) && TierExchange::Of(item).lower) made.push_back(item);
    // The order also decides the default: Draw picks the front item when nothing is selected.
    std::ranges::sort(made, {}, [](const auto* item) { return item->Tier(); });
    return made;
}
}

void UIUpgradeMiscController::Open(UpgradeMistType type) {
    CloseAction();
    auto& panel = All().Get<UIUpgradeMiscPanel>();
    panel.Show(static_cast<int>(type));
    panel.OpenAt(*_person);
}

void UIUpgradeMiscPanel::SetupPlayer(Player& player) {
    player._inventory.OnChange.Listen(this, [this](const auto&...) { Answered(); });
    Follow(player._coins);
}

void UIUpgradeMiscPanel::Show(int type) {
    // The number comes in as a plain int, so one outside the enum is dropped and the panel keeps
    // its former type.
    if (!IsKnown(static_cast<UpgradeMistType>(type))) return;
    _type = static_cast<UpgradeMistType>(type);
    // The old choice belongs to another kind of item. Null makes the next Draw choose the first
    // item of the new list.
    _selectedItem = nullptr;
    Changed();
}

void UIUpgradeMiscPanel::Draw(const Player& player) {
    _title = "CRAFT " + Text(NameOf(_type)).toUpper();
    coins = static_cast<double>(player.Coins());
    const auto made = Made(_type);
    if (made.empty()) return;
    if (!_selectedItem) _selectedItem = made.front();
    std::vector<Row> rows;
    for (const ScriptableItem* item : made) {
        rows.push_back({.id = item->Hash(), .text = Text(item->Name()), .checked = item == _selectedItem});
        rows.back().item.Setup(*item);
    }
    _rows.Show(std::move(rows));

    const TierExchange exchange = TierExchange::Of(_selectedItem);
    // Starts from an empty icon so that nothing of the item shown before can remain.
    lower = {};
    lower.Setup(*exchange.lower);
    _icon = {};
    _icon.Setup(*_selectedItem);
    name = Text(_selectedItem->Name());
    // Only those in the inventory count, not those in the storage.
    held = player.CountInventoryItems(exchange.lower->Hash());
    const int needed = GameConstants::MiscUpgradeRequiredAmount;
    // With 2 held and 3 needed the row reads "2 / 3" and is disabled, which also keeps ready
    // false.
    std::vector<Row> needs{{
        .id = exchange.lower->Hash(),
        .text = Text(exchange.lower->Name()),
        .value = QString("%1 / %2").arg(held).arg(needed),
        .item = lower,
        .enabled = held >= needed,
    }};
    // An exchange without a price gets no coin row, so all_of below then depends on the items
    // alone.
    if (exchange.price > 0) needs.push_back(NeededCoins(player, exchange.price));
    ready = MayAsk() && std::ranges::all_of(needs, &Row::enabled);
    _needs.Show(std::move(needs));
}

void UIUpgradeMiscPanel::Go_OnClickAction(int hash) {
    // Should this be null, Draw falls back to the lowest item that can be made.
    _selectedItem = ScriptableItem::Find(hash);
    Changed();
}

void UIUpgradeMiscPanel::UpgradeAction() {
    if (!ready || !Own()) return;
    // The hash names the item to be made, not the lower one that is used up.
    const int hash = _selectedItem->Hash();
    switch (_type) {
    case UpgradeMistType::Potions: Own()->CmdUpgradeHealthPotionItem(hash); break;
    case UpgradeMistType::Ethers: Own()->CmdUpgradeManaPotionItem(hash); break;
    case UpgradeMistType::Maps: Own()->CmdUpgradeMapItem(hash); break;
    }
    Asked();
}
void UIUpgradeMiscPanel::LookAction() {
    // The selection is a kind of item and not one the player owns, so a new GameItem is created
    // just for the information window.
    if (_selectedItem)
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::Crafting, Own(), GameItem::CreateNew(*_selectedItem));
}
