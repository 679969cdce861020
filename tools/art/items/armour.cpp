// Armour: fifteen cuts, and for each of them six pieces that nobody mixes up.
#include "items.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

namespace {

void shape(Canvas& c, const Points& half, QColor colour, Form f = {}) { form(c, blob(both(half)), colour, f); }
void plate(Canvas& c, const Points& half, QColor metal, double bulge = 8) {
    form(c, blob(both(half)), metal, {.bulge = bulge, .gloss = 0.8});
}
void band(Canvas& c, double half, double y, double sag, double wide, QColor colour, double gloss = 0) {
    form(c, limb({{-half, y}, {0, y + sag}, {half, y}}, {wide, wide, wide}), colour, {.bulge = wide * 0.6, .contact = 0.3, .gloss = gloss});
}
template <class Paint> void pair(Paint paint) {
    for (double side : {1., -1.}) paint(side);
}

void cuirass(Canvas& c, QColor metal, QColor trim, QColor under) {
    shape(c, {{0, -20}, {9, -25}, {20, -22}, {25, -8}, {18, -4}, {18, 24}, {0, 28}}, under, {.bulge = 7});
    plate(c, {{0, -18}, {10, -23}, {15, -10}, {17, 6}, {12, 18}, {0, 21}}, metal, 12);
    pair([&](double s) {
        form(c, blob({{s * 10, -25}, {s * 23, -26}, {s * 30, -14}, {s * 25, -6}, {s * 14, -10}}), metal, {.bulge = 7, .gloss = 0.8});
    });
    band(c, 15, 16, 5, 4.4, trim, 0.6);
}
void jerkin(Canvas& c, QColor hide, QColor trim) {
    pair([&](double s) { form(c, limb({{s * 14, -20}, {s * 24, -8}, {s * 24, 6}}, {13, 12, 11}), hide, {.bulge = 6, .lift = -0.06}); });
    shape(c, {{0, -20}, {9, -26}, {17, -20}, {17, 2}, {21, 26}, {0, 29}}, hide, {.bulge = 10, .grain = 0.16});
    form(c, poly({{-8, -26}, {8, -26}, {0, -8}}), cream, {.bulge = 3});
    stroke(c, {{0, -8}, {0, 27}}, fade(contour(hide), 0.7), 1.7);
    band(c, 18, 7, 2, 5, trim);
    form(c, box(-4, 4.6, 8, 8, 1.5), brass, {.bulge = 2, .gloss = 0.8});
}
void robe(Canvas& c, QColor cloth, QColor trim) {
    pair([&](double s) {
        form(c, limb({{s * 11, -21}, {s * 22, -6}, {s * 27, 8}}, {12, 15, 18}), cloth, {.bulge = 7, .lift = -0.05});
        stroke(c, {{s * 19, 10}, {s * 34, 9}}, trim, 2.6);
    });
    shape(c, {{0, -22}, {8, -27}, {14, -18}, {14, 0}, {22, 29}, {0, 32}}, cloth, {.bulge = 10});
    for (double x : {-7., 7.}) stroke(c, {{x * 0.7, 2}, {x * 1.6, 28}}, fade(contour(cloth), 0.4), 1.5);
    stroke(c, {{-21, 27}, {0, 30}, {21, 27}}, trim, 3);
    form(c, limb({{-7, -26}, {0, -16}, {7, -26}}, {4, 4, 4}), trim, {.bulge = 2});
    band(c, 14, 0, 2, 4.4, trim);
}
void legs(Canvas& c, QColor cloth, QColor belt, double wide = 13, Form f = {.bulge = 7}) {
    pair([&](double s) { form(c, limb({{s * 8, -17}, {s * 10, 4}, {s * 11, 26}}, {wide + 4, wide + 1, wide}), cloth, f); });
    form(c, box(-17, -28, 34, 12, 4), cloth, f);
    band(c, 16, -26, 1.5, 5, belt);
    form(c, box(-4, -29, 8, 8, 1.5), brass, {.bulge = 2, .gloss = 0.8});
}
void kneePlates(Canvas& c, QColor metal) {
    pair([&](double s) {
        form(c, blob({{s * 10 - 8, -2}, {s * 10, -8}, {s * 10 + 8, -2}, {s * 11 + 8, 18}, {s * 11, 25}, {s * 11 - 8, 18}}), metal,
            {.bulge = 6, .gloss = 0.8});
        form(c, disc({s * 10, 0}, 6.4, 5.4), metal, {.bulge = 5, .gloss = 0.9});
    });
}
// One glove stands for the pair: fingers up, thumb to the left.
void glove(Canvas& c, QColor hand, QColor cuff, double gloss = 0, bool mitten = false) {
    form(c, limb({{-9, 2}, {-18, -4}, {-21, -13}}, {9, 9, 7}), hand, {.bulge = 5, .gloss = gloss});
    if (mitten) form(c, blob({{-13, 4}, {-13, -14}, {-6, -26}, {7, -26}, {14, -14}, {13, 4}}), hand, {.bulge = 10, .gloss = gloss});
    else
        for (int i = 0; i < 4; ++i)
            form(c, limb({{-9. + i * 6.4, 0}, {-10. + i * 6.8, -17. - (i == 1 || i == 2 ? 6 : 0)}}, {8, 6.6}), hand,
                {.bulge = 4, .gloss = gloss});
    form(c, blob({{-14, -5}, {13, -5}, {14, 8}, {0, 11}, {-13, 8}}), hand,
        {.bulge = 7, .line = mitten ? 0. : 0.7, .contact = 0.1, .gloss = gloss});
    form(c, blob({{-13, 8}, {0, 5}, {13, 8}, {19, 27}, {0, 31}, {-19, 27}}), cuff, {.bulge = 8, .gloss = gloss});
}
void boot(Canvas& c, QColor leg, QColor sole, double gloss = 0, double high = -26) {
    form(c, blob({{-15, high}, {6, high}, {6, 3}, {22, 9}, {25, 20}, {20, 24}, {-15, 24}, {-13, 0}}), leg, {.bulge = 9, .gloss = gloss});
    form(c, limb({{-14, 25}, {6, 26}, {24, 24}}, {5.6, 5.6, 5}), sole, {.bulge = 3});
}
void slipper(Canvas& c, QColor cloth, QColor lining, double curl = 0) {
    form(c, blob({{-24, -8}, {-8, -6}, {2, 0}, {20, 2}, {28, 8 - curl}, {26, 17}, {-10, 18}, {-25, 14}}), cloth, {.bulge = 8});
    form(c, blob({{-23, -9}, {-9, -7}, {1, -1}, {-8, 4}, {-20, 1}}), lining, {.bulge = 4, .contact = 0.3});
}
void twins(Canvas& c, void (*one)(Canvas&)) {   // the second shoe stands behind
    c.p.save();
    c.p.translate(-8, -13);
    one(c);
    c.p.restore();
    c.p.save();
    c.p.translate(6, 6);
    one(c);
    c.p.restore();
}
void fur(Canvas& c, Point from, Point to, QColor colour, double wide = 9) {
    for (int i = 0; i <= 6; ++i)
        form(c, disc(from + (to - from) * (i / 6.), wide * 0.62, wide * (i % 2 ? 0.5 : 0.62)), colour,
            {.bulge = 4, .line = 0.6, .contact = 0.2, .grain = 0.15});
}
void dome(Canvas& c, QColor metal) { plate(c, {{0, -26}, {16, -20}, {22, -2}, {20, 8}, {0, 11}}, metal, 12); }
void hood(Canvas& c, QColor hide, QColor lining) {
    shape(c, {{0, -28}, {16, -23}, {24, -4}, {22, 16}, {25, 27}, {0, 30}}, hide, {.bulge = 11, .grain = 0.12});
    shape(c, {{0, -14}, {10, -11}, {14, 2}, {10, 17}, {0, 21}}, lining, {.bulge = 5, .lift = -0.15});
}

}   // namespace

