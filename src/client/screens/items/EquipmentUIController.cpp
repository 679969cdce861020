/*
 * Turns the character's equipment into one row for each slot and opens the card of a tapped item.
 * The row's id is the slot's number, which comes back to ShowItemInformation.
 */
#include "client/screens/items/EquipmentUIController.h"

#include "player/Player.h"
#include "player/PlayerEquipment.h"

Row EquipmentUIController::SlotRow(EquipmentSlotType slot, const GameItem& item) {
    Row row{.id = static_cast<int>(slot), .enabled = !item.IsEmpty()};
    if (row.enabled) row.item.Setup(item);
    // Level 0 and class sigils leave the corner as it is.
    if (item.level != 0 && !item.IsClassSigilItem()) row.item.corner = QString::number(item.level);
    return row;
}

void EquipmentUIController::Draw(const Player& player) {
    std::vector<Row> rows;
    // Stops at the first unknown number, so the slots must be numbered from 0 without gaps.
    for (int i = 0; IsKnown(static_cast<EquipmentSlotType>(i)); ++i) {
        const auto slot = static_cast<EquipmentSlotType>(i);
        rows.push_back(SlotRow(slot, player.Equipment().GetItem(slot)));
    }
    _equipmentSlots.Show(std::move(rows));
}

void EquipmentUIController::ShowItemInformation(int slot) {
    Player* player = ClientLocalPlayer::Get();
    const auto type = static_cast<EquipmentSlotType>(slot);
    if (!player || !IsKnown(type)) return;
    const GameItem item = player->Equipment().GetItem(type);
    if (item.IsEmpty()) return;
    std::vector<ItemAction> actions;
    // The card of a rookie tool offers no action.
    if (!item.IsRookieTool())
        actions.push_back({"Unequip", [to = Ref<Player>(player), type] {
                               // The button may be pressed after the player is gone, so the
                               // reference is tested at that moment.
                               if (to) to->Equipment().CmdTakeOff(type);
                           }});
    info.ShowInfo(item, player, ItemInformationType::Equipment, std::move(actions));
}
