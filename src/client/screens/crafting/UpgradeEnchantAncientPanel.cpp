/*
 * Runs the page that sacrifices one item to enchant another. Draw gets the item from the window,
 * collects the possible sacrifices and derives chance, price and readiness from the chosen one.
 * Picking a sacrifice only stores a copy and asks the window to redraw, so these values are
 * computed in one place. EnchantAction sends its request through the window's Ask, and the window
 * later writes the result into outcome.
 */
#include "client/screens/crafting/UpgradeEnchantAncientPanel.h"

#include "client/controls/Words.h"
#include "client/screens/crafting/UpgradeItemPanel.h"
#include "items/ItemList.h"
#include "items/PlayerStorage.h"
#include "items/crafting/Enchanting.h"
#include "model/PerksProvider.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/GameMessageUIController.h"

namespace {
// The indexes point into item.perks, and their order is kept, because GetPerks colours the perks
// by position.
std::vector<std::string> RarePerks(const GameItem& item) {
    std::vector<std::string> lines;
    for (const int32_t at : item.GetRarityPerksIndexes()) {
        const PerkType perk = item.perks[static_cast<std::size_t>(at)];
        lines.push_back(
            PerksProvider::GetDisplayName(perk, PerksProvider::GetRealValue(item, perk, item.GetPerk(perk))));
    }
    return lines;
}
QStringList Lines(const GameItem& item) {
    QStringList lines;
    for (const std::string& line : RarePerks(item)) lines.push_back(Text(line));
    return lines;
}
// Two perks on each line, each in the colour of the rarity at which the item gained it.
QString GetPerks(const GameItem& item) {
    std::string text;
    std::size_t count = 0;
    for (const std::string& perk : RarePerks(item)) {
        const auto colors = GameItem::RarityColors();
        // The only break comes before the third perk, so four perks make two lines of two.
        if (count == 2) text += '\n';
        // The first perk takes the first colour, the second the next; a perk beyond the end of the
        // colours is white.
        text += fmt::format("<color=#{}>{}</color> ", count < colors.size() ? colors[count] : "FFFFFF", perk);
        ++count;
    }
    return Markup(text);
}
}

void UpgradeEnchantAncientPanel::Draw(const Player& player, const GameItem& item, bool busy) {
    _selectedItem = item;
    shown = !item.IsEmpty();
    if (!shown) return emit changed();
    const auto all = SacrificesFor(item, player);
    // The choice is looked up again by id on each drawing. This brings in its current state, and
    // drops it once it is no longer among the suitable items.
    _sacrificeItem = ItemList::First(all, ItemList::HasId(_sacrificeItem.id));
    const bool chosen = !_sacrificeItem.IsEmpty();
    _candidates.Show(all, [](const GameItem& candidate, Row& row) { row.note = GetPerks(candidate); });
    _selectedItemIcon = {};
    _selectedItemIcon.Setup(item);
    _selectedItemNameTxt = Text(item.FullName());
    ancientPerks = Lines(item);
    _sacrificeItemIcon = {};
    _sacrificeItemNameTxt = "SELECT ITEM";
    sacrificePerks = Lines(_sacrificeItem);
    if (chosen) {
        _sacrificeItemIcon.Setup(_sacrificeItem);
        _sacrificeItemNameTxt = Text(_sacrificeItem.FullName());
    }
    // Without a sacrifice the chance is 0, and the price shown is the one for that chance.
    const float fraction = chosen ? item.GetEnchantChance(_sacrificeItem) : 0;
    const int64_t coins = GameItem::GetEnchantPrice(fraction);
    share = fraction;
    // Rounds to two decimals of a percent: 0.12346 gives 1234.6, then 1235, then 12.35. The second
    // percent sign in the pattern is plain text.
    _chanceTxt = QString("%1% chance").arg(static_cast<double>(std::nearbyint(fraction * 10'000)) / 100);
    _priceTxt = QString("Price: %1 coins").arg(coins);
    enough = player.Coins() >= coins;
    ready = chosen && enough && !busy;
    emit changed();
}

void UpgradeEnchantAncientPanel::SelectSacrificeItemAction() {
    // The list is opened only if it has something to offer; otherwise a message explains why not.
    if (_candidates.Items().empty())
        return GameMessageUIController::ShowMessage("You don't have any suitable <color=red>Epic</color> items");
    choosing = true;
    emit changed();
}
void UpgradeEnchantAncientPanel::CloseSacrificeAction() {
    choosing = false;
    emit changed();
}
void UpgradeEnchantAncientPanel::SelectAction(int row) {
    if (const GameItem* item = _candidates.At(row)) {
        _sacrificeItem = *item;
        choosing = false;
        outcome = 0;
        // A changed signal alone would not do: chance, price and ready depend on the sacrifice and
        // are computed in Draw.
        _window.Redraw();
    }
}
void UpgradeEnchantAncientPanel::LookAtSacrifice(int row) {
    if (const GameItem* item = _candidates.At(row)) _window.Look(*item, ItemInformationType::Inspect);
}
void UpgradeEnchantAncientPanel::LookAction() { _window.Look(_selectedItem); }

void UpgradeEnchantAncientPanel::EnchantAction() {
    if (!ready) return;
    outcome = 0;
    // Ask calls this before it returns, so _sacrificeItem is still the one the player saw.
    _window.Ask([this](Player& own, const GameItem& item, std::optional<EquipmentSlotType> worn) {
        const std::string sacrifice(_sacrificeItem.id);
        // The sacrifice may also lie in the storage, so the request says which of the two places
        // to take it from.
        const bool isFromInventory = own.FindInventoryIndex(sacrifice) >= 0;
        // A worn item is named by its slot, a carried one by its id.
        if (worn) own.Equipment().CmdEnchantItem(*worn, sacrifice, isFromInventory);
        else own.CmdEnchantItem(std::string(item.id), sacrifice, isFromInventory);
    });
}
