#pragma once
#include "player/Player.h"
#include "view/GameMessageUIController.h"

// Whether the own character can carry this too. If not, it is told: the server refuses without a word.
inline bool HasRoomFor(const Player& player, const GameItem& item, int amount = 1) {
    const bool room = player.CanAddItemToInventory(item, amount);
    if (!room) GameMessageUIController::ShowRedMessage("Your inventory is full");
    return room;
}
