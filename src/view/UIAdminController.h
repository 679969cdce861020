#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"

// What the server tells a game master about itself; the panel of the game masters listens.
struct UIAdminController {
    static void UpdateRates(float xpRate, float dropRate) {
        World::Current().Of<UIAdminController>().OnRates(xpRate, dropRate);
    }
    Event<float, float> OnRates;
};
