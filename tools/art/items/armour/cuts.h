// What several pieces of armour are cut from.
#pragma once
#include "items/items.h"

namespace art::cuts {

void shape(Canvas& c, const Points& half, QColor colour, Form f = {});
void band(Canvas& c, double half, double y, double sag, double wide, QColor colour, double gloss = 0);
void legs(Canvas& c, QColor cloth, QColor belt, double wide = 13, Form f = {.bulge = 7});
// One for the pair: thumb to the left.
void glove(Canvas& c, QColor hand, QColor cuff, double gloss = 0, bool mitten = false);
void boot(Canvas& c, QColor leg, QColor sole, double gloss = 0, double high = -26);
void twins(Canvas& c, void (*one)(Canvas&));  // the second shoe stands behind
void fur(Canvas& c, Point from, Point to, QColor colour, double wide = 9);
template <class Paint> void pair(Paint paint) {
    for (double side : {1., -1.}) paint(side);
}

}  // namespace art::cuts

namespace art {

std::vector<Item> heavyArmour(), leatherArmour(), clothArmour();

}  // namespace art
