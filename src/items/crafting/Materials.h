#pragma once
#include "model/GameItem.h"

class Player;

// What works on things use up: so many units of a definition for each unit made. It comes from the inventory first and
// from the account's storage second, where the first stack of a definition alone counts.
struct RequiredMaterialModel {
    int32_t hashId, amount;
};
// Each names a material and how many of it.
std::vector<RequiredMaterialModel> RequiredMaterials(const std::vector<GameItem>& items);
int64_t CountInventoryAndStorageItems(const Player& player, int hash);
// All or nothing. False: something is missing, or `amount` is below 1.
bool ServerRemoveRequiredItemsFromInventoryAndStorage(
    Player& player, const std::vector<RequiredMaterialModel>& materials, int amount = 1);
