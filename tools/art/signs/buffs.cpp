/*
 * Draws the buff icons: a table pairs each buff's name with a tile colour and a function that
 * paints its picture, and sheetOf makes the sheet from these rows with plate. Two rows take their
 * paint from the skills() table in skills.cpp, so the skill names given here have to match that
 * table letter for letter. Pictures are laid out around the origin with y growing downward. Shapes
 * painted later cover earlier ones, so the order of calls inside a function is part of the
 * picture.
 */
#include "signs/strokes.h"

#include <algorithm>
#include <cmath>
#include <string_view>

namespace art {

using namespace pigment;
using namespace signs;

// Some buffs wear the sign of the skill that gives them.
static auto skill(std::string_view name) { return std::ranges::find(skills(), name, &Sign::name)->paint; }

Sheet buffIcons() {
    // The tile colour sorts the rows: help runs from TauntDefense to Rush, harm from Bleeding to
    // the end. The paint functions capture nothing, so neither colour can be used inside them.
    const QColor help = mix(blue, teal, 0.2), harm = mix(red, wine, 0.35);
    return sheetOf(
        {
            {"TauntDefense", help,
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 17, steel);
                    form(c, disc({0, -1}, 9), red, {.bulge = 5});
                    // The bar ends at y = -7 + 8 = 1 and the dot starts at 4 - 1.9 = 2.1. The gap
                    // of 1.1 between them is what makes this an exclamation mark.
                    c.p.fillPath(box(-1.6, -7, 3.2, 8, 1), white);
                    c.p.fillPath(disc({0, 4}, 1.9), white);
                }},
            {"RiseMorale", help, skill("Rise Morale")},
            {"PowerUp", help,
                [](Canvas& c) {
                    thing(c, "1.SmallAxe", -45, 0.78, {-10, 10});
                    // The arrow is symmetric about x = 11: head from -1 to 23, shaft from 6 to 16.
                    // Greater Damage in skills.cpp holds a second copy of this whole picture, so a
                    // change here has to be made there too.
                    form(
                        c, poly({{11, -6}, {23, 7}, {16, 7}, {16, 20}, {6, 20}, {6, 7}, {-1, 7}}), flame, {.bulge = 4});
                }},
            {"Protect", help, [](Canvas& c) { thing(c, "1.DentedBreastplate", 0, 0.76); }},
            {"Shell", help, [](Canvas& c) { thing(c, "4.OldTurtle", 0, 0.72); }},
            {"ManaShield", help,
                [](Canvas& c) {
                    form(c, disc({0, 0}, 22), fade(cyan, 0.55), {.bulge = 9, .gloss = 0.9});
                    form(c, blob({{0, -14}, {9, 3}, {0, 12}, {-9, 3}}), white, {.bulge = 6});
                }},
            {"InnerMagic", help,
                [](Canvas& c) {
                    star(c, {0, 0}, 22, cyan, 6);
                    form(c, disc({0, 0}, 7), white, {.bulge = 5});
                }},
            {"SpeedUp", help,
                [](Canvas& c) {
                    // Each tip is at x + 7 and each notch at x - 2, so the step of 13 leaves 4
                    // between a tip and the next notch: -13 + 7 = -6 against 0 - 2 = -2. A step
                    // under 9 would make them overlap.
                    for (double x : {-13., 0., 13.})
                        form(c, poly({{x - 9, -15}, {x + 7, 0}, {x - 9, 15}, {x - 2, 0}}), flame, {.bulge = 4});
                }},
            {"Evasion", help, [](Canvas& c) { thing(c, "Feather", 0, 0.78); }},
            {"RiseMoraleProficiency", help,
                [](Canvas& c) {
                    form(c, poly({{-16, 14}, {0, -2}, {16, 14}, {16, 21}, {0, 6}, {-16, 21}}), gold, {.bulge = 4});
                    star(c, {0, -11}, 11, white);
                }},
            {"CookedFish", help, [](Canvas& c) { thing(c, "1.GrilledPerch", 0, 0.8); }},
            {"RiseMoraleMastery", help,
                [](Canvas& c) {
                    form(c, poly({{-18, 14}, {-21, -12}, {-8, -2}, {0, -18}, {8, -2}, {21, -12}, {18, 14}}), gold,
                        {.bulge = 5, .gloss = 0.8});
                }},
            {"InfinityArrow", help,
                [](Canvas& c) {
                    for (double y : {-10., 0., 10.}) shaftOf(c, {-18, y + 6}, {13, y - 6}, plank, flame);
                }},
            {"ManaShieldMastery", help,
                [](Canvas& c) {
                    form(c, poly({{-13, -22}, {13, -22}, {25, 0}, {13, 22}, {-13, 22}, {-25, 0}}), cyan,
                        {.bulge = 6, .gloss = 0.8});
                    star(c, {0, 0}, 14, white);
                }},
            {"Invisibility", help,
                [](Canvas& c) {
                    form(c, blob({{-22, 0}, {0, -13}, {22, 0}, {0, 13}}), white, {.bulge = 6});
                    form(c, disc({0, 0}, 8), cyan, {.bulge = 5, .gloss = 0.9});
                    // Painted last, so that it strikes out the whole eye. A limb takes one width
                    // for each of its points, here 5 at both ends.
                    form(c, limb({{-19, 17}, {19, -17}}, {5, 5}), ink, {.bulge = 2, .lift = 0.15});
                }},
            {"HolyShield", help,
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 19, gold);
                    star(c, {0, -1}, 12, white, 4);
                }},
            {"Innovation", help,
                [](Canvas& c) {
                    form(c, disc({0, -6}, 15), flame, {.bulge = 10, .lift = 0.1, .gloss = 0.5});
                    // The bulb reaches down to y = -6 + 15 = 9 and the base starts at 8, so they
                    // overlap by 1. Moving either one further off opens a gap.
                    form(c, box(-7, 8, 14, 12, 2), steel, {.bulge = 4});
                }},
            {"Obsidian", help,
                [](Canvas& c) {
                    form(c, poly({{0, -23}, {16, -6}, {10, 21}, {-10, 21}, {-16, -6}}), obsidian,
                        {.bulge = 6, .gloss = 1});
                    // A pale left half makes the facet. Its outer corners stay about 2 inside
                    // those of the stone, which keeps the stone's edge visible.
                    c.p.fillPath(poly({{0, -21}, {0, 19}, {-9, 19}, {-14, -6}}), fade(white, 0.22));
                }},
            {"Potion", help, [](Canvas& c) { thing(c, "1.HealthPotion", 0, 0.78); }},
            {"Ether", help, [](Canvas& c) { thing(c, "1.ManaPotion", 0, 0.78); }},
            {"Rush", help, skill("Rush")},
            {"Bleeding", harm,
                [](Canvas& c) {
                    form(c, blob({{0, -23}, {13, 3}, {11, 16}, {0, 22}, {-11, 16}, {-13, 3}}), red,
                        {.bulge = 9, .gloss = 0.9});
                }},
            {"Ignite", harm,
                [](Canvas& c) {
                    flameShape(c, {0, 21}, 34, 44, fire, 2);
                }},
            {"Slow", harm,
                [](Canvas& c) {
                    flake(c, {0, 0}, 22, ice);
                }},
            {"Poison", harm,
                [](Canvas& c) {
                    form(c, disc({0, -4}, 16, 15), leaf, {.bulge = 10, .gloss = 0.5});
                    form(c, box(-9, 7, 18, 11, 3), leaf, {.bulge = 4});
                    for (double x : {-6., 6.}) c.p.fillPath(disc({x, -4}, 4.4, 5), ink);
                    // The strokes stand at x - 1, so -4, 1 and 6 give teeth at -5, 0 and 5,
                    // centred on the jaw.
                    for (double x : {-4., 1., 6.}) stroke(c, {{x - 1, 11}, {x - 1, 17}}, ink, 1.5);
                }},
            {"Dazzle", harm,
                [](Canvas& c) {
                    // Angles are in radians: 2.1 is about a third of a turn and -1.6 about a
                    // quarter turn back, so the first star sits at the top, near (-0.4, -13). The
                    // centres end up about 22.5 apart, enough for stars of radius 10 to stay clear
                    // of each other.
                    for (int i = 0; i < 3; ++i)
                        star(c, {std::cos(i * 2.1 - 1.6) * 13, std::sin(i * 2.1 - 1.6) * 13}, 10, flame);
                }},
            {"DamageReduction", harm,
                [](Canvas& c) {
                    thing(c, "1.ShortSword", -45, 0.72, {-10, 8});
                    form(c, poly({{12, 22}, {24, 9}, {17, 9}, {17, -4}, {7, -4}, {7, 9}, {0, 9}}),
                        mix(red, white, 0.25), {.bulge = 4});
                }},
            {"DefenseReduction", harm,
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 19, steel);
                    stroke(c, {{2, -17}, {-4, -6}, {4, 2}, {-2, 19}}, ink, 4);
                }},
            {"ResistanceReduction", harm,
                [](Canvas& c) {
                    star(c, {0, 0}, 21, purple, 6);
                    stroke(c, {{2, -17}, {-4, -6}, {4, 2}, {-2, 17}}, ink, 4);
                }},
            {"AttackRateReduction", harm,
                [](Canvas& c) {
                    form(c, disc({0, 0}, 19), white, {.bulge = 5});
                    form(c, disc({0, 0}, 12), red, {.bulge = 4});
                    // The arrow ends at (10, 16), about 18.9 from the centre: on the white rim of
                    // radius 19 and well off the red disc of radius 12.
                    shaftOf(c, {22, 4}, {10, 16}, plank, steel);
                }},
            {"DefenseRateReduction", harm,
                [](Canvas& c) {
                    thing(c, "Feather", 0, 0.7);
                    form(c, limb({{-18, -18}, {18, 18}}, {5, 5}), red, {.bulge = 3});
                }},
            {"Casting", harm,
                [](Canvas& c) {
                    // Starts are 120 degrees apart and each sweep covers 96, which leaves gaps of
                    // 24 degrees.
                    for (int i = 0; i < 3; ++i) swish(c, 23, 9, i * 120, 96, i ? purple : white);
                    form(c, disc({0, 0}, 6), white, {.bulge = 4});
                }},
            {"Taunt", harm,
                [](Canvas& c) {
                    form(c, blob({{-20, -15}, {20, -15}, {21, 7}, {4, 9}, {-8, 20}, {-7, 9}, {-20, 7}}), white,
                        {.bulge = 6});
                    stroke(c, {{0, -10}, {0, 0}}, red, 5);
                    c.p.fillPath(disc({0, 5}, 2.6), red);
                }},
            {"ForceMove", harm,
                [](Canvas& c) {
                    form(c, poly({{-22, -6}, {3, -6}, {3, -17}, {23, 0}, {3, 17}, {3, 6}, {-22, 6}}),
                        mix(red, white, 0.3), {.bulge = 6});
                }},
            {"MonsterRangeAttack", harm,
                [](Canvas& c) {
                    form(c, disc({-4, 0}, 15), stone, {.bulge = 9, .grain = 0.25});
                    for (double y : {-8., 0., 8.}) stroke(c, {{14, y}, {23, y}}, white, 3);
                }},
        },
        plate);
}

}  // namespace art
