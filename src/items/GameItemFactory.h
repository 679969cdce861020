#pragma once
#include "model/GameItem.h"

// Items that are not rolled.
namespace GameItemFactory {
GameItem CreateCoins(int amount);                          // a heap without an id
GameItem CreateStartingWeapon(const EquipmentItem& item);  // at full durability; arrows as a full stack
GameItem CreateCookedFish(const ScriptableItem& item, int amount);
}
