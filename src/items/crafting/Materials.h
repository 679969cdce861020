#pragma once
#include "model/GameItem.h"

class Player;

// A material, and how many units of it each finished piece takes. They are taken from the inventory first, then from
// the account's storage. In both only the first stack of the material counts.
struct RequiredMaterialModel {
    int32_t hashId, amount;
};
// Each of the items stands for a material and its amount.
std::vector<RequiredMaterialModel> RequiredMaterials(const std::vector<GameItem>& items);
int64_t CountInventoryAndStorageItems(const Player& player, int hash);
// All or nothing. False: something is missing, or `amount` is below 1.
bool ServerRemoveRequiredItemsFromInventoryAndStorage(
    Player& player, const std::vector<RequiredMaterialModel>& materials, int amount = 1);
