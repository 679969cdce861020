// Everything that a map can name as its scenery.
#pragma once
#include "sprites.h"
#include <functional>

namespace art {

struct Thing {
    const char* name;
    int wide, deep;  // cells that it blocks
    std::function<Sprite()> paint;
    std::function<Sprite(double)> move = {};  // what burns, flows or blows: from 0 to 1 through one round
};
const std::vector<Thing>& things();

void tilesets(const QString& folder);  // for Tiled, beside the maps

}  // namespace art
