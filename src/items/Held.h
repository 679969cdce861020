#pragma once
#include "model/GameItem.h"
#include <functional>

class Player;

// An item that a character carries or wears: a copy to change, and the function that writes the changed copy back to
// its place. `item` is empty if there is no such item.
struct Held {
    GameItem item;
    std::function<void(const GameItem&)> putBack;
};
Held Carried(Player& player, std::string_view itemId);
Held Worn(Player& player, EquipmentSlotType slot);
Held Worn(Player& player, std::string_view itemId);
std::vector<Held> AllCarried(Player& player);
std::vector<Held> AllWorn(Player& player);
