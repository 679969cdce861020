#pragma once
#include "model/GameItem.h"

// Makes the items whose properties are fixed instead of rolled.
namespace GameItemFactory {
GameItem CreateCoins(int amount);                          // without an id: coins never lie in an inventory
GameItem CreateStartingWeapon(const EquipmentItem& item);  // at full durability; arrows as a full stack
GameItem CreateCookedFish(const ScriptableItem& item, int amount);
}
