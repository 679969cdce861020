#include "client/screens/items/InventoryUIController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/SkinSpritesProvider.h"

// The two panels stand side by side, and one does not stay without the other.
void InventoryUIController::Prepare() {
    _inventoryInformationPanel.SetDropDialog(All().Get<DropItemConfirmController>());
    _inventoryInformationPanel.OnCloseAction.Listen(this, [this] { _equipmentUIController.info.Close(), Changed(); });
    _inventoryInformationPanel.OnLook.Listen(this, [this] { CloseAction(); });
    _equipmentUIController.info.OnCloseAction.Listen(this, [this] { _inventoryInformationPanel.Close(); });
    connect(this, &Screen::openChanged, this, [this] { _inventoryInformationPanel.Close(), _equipmentUIController.info.Close(); });
}

void InventoryUIController::SetupPlayer(Player& player) { Follow(player._inventory, player.Equipment()._slots, player._coins); }

void InventoryUIController::Open() { All().Get<MenuWindowUIController>().Open(*this); }
void InventoryUIController::CloseAction() { All().Get<MenuWindowUIController>().CloseAction(); }

void InventoryUIController::Draw(const Player& player) {
    _inventoryRows.Show(player.InventoryItems(), _inventoryInformationPanel.shown ? std::string_view(_inventoryInformationPanel.Item().id) : "");
    _equipmentUIController.Draw(player);
    weight = Round(player.InventoryWeight(), 2), capacity = player.GetInventorySlots();
    _amount = Text(fmt::format("{}/{}", Plain(static_cast<float>(weight)), capacity));
    _zens = static_cast<double>(player.Coins());
    name = Text(player.Nickname()), look = Text(SkinSpritesProvider::GetSprite(player.Skin()));
    note = QString("Level %1 %2").arg(player.CurrentLevel()).arg(Text(NameOf(player.ClassTypeValue())).toLower());
}

void InventoryUIController::ShowInventoryItemInfo(int row) {
    const GameItem* found = _inventoryRows.At(row);
    if (!found || !Own()) return;
    const GameItem item = *found;
    if (_inventoryInformationPanel.shown) _inventoryInformationPanel.Close();
    _inventoryInformationPanel.ShowInventoryInfo(*Own(), item, item.IsStackable() ? item.amountOrDurability : 1);
    if (item.IsEquipmentItem()) _equipmentUIController.ShowItemInformation(static_cast<int>(item.GetEquipmentSlot()));
    Changed();
}