std::vector<Item> armour() {
    return {
        // Heavy
        {"1.KettleHelmet", 0,
            [](Canvas& c) {
                dome(c, iron1);
                form(c, disc({0, 9}, 31, 7), iron1, {.bulge = 4, .gloss = 0.8});
                ring(c, {0, -28}, 6, 4, 3, copper);
                for (double x : {-21., 21.}) gem(c, {x, 8}, 1.9, copper);
                stroke(c, {{6, -18}, {11, -11}, {9, -4}}, fade(slate, 0.7), 1.6);
                form(c, limb({{-18, 12}, {0, 28}, {18, 12}}, {3, 3, 3}), leather, {.bulge = 2});
            }},
        {"2.BearfaceHelm", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, disc({s * 18, -21}, 9), mix(timber, ink, 0.15), {.bulge = 5});
                    c.p.fillPath(disc({s * 18, -20}, 4), fade(rose, 0.7));
                });
                shape(
                    c, {{0, -28}, {16, -24}, {26, -6}, {25, 12}, {17, 27}, {0, 25}}, mix(timber, ink, 0.15), {.bulge = 12, .grain = 0.22});
                plate(c, {{0, -4}, {15, -6}, {18, 8}, {13, 26}, {0, 29}}, frost);
                pair([&](double s) {
                    c.p.fillPath(disc({s * 8, 3}, 4, 2.6), ink);
                    spike(c, {s * 8, 16}, {s * 7, 25}, 4);
                });
                shape(c, {{0, -13}, {8, -11}, {7, -4}, {0, -2}}, mix(timber, cream, 0.5), {.bulge = 5});
                form(c, disc({0, -10}, 4.4, 3.2), ink, {.bulge = 2, .gloss = 0.6});
                pair([&](double s) { bead(c, {}, {s * 11, -15}, 2, 1); });
            }},
        {"3.GargoyleMask", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    spike(c, {s * 14, -18}, {s * 23, -36}, 10, old);
                    form(c, poly({{s * 20, -8}, {s * 34, -16}, {s * 22, 6}}), old, {.bulge = 4});
                });
                shape(c, {{0, -24}, {14, -24}, {24, -8}, {21, 12}, {10, 27}, {0, 28}}, old, {.bulge = 12, .grain = 0.25});
                pair([&](double s) {
                    form(c, limb({{s * 3, -6}, {s * 10, -12}, {s * 18, -13}}, {4, 7, 4}), old, {.bulge = 4, .lift = 0.08});
                    c.p.fillPath(disc({s * 9, -3}, 4.6, 3.4), ink);
                    c.p.fillPath(disc({s * 9, -3}, 1.9), purple);
                });
                form(c, disc({0, 4}, 6, 5), old, {.bulge = 4, .lift = 0.08});
                c.p.fillPath(disc({0, 16}, 9, 6.4), ink);
                teeth(c, {-7, 11}, {7, 11}, 4, 5);
                form(c, limb({{0, 18}, {1, 30}}, {4, 5}), water, {.bulge = 2, .gloss = 0.9});
            }},
        {"4.DiversBell", 0,
            [](Canvas& c) {
                shape(c, {{0, -28}, {17, -23}, {24, -4}, {20, 14}, {26, 24}, {0, 30}}, mix(brass, tide, 0.35), {.bulge = 13, .gloss = 0.8});
                band(c, 24, 21, 6, 5.4, brass, 0.8);
                for (double x : {-18., -7., 7., 18.}) gem(c, {x, 24.5 - std::abs(x) * 0.16}, 2, copper);
                c.p.fillPath(disc({0, -3}, 13), ink);
                form(c, disc({0, -3}, 12), glass, {.bulge = 9, .contact = 0, .gloss = 1});
                ring(c, {0, -3}, 14, 14, 4, brass);
                for (double d : {-5., 5.}) stroke(c, {{d, -15}, {d, 9}}, brass, 2.2);
                pair([&](double s) { ring(c, {s * 24, -3}, 4, 6, 3, brass); });
                form(c, box(-4, -34, 8, 8, 2), brass, {.bulge = 3, .gloss = 0.8});
            }},
        {"5.LionsJaw", 0,
            [](Canvas& c) {
                for (int i = 0; i < 13; ++i) {
                    const double t = M_PI * (0.85 + i * 0.1083);
                    const Point p(std::cos(t) * 18, std::sin(t) * 18 - 2);
                    spike(c, p, p * 1.75 + Point(0, 2), 10, fire);
                }
                shape(c, {{0, -22}, {15, -18}, {21, -3}, {16, 8}, {0, 6}}, gold, {.bulge = 11, .gloss = 0.7});
                pair([&](double s) {
                    glare(c, {}, {s * 8, -9}, 3, red);
                    form(c, limb({{s * 4, -13}, {s * 14, -16}}, {4, 5}), gold, {.bulge = 3, .gloss = 0.6});
                });
                form(c, poly({{-5, -6}, {5, -6}, {0, 1}}), leather, {.bulge = 2});
                c.p.fillPath(blob({{-14, 4}, {0, 6}, {14, 4}, {15, 18}, {0, 21}, {-15, 18}}), ink);
                teeth(c, {-13, 5}, {13, 5}, 6, 7);
                shape(c, {{0, 19}, {12, 15}, {17, 17}, {10, 28}, {0, 30}}, gold, {.bulge = 6, .gloss = 0.7});
                teeth(c, {-10, 20}, {10, 20}, 4, -6);
            }},
        {"5.MaskOfTheFirstKing", 0,
            [](Canvas& c) {
                form(c, poly({{-21, -12}, {-26, -34}, {-13, -23}, {0, -37}, {13, -23}, {26, -34}, {21, -12}}), black,
                    {.bulge = 5, .gloss = 0.9});
                for (double x : {-25., 0., 25.}) gem(c, {x, x ? -33. : -36.}, 2.6, cyan);
                plate(c, {{0, -16}, {16, -14}, {20, 0}, {15, 20}, {0, 31}}, pale, 12);
                pair([&](double s) {
                    c.p.fillPath(blob({{s * 3, 1}, {s * 8, -4}, {s * 15, -2}, {s * 9, 4}}), ink);
                    stroke(c, {{s * 9, 5}, {s * 8, 13}}, gold, 1.6);
                    stroke(c, {{s * 3, -7}, {s * 9, -10}, {s * 16, -8}}, gold, 2.2);
                });
                form(c, limb({{0, -4}, {0, 11}}, {3.4, 6}), pale, {.bulge = 3});
                stroke(c, {{-6, 19}, {0, 17.6}, {6, 19}}, ink, 2);
                stroke(c, {{5, -14}, {2, -7}, {7, 0}}, fade(ink, 0.6), 1.2);
                band(c, 20, -14, 2, 4.6, gold, 0.8);
            }},
        {"1.DentedBreastplate", 0,
            [](Canvas& c) {
                cuirass(c, iron1, leather, ochre);
                for (Point p : {Point(-6, -4), Point(7, 4), Point(3, -13)}) {
                    c.p.fillPath(disc(p, 3.6, 3), fade(slate, 0.8));
                    c.p.fillPath(disc(p + Point(0.8, 1), 2.4, 1.8), fade(white, 0.6));
                }
            }},
        {"2.IcePlate", 0,
            [](Canvas& c) {
                cuirass(c, frost, steel, blue);
                fur(c, {-11, -24}, {11, -24}, snow, 8);
                form(c, blob({{-9, 0}, {-2, -4}, {6, 0}, {11, -4}, {11, 4}, {6, 1}, {-2, 5}}), coral,
                    {.bulge = 3, .line = 0.5, .contact = 0});
                c.p.fillPath(disc({-5, -0.6}, 1), ink);
                c.p.fillPath(blob({{-12, -8}, {10, -12}, {12, 10}, {-10, 12}}), fade(frost, 0.45));
                stroke(c, {{-10, -12}, {-3, -6}, {-7, 4}}, white, 1.3);
            }},
        {"3.WardensPlate", 0,
            [](Canvas& c) {
                cuirass(c, old, brass, wine);
                pair([&](double s) { spike(c, {s * 25, -24}, {s * 31, -35}, 8, old); });
                shape(c, {{0, -9}, {7, -8}, {7, 2}, {0, 10}}, mix(old, ink, 0.25), {.bulge = 3});
                for (double d : {-3., 0., 3.}) stroke(c, {{-4, d - 2}, {4, d + 2}}, fade(steel, 0.9), 1.1);
                band(c, 14, -16, 5, 3, brass, 0.7);
            }},
        {"4.ReefPlate", 0,
            [](Canvas& c) {
                cuirass(c, tide, coral, blue);
                for (const auto& [x, y] : {std::pair{-25., -22.}, {22., -25.}, {28., -18.}}) {
                    form(c, limb({{x, y}, {x * 1.08, y - 8}}, {6, 4}), coral, {.bulge = 3});
                    form(c, limb({{x, y - 3}, {x + 5, y - 8}}, {4, 3}), coral, {.bulge = 2});
                }
                for (Point p : {Point(-8, -2), Point(-3, 4), Point(8, -9)}) {
                    form(c, disc(p, 3.4), pearl, {.bulge = 3});
                    c.p.fillPath(disc(p, 1.2), ink);
                }
                form(c, blob({{6, 4}, {11, 1}, {12, 8}, {6, 10}}), flame, {.bulge = 3});
            }},
        {"5.BrazenPlate", 0,
            [](Canvas& c) {
                cuirass(c, gold, red, canyon);
                for (int i = 0; i < 8; ++i) {
                    const double t = i * M_PI / 4;
                    spike(c, {std::cos(t) * 5, std::sin(t) * 5 - 2}, {std::cos(t) * 13, std::sin(t) * 13 - 2}, 4, fire);
                }
                form(c, disc({0, -2}, 7.4, 6.4), white, {.bulge = 4});
                gem(c, {0, -2}, 3.4, flame);
                pair([&](double s) { gem(c, {s * 22, -17}, 3.6, red); });
            }},
        {"5.SunlessPlate", 0,
            [](Canvas& c) {
                cuirass(c, black, purple, mix(wine, ink, 0.5));
                form(c, disc({0, -2}, 9.6), ink, {.bulge = 7, .lift = -0.1});
                c.p.strokePath(disc({0, -2}, 10), QPen(pale, 2.2));
                for (Point p : {Point(-3, -5), Point(4, -1), Point(-1, 3)}) c.p.fillPath(disc(p, 0.9), white);
                pair([&](double s) {
                    for (double d : {0., 6.}) spike(c, {s * (21 + d), -24 + d * 0.6}, {s * (24 + d * 1.4), -36 + d}, 6, pale);
                });
            }},
        {"1.IronSkirt", 0,
            [](Canvas& c) {
                for (int i = -2; i <= 2; ++i)
                    form(c,
                        blob({{i * 10. - 5.5, -14}, {i * 10. + 5.5, -14}, {i * 12.4 + 6.4, 20. - std::abs(i)},
                            {i * 12.4, 26. - std::abs(i)}, {i * 12.4 - 6.4, 20. - std::abs(i)}}),
                        iron1, {.bulge = 5, .gloss = 0.7});
                band(c, 25, -15, 4, 9, leather);
                for (double x : {-18., -9., 9., 18.}) gem(c, {x, -12.6 - std::abs(x) * 0.06}, 2, copper);
                form(c, box(-5, -18, 10, 11, 2), copper, {.bulge = 3, .gloss = 0.8});
            }},
        {"2.SleetGreaves", 0,
            [](Canvas& c) {
                legs(c, blue, steel);
                kneePlates(c, frost);
                for (double x : {-17., -8., 8., 17.}) form(c, limb({{x, 22}, {x, 31}}, {3.4, 0.6}), ice, {.bulge = 2, .gloss = 0.9});
            }},
        {"3.RampartGreaves", 0,
            [](Canvas& c) {
                legs(c, wine, brass);
                pair([&](double s) {
                    form(c, box(s * 11 - 10, -4, 20, 30, 1), old, {.bulge = 4, .grain = 0.2});
                    for (int r = 0; r < 4; ++r) {
                        stroke(c, {{s * 11 - 9, 2. + r * 6}, {s * 11 + 9, 2. + r * 6}}, fade(ink, 0.5), 1.2);
                        stroke(c, {{s * 11 + (r % 2 ? 3 : -3), -4. + r * 6}, {s * 11 + (r % 2 ? 3 : -3), 2. + r * 6}}, fade(ink, 0.5), 1.2);
                    }
                    for (double x : {-7., 0., 7.}) form(c, box(s * 11 + x - 2.6, -9, 5.2, 7, 0.6), old, {.bulge = 2, .grain = 0.2});
                });
            }},
        {"4.BarnacleGreaves", 0,
            [](Canvas& c) {
                legs(c, blue, coral);
                kneePlates(c, tide);
                for (int i = 0; i < 12; ++i) {
                    const Point p((i % 2 ? 11 : -11) + (i * 7 % 13) - 6., 4. + (i * 11 % 20));
                    form(c, disc(p, 2.9, 2.5), pearl, {.bulge = 2, .line = 0.6});
                    c.p.fillPath(disc(p, 1), ink);
                }
            }},
        {"5.PillarGreaves", 0,
            [](Canvas& c) {
                legs(c, canyon, gold);
                pair([&](double s) {
                    form(c, box(s * 11 - 8, -4, 16, 28, 2), gold, {.bulge = 7, .gloss = 0.6});
                    for (double x : {-4., 0., 4.}) stroke(c, {{s * 11 + x, 0}, {s * 11 + x, 20}}, fade(contour(gold), 0.6), 1.4);
                    for (double y : {-6., 23.}) form(c, box(s * 11 - 11, y, 22, 6, 1.6), red, {.bulge = 3});
                });
            }},
        {"5.SaltGreaves", 0,
            [](Canvas& c) {
                legs(c, black, pale);
                kneePlates(c, pale);
                for (int i = 0; i < 8; ++i) {
                    const Point p((i % 2 ? 11 : -11) + (i * 5 % 11) - 5., 4. + (i * 7 % 18));
                    form(c, poly({p + Point(-3, 0), p + Point(0, -3.6), p + Point(3, 0), p + Point(0, 3.6)}), white,
                        {.bulge = 2, .lift = 0.1, .line = 0.5, .gloss = 0.4});
                }
            }},
        {"1.TongsmansMitts", 0,
            [](Canvas& c) {
                glove(c, ochre, leather, 0, true);
                stitches(c, {-10, -6}, {11, -6}, cream);
                form(c, disc({3, -14}, 5.4, 4.4), mix(ochre, ink, 0.45), {.bulge = 2, .line = 0.3});
                band(c, 16, 17, 2, 4, iron1, 0.7);
            }},
        {"2.FrozenFists", 0,
            [](Canvas& c) {
                glove(c, frost, steel, 0.9);
                fur(c, {-16, 28}, {16, 28}, snow, 9);
                for (double x : {-9., -2., 5., 12.}) spike(c, {x, -5}, {x, -14}, 5, ice);
            }},
        {"3.KeyholdersFists", 0,
            [](Canvas& c) {
                glove(c, old, wine, 0.7);
                for (double x : {-10., -3.4, 3.4, 10.}) {
                    ring(c, {x, -19}, 2.4, 2.4, 1.6, brass);
                    stroke(c, {{x, -17}, {x, -7}}, brass, 2);
                }
                band(c, 15, 12, 2, 4, brass, 0.7);
                c.p.fillPath(disc({0, 20}, 2.6), ink);
                c.p.fillPath(poly({{-1.4, 20}, {1.4, 20}, {2.6, 27}, {-2.6, 27}}), ink);
            }},
        {"4.LobsterGauntlets", 0,
            [](Canvas& c) {
                form(c, blob({{-12, 2}, {-23, -6}, {-22, -22}, {-10, -31}, {-13, -18}, {-4, -8}}), coral, {.bulge = 7, .gloss = 0.5});
                form(c, blob({{-5, 2}, {-3, -15}, {-7, -27}, {10, -30}, {18, -14}, {12, 2}}), coral, {.bulge = 9, .gloss = 0.5});
                for (double y : {-22., -16., -10.}) gem(c, {-3, y}, 1.9, white);
                for (int i = 0; i < 3; ++i)
                    form(c,
                        blob({{-12. - i * 2, 1. + i * 9}, {0, -3. + i * 9}, {12. + i * 2, 1. + i * 9}, {13. + i * 2, 9. + i * 9},
                            {0, 13. + i * 9}, {-13. - i * 2, 9. + i * 9}}),
                        mix(coral, red, 0.35), {.bulge = 5, .gloss = 0.5});
            }},
        {"5.SunforgedFists", 0,
            [](Canvas& c) {
                glove(c, gold, red, 0.8);
                gem(c, {0, 2}, 5, fire);
                for (int i = 0; i < 4; ++i) flameShape(c, {-12. + i * 8, 29}, 9, 15, fire, 0);
                band(c, 15, 11, 2, 4, gold, 0.8);
            }},
        {"5.TaxCollectorsHands", 0,
            [](Canvas& c) {
                glove(c, black, pale, 0.5);
                for (double x : {-10., -3.4, 3.4, 10.})
                    form(c, disc({x * 1.05, -21 - (std::abs(x) < 5 ? 5. : 0.)}, 2.6, 3.6), gold, {.bulge = 2, .gloss = 1});
                form(c, disc({0, 2}, 7), gold, {.bulge = 4, .gloss = 0.9});
                form(c, poly({{0, -2}, {3.4, 2}, {0, 6}, {-3.4, 2}}), ochre, {.bulge = 2, .line = 0.4});
                for (double x : {-9., 0., 9.}) gem(c, {x, 21 - std::abs(x) * 0.1}, 2.2, red);
            }},
        {"1.ClankingBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, iron1, leather, 0.7, -18);
                    for (double y : {-9., -1.}) form(b, limb({{-15, y}, {7, y}}, {4, 4}), copper, {.bulge = 2, .gloss = 0.6});
                    form(b, blob({{8, 8}, {21, 10}, {25, 20}, {10, 21}}), iron1, {.bulge = 6, .gloss = 0.9});
                });
            }},
        {"2.GlacierTreads", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, frost, steel, 0.9, -18);
                    fur(b, {-14, -18}, {6, -18}, snow, 8);
                    for (double x : {-10., -1., 8., 17.})
                        form(b, poly({{x - 3, 26}, {x + 3, 26}, {x, 33}}), steel, {.bulge = 2, .gloss = 0.9});
                });
            }},
        {"3.CryptsoleBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, old, mix(flagstone, ink, 0.3), 0.6, -18);
                    form(b, disc({-4, -5}, 6.6, 6), bone, {.bulge = 4});
                    for (double x : {-6.4, -1.8}) b.p.fillPath(disc({x, -5}, 1.6, 2), ink);
                    form(b, box(-7, -1, 6, 4, 1), bone, {.bulge = 2, .line = 0.5});
                    form(b, limb({{-15, -17}, {7, -17}}, {5, 5}), brass, {.bulge = 2, .gloss = 0.6});
                });
            }},
        {"4.LeadBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, mix(tide, slate, 0.3), iron, 0.5, -16);
                    form(b, limb({{-15, 25}, {6, 26}, {25, 24}}, {11, 11, 10}), iron, {.bulge = 5, .gloss = 0.5});
                    for (double y : {-7., 2.}) {
                        form(b, limb({{-14, y}, {7, y + 1}}, {4.4, 4.4}), coral, {.bulge = 2});
                        gem(b, {6, y + 1}, 2.4, brass);
                    }
                });
            }},
        {"5.ColossusSandals", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    form(b, blob({{-24, 12}, {0, 9}, {24, 11}, {30, 18}, {22, 25}, {-22, 25}}), gold, {.bulge = 5, .gloss = 0.6});
                    form(b, limb({{-17, 15}, {-14, -3}, {2, 9}, {14, 16}}, {6, 6, 6, 6}), red, {.bulge = 3});
                    form(b, limb({{-19, 12}, {-13, -12}, {-6, 12}}, {6, 6, 6}), red, {.bulge = 3});
                    form(b, limb({{8, 17}, {16, 7}, {24, 17}}, {5, 6, 5}), red, {.bulge = 3});
                    gem(b, {-13, -6}, 4.4, gold);
                });
            }},
        {"5.BootsOfTheStandingWatch", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, pale, mix(canyon, stone, 0.5), 0.3, -18);
                    form(b, box(-20, 22, 48, 9, 1), mix(canyon, stone, 0.5), {.bulge = 3, .grain = 0.25});
                    form(b, limb({{-10, 6}, {-4, -8}, {-9, -16}}, {3, 3, 2}), deepLeaf, {.bulge = 2});
                    for (Point p : {Point(-3, -8), Point(-8, 2), Point(-12, -14)})
                        form(b, blob({p, p + Point(4, -3), p + Point(8, 0), p + Point(4, 2)}), deepLeaf, {.bulge = 2, .line = 0.6});
                    form(b, limb({{-15, -17}, {7, -17}}, {5, 5}), black, {.bulge = 2});
                });
            }},
        // Leather
        {"1.PoachersCap", 0,
            [](Canvas& c) {
                form(c, tufts({{10, -10}, {16, -28}, {28, -37}, {26, -22}, {18, -8}}), red, {.bulge = 4});
                stroke(c, {{13, -10}, {25, -32}}, fade(white, 0.8), 1.2);
                shape(c, {{0, -20}, {15, -16}, {21, 2}, {0, 6}}, green, {.bulge = 10, .grain = 0.14});
                form(c, blob({{-21, 0}, {0, 5}, {22, 0}, {16, 12}, {-14, 14}, {-36, 10}}), green, {.bulge = 5, .grain = 0.12});
                band(c, 20, -2, 5, 4.6, leather);
            }},
        {"2.FoxHood", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, poly({{s * 7, -21}, {s * 21, -38}, {s * 23, -13}}), fox, {.bulge = 4});
                    c.p.fillPath(poly({{s * 12, -21}, {s * 19.6, -31}, {s * 20, -16}}), ink);
                });
                hood(c, fox, mix(leather, ink, 0.3));
                form(c, disc({0, -15}, 3.4, 2.6), ink, {.bulge = 2});
                pair([&](double s) { stroke(c, {{s * 7, -21}, {s * 10, -19.4}, {s * 13, -21}}, ink, 1.7); });
                fur(c, {-20, 27}, {20, 27}, white, 10);
            }},
        {"3.RookHood", 0,
            [](Canvas& c) {
                hood(c, mix(ink, slate, 0.25), mix(wine, ink, 0.4));
                for (int i = 0; i < 5; ++i)
                    form(c, poly({{-25. + i * 11, 20}, {-14. + i * 11, 20}, {-19. + i * 11, 35}}), mix(ink, slate, 0.3), {.bulge = 3});
                form(c, blob({{-5, -20}, {5, -20}, {2, -6}, {-2, -2}}), mix(brass, iron, 0.4), {.bulge = 4, .gloss = 0.5});
                pair([&](double s) {
                    gem(c, {s * 10, -19}, 2.8, flame);
                    c.p.fillPath(disc({s * 10, -19}, 1.1), ink);
                });
            }},
        {"4.SealHood", 0,
            [](Canvas& c) {
                hood(c, mix(slate, tide, 0.4), mix(blue, ink, 0.4));
                shape(c, {{0, -19}, {6, -18}, {7, -12}, {0, -10}}, cream, {.bulge = 4});
                form(c, disc({0, -17.6}, 2.8, 2.2), ink, {.bulge = 2});
                pair([&](double s) {
                    bead(c, {}, {s * 10, -20}, 3, 1);
                    for (double d : {-2., 1., 4.}) stroke(c, {{s * 6, -14}, {s * 17, -13 + d}}, fade(white, 0.85), 1);
                });
                for (Point p : {Point(-17, 6), Point(18, 0), Point(19, 12), Point(-19, -4)})
                    c.p.fillPath(disc(p, 2.2, 1.7), fade(ink, 0.35));
            }},
        {"5.DuneHood", 0,
            [](Canvas& c) {
                hood(c, sand, canyon);
                for (const Points& fold :
                    {Points{{-20, -8}, {0, -23}, {20, -8}}, {{-22, 6}, {-15, -8}, {-9, -13}}, {{22, 6}, {15, -8}, {9, -13}}})
                    stroke(c, fold, fade(ochre, 0.7), 1.7);
                shape(c, {{0, 7}, {13, 3}, {18, 12}, {10, 24}, {0, 26}}, red, {.bulge = 7});
                band(c, 17, -10, -8, 4.4, gold, 0.6);
                gem(c, {0, -18}, 3.8, teal);
            }},
        {"5.HoodOfNoRoads", 0,
            [](Canvas& c) {
                hood(c, black, ink);
                pair([&](double s) { stroke(c, {{s * 22, 26}, {s * 14, 6}, {s * 16, -12}}, fade(pale, 0.5), 1.4); });
                for (Point p : {Point(-4, 0), Point(5, 6), Point(1, 13), Point(-2, -7)}) c.p.fillPath(disc(p, 1.1), white);
                form(c, limb({{-12, 25}, {0, 29}, {12, 25}}, {4, 4, 4}), pale, {.bulge = 2});
                form(c, poly({{0, 22}, {4, 28}, {0, 34}, {-4, 28}}), pale, {.bulge = 3});
            }},
        {"1.RabbitVest", 0,
            [](Canvas& c) {
                jerkin(c, mix(ochre, cream, 0.25), leather);
                fur(c, {-12, -24}, {-3, -8}, cream, 8);
                fur(c, {12, -24}, {3, -8}, cream, 8);
                fur(c, {-18, 27}, {18, 27}, cream, 9);
                form(c, disc({14, 20}, 5), white, {.bulge = 4});
            }},
        {"2.WolfcoatJerkin", 0,
            [](Canvas& c) {
                jerkin(c, mix(slate, blue, 0.2), leather);
                fur(c, {-20, -20}, {0, -25}, wolfgrey, 12);
                fur(c, {20, -20}, {0, -25}, wolfgrey, 12);
                fur(c, {-19, 27}, {19, 27}, wolfgrey, 10);
                for (double x : {-6., 0., 6.}) spike(c, {x, -14}, {x, -6}, 4);
            }},
        {"3.BatwingCoat", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, poly({{s * 10, -24}, {s * 31, -12}, {s * 34, 16}, {s * 27, 10}, {s * 23, 22}, {s * 17, 14}, {s * 12, 26}}),
                        mix(obsidian, wine, 0.35), {.bulge = 5});
                    for (Point t : {Point(s * 33, 13), Point(s * 23, 20)}) stroke(c, {{s * 14, -20}, t}, fade(ink, 0.5), 1.5);
                });
                shape(c, {{0, -21}, {8, -26}, {15, -18}, {13, 4}, {17, 27}, {0, 30}}, mix(obsidian, wine, 0.2), {.bulge = 9});
                stroke(c, {{0, -18}, {0, 27}}, fade(ink, 0.7), 1.6);
                for (double y : {-12., -3., 12., 20.}) gem(c, {3.4, y}, 1.8, brass);
                band(c, 14, 5, 2, 4.4, wine);
            }},
        {"4.SharkskinVest", 0,
            [](Canvas& c) {
                jerkin(c, mix(slate, teal, 0.3), coral);
                pair([&](double s) {
                    form(c, poly({{s * 14, -22}, {s * 30, -32}, {s * 25, -12}}), mix(slate, teal, 0.3), {.bulge = 4, .gloss = 0.4});
                    for (double y : {-9., -5., -1.}) stroke(c, {{s * 8, y}, {s * 13, y + 2}}, fade(ink, 0.6), 1.4);
                });
                teeth(c, {-16, 23}, {16, 23}, 9, 6);
            }},
        {"5.ManticoreVest", 0,
            [](Canvas& c) {
                jerkin(c, canyon, gold);
                for (int i = 0; i < 5; ++i)
                    pair([&](double s) { spike(c, {s * (13 + i * 2.6), -23. + i * 3}, {s * (18 + i * 4.2), -34. + i * 5}, 5, purple); });
                fur(c, {-11, -23}, {11, -23}, fire, 9);
                gem(c, {0, 9}, 3, red);
            }},
        {"5.CoatOfOldStorms", 0,
            [](Canvas& c) {
                jerkin(c, mix(black, slate, 0.35), pale);
                form(c, poly({{-8, -26}, {-16, -22}, {-9, -3}, {0, -8}}), black, {.bulge = 3});
                form(c, poly({{8, -26}, {16, -22}, {9, -3}, {0, -8}}), black, {.bulge = 3});
                for (double y : {-3., 16., 23.}) pair([&](double s) { gem(c, {s * 5, y}, 2, gold); });
                form(c, poly({{11, 10}, {6, 18}, {10, 18}, {6, 26}, {15, 16}, {11, 16}, {14, 10}}), flame, {.bulge = 2, .line = 0.6});
            }},
        {"1.PatchedBreeches", 0,
            [](Canvas& c) {
                legs(c, ochre, leather);
                for (const auto& [x, y, colour] : {std::tuple{-15., -2., green}, {6., 6., red}, {-14., 13., blue}, {5., -12., cream}}) {
                    form(c, box(x, y, 11, 10, 1), colour, {.bulge = 2, .grain = 0.15});
                    stitches(c, {x + 1, y + 1}, {x + 10, y + 1}, cream, 4);
                    stitches(c, {x + 1, y + 9}, {x + 10, y + 9}, cream, 4);
                }
            }},
        {"2.SledrunnersPants", 0,
            [](Canvas& c) {
                legs(c, mix(blue, slate, 0.4), leather, 15);
                for (double s : {-1., 1.}) {
                    form(c, blob({{s * 6 - 5, -18}, {s * 6 + 6, -18}, {s * 7 + 7, -6}, {s * 7 - 6, -6}}), leather, {.bulge = 3});
                    fur(c, {s * 11 - 7, 26}, {s * 11 + 7, 26}, snow, 8);
                    stroke(c, {{s * 17, -14}, {s * 19, 20}}, frost, 2.4);
                }
            }},
        {"3.RooftopPants", 0,
            [](Canvas& c) {
                legs(c, mix(obsidian, slate, 0.3), wine);
                pair([&](double s) {
                    for (int i = 0; i < 3; ++i)
                        form(c,
                            blob({{s * 10 - 7, -1. + i * 6}, {s * 10 + 7, -1. + i * 6}, {s * 10 + 6, 7. + i * 6}, {s * 10, 9. + i * 6},
                                {s * 10 - 6, 7. + i * 6}}),
                            mix(tile, wine, 0.3), {.bulge = 3});
                });
                c.p.strokePath(
                    [] {
                        Path p({16, -22});
                        p.cubicTo({27, -16}, {24, 2}, {18, -4});
                        return p;
                    }(),
                    QPen(bone, 2));
            }},
        {"4.EelskinPants", 0,
            [](Canvas& c) {
                legs(c, mix(leaf, teal, 0.55), coral, 11, {.bulge = 7, .gloss = 0.9});
                for (int i = 0; i < 8; ++i) c.p.fillPath(disc({(i % 2 ? 9 : -11) + (i % 3) * 2., -10. + i * 4.4}, 1.7), fade(flame, 0.9));
                pair([&](double s) { form(c, poly({{s * 16, 8}, {s * 23, 16}, {s * 16, 24}}), mix(leaf, teal, 0.3), {.bulge = 2}); });
            }},
        {"5.NomadPants", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, blob({{s * 2, -20}, {s * 17, -20}, {s * 25, 6}, {s * 17, 23}, {s * 7, 23}, {s * 3, 2}}), sand,
                        {.bulge = 10, .grain = 0.1});
                    form(c, limb({{s * 6, 25}, {s * 18, 25}}, {6, 6}), red, {.bulge = 3});
                    for (double y : {-8., 4.}) {
                        form(c, box(s * 13 - 5, y, 10, 9, 1.5), canyon, {.bulge = 3});
                        gem(c, {s * 13, y + 3}, 1.5, gold);
                    }
                });
                band(c, 17, -22, 3, 8, red);
                form(c, limb({{8, -18}, {11, -4}}, {6, 4}), red, {.bulge = 3});
                gem(c, {0, -19}, 3.4, teal);
            }},
        {"5.RunnersBreeches", 0,
            [](Canvas& c) {
                legs(c, pale, black, 12);
                pair([&](double s) {
                    form(c, tufts({{s * 17, 12}, {s * 28, 2}, {s * 31, 8}, {s * 27, 12}, {s * 30, 17}, {s * 24, 19}, {s * 17, 20}}), white,
                        {.bulge = 4});
                    stroke(c, {{s * 5, -12}, {s * 8, 22}}, black, 2);
                });
                form(c, poly({{-3, -14}, {9, -16}, {10, -6}, {-2, -4}}), cream, {.bulge = 2});
                stroke(c, {{-2, -13}, {4, -9}}, slate, 1);
                stroke(c, {{9, -15}, {4, -9}}, slate, 1);
            }},
        {"1.ArchersTabs", 0,
            [](Canvas& c) {
                form(c,
                    blob(
                        {{-18, 0}, {-16, -22}, {-8, -27}, {-3, -20}, {2, -28}, {8, -20}, {14, -24}, {18, -14}, {17, 4}, {8, 14}, {-8, 14}}),
                    leather, {.bulge = 8, .grain = 0.16});
                for (double x : {-5., 6.}) stroke(c, {{x, -20}, {x, -4}}, fade(ink, 0.6), 1.7);
                stitches(c, {-15, 5}, {15, 5}, cream, 7);
                form(c, limb({{-8, 13}, {-17, 24}, {0, 30}, {17, 24}, {8, 13}}, {4.6, 4.6, 4.6, 4.6, 4.6}), ochre, {.bulge = 3});
                form(c, box(-5, 25, 10, 8, 1.6), copper, {.bulge = 2, .gloss = 0.8});
            }},
        {"2.FalconersGlove", 0,
            [](Canvas& c) {
                glove(c, leather, mix(leather, fox, 0.5));
                fur(c, {-16, 29}, {16, 29}, snow, 8);
                for (double x : {-7., 0., 7.}) stroke(c, {{x, 12}, {x + 4, 21}}, ink, 1.6);
                ring(c, {19, 24}, 3.4, 3.4, 2, steel);
                form(c, limb({{20, 21}, {26, 10}, {24, 0}}, {2.4, 2.4, 1}), cream, {.bulge = 1});
            }},
        {"3.SafecrackersGloves", 0,
            [](Canvas& c) {
                glove(c, mix(ink, slate, 0.3), wine);
                for (double x : {-10., -3.4, 3.4, 10.})
                    form(c, disc({x * 1.05, -22 - (std::abs(x) < 5 ? 5. : 0.)}, 3, 2.8), peach, {.bulge = 2, .line = 0.5});
                form(c, disc({0, 20}, 8), brass, {.bulge = 4, .gloss = 0.8});
                for (int i = 0; i < 8; ++i)
                    stroke(c,
                        {Point(0, 20) + Point(std::cos(i * M_PI / 4), std::sin(i * M_PI / 4)) * 5,
                            Point(0, 20) + Point(std::cos(i * M_PI / 4), std::sin(i * M_PI / 4)) * 7},
                        ink, 1);
                gem(c, {0, 20}, 2.4, iron);
            }},
        {"4.WebbedGloves", 0,
            [](Canvas& c) {
                form(c, blob({{-16, 0}, {-26, -14}, {-14, -25}, {0, -30}, {14, -24}, {19, -4}, {12, 6}}), mix(leaf, teal, 0.3),
                    {.bulge = 5, .lift = 0.08, .gloss = 0.5});
                glove(c, mix(leaf, teal, 0.55), coral, 0.5);
                for (double x : {-8., 1., 9.}) gem(c, {x, 21}, 2.2, pearl);
            }},
        {"5.VultureGrips", 0,
            [](Canvas& c) {
                glove(c, mix(leather, canyon, 0.4), cream);
                for (double x : {-10., -3.4, 3.4, 10.})
                    spike(c, {x * 1.04, -21 - (std::abs(x) < 5 ? 5. : 0.)}, {x * 1.12 + 2, -32 - (std::abs(x) < 5 ? 4. : 0.)}, 5.4, ink);
                fur(c, {-15, 11}, {15, 11}, white, 9);
                for (int i = 0; i < 5; ++i)
                    form(c, poly({{-18. + i * 7.6, 20}, {-10. + i * 7.6, 20}, {-14. + i * 7.6, 34}}), mix(leather, ink, 0.3), {.bulge = 3});
            }},
        {"5.KnotReadersGloves", 0,
            [](Canvas& c) {
                glove(c, pale, black);
                for (int i = 0; i < 4; ++i) {
                    const double x = -15. + i * 10;
                    stroke(c, {{x, 14}, {x + 1, 34}}, i % 2 ? red : gold, 2);
                    for (double y : {19., 26. + i % 2 * 3}) gem(c, {x + 0.6, y}, 2.2, i % 2 ? red : gold);
                }
                stroke(c, {{-10, 0}, {0, 4}, {10, 0}}, black, 2);
                stroke(c, {{-10, 4}, {0, 0}, {10, 4}}, black, 2);
            }},
        {"1.MudBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, leather, mix(leather, ink, 0.4), 0, -20);
                    form(b, blob({{-15, 10}, {-6, 5}, {2, 11}, {12, 8}, {26, 14}, {25, 27}, {-16, 28}}), mix(dirt, leather, 0.6),
                        {.bulge = 4, .line = 0.4, .contact = 0.1, .grain = 0.3});
                    form(b, limb({{-15, -18}, {7, -18}}, {6, 6}), ochre, {.bulge = 3});
                });
            }},
        {"2.HareBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    for (double x : {-3., 4.}) form(b, limb({{x, -17}, {x + 3, -30}}, {6, 5}), white, {.bulge = 3});
                    boot(b, mix(snow, cream, 0.4), slate, 0, -16);
                    fur(b, {-14, -16}, {6, -16}, white, 8);
                    form(b, disc({25, 14}, 3, 2.6), rose, {.bulge = 2});
                    bead(b, {}, {16, 10}, 1.8, 1.2);
                });
            }},
        {"3.ChimneyBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, mix(ink, slate, 0.28), mix(tile, wine, 0.3), 0, -20);
                    form(b, box(-19, -25, 29, 9, 1.5), mix(tile, wine, 0.2), {.bulge = 3, .grain = 0.2});
                    for (double x : {-10., 0.}) stroke(b, {{x, -24}, {x, -17}}, fade(ink, 0.6), 1.2);
                    for (Point p : {Point(-8, 0), Point(-3, 8), Point(10, 15)}) b.p.fillPath(disc(p, 3, 2), fade(flagstone, 0.6));
                });
            }},
        {"4.OtterBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, mix(leather, slate, 0.25), coral, 0.5, -18);
                    form(b, blob({{-14, 10}, {-28, 4}, {-34, 12}, {-24, 20}, {-12, 21}}), mix(leather, slate, 0.25),
                        {.bulge = 4, .gloss = 0.4});
                    form(b, blob({{11, 8}, {23, 11}, {25, 19}, {13, 20}}), cream, {.bulge = 4, .line = 0.4, .contact = 0});
                    bead(b, {}, {13, 7.6}, 1.9, 1.1);
                    form(b, disc({25, 12}, 2.4, 2), ink, {.bulge = 1});
                    fur(b, {-14, -18}, {6, -18}, cream, 7);
                });
            }},
        {"5.MirageBoots", 0,
            [](Canvas& c) {
                c.p.save();
                c.p.setOpacity(0.45);
                c.p.translate(13, 0);
                boot(c, mix(cyan, white, 0.4), mix(cyan, white, 0.4), 0, -20);
                c.p.restore();
                c.p.translate(-5, 0);
                boot(c, canyon, gold, 0, -22);
                stroke(c, {{-14, -6}, {-4, -1}, {6, -6}}, gold, 2.6);
                stroke(c, {{-14, 3}, {-4, 8}, {6, 3}}, gold, 2.6);
                form(c, limb({{-16, -21}, {7, -21}}, {6.4, 6.4}), cream, {.bulge = 3});
                form(c, limb({{23, 14}, {32, 6}, {28, -1}}, {8, 5, 3}), canyon, {.bulge = 3});
            }},
        {"5.SevenWallsBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, black, mix(canyon, tile, 0.5), 0.2, -20);
                    for (int i = 0; i < 6; ++i)
                        stroke(b, {{-14, -15. + i * 5.4}, {5. + (i > 4 ? 4 : 0), -15. + i * 5.4}}, i == 5 ? fade(pale, 0.35) : pale, 2);
                    spike(b, {-15, 14}, {-27, 11}, 6, gold);
                });
            }},
        // Cloth
        {"1.PointedHat", 0,
            [](Canvas& c) {
                form(c, limb({{0, 8}, {1, -8}, {7, -22}, {20, -30}}, {36, 25, 14, 3}), mix(green, blue, 0.35), {.bulge = 10});
                form(c, disc({0, 13}, 32, 9), mix(green, blue, 0.35), {.bulge = 6});
                band(c, 18, 5, 4, 6, leather);
                form(c, box(-5, 3, 10, 10, 1.6), copper, {.bulge = 2, .gloss = 0.8});
                form(c, box(7, -14, 8, 8, 1), ochre, {.bulge = 2});
                stitches(c, {8, -13}, {14, -13}, cream, 3);
            }},
        {"2.EarmuffCrown", 0,
            [](Canvas& c) {
                form(c, poly({{-20, 4}, {-24, -20}, {-11, -9}, {0, -26}, {11, -9}, {24, -20}, {20, 4}}), steel, {.bulge = 6, .gloss = 0.9});
                band(c, 20, 3, 4, 6, steel, 0.9);
                for (double x : {-23., 0., 23.}) gem(c, {x, x ? -20. : -26.}, 3, cyan);
                pair([&](double s) {
                    fur(c, {s * 18, 10}, {s * 24, 16}, white, 17);
                    form(c, disc({s * 22, 13}, 9.4), blue, {.bulge = 7, .grain = 0.12});
                });
            }},
        {"3.AstronomersHat", 0,
            [](Canvas& c) {
                form(c, limb({{0, 10}, {0, -10}, {0, -32}}, {36, 23, 3}), mix(violet, obsidian, 0.35), {.bulge = 10});
                form(c, disc({0, 14}, 31, 8), mix(violet, obsidian, 0.35), {.bulge = 6});
                for (const auto& [x, y, r] : {std::tuple{-5., -4., 3.2}, {6., 2., 2.}, {3., -15., 2.2}})
                    for (double t : {0., 45.}) {
                        c.p.save();
                        c.p.translate(x, y);
                        c.p.rotate(t);
                        c.p.fillPath(poly({{-r * 1.4, 0}, {0, -r * 0.4}, {r * 1.4, 0}, {0, r * 0.4}}), flame);
                        c.p.fillPath(poly({{0, -r * 1.4}, {r * 0.4, 0}, {0, r * 1.4}, {-r * 0.4, 0}}), flame);
                        c.p.restore();
                    }
                rod(c, {8, -8}, {27, -21}, 7, brass, 0.8);
                rod(c, {22, -17.6}, {30, -23}, 9, brass, 0.8);
                band(c, 18, 7, 4, 4.6, brass, 0.6);
            }},
        {"4.JellyfishVeil", 0,
            [](Canvas& c) {
                for (int i = 0; i < 7; ++i)
                    form(c, limb({{-20. + i * 6.7, 2}, {-22. + i * 7.4, 16}, {-19. + i * 6.6, 31. - (i % 2) * 7}}, {4, 3.4, 1}),
                        i % 2 ? mix(pink, white, 0.4) : mix(cyan, white, 0.4), {.bulge = 2, .gloss = 0.5});
                shape(c, {{0, -28}, {18, -21}, {27, -2}, {21, 5}, {14, 0}, {7, 6}, {0, 1}}, mix(pink, pearl, 0.45),
                    {.bulge = 13, .gloss = 0.8});
                for (Point p : {Point(-9, -13), Point(5, -18), Point(12, -8)}) c.p.fillPath(disc(p, 3, 2.4), fade(white, 0.55));
                band(c, 22, 1, 2, 3, pearl, 0.7);
            }},
        {"5.SunveilTurban", 0,
            [](Canvas& c) {
                shape(c, {{0, -24}, {18, -20}, {28, -2}, {20, 14}, {0, 17}}, cream, {.bulge = 12});
                for (const Points& wrap : {Points{{-27, -2}, {-6, -10}, {20, 12}}, {{27, -2}, {6, -10}, {-20, 12}},
                         {{-22, -13}, {0, -20}, {24, -8}}, {{-14, 15}, {0, 10}, {14, 15}}})
                    stroke(c, wrap, fade(ochre, 0.6), 2);
                form(c, tufts({{0, -12}, {-7, -28}, {0, -38}, {8, -28}, {4, -12}}), teal, {.bulge = 4});
                gem(c, {0, -8}, 6, red);
                ring(c, {0, -8}, 7.4, 7.4, 2.4, gold);
                form(c, blob({{14, 12}, {26, 8}, {31, 24}, {22, 32}, {16, 22}}), cream, {.bulge = 6});
            }},
        {"5.CrownOfThirst", 0,
            [](Canvas& c) {
                form(c, poly({{-22, 10}, {-30, -12}, {-17, -4}, {-12, -27}, {0, -8}, {12, -27}, {17, -4}, {30, -12}, {22, 10}}), pale,
                    {.bulge = 6, .grain = 0.2});
                band(c, 22, 10, 5, 8, black, 0.6);
                for (const Points& crack : {Points{{-12, -16}, {-8, -8}, {-13, 2}}, {{12, -16}, {9, -6}, {14, 2}}})
                    stroke(c, crack, fade(slate, 0.7), 1.4);
                form(c, blob({{0, -6}, {6, 5}, {0, 12}, {-6, 5}}), cyan, {.bulge = 5, .gloss = 1});
                for (double x : {-15., 15.}) gem(c, {x, 12}, 2.6, cyan);
            }},
        {"1.ApprenticeRobe", 0,
            [](Canvas& c) {
                robe(c, mix(green, blue, 0.35), ochre);
                form(c, blob({{19, 8}, {26, 2}, {35, 5}, {34, 13}, {26, 14}}), mix(leather, ink, 0.5),
                    {.bulge = 3, .line = 0.3, .grain = 0.3});
                for (double d : {0., 5.}) stroke(c, {{27 + d, 0}, {29 + d, -6}, {26 + d, -11}}, fade(flagstone, 0.9), 1.6);
                form(c, box(-14, 10, 9, 9, 1), leather, {.bulge = 2});
            }},
        {"2.AuroraRobe", 0,
            [](Canvas& c) {
                robe(c, mix(blue, shade, 0.35), steel);
                for (int i = 0; i < 4; ++i)
                    stroke(c, {{-17. + i * 2, 25. - i * 6}, {-3., 13. - i * 5}, {17. - i * 2, 24. - i * 7}},
                        fade(std::vector<QColor>{leaf, cyan, mix(cyan, leaf, 0.5), pink}[size_t(i)], 0.9), 3.4);
                fur(c, {-10, -25}, {10, -25}, snow, 7);
            }},
        {"3.CandleRobe", 0,
            [](Canvas& c) {
                robe(c, wine, brass);
                for (const auto& [x, y] : {std::pair{-12., 16.}, {0., 12.}, {11., 17.}, {-6., 24.}, {6., 25.}, {-4., -7.}, {5., -10.}}) {
                    form(c, box(x - 1.7, y - 3, 3.4, 6, 0.8), cream, {.bulge = 1, .line = 0.5});
                    if (x != 11.) flameShape(c, {x, y - 3}, 4.4, 6.6, fire, 0);
                    else stroke(c, {{x, y - 4}, {x + 1, y - 8}}, flagstone, 1);
                }
            }},
        {"4.CourtRobe", 0,
            [](Canvas& c) {
                robe(c, mix(teal, blue, 0.3), pearl);
                form(c, tufts({{-12, -25}, {0, -20}, {12, -25}, {15, -14}, {8, -15}, {5, -5}, {0, -13}, {-5, -5}, {-8, -15}, {-15, -14}}),
                    white, {.bulge = 4});
                for (int i = 0; i < 5; ++i) gem(c, {0, 6. + i * 5}, 1.9, pearl);
                pair([&](double s) {
                    for (int i = 0; i < 3; ++i)
                        stroke(c, {{s * (5. + i * 4), 27}, {s * (6. + i * 4), 22. - i * 2}, {s * (9. + i * 4), 27}}, fade(white, 0.8), 1.6);
                });
            }},
        {"5.DjinnRobe", 0,
            [](Canvas& c) {
                robe(c, violet, gold);
                form(c, blob({{-22, 26}, {-14, 20}, {-6, 25}, {2, 19}, {10, 25}, {19, 20}, {26, 27}, {18, 35}, {-18, 35}}),
                    mix(violet, white, 0.55), {.bulge = 5, .line = 0.6});
                gem(c, {0, 2}, 4.6, red);
                for (double s : {-1., 1.})
                    form(c, limb({{s * 8, -25}, {s * 19, -27}, {s * 26, -36}}, {8, 7, 2}), gold, {.bulge = 3, .gloss = 0.7});
            }},
        {"5.RobeOfTheUnwrittenPage", 0,
            [](Canvas& c) {
                robe(c, pale, black);
                for (int i = 0; i < 5; ++i)
                    stroke(c, {{-8. - i, 8. + i * 4}, {5. + (i * 5 % 7), 8. + i * 4}}, fade(ink, 0.75 - i * 0.13), 1.4);
                form(c, tufts({{10, 18}, {14, 2}, {22, -5}, {20, 7}, {13, 19}}), black, {.bulge = 3});
                stroke(c, {{9, 22}, {19, 0}}, pale, 1);
            }},
        {"1.InkyTrousers", 0,
            [](Canvas& c) {
                legs(c, mix(cream, ochre, 0.3), leather, 14);
                for (const auto& [x, y, r] : {std::tuple{-9., 3., 6.5}, {-14., 11., 2.6}, {-4., 12., 2.}, {12., 15., 3.}})
                    form(c, disc({x, y}, r, r * 0.85), mix(ink, blue, 0.35), {.bulge = 2, .line = 0, .contact = 0});
                form(c, tufts({{11, -20}, {16, -34}, {23, -37}, {21, -26}, {15, -18}}), white, {.bulge = 3});
            }},
        {"2.QuiltedHose", 0,
            [](Canvas& c) {
                legs(c, mix(blue, ice, 0.4), steel, 16, {.bulge = 8});
                pair([&](double s) {
                    for (int i = 0; i < 5; ++i) {
                        stroke(c, {{s * 10 - 8, -14. + i * 8}, {s * 10 + 8, -8. + i * 8}}, fade(white, 0.7), 1.3);
                        stroke(c, {{s * 10 + 8, -14. + i * 8}, {s * 10 - 8, -8. + i * 8}}, fade(white, 0.7), 1.3);
                    }
                    fur(c, {s * 11 - 7, 27}, {s * 11 + 7, 27}, white, 7);
                });
            }},
        {"3.DustyVestments", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, blob({{s, -18}, {s * 17, -20}, {s * 22, 27}, {s * 3, 28}}), mix(violet, flagstone, 0.45),
                        {.bulge = 8, .grain = 0.2});
                    stroke(c, {{s * 10, -12}, {s * 13, 24}}, fade(ink, 0.4), 1.6);
                    stroke(c, {{s * 4, 24}, {s * 21, 23}}, brass, 3);
                });
                band(c, 17, -21, 3, 6, brass, 0.4);
                for (const auto& [x, y, r] : {std::tuple{-13., 30., 6.}, {0., 32., 5.}, {14., 30., 6.5}, {24., 27., 4.}})
                    form(c, disc({x, y}, r, r * 0.7), mix(dirt, flagstone, 0.5), {.bulge = 3, .line = 0.4, .contact = 0});
            }},
        {"4.KelpLeggings", 0,
            [](Canvas& c) {
                legs(c, mix(teal, blue, 0.3), pearl, 10);
                for (int i = 0; i < 8; ++i) {
                    const double x = -17. + i * 4.9;
                    form(c, limb({{x, -18}, {x + (i % 2 ? 3 : -3), 0}, {x - (i % 2 ? 2 : -2), 14. + (i * 7 % 14)}}, {5, 6, 2}),
                        mix(kelp, leaf, (i % 3) * 0.25), {.bulge = 3, .gloss = 0.3});
                }
                band(c, 16, -22, 2, 5, pearl, 0.6);
            }},
        {"5.SilkWindPants", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, blob({{s, -18}, {s * 16, -20}, {s * 29, 2}, {s * 24, 20}, {s * 12, 24}, {s * 4, 8}}),
                        s > 0 ? mix(pink, white, 0.45) : mix(pink, white, 0.3), {.bulge = 11, .gloss = 0.3});
                    for (double x : {9., 16., 22.})
                        stroke(c, {{s * x * 0.6, -14}, {s * x, 4}, {s * (x * 0.5 + 9), 20}}, fade(white, 0.6), 1.5);
                    form(c, limb({{s * 11, 24}, {s * 23, 22}}, {6, 6}), gold, {.bulge = 3, .gloss = 0.7});
                });
                band(c, 16, -22, 3, 7, gold, 0.6);
                gem(c, {0, -20}, 3.6, teal);
                for (double y : {-6., 6.}) stroke(c, {{27, y}, {33, y - 3}, {37, y}}, white, 1.8);
            }},
        {"5.MoonfoldHose", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, limb({{s * 8, -17}, {s * 10, 4}, {s * 11, 27}}, {18, 15, 13}), s > 0 ? pale : black, {.bulge = 8});
                });
                form(c, box(-17, -28, 17, 12, 3), black, {.bulge = 4});
                form(c, box(0, -28, 17, 12, 3), pale, {.bulge = 4});
                form(c, disc({0, -21}, 5.6), flame, {.bulge = 4});
                form(c, disc({2.6, -22}, 4.4), black, {.bulge = 3, .line = 0.3, .contact = 0});
                for (Point p : {Point(-11, 0), Point(-7, 11), Point(-14, 17)}) c.p.fillPath(disc(p, 1.2), white);
            }},
        {"1.WoolMittens", 0,
            [](Canvas& c) {
                glove(c, red, cream, 0, true);
                for (int r = 0; r < 3; ++r)
                    for (int i = 0; i < 4; ++i)
                        stroke(c, {{-9. + i * 6, -16. + r * 7}, {-7. + i * 6, -13. + r * 7}, {-5. + i * 6, -16. + r * 7}},
                            fade(white, 0.85), 1.5);
                for (double x : {-12., -6., 0., 6., 12.}) stroke(c, {{x * 0.9, 11}, {x * 1.2, 27}}, fade(ochre, 0.6), 1.6);
            }},
        {"2.StarlitMuffs", 0,
            [](Canvas& c) {
                form(c, box(-22, -14, 44, 28, 13), mix(shade, blue, 0.3), {.bulge = 12});
                pair([&](double s) { fur(c, {s * 23, -14}, {s * 23, 14}, white, 11); });
                for (const auto& [x, y, r] : {std::tuple{-8., -5., 3.}, {3., 4., 4.}, {10., -6., 2.4}, {-10., 7., 1.8}}) {
                    c.p.fillPath(poly({{x, y - r * 1.5}, {x + r * 0.35, y}, {x, y + r * 1.5}, {x - r * 0.35, y}}), flame);
                    c.p.fillPath(poly({{x - r * 1.5, y}, {x, y - r * 0.35}, {x + r * 1.5, y}, {x, y + r * 0.35}}), flame);
                }
            }},
        {"3.PageTurners", 0,
            [](Canvas& c) {
                form(c, poly({{-26, 8}, {-2, 3}, {-2, 29}, {-26, 33}}), cream, {.bulge = 2});
                form(c, poly({{26, 8}, {-2, 3}, {-2, 29}, {26, 33}}), cream, {.bulge = 2, .lift = -0.05});
                for (int i = 0; i < 4; ++i) stroke(c, {{-23, 13. + i * 4.6}, {-6, 10. + i * 4.6}}, fade(slate, 0.7), 1.2);
                c.p.save();
                c.p.translate(6, -7);
                c.p.scale(0.84, 0.84);
                glove(c, white, violet);
                for (double x : {-10., -3.4, 3.4, 10.}) gem(c, {x * 1.05, -22 - (std::abs(x) < 5 ? 5. : 0.)}, 2.6, gold);
                c.p.restore();
            }},
        {"4.PearlFingers", 0,
            [](Canvas& c) {
                glove(c, mix(teal, white, 0.35), mix(teal, blue, 0.2), 0.3);
                for (double x : {-10., -3.4, 3.4, 10.}) gem(c, {x * 1.06, -22 - (std::abs(x) < 5 ? 5. : 0.)}, 4, pearl);
                gem(c, {-21, -13}, 3.6, pearl);
                for (double x : {-12., -4., 4., 12.}) gem(c, {x, 26 - std::abs(x) * 0.1}, 2.3, pearl);
            }},
        {"5.LampPolishers", 0,
            [](Canvas& c) {
                glove(c, mix(red, canyon, 0.3), gold);
                form(c, blob({{-13, 2}, {-6, -5}, {7, -5}, {17, -10}, {16, -3}, {9, 4}, {-4, 6}}), gold, {.bulge = 4, .gloss = 1});
                stroke(c, {{17, -11}, {21, -17}, {17, -22}}, mix(violet, white, 0.5), 2.6);
                for (double x : {-9., 0., 9.}) gem(c, {x, 22}, 2.2, teal);
            }},
        {"5.SandCountersSleeves", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, poly({{s * 4, -27}, {s * 22, -24}, {s * 29, 18}, {s * 7, 25}}), s > 0 ? pale : mix(pale, sand, 0.5),
                        {.bulge = 8, .grain = 0.1});
                    form(c, disc({s * 18, 22}, 12, 5.4), black, {.bulge = 3});
                    stroke(c, {{s * 5, -21}, {s * 22, -18}}, gold, 3);
                    for (int i = 0; i < 6; ++i) c.p.fillPath(disc({s * 18 + (i * 7 % 11) - 5., 25. + i * 1.7}, 1.3), sand);
                });
            }},
        {"1.LibrarySlippers", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, mix(green, blue, 0.35), cream);
                    form(b, disc({14, 3}, 4.6), ochre, {.bulge = 4, .grain = 0.2});
                });
            }},
        {"2.DriftShoes", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    form(b, disc({0, 17}, 33, 8), plank, {.bulge = 3, .grain = 0.2});
                    for (double x : {-16., -5., 6., 17.}) stroke(b, {{x - 4, 12}, {x + 4, 22}}, cream, 1.2);
                    slipper(b, mix(ice, blue, 0.3), white);
                    fur(b, {-23, -8}, {1, -2}, white, 7);
                });
            }},
        {"3.WhisperingSoles", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, violet, wine);
                    form(b, blob({{5, 11}, {11, 8}, {15, 9}, {19, 8}, {24, 11}, {15, 15}}), rose, {.bulge = 2, .line = 0.6});
                    stroke(b, {{6, 11}, {24, 11}}, wine, 1.2);
                    form(b, limb({{-24, 4}, {-8, 8}}, {3, 3}), brass, {.bulge = 2});
                });
            }},
        {"4.FoamSlippers", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, mix(water, white, 0.3), pearl);
                    for (int i = 0; i < 9; ++i)
                        form(b, disc({-24. + i * 6.4, 17. - (i % 2) * 3}, 5.4 - (i % 3)), white,
                            {.bulge = 4, .line = 0.5, .contact = 0.1, .gloss = 0.4});
                    gem(b, {12, 2}, 3.4, pearl);
                });
            }},
        {"5.CarpetShoes", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    form(b, limb({{20, 9}, {31, 4}, {29, -8}, {22, -6}}, {11, 7, 5, 3}), red, {.bulge = 4});
                    slipper(b, red, gold);
                    for (double x : {-16., -4., 8.})
                        form(b, poly({{x, 5}, {x + 5, 10}, {x, 15}, {x - 5, 10}}), x == -4. ? teal : flame, {.bulge = 2, .line = 0.5});
                    for (int i = 0; i < 6; ++i) stroke(b, {{-24., 8. + i * 1.8}, {-31., 8. + i * 2.4}}, cream, 1.3);
                });
            }},
        {"5.CloudTreads", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, black, pale);
                    for (const auto& [x, y, r] : {std::tuple{-19., 21., 8.}, {-6., 23., 9.}, {9., 23., 9.}, {22., 20., 7.}})
                        form(b, disc({x, y}, r, r * 0.75), white, {.bulge = 6, .line = 0.6});
                    for (double x : {-14., 2., 16.})
                        form(b, limb({{x, 9}, {x + 2, 1}}, {3.4, 0.6}), cyan, {.bulge = 2, .line = 0.6, .gloss = 0.8});
                });
            }},
    };
}

}   // namespace art
