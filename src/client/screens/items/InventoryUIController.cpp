/*
 * Shows the inventory as rows and offers what can be done with a tapped item. Draw() copies the
 * player's state into the fields that the interface is bound to, while a tap goes through
 * ShowInventoryItemInfo(), which fills the item's card with the buttons from WhatToDoWith(). A
 * pressed button runs its stored action, which looks the player up again through Own(). Prepare()
 * has to link the cards and the drop dialog first, because Drop() leaves confirmed drops to that
 * listener.
 */
#include "client/screens/items/InventoryUIController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/castle/UIDimensionMapLevelSelectPanel.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "engine/net/NetworkTime.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/GameMessageUIController.h"
#include "view/SkinSpritesProvider.h"

// A potion or food begins only when the last one has ended. Several that wait begin one after the other.
static void UseInTurn(Player& own, const std::string& id) {
    // The wait is worked out anew at each wake-up: with the end at 105 and the time at 100 it
    // waits 5, and waits again if another item has moved the end meanwhile.
    const double rest = own.UsableItemCooldownEnd() - NetworkTime::Time();
    if (rest <= 0) own.ClientUse(id);
    else own.After(static_cast<float>(rest), [&own, id] { UseInTurn(own, id); });
}

// The cards of the tapped and the equipped item stand side by side: closing one closes both.
void InventoryUIController::Prepare() {
    All().Get<DropItemConfirmController>().OnConfirmAction.Listen(this, [this](const GameItem& item, int amount) {
        if (Own()) Own()->ClientDrop(item, amount);
        _inventoryInformationPanel.Close();
    });
    // This listener and the next call each other. The circle ends because Close() clears shown
    // before it signals, so a second call on this panel returns at once.
    _inventoryInformationPanel.OnCloseAction.Listen(this, [this] {
        _equipmentUIController.info.Close();
        Changed();
    });
    _equipmentUIController.info.OnCloseAction.Listen(this, [this] { _inventoryInformationPanel.Close(); });
    connect(this, &Screen::openChanged, this, [this] {
        _inventoryInformationPanel.Close();
        _equipmentUIController.info.Close();
    });
}

void InventoryUIController::SetupPlayer(Player& player) {
    ShowTab(0);
    Follow(player._inventory, player.Equipment()._slots, player._coins);
}

void InventoryUIController::Open() { All().Get<MenuWindowUIController>().Open(*this); }
void InventoryUIController::CloseAction() { All().Get<MenuWindowUIController>().CloseAction(); }

void InventoryUIController::Draw(const Player& player) {
    // The rows below read shown, so the card of an item that has left the inventory is closed
    // before they are filled.
    if (_inventoryInformationPanel.shown && player.GetInventoryItem(_inventoryInformationPanel.Item().id).IsEmpty())
        _inventoryInformationPanel.Close();
    _inventoryRows.Show(player.InventoryItems(), [&](const GameItem& item, Row& row) {
        row.checked = _inventoryInformationPanel.shown && item.id == _inventoryInformationPanel.Item().id;
    });
    _equipmentUIController.Draw(player);
    weight = Round(player.InventoryWeight(), 2);
    // GetInventorySlots() serves as the weight limit: 12.346 carried of 40 reads 12.35/40.
    capacity = player.GetInventorySlots();
    _amount = Text(fmt::format("{}/{}", Plain(static_cast<float>(weight)), capacity));
    _zens = static_cast<double>(player.Coins());
    name = Text(player.Nickname());
    look = Text(SkinSpritesProvider::GetSprite(player.Skin()));
    note = QString("Level %1 %2").arg(player.CurrentLevel()).arg(Text(NameOf(player.ClassTypeValue())).toLower());
}

