#pragma once
#include "engine/base/Vector2.h"

// Where the player wants to walk: the screen writes it, the own character reads it once a tick.
struct WalkInput {
    Vector2 joystick;  // (0, 0): not touched; its length does not matter
    // Keys held; the screen leaves them off while somebody types.
    bool up = false, down = false, left = false, right = false;

    Vector2 Direction() const {
        if (joystick.x != 0 || joystick.y != 0) return joystick.Normalized();
        const float vertical = up ? 1.0f : down ? -1.0f : 0.0f, horizontal = left ? -1.0f : right ? 1.0f : 0.0f;
        return Vector2{horizontal, vertical}.Normalized();
    }
};
