#include "items/goods/goods.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

const QColor healing{0xd8, 0x36, 0x3c}, ether{0x3f, 0x7b, 0xe0}, tonic{0xc9, 0x8a, 0x2e};

// The liquid tells what it does, the bottle tells the tier.
static void liquid(Canvas& c, const Path& bottle, double level, QColor colour) {
    c.p.save();
    c.p.setClipPath(bottle);
    form(c, box(-32, level, 64, 60, 0), colour, {.bulge = 6, .line = 0, .contact = 0, .gloss = 0.5});
    stroke(c, {{-32, level}, {0, level + 2.4}, {32, level}}, fade(white, 0.6), 1.7);
    c.p.restore();
    for (Point p : {Point(-5, level + 12), Point(4, level + 7), Point(7, level + 16)})
        c.p.strokePath(disc(p, 1.7), QPen(fade(white, 0.7), 1));
}

static void bottle(Canvas& c, int tierOf, QColor colour) {
    const QColor clear = mix(glass, colour, 0.12);
    switch (tierOf) {
    case 1: {
        const Path b =
            blob({{-6, -14}, {6, -14}, {8, -6}, {18, 4}, {18, 20}, {8, 28}, {-8, 28}, {-18, 20}, {-18, 4}, {-8, -6}});
        form(c, b, clear, {.bulge = 8, .gloss = 0.9});
        liquid(c, b, 6, colour);
        form(c, box(-6, -24, 12, 11, 2), plank, {.bulge = 3, .grain = 0.2});
        form(c, limb({{-7, -13}, {7, -13}}, {4.6, 4.6}), leather, {.bulge = 2});
        break;
    }
    case 2: {
        const Path b = poly({{-6, -16}, {6, -16}, {8, -8}, {20, 26}, {-20, 26}, {-8, -8}});
        form(c, b, mix(clear, frost, 0.4), {.bulge = 6, .gloss = 1});
        liquid(c, b, 4, colour);
        form(c, blob({{-8, -15}, {0, -13}, {8, -15}, {7, -25}, {0, -29}, {-7, -25}}), snow, {.bulge = 4, .grain = 0.1});
        form(c, poly({{-4, -14}, {4, -14}, {0, -4}}), ice, {.bulge = 2, .gloss = 0.9});
        break;
    }
    case 3: {
        const Path b = poly({{-6, -15}, {6, -15}, {7, -7}, {17, -2}, {17, 27}, {-17, 27}, {-17, -2}, {-7, -7}});
        form(c, b, mix(clear, violet, 0.18), {.bulge = 5, .gloss = 0.9});
        liquid(c, b, 4, colour);
        for (double x : {-12., 12.}) form(c, limb({{x, 0}, {x, 26}}, {3.6, 3.6}), brass, {.bulge = 2, .gloss = 0.7});
        form(c, limb({{-17, 27}, {17, 27}}, {5, 5}), brass, {.bulge = 3, .gloss = 0.7});
        form(c, disc({0, -20}, 7), old, {.bulge = 5, .gloss = 0.9});
        break;
    }
    case 4: {
        const Path b = blob({{-6, -12}, {6, -12}, {9, -6}, {23, 8}, {15, 26}, {0, 30}, {-15, 26}, {-23, 8}, {-9, -6}});
        form(c, b, mix(clear, teal, 0.2), {.bulge = 9, .gloss = 1});
        liquid(c, b, 4, colour);
        for (double x : {-12., 0., 12.})
            stroke(c, {{x * 0.3, -8}, {x * 1.3, 12}, {x * 0.5, 28}}, fade(white, 0.45), 1.6);
        form(c, limb({{-7, -12}, {7, -12}}, {5, 5}), coral, {.bulge = 3});
        form(c, disc({0, -20}, 8), pearl, {.bulge = 7, .gloss = 1});
        break;
    }
    default: {
        for (double s : {-1., 1.}) {
            form(c, limb({{s * 8, -8}, {s * 22, -8}, {s * 21, 8}}, {4.6, 4.6, 4.6}), gold, {.bulge = 3, .gloss = 0.9});
        }
        const Path b = blob({{-6, -14}, {6, -14}, {8, -6}, {19, 8}, {13, 21}, {0, 25}, {-13, 21}, {-19, 8}, {-8, -6}});
        form(c, b, mix(clear, flame, 0.3), {.bulge = 8, .gloss = 1});
        liquid(c, b, 3, colour);
        form(c, poly({{-11, 22}, {11, 22}, {15, 31}, {-15, 31}}), gold, {.bulge = 4, .gloss = 0.9});
        for (int i = 0; i < 5; ++i) spike(c, {-6. + i * 3, -16}, {-11. + i * 5.5, -29 - (i == 2 ? 4. : 0.)}, 5, gold);
        break;
    }
    }
}

static void heart(Canvas& c, Point at, double r, QColor colour) {
    form(c,
        blob({at + Point(0, -r * 0.5), at + Point(r * 0.6, -r), at + Point(r * 1.1, -r * 0.3), at + Point(0, r),
            at + Point(-r * 1.1, -r * 0.3), at + Point(-r * 0.6, -r)}),
        colour, {.bulge = r * 0.7, .line = 0.6, .contact = 0.2, .gloss = 0.5});
}

static void shieldMark(Canvas& c, Point at, double r, QColor colour) {
    form(c,
        blob({at + Point(-r, -r), at + Point(0, -r * 0.8), at + Point(r, -r), at + Point(r * 0.8, r * 0.3),
            at + Point(0, r * 1.1), at + Point(-r * 0.8, r * 0.3)}),
        colour, {.bulge = r * 0.6, .line = 0.6, .contact = 0.2});
}

// One knows what a bottle does by its build, too: health is round, mana slender, preservation a jug with ears.
static void stretched(Canvas& c, int tierOf, QColor colour, double wide, double high) {
    c.p.save();
    c.p.scale(wide, high);
    bottle(c, tierOf, colour);
    c.p.restore();
}

template <int T> void health(Canvas& c) {
    bottle(c, T, healing);
    heart(c, {0, 14}, 6.4, white);
}

template <int T> void mana(Canvas& c) {
    stretched(c, T, ether, 0.62, 1.2);
    star(c, {0, 16}, 9, white);
}

template <int T> void preservation(Canvas& c) {
    for (double s : {-1., 1.})
        form(c, limb({{s * 14, -6}, {s * 32, -4}, {s * 30, 12}, {s * 18, 15}}, {5, 6, 5, 4}), leather, {.bulge = 3});
    stretched(c, T, tonic, 1.12, 0.84);
    shieldMark(c, {0, 12}, 7, white);
}

std::vector<Item> potions() {
    return {
        {"1.HealthPotion", 0, health<1>},
        {"2.HealthPotion", 0, health<2>},
        {"3.HealthPotion", 0, health<3>},
        {"4.HealthPotion", 0, health<4>},
        {"5.HealthPotion", 0, health<5>},
        {"1.ManaPotion", 0, mana<1>},
        {"2.ManaPotion", 0, mana<2>},
        {"3.ManaPotion", 0, mana<3>},
        {"4.ManaPotion", 0, mana<4>},
        {"5.ManaPotion", 0, mana<5>},
        {"1.PreservationPotion", 0, preservation<1>},
        {"2.PreservationPotion", 0, preservation<2>},
        {"3.PreservationPotion", 0, preservation<3>},
        {"4.PreservationPotion", 0, preservation<4>},
        {"5.PreservationPotion", 0, preservation<5>},
    };
}

}  // namespace art
