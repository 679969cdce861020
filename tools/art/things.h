// Everything that a map can name as its scenery.
#pragma once
#include "sprites.h"
#include <functional>

namespace art {

struct Thing {
    const char* name;
    std::function<Sprite()> paint;
};
const std::vector<Thing>& things();

}   // namespace art
