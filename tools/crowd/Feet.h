#pragma once
#include "crowd/Ways.h"

class Player;

// Presses the keys that bring a character to where its player wants to be.
class Feet {
public:
    explicit Feet(Ways& ways) : _ways(ways) {}
    void GoTo(Ways::Place* place) { _place = place, _near = false, _stuck = 0; }
    void GoTo(Vector2 point) { _point = point, _near = true; }     // straight
    void Stand() { _place = nullptr, _near = false; }
    bool Rests() const { return !_place && !_near; }
    void Step(Player& player, float seconds);

private:
    Ways& _ways;
    Ways::Place* _place = nullptr;
    Vector2 _point, _before;
    bool _near = false;
    float _stuck = 0;
};
