#pragma once
#include "model/GameItem.h"

class Player;

// The Epic things that may be lost for an Ancient one, those in the inventory before those in the storage.
std::vector<GameItem> SacrificesFor(const GameItem& item, const Player& player);
