#include "items/goods/goods.h"

#include <cmath>

namespace art {

void star(Canvas& c, Point at, double r, QColor colour) {
    Points p;
    for (int i = 0; i < 8; ++i) {
        const double t = i * M_PI / 4 - M_PI / 2, d = i % 2 ? r * 0.36 : r;
        p.push_back(at + Point(std::cos(t), std::sin(t)) * d);
    }
    form(c, poly(p), colour, {.bulge = r * 0.4, .line = 0.6, .contact = 0.2});
}

std::vector<Item> goods() {
    std::vector<Item> all;
    for (auto more : {potions, finds, materials, food, jewels, companions})
        for (const Item& item : more()) all.push_back(item);
    return all;
}

}  // namespace art
