#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"

// The server's rates of experience and drops, for the game masters' panel.
struct UIAdminController {
    static void UpdateRates(float xpRate, float dropRate) {
        World::Current().Of<UIAdminController>().OnRates(xpRate, dropRate);
    }
    Event<float, float> OnRates;
};
