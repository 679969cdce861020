/*
 * Shows another player's equipment when OnInspect reports it. The listener keeps its own copy of
 * the items, fills the rows and opens the window; ClickCallback later looks up the clicked slot in
 * that copy.
 */
#include "client/screens/character/UIInspectPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/EquipmentUIController.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/SkinSpritesProvider.h"

UIInspectPanel::UIInspectPanel(Screens& all) : UIComponentBehaviour(all) {
    GetWorld().Of<UIInspectController>().OnInspect.Listen(this, [this](const Player* player, const auto& equipment) {
        // The copy is needed because the loop below replaces empty items in it, and clicks read it
        // after the event is over. The player pointer is not kept.
        _equipment = equipment;
        for (auto& [slot, item] : _equipment)
            if (item.IsEmpty()) item = player->Equipment().GetItem(slot);  // the simple tools that everybody has
        name = Text(player->Nickname());
        note = QString("Level %1").arg(player->CurrentLevel());
        look = Text(SkinSpritesProvider::GetSprite(player->Skin()));
        std::vector<Row> rows;
        for (const auto& [slot, item] : _equipment) rows.push_back(EquipmentUIController::SlotRow(slot, item));
        _equipmentSlots.Show(std::move(rows));
        emit changed();
        Show();
    });
}

// A slot that is not in the list, or whose item is still empty, does nothing.
void UIInspectPanel::ClickCallback(int slot) {
    for (const auto& [type, item] : _equipment)
        if (static_cast<int>(type) == slot && !item.IsEmpty())
            All().Get<ItemInformationWindowUIController>().ShowInspectInfo(item);
}
