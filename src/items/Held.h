#pragma once
#include "model/GameItem.h"
#include <functional>

class Player;

// One thing that a character carries or wears: a copy to work on, and its way back to where it is. The empty
// item if there is none.
struct Held {
    GameItem item;
    std::function<void(const GameItem&)> putBack;
};
Held Carried(Player& player, std::string_view itemId);
Held Worn(Player& player, EquipmentSlotType slot);
Held Worn(Player& player, std::string_view itemId);
std::vector<Held> AllCarried(Player& player);
std::vector<Held> AllWorn(Player& player);