void InventoryUIController::ShowInventoryItemInfo(int row) {
    const GameItem* found = _inventoryRows.At(row);
    if (!found || !Own()) return;
    // A copy, because Close() below ends in Changed(), and a redraw may replace what the pointer
    // refers to.
    const GameItem item = *found;
    // ShowInfo() would overwrite this card anyway. Closing it first also closes the equipped
    // item's card, which could otherwise stay beside an item that has no slot.
    if (_inventoryInformationPanel.shown) _inventoryInformationPanel.Close();
    _inventoryInformationPanel.ShowInfo(item, Own(), ItemInformationType::Inventory, WhatToDoWith(item, *Own()));
    // ShowInfo() has already sent changed, so the longer name needs a second signal.
    if (item.IsStackable() && item.amountOrDurability > 1) {
        _inventoryInformationPanel.name += QString(" x%1").arg(item.amountOrDurability);
        emit _inventoryInformationPanel.changed();
    }
    if (item.IsEquipmentItem()) _equipmentUIController.ShowItemInformation(static_cast<int>(item.GetEquipmentSlot()));
    Changed();
}

void InventoryUIController::UseAtOnce(int row) {
    const GameItem* item = _inventoryRows.At(row);
    if (item && !(_inventoryInformationPanel.shown && _inventoryInformationPanel.Item().id == item->id))
        ShowInventoryItemInfo(row);
    if (item) _inventoryInformationPanel.PressMain();
}

std::vector<ItemAction> InventoryUIController::WhatToDoWith(const GameItem& item, const Player& player) {
    std::vector<ItemAction> actions;
    // The lambdas capture by value, so a button keeps its own copy of the item and still works
    // when the caller's item is gone. The player is looked up only when the button is pressed.
    const auto offer = [&](const char* text, auto act) {
        actions.push_back({text, [=, this] {
                               if (Own()) act(*Own());
                           }});
    };
    if (item.CanBeEquiped(player)) {
        if (item.IsRing()) {
            offer("Left", [=](Player& own) { own.ClientEquipRing(item, EquipmentSlotType::LeftRing); });
            // Left leads when that hand is free or both are taken. With only the right hand free
            // it gives way, and ShowInfo() looks for a later main button.
            actions.back().isMain = player.Equipment().GetItem(EquipmentSlotType::LeftRing).IsEmpty() ||
                                    !player.Equipment().GetItem(EquipmentSlotType::RightRing).IsEmpty();
            offer("Right", [=](Player& own) { own.ClientEquipRing(item, EquipmentSlotType::RightRing); });
        } else {
            offer("Equip", [=](Player& own) { own.ClientEquip(item); });
        }
    }
    // Maps are tested first, so one that also counts as usable opens the level choice instead of
    // being used directly.
    if (item.IsMapItem() && item.CanBeUsed(player))
        offer("Use", [=, this](Player&) {
            CloseAction();
            All().Get<UIDimensionMapLevelSelectPanel>().Show(*item.DimensionMap()->GetTierType(), std::string(item.id));
        });
    else if (item.IsUsableItm() && item.CanBeUsed(player))
        offer("Use", [=, this](Player& own) {
            UseInTurn(own, std::string(item.id));
            // The content of the box falls on the ground: show the world.
            if (item.IsLegendaryBoxItem()) CloseAction();
        });
    if (item.IsConsumableItem() && item.CanBeUsableItemBeEquipped(player))
        offer("Quick use", [=, this](Player&) { All().Get<UsableItemsUIManager>().Keep(item); });
    if (item.CanBeDropped()) actions.push_back({"Drop", [=, this] { Drop(item); }, true, false});
    return actions;
}

// Asks first if the item is valuable or a stack.
void InventoryUIController::Drop(const GameItem& item) {
    // Nothing is dropped yet on this path: the listener in Prepare() drops the confirmed amount.
    // The comparison relies on the order of the values in RarityType.
    if (item.IsStackable() || item.rarity >= RarityType::Magic)
        return All().Get<DropItemConfirmController>().Show(item);
    if (Own()) {
        Own()->ClientDrop(item, 1);
        GameMessageUIController::ShowMessage(item.FullName() + " lies at your feet", 2);
    }
    _inventoryInformationPanel.Close();
}
