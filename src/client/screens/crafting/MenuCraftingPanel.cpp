/*
 * Fills the craftsman's menu with his recipe lists and opens the window that is tapped in place of
 * the menu. It also holds the methods shared by the craftsman windows, which redraw them when
 * coins or items change and lead back to this menu.
 */
#include "client/screens/crafting/MenuCraftingPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/crafting/CraftingPanelController.h"
#include "client/screens/crafting/RepairItemPanel.h"
#include "client/screens/crafting/SalvageItemPanel.h"
#include "client/screens/crafting/SellItemPanel.h"
#include "client/screens/crafting/UpgradeItemPanel.h"
#include "items/PlayerStorage.h"
#include "model/ShownName.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "world/maps/Placements.h"

void MenuCraftingPanel::Draw(const Player&) {
    title = Text(ShownName(_person->professionType));
    std::vector<Row> rows;
    // The id is the number of rows so far, hence the position in the result of Of. ListAction
    // calls Of again and relies on the same order.
    for (const RecipeList* list : RecipeList::Of(_person->professionType))
        rows.push_back(
            {.id = static_cast<int>(rows.size()), .text = list->button, .picture = QString("icons:") + list->picture});
    _lists.Show(std::move(rows));
}

template <class Window> void MenuCraftingPanel::Open() {
    CloseAction();
    All().Get<Window>().OpenAt(*_person);
}
void MenuCraftingPanel::ListAction(int id) {
    const auto lists = RecipeList::Of(_person->professionType);
    // The id comes from the layout, so it is checked before it serves as an index.
    if (id < 0 || id >= static_cast<int>(lists.size())) return;
    CloseAction();
    All().Get<CraftingPanelController>().ShowList(*_person, *lists[static_cast<std::size_t>(id)]);
}
void MenuCraftingPanel::UpgradeOnClick() { Open<UpgradeItemPanel>(); }
void MenuCraftingPanel::RepairOnClick() { Open<RepairItemPanel>(); }
void MenuCraftingPanel::SalvageOnClick() { Open<SalvageItemPanel>(); }
void MenuCraftingPanel::SellOnClick() { Open<SellItemPanel>(); }

// ---- The windows that the menu opens

void CraftsmanScreen::SetupPlayer(Player& player) {
    // Taking any arguments lets one lambda listen to all three containers. Storage is among them
    // because materials kept there count for crafting.
    const auto moved = [this](const auto&...) { Answered(); };
    player._inventory.OnChange.Listen(this, moved);
    player.Storage()._slots.OnChange.Listen(this, moved);
    player.Equipment()._slots.OnChange.Listen(this, moved);
    Follow(player._coins);
}
double CraftsmanScreen::Coins() const { return Own() ? static_cast<double>(Own()->Coins()) : 0; }
// One of the three is enough: an item of level 6 counts whatever its rarity, while one of level 5
// needs the rarity or the quality.
bool CraftsmanScreen::IsValuable(const GameItem& item) {
    return item.rarity >= RarityType::Unique || item.quality >= QualityType::Perfect || item.level >= 6;
}
bool CraftsmanScreen::MayGoBack() const {
    // This relies on the order of the enum: the professions with a menu must stay together between
    // these two.
    return _person && _person->professionType >= ProfessionType::Weaponsmithing &&
           _person->professionType <= ProfessionType::Jewelery;
}
void CraftsmanScreen::BackAction() {
    CloseAction();
    if (MayGoBack()) All().Get<MenuCraftingPanel>().OpenAt(*_person);
}
