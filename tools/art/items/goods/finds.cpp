// Maps and boxes.
#include "items/goods/goods.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

static void map(Canvas& c, QColor paper, QColor edge, QColor ink2) {
    form(c, poly({{-28, -20}, {-9, -25}, {9, -19}, {28, -25}, {28, 19}, {9, 25}, {-9, 19}, {-28, 25}}), paper,
        {.bulge = 3, .grain = 0.12});
    for (double x : {-9., 9.}) stroke(c, {{x, x < 0 ? -25. : -19.}, {x, x < 0 ? 19. : 25.}}, fade(edge, 0.8), 1.6);
    for (int i = 0; i < 6; ++i)
        stroke(c, {{-21. + i * 6.2, 13. - std::abs(i - 2) * 5}, {-18. + i * 6.2, 11. - std::abs(i - 2) * 5 + i}}, ink2,
            2.2);
    stroke(c, {{14, -9}, {22, -1}}, red, 3);
    stroke(c, {{22, -9}, {14, -1}}, red, 3);
}

static void chest(Canvas& c, QColor wood, QColor metal, QColor jewel) {
    form(c, box(-26, -3, 52, 27, 3), wood, {.bulge = 5, .grain = 0.2});
    form(c, blob({{-27, -2}, {-25, -17}, {0, -23}, {25, -17}, {27, -2}, {0, 0}}), wood,
        {.bulge = 9, .lift = 0.04, .grain = 0.2});
    for (double x : {-18., 18.})
        form(c, limb({{x, 23}, {x, -2}, {x * 0.95, -19}}, {6, 6, 5}), metal, {.bulge = 3, .gloss = 0.8});
    form(c, limb({{-27, -2}, {27, -2}}, {5, 5}), metal, {.bulge = 3, .gloss = 0.8});
    form(c, box(-6, -6, 12, 13, 2.4), metal, {.bulge = 3, .lift = 0.1, .gloss = 0.9});
    gem(c, {0, 0}, 3.4, jewel);
    // Claws tried the lid.
    for (double x : {-9., 10.}) stroke(c, {{x, 9}, {x - 2, 14}, {x + 1, 20}}, fade(ink, 0.6), 1.7);
}

