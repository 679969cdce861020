// Fish, raw and cooked.
#include "items/goods/goods.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

static void fish(Canvas& c, QColor back, QColor belly, double tall = 1, double longer = 1) {
    form(c,
        tufts({{18 * longer, 0}, {29 * longer, -13}, {33 * longer, -9}, {28 * longer, 0}, {33 * longer, 9},
            {28 * longer, 13}}),
        back, {.bulge = 4});
    form(c, tufts({{-8, -10 * tall}, {2, -20 * tall}, {13, -17 * tall}, {13, -7 * tall}}), back, {.bulge = 3});
    const Path body = blob({{-29 * longer, 1}, {-18 * longer, -10 * tall}, {2, -13 * tall}, {16 * longer, -5 * tall},
        {24 * longer, 0}, {16 * longer, 6 * tall}, {0, 12 * tall}, {-19 * longer, 9 * tall}});
    form(c, body, back, {.bulge = 10, .gloss = 0.6});
    c.p.save();
    c.p.setClipPath(body);
    form(c, blob({{-32, 4}, {-10, 3}, {10, 3}, {26, 1}, {16, 16}, {-20, 18}}), belly,
        {.bulge = 6, .line = 0, .contact = 0});
    c.p.restore();
    form(c, tufts({{-6, 4}, {5, 4}, {9, 11 * tall}, {0, 10 * tall}}), back, {.bulge = 3, .lift = 0.08});
    stroke(c, {{-14 * longer, -8 * tall}, {-10 * longer, 0}, {-14 * longer, 7 * tall}}, fade(contour(back), 0.6), 1.6);
    c.p.fillPath(disc({-20 * longer, -2.6}, 3.4), white);
    c.p.fillPath(disc({-20.6 * longer, -2.6}, 2), ink);
    stroke(c, {{-28 * longer, 3}, {-23 * longer, 4}}, ink, 1.4);
}

static void dish(Canvas& c, QColor plate) {
    form(c, disc({0, 13}, 31, 13), plate, {.bulge = 5, .gloss = 0.4});
    form(c, disc({0, 11}, 23, 8.4), plate, {.bulge = 3, .lift = 0.08, .line = 0.4, .contact = 0.1});
}

static void steam(Canvas& c) {
    for (double x : {-9., 2., 12.}) stroke(c, {{x, -14}, {x + 4, -21}, {x, -28}}, fade(white, 0.85), 2.6);
}

