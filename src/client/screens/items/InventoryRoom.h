#pragma once
#include "player/Player.h"
#include "view/GameMessageUIController.h"

// Whether the character can carry `amount` more of this item. If not, a notice tells the player so, because the server
// refuses without an answer.
inline bool HasRoomFor(const Player& player, const GameItem& item, int amount = 1) {
    const bool room = player.CanAddItemToInventory(item, amount);
    if (!room) GameMessageUIController::ShowRedMessage(std::string(GameConstants::Messages::NoInventorySpace));
    return room;
}
