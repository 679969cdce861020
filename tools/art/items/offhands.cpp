// What the other hand holds, and what shines: shields, collars, keys, orbs, books, rings and necklaces.
#include "items.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

namespace {

void collar(Canvas& c, QColor strap, QColor metal) {
    Path hoop = disc({0, 0}, 27, 17);
    hoop.addPath(disc({0, -3}, 20, 10));
    form(c, hoop, strap, {.bulge = 6, .contact = 0.2});
    form(c, box(-29, -8, 9, 12, 2), metal, {.bulge = 3, .gloss = 0.8});
}
void key(Canvas& c, QColor metal, double length = 36, double bits = 2) {
    form(c, limb({{-4, 0}, {length, 0}}, {5, 5}), metal, {.bulge = 3, .gloss = 0.8});
    for (int i = 0; i < bits; ++i)
        form(c, box(length - 7 - i * 7., 1, 4.6, 9 - i * 2., 0.8), metal, {.bulge = 2, .gloss = 0.7});
}
void book(Canvas& c, QColor cover, QColor trim) {
    form(c, poly({{-18, -24}, {16, -24}, {22, -18}, {22, 26}, {-12, 26}, {-18, 20}}), cream, {.bulge = 3});
    for (int i = 0; i < 4; ++i) stroke(c, {{18. + i * 1.2, -20. + i}, {18. + i * 1.2, 22. + i}}, fade(ochre, 0.5), 0.8);
    form(c, box(-22, -27, 37, 49, 3), cover, {.bulge = 6, .grain = 0.15});
    form(c, limb({{-18, -26}, {-18, 21}}, {6, 6}), mix(cover, ink, 0.3), {.bulge = 3, .line = 0.4, .contact = 0.1});
    for (Point p : {Point(11, -24), Point(11, 19)})
        form(c,
            poly({p + Point(-6, p.y() < 0 ? -2 : 2), p + Point(4, p.y() < 0 ? -2 : 2),
                p + Point(4, p.y() < 0 ? 8 : -8)}),
            trim, {.bulge = 2, .gloss = 0.8});
}
void finger(Canvas& c, QColor metal, double wide = 6) { ring(c, {0, 9}, 18, 18, wide, metal); }
void chain(Canvas& c, QColor metal, Point end = {0, 6}) {
    form(c, limb({{-22, -27}, {-17, -8}, end}, {3, 3, 3}), metal, {.bulge = 2, .gloss = 0.7});
    form(c, limb({{22, -27}, {17, -8}, end}, {3, 3, 3}), metal, {.bulge = 2, .gloss = 0.7});
}

}  // namespace

