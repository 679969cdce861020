#pragma once
#include "model/GameItem.h"

class Player;

// Whether the item fits into the character's inventory. If not, the player reads that there is no space: otherwise
// his tap would seem to do nothing.
bool ServerHasRoomFor(Player& player, const GameItem& item, int amount = 1);
// Whether the inventory has a free entry, so that any item fits, and the same message if not. Ask this before a random
// item is drawn. If only some of the possible items fitted, a player with a full inventory could try again for free
// until one of those is drawn.
bool ServerHasRoom(Player& player);
