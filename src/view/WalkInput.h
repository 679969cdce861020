#pragma once
#include "engine/base/Vector2.h"

// Where the player wants to walk. The screen writes it, and the player's own character reads it once a tick.
struct WalkInput {
    Vector2 joystick;  // (0, 0): not touched; its length does not matter
    // Keys that are held down; all false while the player types.
    bool up = false, down = false, left = false, right = false;

    Vector2 Direction() const {
        if (joystick.x != 0 || joystick.y != 0) return joystick.Normalized();
        const float vertical = up ? 1.0f : down ? -1.0f : 0.0f, horizontal = left ? -1.0f : right ? 1.0f : 0.0f;
        return Vector2{horizontal, vertical}.Normalized();
    }
};
