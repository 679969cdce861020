/*
 * Counts and takes materials across the inventory and the storage. The removal checks every
 * material in a first pass and takes them in a second, so a shortage leaves both places untouched.
 * An empty list succeeds and takes nothing.
 */
#include "items/crafting/Materials.h"
#include "items/PlayerStorage.h"
#include "player/Player.h"
#include <map>

std::vector<RequiredMaterialModel> RequiredMaterials(const std::vector<GameItem>& items) {
    std::vector<RequiredMaterialModel> materials;
    for (const GameItem& item : items) materials.push_back({item.hashId, item.amountOrDurability});
    return materials;
}

int64_t CountInventoryAndStorageItems(const Player& player, int hash) {
    return int64_t{player.CountInventoryItems(hash)} + player.Storage().CountStorageItems(hash);
}

bool ServerRemoveRequiredItemsFromInventoryAndStorage(
    Player& player, const std::vector<RequiredMaterialModel>& materials, int amount) {
    if (amount < 1) return false;
    std::map<int, int64_t> needed;  // a list may name a material twice
    // With entries of 3 and 2 for one material and an amount of 4, 20 units are needed. Checked
    // one by one, 12 and 8 would both pass with only 12 at hand.
    for (const auto& [hash, each] : materials) needed[hash] += int64_t{each} * amount;
    for (const auto& [hash, count] : needed)
        if (CountInventoryAndStorageItems(player, hash) < count) return false;
    for (const auto& [hash, count] : needed) {
        const GameItem carried = player.GetInventoryItem(hash);
        // With 20 needed and 15 carried, 15 come from the inventory and 5 from the storage.
        const int fromInventory = static_cast<int>(std::min<int64_t>(count, carried.amountOrDurability));
        const int fromStorage = static_cast<int>(count - fromInventory);
        if (fromInventory > 0) player.ServerTryRemoveInventoryItem(carried.id, fromInventory);
        if (fromStorage > 0) player.Storage().ServerRemoveItem(player.Storage().GetStorageItem(hash).id, fromStorage);
    }
    return true;
}
