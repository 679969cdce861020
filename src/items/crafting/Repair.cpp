#include "items/ItemList.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

// At any character that works on equipment: worn items and those in the inventory, one or all at once.

namespace {
int64_t Costs(const auto& items) {
    int64_t costs = 0;
    for (const GameItem& item : items) costs += item.RepairItemPrice();
    return costs;
}
std::vector<GameItem> Worn(const PlayerEquipment& equipment) {
    std::vector<GameItem> items;
    for (const auto& [slot, item] : equipment.Slots()) items.push_back(item);
    return items;
}

// Paid before anything is mended. `store` puts an item back where it was.
void Repair(Player& player, std::vector<GameItem> items, auto&& store) {
    std::erase_if(items, [](const GameItem& item) { return !item.RequireRepair(); });
    if (items.empty() || !player.MayWorkOnEquipment() || !player.ServerPay(Costs(items))) return;
    for (GameItem& item : items) item.RepairItem(), store(item);
}
}

int64_t PlayerEquipment::GetRepairAllCosts() const { return Costs(Worn(*this)); }
int64_t Player::GetRepairAllCosts() const { return Costs(InventoryItems()); }

void PlayerEquipment::ServerRepairItem(FromOwner, const std::string& itemId) {
    if (const auto worn = TryGetItem(itemId)) Repair(*_player, {worn->second}, [&](const GameItem& item) { _slots.Set(worn->first, item); });
}
void PlayerEquipment::ServerRepairAllItems(FromOwner) {
    Repair(*_player, Worn(*this), [this](const GameItem& item) {
        if (const auto worn = TryGetItem(item.id)) _slots.Set(worn->first, item);
    });
}

void Player::CmdRepairItem(FromOwner, const std::string& itemId) {
    Repair(*this, {GetInventoryItem(itemId)}, [this](const GameItem& item) { ServerInventorySetItem(item, -1); });
}
void Player::CmdRepairAllItems(FromOwner) {
    Repair(*this, InventoryItems(), [this](const GameItem& item) { ServerInventorySetItem(item, -1); });
}

// Whatever cannot be sold or is named twice is passed over.
void Player::CmdSellITems(FromOwner, const std::vector<std::string>& itemIds) {
    if (!MayWorkOnEquipment()) return;
    int64_t sum = 0;
    for (const std::string& id : ItemList::Named(itemIds, InventoryItems())) {
        const GameItem item = GetInventoryItem(id);
        if (item.IsSellable() && ServerTryRemoveInventoryItem(id, 1)) sum += item.SellPrice();
    }
    if (sum > 0) ServerAddCoins(sum);
}
