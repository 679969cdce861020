// What is drunk, eaten, sold, melted or treasured.
#pragma once
#include "items/items.h"

namespace art {

std::vector<Item> potions(), finds(), materials(), food(), jewels(), companions();
void star(Canvas& c, Point at, double r, QColor colour);

}  // namespace art
