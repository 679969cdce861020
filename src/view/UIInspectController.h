#pragma once
#include "engine/objects/Event.h"
#include "model/GameItem.h"

class Player;

// Brings the equipment of another player, whom the player inspects.
struct UIInspectController {
    Event<const Player*, std::vector<std::pair<EquipmentSlotType, GameItem>>> OnInspect;
};