std::vector<Item> offhands() {
    return {
        {"1.BarrelLid", 0,
            [](Canvas& c) {
                form(c, disc({0, 0}, 28), plank, {.bulge = 5, .grain = 0.25});
                for (double x : {-17., -6., 6., 17.})
                    stroke(c, {{x, -std::sqrt(700 - x * x)}, {x, std::sqrt(700 - x * x)}}, fade(leather, 0.8), 1.7);
                ring(c, {0, 0}, 26, 26, 6, iron);
                form(c, disc({0, 0}, 8), iron1, {.bulge = 6, .gloss = 0.8});
                for (int i = 0; i < 8; ++i)
                    gem(c, {std::cos(i * M_PI / 4) * 26, std::sin(i * M_PI / 4) * 26}, 1.7, copper);
            },
            Grip::Shield},
        {"2.IceDisc", 0,
            [](Canvas& c) {
                form(c, poly({{-12, -28}, {10, -29}, {26, -14}, {28, 8}, {14, 27}, {-8, 29}, {-26, 16}, {-28, -10}}),
                    frost, {.bulge = 7, .gloss = 1});
                for (const Points& crack : {Points{{0, 0}, {-12, -12}, {-16, -24}}, {{0, 0}, {16, -7}, {25, -6}},
                         {{0, 0}, {4, 14}, {0, 26}}, {{0, 0}, {-14, 7}, {-24, 8}}}) {
                    stroke(c, crack, fade(white, 0.9), 1.7);
                }
                form(c, blob({{3, -12}, {10, -16}, {17, -12}, {21, -15}, {21, -8}, {17, -11}, {10, -8}}),
                    mix(slate, blue, 0.4), {.bulge = 2, .line = 0, .contact = 0});
                ring(c, {0, 0}, 7, 7, 4, steel);
            },
            Grip::Shield},
        {"3.WardensDoor", 0,
            [](Canvas& c) {
                Path arch({-20, 30});
                arch.lineTo(-20, -10);
                arch.quadTo(-20, -31, 0, -31);
                arch.quadTo(20, -31, 20, -10);
                arch.lineTo(20, 30);
                arch.closeSubpath();
                form(c, arch, mix(timber, obsidian, 0.35), {.bulge = 5, .grain = 0.25});
                for (double x : {-7., 7.}) stroke(c, {{x, -27}, {x, 29}}, fade(ink, 0.6), 1.6);
                for (double y : {-14., 16.})
                    form(c, limb({{-20, y}, {11, y}}, {7, 3}), old, {.bulge = 3, .gloss = 0.6});
                c.p.fillPath(box(-5, -22, 10, 6, 1), ink);
                for (double x : {-2., 2.}) stroke(c, {{x, -22}, {x, -16}}, steel, 1.2);
                ring(c, {13, 4}, 4, 4, 2.4, brass);
            },
            Grip::Shield},
        {"4.OldTurtle", 0,
            [](Canvas& c) {
                for (const auto& [x, y] : {std::pair{-25., -14.}, {25., -14.}, {-24., 17.}, {24., 17.}})
                    form(c, disc({x, y}, 8, 6), mix(leaf, teal, 0.4), {.bulge = 4});
                form(c, disc({0, -29}, 8, 8), mix(leaf, teal, 0.4), {.bulge = 5});
                bead(c, {}, {-3, -31}, 1.6, 1);
                bead(c, {}, {3, -31}, 1.6, 1);
                form(c, blob({{-20, -20}, {0, -27}, {20, -20}, {27, 2}, {16, 24}, {0, 30}, {-16, 24}, {-27, 2}}), tide,
                    {.bulge = 12, .gloss = 0.3});
                form(c, poly({{-8, -12}, {8, -12}, {13, 2}, {6, 15}, {-6, 15}, {-13, 2}}), mix(tide, leaf, 0.4),
                    {.bulge = 6});
                for (const auto& [a, b] : {std::pair{Point(-8, -12), Point(-13, -23)}, {Point(8, -12), Point(13, -23)},
                         {Point(13, 2), Point(26, 2)}, {Point(-13, 2), Point(-26, 2)}, {Point(6, 15), Point(11, 27)},
                         {Point(-6, 15), Point(-11, 27)}}) {
                    stroke(c, {a, b}, fade(ink, 0.55), 2);
                }
            },
            Grip::Shield},
        {"5.SunDisc", 0,
            [](Canvas& c) {
                for (int i = 0; i < 12; ++i) {
                    const double t = i * M_PI / 6;
                    spike(c, {std::cos(t) * 20, std::sin(t) * 20}, {std::cos(t) * 32, std::sin(t) * 32}, 9,
                        i % 2 ? fire : red);
                }
                form(c, disc({0, 0}, 24), gold, {.bulge = 10, .gloss = 0.9});
                ring(c, {0, 0}, 16, 16, 3, canyon);
                form(c, disc({0, 0}, 10), flame, {.bulge = 7, .lift = 0.12, .gloss = 0.9});
            },
            Grip::Shield},
        {"5.DoorOfTheWorld", 0,
            [](Canvas& c) {
                form(c, poly({{-22, -24}, {0, -33}, {22, -24}, {22, 12}, {0, 33}, {-22, 12}}), black,
                    {.bulge = 7, .gloss = 0.4});
                form(c, poly({{-13, -17}, {0, -22}, {13, -17}, {13, 8}, {0, 20}, {-13, 8}}), mix(shade, purple, 0.3),
                    {.bulge = 5});
                for (Point p : {Point(-6, -9), Point(5, -12), Point(7, 2), Point(-4, 6), Point(0, -3)})
                    c.p.fillPath(disc(p, 1.4), white);
                form(c, poly({{0, -22}, {13, -17}, {13, 8}, {0, 20}}), pale, {.bulge = 4});
                gem(c, {3.6, 0}, 2, gold);
                for (double x : {-22., 22.})
                    for (double y : {-22., 11.}) gem(c, {x * 0.9, y}, 2.4, pale);
            },
            Grip::Shield},
        {"1.HoundCollar", 0,
            [](Canvas& c) {
                collar(c, red, iron1);
                for (double x : {-14., 0., 14.}) gem(c, {x, 13 - std::abs(x) * 0.14}, 2.4, copper);
                form(c, disc({2, 24}, 7.6), copper, {.bulge = 4, .gloss = 0.8});
                form(c, limb({{-1, 24}, {5, 24}}, {4, 4}), cream, {.bulge = 1, .line = 0.4});
            },
            Grip::Small},
        {"2.SledDogCollar", 0,
            [](Canvas& c) {
                collar(c, blue, steel);
                for (int i = 0; i < 5; ++i) {
                    const double x = -20. + i * 10, y = 16 - std::abs(x) * 0.24;
                    form(c, disc({x, y}, 5.4), steel, {.bulge = 5, .gloss = 1});
                    stroke(c, {{x - 3, y + 1.6}, {x + 3, y + 1.6}}, ink, 1.5);
                }
            },
            Grip::Small},
        {"3.GhostHoundCollar", 0,
            [](Canvas& c) {
                collar(c, mix(ink, violet, 0.3), old);
                for (double x : {-18., -6., 6., 18.})
                    spike(c, {x, 11 - std::abs(x) * 0.2}, {x * 1.15, 25 - std::abs(x) * 0.2}, 6, steel);
                for (Point p : {Point(-6, -3), Point(6, -3)}) {
                    c.p.fillPath(disc(p, 3.4, 2.4), purple);
                    c.p.fillPath(disc(p, 1.3), white);
                }
                stroke(c, {{-6, 3}, {0, 5}, {6, 3}}, fade(purple, 0.8), 1.6);
            },
            Grip::Small},
        {"4.SeahorseCollar", 0,
            [](Canvas& c) {
                collar(c, coral, gold);
                form(c, limb({{5, 5}, {1, 10}, {6, 17}, {3, 25}, {-3, 27}, {-4, 22}}, {9, 9, 9, 6, 4, 2}), flame,
                    {.bulge = 4, .gloss = 0.4});
                form(c, blob({{2, 3}, {9, 0}, {12, 6}, {7, 9}, {-6, 9}, {-6, 6}}), flame, {.bulge = 4});
                c.p.fillPath(disc({5, 4}, 1.3), ink);
                form(c, tufts({{9, 11}, {17, 10}, {15, 16}, {10, 18}}), coral, {.bulge = 2});
                for (double x : {-21., 20.}) gem(c, {x, 7}, 2.8, pearl);
            },
            Grip::Small},
        {"5.CaravanCollar", 0,
            [](Canvas& c) {
                collar(c, mix(red, canyon, 0.4), gold);
                for (int i = 0; i < 7; ++i) {
                    const double x = -21. + i * 7, y = 14 - std::abs(x) * 0.26;
                    form(c, tufts({{x - 3, y}, {x + 3, y}, {x + 4, y + 13}, {x, y + 10}, {x - 4, y + 13}}),
                        i % 2 ? teal : flame, {.bulge = 3});
                    gem(c, {x, y}, 2, gold);
                }
                form(c, disc({0, 29}, 5.4), gold, {.bulge = 4, .gloss = 1});
            },
            Grip::Small},
        {"1.CellarKey", -45,
            [](Canvas& c) {
                key(c, iron1);
                ring(c, {-13, 0}, 8, 8, 4.4, iron1);
                form(c, tufts({{-20, 2}, {-26, 12}, {-18, 10}}), ochre, {.bulge = 2});
            },
            Grip::Small},
        {"2.HearthKey", -45,
            [](Canvas& c) {
                key(c, steel);
                form(c, blob({{-4, 0}, {-8, -12}, {-19, -11}, {-21, 0}, {-19, 11}, {-8, 12}}), frost,
                    {.bulge = 6, .gloss = 0.8});
                c.p.save();
                c.p.translate(-13, 0);
                c.p.rotate(45);
                flameShape(c, {0, 7}, 10, 15, fire, 0);
                c.p.restore();
            },
            Grip::Small},
        {"3.WardensKey", -45,
            [](Canvas& c) {
                key(c, old, 38, 3);
                form(c, disc({-13, 0}, 11), old, {.bulge = 7, .gloss = 0.7});
                c.p.save();
                c.p.translate(-13, 0);
                c.p.rotate(45);
                for (double x : {-4., 4.}) c.p.fillPath(disc({x, -1}, 2.8, 3.4), ink);
                c.p.fillPath(poly({{-1.4, 5}, {1.4, 5}, {0, 2.4}}), ink);
                c.p.restore();
                form(c, box(4, -4, 6, 8, 1), brass, {.bulge = 2, .gloss = 0.7});
            },
            Grip::Small},
        {"4.TreasuryKey", -45,
            [](Canvas& c) {
                key(c, tide, 36, 3);
                form(c, limb({{-6, -1}, {-12, -12}, {-22, -8}, {-22, 2}, {-14, 4}}, {5, 5, 5, 5, 3}), tide,
                    {.bulge = 3, .gloss = 0.8});
                form(c, limb({{-6, 1}, {-10, 11}, {-18, 13}}, {5, 5, 3}), coral, {.bulge = 3, .gloss = 0.5});
                gem(c, {-14, -2}, 4.4, pearl);
                gem(c, {6, 0}, 3.4, coral);
            },
            Grip::Small},
        {"5.PyramidKey", -45,
            [](Canvas& c) {
                key(c, gold, 36, 3);
                form(c, poly({{0, 0}, {-24, -16}, {-24, 16}}), gold, {.bulge = 5, .gloss = 0.8});
                form(c, poly({{0, 0}, {-24, 0}, {-24, 16}}), canyon,
                    {.bulge = 3, .lift = -0.05, .line = 0.4, .contact = 0});
                gem(c, {-16, -1}, 4.4, teal);
                c.p.fillPath(disc({-16, -1}, 1.7), ink);
            },
            Grip::Small},
        {"1.MarbleOrb", 0,
            [](Canvas& c) {
                form(c, disc({0, 0}, 24), mix(glass, leaf, 0.35), {.bulge = 20, .gloss = 1});
                form(c, blob({{-12, -10}, {0, -6}, {12, -13}, {10, 2}, {-2, 6}, {-14, 14}, {-8, 0}}), copper,
                    {.bulge = 5, .line = 0, .contact = 0});
                form(c, blob({{-8, 4}, {4, 0}, {13, 4}, {2, 13}}), green, {.bulge = 4, .line = 0, .contact = 0});
                c.p.fillPath(disc({-9, -12}, 5, 3.4), fade(white, 0.85));
            },
            Grip::Small},
        {"2.SnowGlobe", 0,
            [](Canvas& c) {
                form(c, disc({0, -6}, 23), mix(glass, blue, 0.3), {.bulge = 18, .gloss = 1});
                form(c, blob({{-19, 3}, {0, -2}, {19, 3}, {13, 12}, {-13, 12}}), white,
                    {.bulge = 5, .line = 0.4, .contact = 0});
                form(c, poly({{-7, 2}, {4, 2}, {4, -7}, {-7, -7}}), red, {.bulge = 2, .line = 0.5});
                form(c, poly({{-10, -6}, {-1.5, -14}, {7, -6}}), white, {.bulge = 2, .line = 0.5});
                form(c, poly({{6, 3}, {10, -12}, {14, 3}}), pine, {.bulge = 2, .line = 0.5});
                for (int i = 0; i < 8; ++i) c.p.fillPath(disc({-14. + (i * 11 % 28), -20. + (i * 7 % 18)}, 1.3), white);
                form(c, blob({{-19, 12}, {19, 12}, {22, 26}, {-22, 26}}), steel, {.bulge = 5, .gloss = 0.7});
            },
            Grip::Small},
        {"3.CloudedEye", 0,
            [](Canvas& c) {
                form(c, disc({0, -3}, 24), mix(white, violet, 0.15), {.bulge = 20, .gloss = 0.7});
                form(c, disc({0, -3}, 13), mix(violet, flagstone, 0.4), {.bulge = 7, .line = 0.8, .contact = 0});
                c.p.fillPath(disc({0, -3}, 6, 7), mix(ink, flagstone, 0.25));
                form(c, blob({{-12, -6}, {-2, -10}, {9, -6}, {12, 0}, {2, -2}, {-8, 0}}), white,
                    {.bulge = 3, .line = 0, .contact = 0});
                for (const Points& vein : {Points{{-22, -6}, {-17, -4}, {-14, -7}}, {{21, 2}, {17, 4}, {14, 2}}})
                    stroke(c, vein, fade(red, 0.7), 1.2);
                for (double x : {-13., 0., 13.})
                    form(
                        c, limb({{x, 27}, {x * 1.4, 19 - std::abs(x) * 0.3}}, {6, 3}), old, {.bulge = 3, .gloss = 0.7});
            },
            Grip::Small},
        {"4.BlackPearl", 0,
            [](Canvas& c) {
                form(c, blob({{-28, 4}, {0, 13}, {28, 4}, {20, 24}, {0, 29}, {-20, 24}}), mix(coral, pearl, 0.3),
                    {.bulge = 8});
                for (double x : {-16., -6., 6., 16.}) stroke(c, {{x * 0.4, 27}, {x * 1.3, 9}}, fade(wine, 0.4), 1.5);
                form(c, disc({0, -4}, 19), mix(ink, teal, 0.25), {.bulge = 16, .gloss = 1});
                c.p.fillPath(disc({-7, -12}, 5, 3.6), fade(white, 0.9));
                stroke(c, {{-8, 8}, {4, 11}, {13, 2}}, fade(pink, 0.7), 2.4);
            },
            Grip::Small},
        {"5.BottledNoon", 0,
            [](Canvas& c) {
                form(c, disc({0, 6}, 23), mix(glass, flame, 0.5), {.bulge = 16, .gloss = 1});
                for (int i = 0; i < 8; ++i) {
                    const double t = i * M_PI / 4;
                    spike(c, {std::cos(t) * 8, 6 + std::sin(t) * 8}, {std::cos(t) * 18, 6 + std::sin(t) * 18}, 5, fire);
                }
                form(c, disc({0, 6}, 10), flame, {.bulge = 7, .lift = 0.15});
                form(c, box(-7, -25, 14, 11, 2), mix(glass, flame, 0.3), {.bulge = 4, .gloss = 1});
                form(c, box(-8, -32, 16, 9, 2), plank, {.bulge = 3});
                ring(c, {0, -15}, 7, 2, 3.4, gold);
                c.p.fillPath(disc({-12, -4}, 3, 5), fade(white, 0.85));
            },
            Grip::Small},
        {"1.SchoolBook", 0,
            [](Canvas& c) {
                book(c, green, copper);
                form(c, box(-10, -17, 19, 12, 1), cream, {.bulge = 2});
                stroke(c, {{-7, -13}, {6, -13}}, slate, 1.3);
                stroke(c, {{-7, -9}, {2, -9}}, slate, 1.3);
                form(c, disc({3, 9}, 4.6), mix(ink, blue, 0.4), {.bulge = 1, .line = 0, .contact = 0});
                form(c, poly({{4, 21}, {10, 21}, {10, 33}, {7, 29}, {4, 33}}), red, {.bulge = 2});
            },
            Grip::Small},
        {"2.BookOfFrost", 0,
            [](Canvas& c) {
                book(c, mix(blue, frost, 0.45), steel);
                for (int i = 0; i < 6; ++i) {
                    const double t = i * M_PI / 3;
                    const Point d(std::cos(t), std::sin(t));
                    stroke(c, {Point(-1, -3), Point(-1, -3) + d * 13}, white, 2.4);
                    for (double s : {-0.6, 0.6})
                        stroke(c,
                            {Point(-1, -3) + d * 8,
                                Point(-1, -3) + d * 8 + Point(std::cos(t + s), std::sin(t + s)) * 5},
                            white, 1.7);
                }
            },
            Grip::Small},
        {"3.BannedBook", 0,
            [](Canvas& c) {
                book(c, mix(wine, obsidian, 0.4), old);
                for (const Points& l : {Points{{-22, -14}, {16, 10}}, {{-22, 10}, {16, -14}}})
                    for (int i = 0; i <= 6; ++i) ring(c, l[0] + (l[1] - l[0]) * (i / 6.), 2.6, 2, 1.6, steel);
                form(c, box(-9, -8, 13, 12, 2), brass, {.bulge = 3, .gloss = 0.8});
                ring(c, {-2.5, -9}, 3.6, 4, 2, brass);
                c.p.fillPath(disc({-2.5, -2}, 1.8), ink);
            },
            Grip::Small},
        {"4.WaterproofTome", 0,
            [](Canvas& c) {
                book(c, tide, coral);
                form(c, disc({-1, -3}, 12), mix(water, blue, 0.2), {.bulge = 6, .gloss = 0.9});
                form(c, blob({{-8, -3}, {0, -7}, {6, -3}, {10, -6}, {10, 0}, {6, -2}, {0, 1}}), flame,
                    {.bulge = 2, .line = 0.5, .contact = 0});
                for (double x : {-13., 2., 15.})
                    form(c, limb({{x, 21}, {x + 1, 31}}, {4, 5}), water, {.bulge = 2, .gloss = 0.9});
            },
            Grip::Small},
        {"5.DuneGrimoire", 0,
            [](Canvas& c) {
                book(c, canyon, gold);
                form(c, poly({{-14, 12}, {-4, -6}, {2, 3}, {6, -3}, {12, 12}}), flame, {.bulge = 3});
                form(c, disc({5, -14}, 5), fire, {.bulge = 4, .gloss = 0.6});
                form(c, poly({{15, -27}, {4, -27}, {15, -16}}), cream, {.bulge = 2});
                for (int i = 0; i < 6; ++i) c.p.fillPath(disc({16. + (i * 5 % 9), 24. + i * 1.5}, 1.5), sand);
            },
            Grip::Small},
        // Rings
        {"0.FairyRing", 0,
            [](Canvas& c) {
                ring(c, {0, 8}, 20, 17, 6, deepLeaf);
                for (const auto& [x, y, r] : {std::tuple{-17., -4., 8.}, {16., -3., 7.}, {0., -12., 12.}}) {
                    form(c, limb({{x, y + r}, {x, y - r * 0.3}}, {r * 0.7, r * 0.6}), bone, {.bulge = 3});
                    form(c, blob({{x - r, y}, {x, y - r * 1.3}, {x + r, y}, {x, y + r * 0.2}}), red,
                        {.bulge = r * 0.6, .gloss = 0.3});
                    for (double d : {-0.4, 0.35})
                        c.p.fillPath(disc({x + d * r, y - r * 0.45 - d}, r * 0.2, r * 0.16), cream);
                }
            }},
        {"1.CurtainRing", 0,
            [](Canvas& c) {
                ring(c, {0, 2}, 21, 21, 7, plank);
                ring(c, {0, -23}, 4, 4, 2.4, iron1);
                stroke(c, {{-17, -6}, {-20, 6}}, fade(white, 0.5), 2);
            }},
        {"2.IceRing", 0,
            [](Canvas& c) {
                finger(c, steel);
                form(c, poly({{-12, -10}, {-6, -27}, {0, -12}, {4, -31}, {9, -12}, {15, -22}, {14, -7}, {0, -4}}),
                    frost, {.bulge = 4, .gloss = 1});
            }},
        {"3.SignetRing", 0,
            [](Canvas& c) {
                finger(c, brass, 7);
                form(c, disc({0, -13}, 15, 12), brass, {.bulge = 5, .gloss = 0.8});
                form(c, disc({0, -13}, 11, 8.4), wine, {.bulge = 4, .gloss = 0.5});
                stroke(c, {{-5, -17}, {0, -11}, {5, -17}}, flame, 1.8);
                stroke(c, {{0, -11}, {0, -7}}, flame, 1.8);
            }},
        {"4.CoralRing", 0,
            [](Canvas& c) {
                finger(c, coral, 7);
                for (const auto& [x, y] : {std::pair{-9., -24.}, {0., -30.}, {9., -23.}}) {
                    form(c, limb({{x * 0.3, -8}, {x, y}}, {6, 5}), coral, {.bulge = 3});
                    gem(c, {x, y}, 3.6, pearl);
                }
                for (Point p : {Point(-16, 18), Point(16, 17), Point(0, 28)}) c.p.fillPath(disc(p, 1.7), ink);
            }},
        {"5.ScarabRing", 0,
            [](Canvas& c) {
                finger(c, gold, 6);
                form(c, blob({{-12, -10}, {-11, -22}, {0, -27}, {11, -22}, {12, -10}, {0, -4}}), teal,
                    {.bulge = 8, .gloss = 1});
                stroke(c, {{0, -24}, {0, -5}}, ink, 1.6);
                stroke(c, {{-11, -19}, {0, -16}, {11, -19}}, ink, 1.6);
                form(c, disc({0, -29}, 6), flame, {.bulge = 5, .gloss = 0.6});
                for (double s : {-1., 1.}) stroke(c, {{s * 11, -14}, {s * 19, -18}, {s * 17, -8}}, gold, 2.4);
            }},
        // Necklaces
        {"1.AcornNecklace", 0,
            [](Canvas& c) {
                chain(c, leather);
                form(c, blob({{-9, 10}, {9, 10}, {7, 22}, {0, 30}, {-7, 22}}), ochre, {.bulge = 8, .gloss = 0.5});
                form(c, blob({{-11, 12}, {-8, 3}, {0, 1}, {8, 3}, {11, 12}, {0, 14}}), leather,
                    {.bulge = 5, .grain = 0.3});
                form(c, blob({{6, 4}, {14, -4}, {22, 0}, {14, 6}}), leaf, {.bulge = 3});
            }},
        {"2.WolfToothNecklace", 0,
            [](Canvas& c) {
                chain(c, slate);
                form(c, blob({{-8, 5}, {8, 5}, {8, 15}, {2, 31}, {-3, 28}, {-7, 16}}), cream,
                    {.bulge = 8, .gloss = 0.4});
                form(c, limb({{-9, 6}, {9, 6}}, {7, 7}), steel, {.bulge = 3, .gloss = 0.8});
                gem(c, {-16, -5}, 3, cyan);
                gem(c, {16, -5}, 3, cyan);
            }},
        {"3.HourglassNecklace", 0,
            [](Canvas& c) {
                chain(c, brass, {0, 0});
                form(c, poly({{-9, 5}, {9, 5}, {1.6, 16}, {9, 27}, {-9, 27}, {-1.6, 16}}), mix(glass, violet, 0.2),
                    {.bulge = 5, .gloss = 1});
                form(c, poly({{-7, 26}, {7, 26}, {0, 19}}), flame, {.bulge = 2, .line = 0.3, .contact = 0});
                c.p.fillPath(poly({{-4.6, 10}, {4.6, 10}, {0, 15}}), flame);
                for (double y : {3., 29.})
                    form(c, limb({{-11, y}, {11, y}}, {5, 5}), brass, {.bulge = 3, .gloss = 0.8});
            }},
        {"4.TearNecklace", 0,
            [](Canvas& c) {
                chain(c, pearl);
                for (double s : {-1., 1.})
                    for (int i = 0; i < 3; ++i) gem(c, {s * (20.5 - i * 3), -18. + i * 8}, 3.2, pearl);
                form(c, blob({{0, 0}, {6, 12}, {10, 21}, {0, 30}, {-10, 21}, {-6, 12}}), water,
                    {.bulge = 9, .gloss = 1});
                c.p.fillPath(disc({-3.4, 17}, 2, 4), fade(white, 0.9));
            }},
        {"5.SunstoneNecklace", 0,
            [](Canvas& c) {
                chain(c, gold);
                for (int i = 0; i < 10; ++i) {
                    const double t = i * M_PI / 5;
                    spike(
                        c, {std::cos(t) * 9, 15 + std::sin(t) * 9}, {std::cos(t) * 18, 15 + std::sin(t) * 18}, 6, gold);
                }
                gem(c, {0, 15}, 11, fire);
                c.p.fillPath(disc({-3, 11}, 3.4, 2.4), fade(white, 0.9));
            }},
    };
}

}  // namespace art