std::vector<Item> food() {
    return {
        {"0.PondMinnow", -20, [](Canvas& c) { fish(c, steel, white, 0.7, 0.75); }},
        {"1.Perch", -20,
            [](Canvas& c) {
                fish(c, leaf, cream);
                for (double x : {-6., 2., 10.}) stroke(c, {{x, -11}, {x + 2, 0}, {x, 6}}, fade(pine, 0.9), 3);
                form(c, tufts({{-6, 4}, {5, 4}, {9, 12}, {0, 11}}), red, {.bulge = 3});
            }},
        {"2.IceTrout", -20,
            [](Canvas& c) {
                fish(c, frost, white, 0.85, 1.1);
                for (Point p : {Point(-8, -5), Point(0, -7), Point(7, -3), Point(13, -1), Point(-2, 0)})
                    c.p.fillPath(disc(p, 1.7), pink);
                for (double x : {-6., 4.})
                    form(c, limb({{x, 10}, {x, 20}}, {3.4, 0.6}), ice, {.bulge = 2, .gloss = 0.9});
            }},
        {"3.MoatPike", -20,
            [](Canvas& c) {
                fish(c, mix(pine, obsidian, 0.35), cream, 0.7, 1.15);
                teeth(c, {-34, 3}, {-22, 5}, 4, 6);
                ring(c, {10, 11}, 3.6, 3.6, 2, steel);
                form(c, limb({{14, 13}, {20, 17}}, {2.6, 2}), steel, {.bulge = 1, .gloss = 0.9});
            }},
        {"4.MoonTuna", -20,
            [](Canvas& c) {
                fish(c, mix(blue, shade, 0.3), mix(pearl, ice, 0.3), 1.25);
                form(c, disc({3, -3}, 6), flame, {.bulge = 4, .line = 0.5, .contact = 0.1});
                form(c, disc({6, -4.4}, 5), mix(blue, shade, 0.3), {.bulge = 3, .line = 0, .contact = 0});
            }},
        {"5.Sandfish", -20,
            [](Canvas& c) {
                fish(c, mix(sand, canyon, 0.4), cream, 0.9, 1.05);
                for (double x : {-8., 0., 8.}) form(c, poly({{x, -10}, {x + 4, -19}, {x + 7, -9}}), red, {.bulge = 2});
                for (Point p : {Point(-4, 15), Point(6, 17), Point(14, 13), Point(-14, 16)})
                    c.p.fillPath(disc(p, 1.8), sand);
            }},
        {"0.Fishcake", 0,
            [](Canvas& c) {
                form(c, disc({0, 11}, 28, 10), mix(red, cream, 0.25), {.bulge = 3});
                for (double x : {-18., -6., 6., 18.}) stroke(c, {{x, 2}, {x, 20}}, fade(white, 0.7), 2.6);
                for (const auto& [x, y] : {std::pair{-10., 6.}, {10., 6.}, {0., -6.}}) {
                    form(c, disc({x, y + 3}, 14, 8.6), ochre, {.bulge = 6, .grain = 0.25});
                    form(c, disc({x, y}, 14, 8), mix(ochre, flame, 0.3), {.bulge = 5, .lift = 0.05, .grain = 0.25});
                }
            }},
        {"1.GrilledPerch", 0,
            [](Canvas& c) {
                dish(c, plank);
                c.p.save();
                c.p.translate(0, 2);
                c.p.scale(0.82, 0.82);
                fish(c, mix(autumn, leather, 0.35), ochre);
                for (double x : {-6., 2., 10.}) stroke(c, {{x - 3, 7}, {x + 3, -8}}, fade(ink, 0.7), 2.6);
                c.p.restore();
                steam(c);
            }},
        {"2.SmokedTrout", 0,
            [](Canvas& c) {
                form(c, limb({{-26, -23}, {26, -23}}, {5, 5}), timber, {.bulge = 3, .grain = 0.2});
                for (double x : {-13., 11.}) {
                    c.p.save();
                    c.p.translate(x, 5);
                    c.p.rotate(90);
                    c.p.scale(0.8, 0.8);
                    fish(c, mix(autumn, canyon, 0.3), mix(flame, cream, 0.5), 0.8);
                    c.p.restore();
                    stroke(c, {{x, -24}, {x, -17}}, cream, 1.8);
                }
            }},
        {"3.PikePie", 0,
            [](Canvas& c) {
                form(c, blob({{-28, 6}, {28, 6}, {21, 24}, {-21, 24}}), brass, {.bulge = 5, .gloss = 0.6});
                form(c, blob({{-30, 5}, {-18, -10}, {0, -15}, {18, -10}, {30, 5}, {0, 11}}), mix(ochre, flame, 0.35),
                    {.bulge = 9, .grain = 0.2});
                for (double x : {-10., 0., 10.}) stroke(c, {{x, -8}, {x + 2, 1}}, leather, 2.4);
                form(c, tufts({{12, -8}, {21, -27}, {30, -23}, {24, -17}, {28, -8}}), pine, {.bulge = 3});
                form(c, blob({{-20, -4}, {-30, -18}, {-22, -22}, {-12, -10}}), pine, {.bulge = 4});
                c.p.fillPath(disc({-24, -17}, 1.6), white);
            }},
        {"4.TunaSteak", 0,
            [](Canvas& c) {
                dish(c, mix(blue, shade, 0.2));
                form(c, blob({{-21, 4}, {-15, -11}, {4, -14}, {20, -5}, {18, 9}, {-2, 13}}), mix(coral, wine, 0.2),
                    {.bulge = 7});
                form(c, blob({{-15, 2}, {-10, -6}, {4, -9}, {14, -3}, {12, 5}, {-2, 7}}), mix(coral, cream, 0.3),
                    {.bulge = 4, .line = 0.4, .contact = 0.1});
                for (double r : {5., 10.}) stroke(c, {{-r, 3}, {0, -r * 0.5}, {r, 2}}, fade(wine, 0.5), 1.5);
                form(c, disc({20, -16}, 8), flame, {.bulge = 6});
                form(c, disc({24, -18}, 7), mix(blue, shade, 0.2), {.bulge = 3, .line = 0, .contact = 0});
            }},
        {"5.SaltBakedSandfish", 0,
            [](Canvas& c) {
                dish(c, gold);
                form(c, blob({{-27, 9}, {-17, -9}, {4, -13}, {22, -4}, {28, 10}, {0, 14}}), salt,
                    {.bulge = 8, .grain = 0.3});
                form(c, blob({{-25, 4}, {-18, -8}, {-8, -5}, {-10, 6}}), mix(sand, canyon, 0.5), {.bulge = 5});
                bead(c, {}, {-18, -1}, 1.7, 1);
                form(c, tufts({{20, 0}, {31, -10}, {34, -4}, {29, 2}, {33, 9}, {24, 9}}), mix(sand, canyon, 0.5),
                    {.bulge = 3});
                for (Point p : {Point(-2, -6), Point(8, -3), Point(2, 4), Point(14, 4)})
                    c.p.fillPath(poly({p + Point(-2, 0), p + Point(0, -2), p + Point(2, 0), p + Point(0, 2)}), white);
                steam(c);
            }},
    };
}

}  // namespace art
