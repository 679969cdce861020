#pragma once
#include "engine/objects/Event.h"
#include "model/GameItem.h"

class Player;

// Another player shows what he wears.
struct UIInspectController {
    Event<const Player*, std::vector<std::pair<EquipmentSlotType, GameItem>>> OnInspect;
};
