#pragma once
#include "crowd/Ways.h"

class Player;

// Presses the keys that bring a character to where its player wants to be.
class Feet {
public:
    explicit Feet(Ways& ways) : ways_(ways) {}
    void GoTo(Ways::Place* place) { place_ = place, near_ = false, stuck_ = 0; }
    void GoTo(Vector2 point) { point_ = point, near_ = true; }     // straight
    void Stand() { place_ = nullptr, near_ = false; }
    bool Rests() const { return !place_ && !near_; }
    void Step(Player& player, float seconds);

private:
    Ways& ways_;
    Ways::Place* place_ = nullptr;
    Vector2 point_, before_;
    bool near_ = false;
    float stuck_ = 0;
};
