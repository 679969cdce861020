#pragma once
#include <algorithm>

// How high wings carry a character: it rises and sinks while it stands, and keeps its height while it moves.
class WingsAnimation {
public:
    float Lift(bool wingsOn, bool moves, float seconds) {  // in units; call it in each frame
        if (!wingsOn) {
            move = down;
            return 0;
        }
        if (moves) return move;
        if (move >= up || move <= down) increase = move <= down;
        return move = std::clamp(move + (increase ? Speed : -Speed) * seconds, down, up);
    }

private:
    static constexpr float up = 0.3f, down = 0.25f, Speed = 0.1f;
    float move = down;
    bool increase = false;
};
