#pragma once
#include "model/GameItem.h"

class Player;

// Whether a character's inventory takes this too. If not, the player is told: a button was pressed, and nothing
// else would come of it.
bool ServerHasRoomFor(Player& player, const GameItem& item, int amount = 1);
// The same for whatever comes. It is asked before a thing is drawn: a full inventory takes only what lies there
// already, and whoever is refused the rest for nothing draws until it comes.
bool ServerHasRoom(Player& player);
