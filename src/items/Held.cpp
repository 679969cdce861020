/*
 * Pairs a copy of an item with a function that stores the changed copy in the inventory or an
 * equipment slot. Changing the copy does nothing until `putBack` is called.
 */
#include "items/Held.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

namespace {
Held InInventory(Player& player, const GameItem& item, int index) {
    // Holds a reference to the character and a fixed position, so use it before the inventory is
    // rearranged.
    return {item, [&player, index](const GameItem& changed) { player.ServerInventorySetItem(changed, index); }};
}
Held InSlot(Player& player, EquipmentSlotType slot, const GameItem& item) {
    return {item, [&player, slot](const GameItem& changed) { player.Equipment().ServerEquip(slot, changed); }};
}
}

Held Carried(Player& player, std::string_view itemId) {
    return InInventory(player, player.GetInventoryItem(itemId), -1);
}
Held Worn(Player& player, EquipmentSlotType slot) { return InSlot(player, slot, player.Equipment().Slot(slot)); }
Held Worn(Player& player, std::string_view itemId) {
    const auto found = player.Equipment().TryGetItem(itemId);
    // Without a match `putBack` is empty too, and calling it would throw: check `item` first.
    return found ? InSlot(player, found->first, found->second) : Held{};
}

std::vector<Held> AllCarried(Player& player) {
    std::vector<Held> all;
    // The size before each push is the item's position: 0 for the first.
    for (const GameItem& item : player.InventoryItems())
        all.push_back(InInventory(player, item, static_cast<int>(all.size())));
    return all;
}
std::vector<Held> AllWorn(Player& player) {
    std::vector<Held> all;
    for (const auto& [slot, item] : player.Equipment().Slots()) all.push_back(InSlot(player, slot, item));
    return all;
}
