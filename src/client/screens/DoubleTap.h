#pragma once
#include "engine/objects/World.h"

// For a button that asks the server for something and stays where it is: the second tap of a double tap would ask
// again. This class swallows it.
class DoubleTap {
public:
    bool IsSecond() {
        const double now = World::Current().Now();
        if (now < _until) return true;
        _until = now + 0.3;
        return false;
    }

private:
    double _until = 0;  // in world time
};
