/*
 * Holds the list of upgradable items and switches between the pages that upgrade them. Choose and
 * OptionAction set the item and the way, then ask for a redraw; Draw checks both against the
 * player's current state and passes them to the pages. The pages send their requests back through
 * Ask, which finds out whether the item is worn. The result arrives later through WorkOutcome and
 * is written into a page's outcome.
 */
#include "client/screens/crafting/UpgradeItemPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/WorkOutcome.h"

namespace {
// Worn items come before carried ones, so Show starts with a worn item if one can be upgraded.
// Items in the storage are not listed.
std::vector<GameItem> ItemsToUpgrade(const Player& player) {
    std::vector<GameItem> items;
    const auto upgradable = [&](const GameItem& item) { return item.IsUpgradable(player); };
    for (const auto& [slot, item] : player.Equipment().Slots())
        if (upgradable(item)) items.push_back(item);
    std::ranges::copy_if(player.InventoryItems(), std::back_inserter(items), upgradable);
    return items;
}

bool Allows(const GameItem& item, UpgradeItemPanel::Way way, const Player& player) {
    // RollPerks, EnchantAncient and None are no UpgradeItemType, so they must be dealt with before
    // the cast below.
    if (way == UpgradeItemPanel::RollPerks) return item.CanRollPerks();
    if (way == UpgradeItemPanel::EnchantAncient) return item.rarity == RarityType::Ancient && item.IsEquipmentItem();
    return way != UpgradeItemPanel::None && ItemUpgrade::Of(static_cast<UpgradeItemType>(way), item, player).allowed;
}
}

UpgradeItemPanel::UpgradeItemPanel(Screens& all) : CraftsmanScreen(all) {
    // A result that comes while the window is closed is ignored.
    GetWorld().Of<WorkOutcome>().Listen(this, [this](bool worked) {
        if (IsOpen()) {
            (_way == EnchantAncient ? _upgradeEnchantAncientPanel.outcome : _upgradeItemNormalController.outcome) =
                worked ? 1 : -1;
            Changed();
        }
    });
}

void UpgradeItemPanel::Show() {
    const auto all = Own() ? ItemsToUpgrade(*Own()) : std::vector<GameItem>();
    // Chosen before the window opens, so that it does not appear with the former item. Without a
    // player the choice is the empty item.
    Choose(all.empty() ? GameItem::Empty() : all.front());
    CraftsmanScreen::Show();
}

// Opens the way to upgrade that was used last. If the character could not wear the item after that upgrade, no way is
// opened, because a question would appear while the player only looks through the list.
void UpgradeItemPanel::Choose(const GameItem& item) {
    // Copied before Changed(), because the reference may point into _items, which Draw refills.
    _seletedItem = item;
    _way = None;
    _upgradeItemNormalController.Clear();
    _upgradeEnchantAncientPanel.Clear();
    // _lastWay itself stays as it is when it does not suit this item. After a level upgrade, an
    // item that allows none opens no page, but the next suitable one opens Level again.
    if (Own() && Allows(item, _lastWay, *Own()) && !UpgradeItemNormalController::WillNotFit(item, _lastWay, *Own()))
        _way = _lastWay;
    Changed();
}

void UpgradeItemPanel::Go_OnClickAction(int row) {
    if (const GameItem* item = _items.At(row)) Choose(*item);
}
void UpgradeItemPanel::OptionAction(int way) {
    // Quality is the first way and None the last, so this lets through just the real ways. Whether
    // the item allows the way is checked in Draw.
    if (way < Quality || way >= None) return;
    _lastWay = _way = static_cast<Way>(way);
    _upgradeItemNormalController.Clear();
    _upgradeEnchantAncientPanel.Clear();
    Changed();
}

void UpgradeItemPanel::Ask(
    const std::function<void(Player&, const GameItem&, std::optional<EquipmentSlotType>)>& request) {
    if (!Own() || !MayAsk() || _seletedItem.IsEmpty()) return;
    // Looked up at the moment of sending, since the item may have been put on or taken off after
    // it was chosen.
    const auto worn = Own()->Equipment().TryGetItem(_seletedItem.id);
    request(*Own(), _seletedItem, worn ? std::optional(worn->first) : std::nullopt);
    Asked();
}
void UpgradeItemPanel::Look(const GameItem& item, ItemInformationType type) {
    if (!item.IsEmpty()) All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(type, Own(), item);
}

void UpgradeItemPanel::Draw(const Player& player) {
    const auto all = ItemsToUpgrade(player);
    // Found again by id, because an upgrade changes the item's values. If it has left the list,
    // the selection becomes empty.
    _seletedItem = ItemList::First(all, ItemList::HasId(_seletedItem.id));
    selected = !_seletedItem.IsEmpty();
    // An upgrade can use up its own way, for example at the highest level. This must happen before
    // the options and pages below read _way.
    if (!Allows(_seletedItem, _way, player)) _way = None;
    _items.Show(all, [&](const GameItem& item, Row& row) {
        row.note = player.Equipment().TryGetItem(item.id) ? "Equipped" : "";
        row.checked = selected && item.id == _seletedItem.id;
    });
    _icon = {};
    _icon.Setup(_seletedItem);
    _nameTxt = Text(_seletedItem.FullName());

    std::vector<Row> options;
    // This is the order of the options on screen, which differs from the enum. Each id is the
    // number that OptionAction takes.
    for (const auto& [way, text, picture] : {std::tuple{Level, "Level", "2.SilverBar"},
             {Quality, "Quality", "QualityJewel"}, {Rarity, "Rarity", "UniqueJewel"}, {RollPerks, "Perks", "RareJewel"},
             {EnchantAncient, "Enchant", "SkyAmber"}}) {
        if (Allows(_seletedItem, way, player))
            options.push_back(
                {.id = way, .text = text, .picture = QString("icons:") + picture, .checked = way == _way});
    }
    _options.Show(std::move(options));

    const bool busy = !MayAsk();
    // This page hides itself by the number of the way. The other two get the empty item unless
    // their way is open, so at most one page has something to show.
    _upgradeItemNormalController.Draw(player, _seletedItem, _way, busy);
    _rollPerksPanel.Draw(player, _way == RollPerks ? _seletedItem : GameItem::Empty(), busy);
    _upgradeEnchantAncientPanel.Draw(player, _way == EnchantAncient ? _seletedItem : GameItem::Empty(), busy);
}
