#pragma once
#include "crowd/Ways.h"

class Player;

// Presses the keys that bring a character to where its player wants to be.
class Feet {
public:
    explicit Feet(Ways& ways) : _ways(ways) {}
    // `up`: from the map to the copy of it where the character is.
    void GoTo(Ways::Place* place, Vector2 up = {}) {
        _place = place;
        _up = up;
        _near = false;
        _held = 0;
    }
    void GoTo(Vector2 point) {  // straight
        _point = point;
        _near = true;
    }
    void Stand() {
        _place = nullptr;
        _near = false;
    }
    bool Rests() const { return !_place && !_near; }
    void Step(Player& player, float seconds);

private:
    Ways& _ways;
    Ways::Place* _place = nullptr;
    Vector2 _point, _up, _before;
    Vector2 _mark;  // where it was when it last had come on
    bool _near = false;
    float _held = 0;  // seconds since then
};
