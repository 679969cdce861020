// Fifteen cuts, and for each of them six pieces that nobody mixes up.
#include "items/armour/cuts.h"

#include <cmath>

namespace art {

namespace cuts {

using namespace pigment;

void shape(Canvas& c, const Points& half, QColor colour, Form f) { form(c, blob(both(half)), colour, f); }

void band(Canvas& c, double half, double y, double sag, double wide, QColor colour, double gloss) {
    form(c, limb({{-half, y}, {0, y + sag}, {half, y}}, {wide, wide, wide}), colour,
        {.bulge = wide * 0.6, .contact = 0.3, .gloss = gloss});
}

void legs(Canvas& c, QColor cloth, QColor belt, double wide, Form f) {
    pair([&](double s) {
        form(c, limb({{s * 8, -17}, {s * 10, 4}, {s * 11, 26}}, {wide + 4, wide + 1, wide}), cloth, f);
    });
    form(c, box(-17, -28, 34, 12, 4), cloth, f);
    band(c, 16, -26, 1.5, 5, belt);
    form(c, box(-4, -29, 8, 8, 1.5), brass, {.bulge = 2, .gloss = 0.8});
}

void glove(Canvas& c, QColor hand, QColor cuff, double gloss, bool mitten) {
    form(c, limb({{-9, 2}, {-18, -4}, {-21, -13}}, {9, 9, 7}), hand, {.bulge = 5, .gloss = gloss});
    if (mitten)
        form(c, blob({{-13, 4}, {-13, -14}, {-6, -26}, {7, -26}, {14, -14}, {13, 4}}), hand,
            {.bulge = 10, .gloss = gloss});
    else
        for (int i = 0; i < 4; ++i)
            form(c, limb({{-9. + i * 6.4, 0}, {-10. + i * 6.8, -17. - (i == 1 || i == 2 ? 6 : 0)}}, {8, 6.6}), hand,
                {.bulge = 4, .gloss = gloss});
    form(c, blob({{-14, -5}, {13, -5}, {14, 8}, {0, 11}, {-13, 8}}), hand,
        {.bulge = 7, .line = mitten ? 0. : 0.7, .contact = 0.1, .gloss = gloss});
    form(c, blob({{-13, 8}, {0, 5}, {13, 8}, {19, 27}, {0, 31}, {-19, 27}}), cuff, {.bulge = 8, .gloss = gloss});
}

void boot(Canvas& c, QColor leg, QColor sole, double gloss, double high) {
    form(c, blob({{-15, high}, {6, high}, {6, 3}, {22, 9}, {25, 20}, {20, 24}, {-15, 24}, {-13, 0}}), leg,
        {.bulge = 9, .gloss = gloss});
    form(c, limb({{-14, 25}, {6, 26}, {24, 24}}, {5.6, 5.6, 5}), sole, {.bulge = 3});
}

void twins(Canvas& c, void (*one)(Canvas&)) {
    c.p.save();
    c.p.translate(-8, -13);
    one(c);
    c.p.restore();
    c.p.save();
    c.p.translate(6, 6);
    one(c);
    c.p.restore();
}

void fur(Canvas& c, Point from, Point to, QColor colour, double wide) {
    for (int i = 0; i <= 6; ++i)
        form(c, disc(from + (to - from) * (i / 6.), wide * 0.62, wide * (i % 2 ? 0.5 : 0.62)), colour,
            {.bulge = 4, .line = 0.6, .contact = 0.2, .grain = 0.15});
}

}  // namespace cuts

std::vector<Item> armour() {
    std::vector<Item> all;
    for (auto more : {heavyArmour, leatherArmour, clothArmour})
        for (const Item& item : more()) all.push_back(item);
    return all;
}

}  // namespace art
