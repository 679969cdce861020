#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/Event.h"
#include "foundation/CustomColor.h"
#include <vector>

// What the developers' aids (world/TestAids.h) draw on the ground, and what they hear of the keyboard.
struct AidsView {
    struct Line {
        Vector2 from, to;
        Color color;
    };
    std::vector<Line> lines;
    Event<> OnSpaceKey;
};