std::vector<Item> finds() {
    return {
        {"1.DimensionMap", 0,
            [](Canvas& c) {
                map(c, cream, ochre, leather);
                form(c, box(-22, -15, 9, 13, 1), copper, {.bulge = 2});
                form(c, box(-2, -14, 7, 11, 1), purple, {.bulge = 2, .lift = 0.1});
                for (const Points& f : {Points{{-26, 4}, {-18, 9}, {-22, 18}}, {{15, 12}, {22, 8}, {26, 13}}})
                    stroke(c, f, fade(ochre, 0.8), 1.4);
            }},
        {"2.DimensionMap", 0,
            [](Canvas& c) {
                map(c, mix(ice, white, 0.5), blue, blue);
                form(c, poly({{-28, -20}, {-9, -25}, {-9, -12}, {-18, -7}, {-28, -11}}), frost,
                    {.bulge = 3, .gloss = 1});
                form(c, poly({{9, 25}, {28, 19}, {28, 9}, {18, 13}}), frost, {.bulge = 3, .gloss = 1});
                for (double x : {-20., -13., 17., 24.})
                    form(c, limb({{x, 23}, {x, 32}}, {3.6, 0.6}), ice, {.bulge = 2, .gloss = 0.9});
            }},
        {"3.DimensionMap", 0,
            [](Canvas& c) {
                map(c, mix(flagstone, cream, 0.45), obsidian, wine);
                ring(c, {-2, -8}, 8, 8, 2.4, brass);
                form(c, poly({{-2, 4}, {2, -9}, {-2, -13}, {-6, -9}}), purple, {.bulge = 2});
            }},
        {"4.DimensionMap", 0,
            [](Canvas& c) {
                map(c, mix(ice, kelp, 0.35), teal, blue);
                for (double y : {-14., -8.}) {
                    Path w({-26, y});
                    w.cubicTo({-21, y - 5}, {-17, y + 5}, {-12, y});
                    c.p.strokePath(w, QPen(teal, 2));
                }
                gem(c, {-2, -11}, 4.6, pearl);
                form(c, blob({{13, 12}, {19, 8}, {24, 12}, {27, 9}, {27, 16}, {24, 14}, {19, 17}}), coral,
                    {.bulge = 2, .line = 0.6});
            }},
        {"5.DimensionMap", 0,
            [](Canvas& c) {
                map(c, mix(sand, flame, 0.25), canyon, red);
                form(c, disc({-1, -5}, 10), ink, {.bulge = 6});
                c.p.strokePath(disc({-1, -5}, 10), QPen(purple, 2.6));
                for (Point p : {Point(-4, -8), Point(2, -3), Point(-2, -1)}) c.p.fillPath(disc(p, 1.1), white);
                for (double y : {-24., 22.}) {
                    form(c, limb({{-30, y + 3}, {30, y - 2}}, {5, 5}), gold, {.bulge = 3, .gloss = 0.8});
                }
            }},
        {"1.LegendaryBox", 0,
            [](Canvas& c) {
                chest(c, plank, copper, green);
                form(c, limb({{-10, -22}, {0, -33}, {10, -22}}, {4, 4, 4}), leather, {.bulge = 2});
                form(c, blob({{10, -21}, {26, -23}, {29, -17}, {16, -14}}), cream, {.bulge = 3});
            }},
        {"2.LegendaryBox", 0,
            [](Canvas& c) {
                form(c, box(-24, -10, 48, 35, 8), frost, {.bulge = 9, .gloss = 0.4});
                for (double x : {-14., 0., 14.})
                    form(c, limb({{x, -8}, {x, 24}}, {5, 5}), white, {.bulge = 2, .line = 0.4, .contact = 0.1});
                form(c, box(-28, -18, 56, 13, 5), blue, {.bulge = 5});
                for (double s : {-1., 1.})
                    form(c, blob({{0, -19}, {s * 8, -31}, {s * 20, -29}, {s * 16, -19}}), red, {.bulge = 4});
                gem(c, {0, -20}, 4, red);
            }},
        {"3.LegendaryBox", 0,
            [](Canvas& c) {
                form(c, box(-26, -24, 52, 49, 3), old, {.bulge = 5, .gloss = 0.6});
                form(c, box(-20, -18, 40, 37, 2), mix(old, ink, 0.25), {.bulge = 4, .gloss = 0.4});
                ring(c, {2, 0}, 11, 11, 4, brass);
                for (int i = 0; i < 3; ++i) {
                    const double t = i * M_PI * 2 / 3 + 0.5;
                    rod(c, {2, 0}, {2 + std::cos(t) * 12, std::sin(t) * 12}, 3.6, brass, 0.7);
                }
                for (double y : {-15., 15.}) form(c, box(-27, y - 5, 7, 10, 1.6), brass, {.bulge = 2, .gloss = 0.8});
                for (double x : {-15., -11., -7.}) stroke(c, {{x, 8}, {x + 2, 17}}, purple, 1.9);
            }},
        {"4.LegendaryBox", 0,
            [](Canvas& c) {
                chest(c, mix(timber, teal, 0.45), brass, coral);
                for (Point p : {Point(-22, -10), Point(-17, -15), Point(23, 18)}) {
                    form(c, disc(p, 3.8), pearl, {.bulge = 3});
                    c.p.fillPath(disc(p, 1.3), ink);
                }
                form(c, limb({{9, -19}, {15, -6}, {11, 8}, {14, 20}}, {5, 5, 5, 2}), kelp, {.bulge = 3});
            }},
        {"5.LegendaryBox", 0,
            [](Canvas& c) {
                for (const auto& [x, y] : {std::pair{-22., 26.}, {-12., 29.}, {0., 28.}, {12., 29.}, {22., 26.}})
                    form(c, disc({x, y}, 6, 4), gold, {.bulge = 3, .gloss = 1});
                chest(c, red, gold, fire);
                for (double s : {-1., 1.}) spike(c, {s * 17, -19}, {s * 24, -33}, 8, cream);
                glare(c, {}, {-9, -12}, 3, flame, true);
                glare(c, {}, {9, -12}, 3, flame, true);
            }},
    };
}

}  // namespace art
