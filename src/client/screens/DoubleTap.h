#pragma once
#include "engine/objects/World.h"

// For a button whose row goes with the first tap: the list moves up under the finger, and the second tap of two
// would mean another row.
class DoubleTap {
public:
    bool IsSecond() {
        const double now = World::Current().Now();
        if (now < _until) return true;
        _until = now + 0.3;
        return false;
    }

private:
    double _until = 0;  // in the world's own time
};
