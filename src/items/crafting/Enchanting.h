#pragma once
#include "model/GameItem.h"

class Player;

// The Epic items that can be sacrificed for this Ancient one: first those in the inventory, then those in the storage.
std::vector<GameItem> SacrificesFor(const GameItem& item, const Player& player);
