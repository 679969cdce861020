#include "client/screens/items/InventoryUIController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/SkinSpritesProvider.h"

namespace {
int RowId(const GameItem& item) { return static_cast<int>(qHash(std::string_view(item.id))); }
}

// The two panels stand side by side, and one does not stay without the other.
InventoryUIController::InventoryUIController(Screens& all)
    : UIComponentBehaviour(all), _inventoryInformationPanel(&all.Get<DropItemConfirmController>()) {
    _inventoryInformationPanel.OnCloseAction.Listen(this, [this] { _equipmentUIController.info.Close(), Changed(); });
    _inventoryInformationPanel.OnLook.Listen(this, [this] { CloseAction(); });
    _equipmentUIController.info.OnCloseAction.Listen(this, [this] { _inventoryInformationPanel.Close(); });
}

void InventoryUIController::SetupPlayer(Player& player) {
    _activeTab = InventoryTab::AllItems;
    player._inventory.OnChange.Listen(this, [this](const auto& change) { if (change.operation == SyncOperation::Complete) Changed(); });
    player.Equipment()._slots.OnChange.Listen(this, [this](const auto& change) { if (change.operation == SyncOperation::Complete) Changed(); });
    player._coins.OnChange.Listen(this, [this](auto...) { Changed(); });
    Changed();
}

void InventoryUIController::Show() {
    _inventoryInformationPanel.Close(), _equipmentUIController.info.Close();
    UIComponentBehaviour::Show();
}

void InventoryUIController::ShowTab(int tab) {
    if (!IsKnown(static_cast<InventoryTab>(tab))) return;
    _activeTab = static_cast<InventoryTab>(tab);
    Changed();
}

bool InventoryUIController::IsActiveTab(const GameItem& item, InventoryTab tab) {
    switch (tab) {
    case InventoryTab::AllItems: return true;
    case InventoryTab::Equipment: return item.IsEquipmentItem();
    case InventoryTab::Potions: return item.IsConsumableItem();
    case InventoryTab::RawResources: return item.IsRawMaterial();
    case InventoryTab::Materials: return item.IsMaterial();
    case InventoryTab::Misc: return !item.IsEquipmentItem() && !item.IsConsumableItem() && !item.IsRawMaterial() && !item.IsMaterial();
    }
    return false;
}

void InventoryUIController::Draw() {
    const Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    std::vector<Row> rows;
    for (const GameItem& item : player->InventoryItems()) {
        if (!IsActiveTab(item, _activeTab)) continue;
        Row row{.id = RowId(item), .text = Text(item.FullName()), .note = Markup(item.GetUIItemInfo(true, false, false)),
                .checked = _inventoryInformationPanel.shown && _inventoryInformationPanel.Item().id == item.id};
        row.item.Setup(item);
        rows.push_back(std::move(row));
    }
    _inventoryRows.Show(std::move(rows));
    _equipmentUIController.Draw(*player);
    weight = Round(player->InventoryWeight(), 2), capacity = player->GetInventorySlots();
    _amount = Text(fmt::format("{}/{}", Plain(static_cast<float>(weight)), capacity));
    _zens = static_cast<double>(player->Coins());
    name = Text(player->Nickname()), look = Text(SkinSpritesProvider::GetSprite(player->Skin()));
    note = QString("Level %1 %2").arg(player->CurrentLevel()).arg(Text(NameOf(player->ClassTypeValue())).toLower());
}

void InventoryUIController::ShowInventoryItemInfo(int row) {
    Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    const auto& items = player->InventoryItems();
    const auto found = std::ranges::find(items, row, RowId);
    if (found == items.end()) return;
    const GameItem item = *found;
    if (_inventoryInformationPanel.shown) _inventoryInformationPanel.Close();
    _inventoryInformationPanel.ShowInventoryInfo(*player, item, item.IsStackable() ? item.amountOrDurability : 1);
    if (item.IsEquipmentItem()) _equipmentUIController.ShowItemInformation(static_cast<int>(item.GetEquipmentSlot()));
    Changed();
}
