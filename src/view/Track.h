#pragma once
#include "engine/base/Vector2.h"
#include <array>

// Draws other players and monsters smoothly. The server tells their places every 1, 2 or 4 ticks; they are drawn one
// such interval late, so that there is nearly always a known place before and after.
class Track {
public:
    void Hear(double tick, Vector2 at);  // the same place twice: it stands still
    void Jump(Vector2 at);               // to another place, without a way between
    // The drawn place at the server's time `now`, in ticks, `seconds` after the last call.
    Vector2 Step(double now, float seconds);
    Vector2 Place() const { return _drawn; }
    Vector2 Speed() const { return _speed; }  // units a second

private:
    Vector2 On(double tick) const;
    struct Sample {
        double tick;
        Vector2 at;
    };
    std::array<Sample, 6> _samples{};  // the newest first; enough for the longest lag when one comes every tick
    int _every = 1;                    // ticks between two places
    double _lag = 1;                   // how many ticks behind it is drawn
    Vector2 _drawn, _speed;
    bool _known = false;
};
