/*
 * Prices and carries out repairs of worn and carried items, and sells carried ones. The repair
 * commands differ only in the list of Held items they pass to Repair, which charges one sum for
 * the whole list and then mends each item and puts it back.
 */
#include "items/Held.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include <ranges>

// Repairs and sales, near any craftsman who works on equipment.

namespace {
int64_t Costs(auto&& items) {
    int64_t costs = 0;
    for (const GameItem& item : items) costs += item.RepairItemPrice();
    return costs;
}

// Paid before anything is mended.
void Repair(Player& player, std::vector<Held> things) {
    // Intact items are dropped first, so they are not charged, and a list without damage ends here
    // without a payment.
    std::erase_if(things, [](const Held& held) { return !held.item.RequireRepair(); });
    // ServerPay stands last because it takes the coins. If it refuses, not even a part of the list
    // is repaired.
    if (things.empty() || !player.MayWorkOnEquipment() ||
        !player.ServerPay(Costs(things | std::views::transform(&Held::item)))) {
        return;
    }
    for (auto& [item, putBack] : things) {
        item.RepairItem();
        putBack(item);
    }
}
}

int64_t PlayerEquipment::GetRepairAllCosts() const { return Costs(_slots | std::views::values); }
int64_t Player::GetRepairAllCosts() const { return Costs(InventoryItems()); }

void PlayerEquipment::ServerRepairItem(FromOwner, const std::string& itemId) {
    Repair(*_player, {Worn(*_player, itemId)});
}
void PlayerEquipment::ServerRepairAllItems(FromOwner) { Repair(*_player, AllWorn(*_player)); }
void Player::CmdRepairItem(FromOwner, const std::string& itemId) { Repair(*this, {Carried(*this, itemId)}); }
void Player::CmdRepairAllItems(FromOwner) { Repair(*this, AllCarried(*this)); }

// Items that cannot be sold are skipped.
void Player::CmdSellITems(FromOwner, const std::vector<std::string>& itemIds) {
    if (!MayWorkOnEquipment()) return;
    const auto ids = ItemList::Named(itemIds, InventoryItems());
    int64_t sum = 0;
    // Going backwards keeps the remaining indexes valid after RemoveAt. As the loop visits items
    // and not ids, an id named twice sells its item only once.
    for (int i = static_cast<int>(_inventory.size()); i-- > 0;) {
        const GameItem& item = _inventory[static_cast<std::size_t>(i)];
        if (!item.IsSellable() || !ids.contains(item.id)) continue;
        // The price must be read before RemoveAt, because `item` refers into the inventory.
        sum += item.SellPrice();
        _inventory.RemoveAt(i);
    }
    if (sum > 0) ServerAddCoins(sum);
}
