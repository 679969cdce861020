/*
 * Builds the list of leather armour pictures, from headgear through body, legs and gloves to
 * boots, by pairing a name with a function that paints on the Canvas it is given. A painter often
 * starts from a base cut (jerkin or hood here, or legs, glove and boot) and then adds its details,
 * so the order of calls is the order of layers and a later call covers an earlier one. The canvas
 * is the one thing the calls share. Points are laid out about x = 0 as the middle, with y growing
 * downwards.
 */
#include "items/armour/cuts.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;
using namespace cuts;

// The sleeves go down first so that the body hides their inner ends, which start at x = 14 where
// the body already reaches 17. Neck, seam, band and buckle follow, each able to cover the one
// before. The buckle box runs from y = 4.6 to 12.6, and callers that add studs place them around
// or on that spot.
static void jerkin(Canvas& c, QColor hide, QColor trim) {
    pair([&](double s) {
        form(c, limb({{s * 14, -20}, {s * 24, -8}, {s * 24, 6}}, {13, 12, 11}), hide, {.bulge = 6, .lift = -0.06});
    });
    // The points trace one side, and both ends sit on x = 0. The other shape calls here are
    // written the same way, unlike the blob outlines, which list their whole edge. Keep the end
    // points on the centre line when changing one.
    shape(c, {{0, -20}, {9, -26}, {17, -20}, {17, 2}, {21, 26}, {0, 29}}, hide, {.bulge = 10, .grain = 0.16});
    form(c, poly({{-8, -26}, {8, -26}, {0, -8}}), cream, {.bulge = 3});
    stroke(c, {{0, -8}, {0, 27}}, fade(contour(hide), 0.7), 1.7);
    band(c, 18, 7, 2, 5, trim);
    form(c, box(-4, 4.6, 8, 8, 1.5), brass, {.bulge = 2, .gloss = 0.8});
}

// The lining is laid over the hide to make the opening. Its points run from y = -14 to 21 and at
// most 14 from the middle, so anything meant to show inside the hood must be drawn after this call
// and kept within those limits. Parts that should come out from behind the hood, such as ears, go
// before it.
static void hood(Canvas& c, QColor hide, QColor lining) {
    shape(c, {{0, -28}, {16, -23}, {24, -4}, {22, 16}, {25, 27}, {0, 30}}, hide, {.bulge = 11, .grain = 0.12});
    shape(c, {{0, -14}, {10, -11}, {14, 2}, {10, 17}, {0, 21}}, lining, {.bulge = 5, .lift = -0.15});
}

// Calling this paints nothing; an entry's function paints when it is called. The lambdas stored
// here capture nothing, so they stay valid after the return and can be run again. A vector made
// from a braced list copies its elements out of that list, so Item has to stay copyable.
std::vector<Item> leatherArmour() {
    return {
        {"1.PoachersCap", 0,
            [](Canvas& c) {
                // Drawn before the crown so that the feather's root, around (10, -10), disappears
                // under it.
                form(c, tufts({{10, -10}, {16, -28}, {28, -37}, {26, -22}, {18, -8}}), red, {.bulge = 4});
                stroke(c, {{13, -10}, {25, -32}}, fade(white, 0.8), 1.2);
                shape(c, {{0, -20}, {15, -16}, {21, 2}, {0, 6}}, green, {.bulge = 10, .grain = 0.14});
                // This outline is not mirrored: it reaches x = -36 on the left but only 22 on the
                // right, which turns the brim into a peak pointing left.
                form(c, blob({{-21, 0}, {0, 5}, {22, 0}, {16, 12}, {-14, 14}, {-36, 10}}), green,
                    {.bulge = 5, .grain = 0.12});
                band(c, 20, -2, 5, 4.6, leather);
            }},
        {"2.FoxHood", 0,
            [](Canvas& c) {
                // Ears come before the hood so that it covers their bases. The dark triangle lies
                // wholly inside the outer one, which leaves a rim of fox colour on all sides of
                // it.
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
                // The step of 11 equals the width of one flap, so the five stand edge to edge,
                // from -25 to -14 for the first and from 19 to 30 for the last. The dot in -25.
                // matters: it makes the sum a double, while a plain int expression inside braces
                // would be a narrowing conversion and not compile.
                for (int i = 0; i < 5; ++i)
                    form(c, poly({{-25. + i * 11, 20}, {-14. + i * 11, 20}, {-19. + i * 11, 35}}), mix(ink, slate, 0.3),
                        {.bulge = 3});
                form(c, blob({{-5, -20}, {5, -20}, {2, -6}, {-2, -2}}), mix(brass, iron, 0.4),
                    {.bulge = 4, .gloss = 0.5});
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
                    // Three whiskers a side fan out from the single point (6, -14) to x = 17,
                    // ending at y = -15, -12 and -9.
                    for (double d : {-2., 1., 4.}) stroke(c, {{s * 6, -14}, {s * 17, -13 + d}}, fade(white, 0.85), 1);
                });
                for (Point p : {Point(-17, 6), Point(18, 0), Point(19, 12), Point(-19, -4)})
                    c.p.fillPath(disc(p, 2.2, 1.7), fade(ink, 0.35));
            }},
        {"5.DuneHood", 0,
            [](Canvas& c) {
                hood(c, sand, canyon);
                // Only the first element spells out Points; the list takes its element type from
                // that one, and the bare braces after it convert to it.
                for (const Points& fold : {Points{{-20, -8}, {0, -23}, {20, -8}}, {{-22, 6}, {-15, -8}, {-9, -13}},
                         {{22, 6}, {15, -8}, {9, -13}}}) {
                    stroke(c, fold, fade(ochre, 0.7), 1.7);
                }
                // The veil starts between y = 3 and 7 and covers the lower part of the lining, so
                // the gap above it stays open as the place for the eyes.
                shape(c, {{0, 7}, {13, 3}, {18, 12}, {10, 24}, {0, 26}}, red, {.bulge = 7});
                band(c, 17, -10, -8, 4.4, gold, 0.6);
                gem(c, {0, -18}, 3.8, teal);
            }},
        {"5.HoodOfNoRoads", 0,
            [](Canvas& c) {
                hood(c, black, ink);
                pair([&](double s) { stroke(c, {{s * 22, 26}, {s * 14, 6}, {s * 16, -12}}, fade(pale, 0.5), 1.4); });
                // All four dots fall inside the lining that hood has just drawn, so they appear in
                // the opening and not on the hide.
                for (Point p : {Point(-4, 0), Point(5, 6), Point(1, 13), Point(-2, -7)})
                    c.p.fillPath(disc(p, 1.1), white);
                form(c, limb({{-12, 25}, {0, 29}, {12, 25}}, {4, 4, 4}), pale, {.bulge = 2});
                form(c, poly({{0, 22}, {4, 28}, {0, 34}, {-4, 28}}), pale, {.bulge = 3});
            }},
        {"1.RabbitVest", 0,
            [](Canvas& c) {
                jerkin(c, mix(ochre, cream, 0.25), leather);
                // The two collar strips follow the slanting edges of the jerkin's cream neck,
                // which narrows to a point at (0, -8). They are mirrored by hand, so a change to
                // one needs the same change in the other.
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
                // This coat does not use jerkin. The wings are painted first, and their inner
                // corners at x = 10 and 12 vanish under the body, which is at least 13 wide from y
                // = -18 down.
                pair([&](double s) {
                    form(c,
                        poly({{s * 10, -24}, {s * 31, -12}, {s * 34, 16}, {s * 27, 10}, {s * 23, 22}, {s * 17, 14},
                            {s * 12, 26}}),
                        mix(obsidian, wine, 0.35), {.bulge = 5});
                    // The ribs stop just short of the wing's own points, (33, 13) against (34, 16)
                    // and (23, 20) against (23, 22). Move both together.
                    for (Point t : {Point(s * 33, 13), Point(s * 23, 20)})
                        stroke(c, {{s * 14, -20}, t}, fade(ink, 0.5), 1.5);
                });
                shape(c, {{0, -21}, {8, -26}, {15, -18}, {13, 4}, {17, 27}, {0, 30}}, mix(obsidian, wine, 0.2),
                    {.bulge = 9});
                stroke(c, {{0, -18}, {0, 27}}, fade(ink, 0.7), 1.6);
                // The uneven spacing leaves a gap between y = -3 and 12 for the belt that is drawn
                // next.
                for (double y : {-12., -3., 12., 20.}) gem(c, {3.4, y}, 1.8, brass);
                band(c, 14, 5, 2, 4.4, wine);
            }},
        {"4.SharkskinVest", 0,
            [](Canvas& c) {
                jerkin(c, mix(slate, teal, 0.3), coral);
                pair([&](double s) {
                    form(c, poly({{s * 14, -22}, {s * 30, -32}, {s * 25, -12}}), mix(slate, teal, 0.3),
                        {.bulge = 4, .gloss = 0.4});
                    for (double y : {-9., -5., -1.}) stroke(c, {{s * 8, y}, {s * 13, y + 2}}, fade(ink, 0.6), 1.4);
                });
                teeth(c, {-16, 23}, {16, 23}, 9, 6);
            }},
        {"5.ManticoreVest", 0,
            [](Canvas& c) {
                jerkin(c, canyon, gold);
                // Tips spread faster than bases, which fans the spikes out: the first goes from
                // (13, -23) to (18, -34), the last from (23.4, -11) to (34.8, -14). The inner
                // lambda holds i by reference, so it relies on pair running it before the loop
                // moves on.
                for (int i = 0; i < 5; ++i)
                    pair([&](double s) {
                        spike(c, {s * (13 + i * 2.6), -23. + i * 3}, {s * (18 + i * 4.2), -34. + i * 5}, 5, purple);
                    });
                fur(c, {-11, -23}, {11, -23}, fire, 9);
                gem(c, {0, 9}, 3, red);
            }},
        {"5.CoatOfOldStorms", 0,
            [](Canvas& c) {
                jerkin(c, mix(black, slate, 0.35), pale);
                form(c, poly({{-8, -26}, {-16, -22}, {-9, -3}, {0, -8}}), black, {.bulge = 3});
                form(c, poly({{8, -26}, {16, -22}, {9, -3}, {0, -8}}), black, {.bulge = 3});
                // The rows at -3 and 16 straddle the jerkin's buckle, which fills y = 4.6 to 12.6.
                for (double y : {-3., 16., 23.}) pair([&](double s) { gem(c, {s * 5, y}, 2, gold); });
                form(c, poly({{11, 10}, {6, 18}, {10, 18}, {6, 26}, {15, 16}, {11, 16}, {14, 10}}), flame,
                    {.bulge = 2, .line = 0.6});
            }},
        {"1.PatchedBreeches", 0,
            [](Canvas& c) {
                legs(c, ochre, leather);
                for (const auto& [x, y, colour] :
                    {std::tuple{-15., -2., green}, {6., 6., red}, {-14., 13., blue}, {5., -12., cream}}) {
                    // The patch is 11 wide and 10 high, and both seams are set 1 in from its
                    // edges. For the one at (-15, -2) they run from x = -14 to -5 at y = -1 and y
                    // = 7.
                    form(c, box(x, y, 11, 10, 1), colour, {.bulge = 2, .grain = 0.15});
                    stitches(c, {x + 1, y + 1}, {x + 10, y + 1}, cream, 4);
                    stitches(c, {x + 1, y + 9}, {x + 10, y + 9}, cream, 4);
                }
            }},
        {"2.SledrunnersPants", 0,
            [](Canvas& c) {
                legs(c, mix(blue, slate, 0.4), leather, 15);
                for (double s : {-1., 1.}) {
                    // Here s picks the leg but does not mirror the patch, because the -5 and +6
                    // are added after the multiplication. The top edge runs from -11 to 0 on the
                    // left and from 1 to 12 on the right.
                    form(c, blob({{s * 6 - 5, -18}, {s * 6 + 6, -18}, {s * 7 + 7, -6}, {s * 7 - 6, -6}}), leather,
                        {.bulge = 3});
                    fur(c, {s * 11 - 7, 26}, {s * 11 + 7, 26}, snow, 8);
                    stroke(c, {{s * 17, -14}, {s * 19, 20}}, frost, 2.4);
                }
            }},
        {"3.RooftopPants", 0,
            [](Canvas& c) {
                legs(c, mix(obsidian, slate, 0.3), wine);
                pair([&](double s) {
                    // Tiles are 10 high but step down by 6, so each covers the lower 4 of the one
                    // above: y = -1 to 9, then 5 to 15, then 11 to 21.
                    for (int i = 0; i < 3; ++i)
                        form(c,
                            blob({{s * 10 - 7, -1. + i * 6}, {s * 10 + 7, -1. + i * 6}, {s * 10 + 6, 7. + i * 6},
                                {s * 10, 9. + i * 6}, {s * 10 - 6, 7. + i * 6}}),
                            mix(tile, wine, 0.3), {.bulge = 3});
                });
                // The path is built by a lambda that is called on the spot, since a curve cannot
                // be written as a single expression from its start point.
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
                // Odd and even i alternate between the legs, and i % 3 nudges the spot sideways so
                // that the columns are not straight. The first three land at (-11, -10), (11,
                // -5.6) and (-7, -1.2).
                for (int i = 0; i < 8; ++i)
                    c.p.fillPath(disc({(i % 2 ? 9 : -11) + (i % 3) * 2., -10. + i * 4.4}, 1.7), fade(flame, 0.9));
                pair([&](double s) {
                    form(c, poly({{s * 16, 8}, {s * 23, 16}, {s * 16, 24}}), mix(leaf, teal, 0.3), {.bulge = 2});
                });
            }},
        {"5.NomadPants", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, blob({{s * 2, -20}, {s * 17, -20}, {s * 25, 6}, {s * 17, 23}, {s * 7, 23}, {s * 3, 2}}),
                        sand, {.bulge = 10, .grain = 0.1});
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
                    form(c,
                        tufts({{s * 17, 12}, {s * 28, 2}, {s * 31, 8}, {s * 27, 12}, {s * 30, 17}, {s * 24, 19},
                            {s * 17, 20}}),
                        white, {.bulge = 4});
                    stroke(c, {{s * 5, -12}, {s * 8, 22}}, black, 2);
                });
                form(c, poly({{-3, -14}, {9, -16}, {10, -6}, {-2, -4}}), cream, {.bulge = 2});
                stroke(c, {{-2, -13}, {4, -9}}, slate, 1);
                stroke(c, {{9, -15}, {4, -9}}, slate, 1);
            }},
        {"1.ArchersTabs", 0,
            [](Canvas& c) {
                form(c,
                    blob({{-18, 0}, {-16, -22}, {-8, -27}, {-3, -20}, {2, -28}, {8, -20}, {14, -24}, {18, -14}, {17, 4},
                        {8, 14}, {-8, 14}}),
                    leather, {.bulge = 8, .grain = 0.16});
                for (double x : {-5., 6.}) stroke(c, {{x, -20}, {x, -4}}, fade(ink, 0.6), 1.7);
                stitches(c, {-15, 5}, {15, 5}, cream, 7);
                // limb is given one width per point, here five of each; adding a point means
                // adding a width.
                form(c, limb({{-8, 13}, {-17, 24}, {0, 30}, {17, 24}, {8, 13}}, {4.6, 4.6, 4.6, 4.6, 4.6}), ochre,
                    {.bulge = 3});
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
                // The two inner fingers reach 5 higher than the outer ones: x = 3.4 gives a pad at
                // (3.57, -27), x = 10 one at (10.5, -22). The claws of VultureGrips use the same
                // four x values and the same test, so a change in the fingers of glove concerns
                // both.
                for (double x : {-10., -3.4, 3.4, 10.})
                    form(c, disc({x * 1.05, -22 - (std::abs(x) < 5 ? 5. : 0.)}, 3, 2.8), peach,
                        {.bulge = 2, .line = 0.5});
                form(c, disc({0, 20}, 8), brass, {.bulge = 4, .gloss = 0.8});
                // Eight ticks, 45 degrees apart, run from radius 5 to 7 about (0, 20), inside the
                // dial's radius of 8 and clear of the hub. With y pointing down, i = 2 is the
                // bottom tick, from (0, 25) to (0, 27).
                for (int i = 0; i < 8; ++i)
                    stroke(c,
                        {Point(0, 20) + Point(std::cos(i * M_PI / 4), std::sin(i * M_PI / 4)) * 5,
                            Point(0, 20) + Point(std::cos(i * M_PI / 4), std::sin(i * M_PI / 4)) * 7},
                        ink, 1);
                gem(c, {0, 20}, 2.4, iron);
            }},
        {"4.WebbedGloves", 0,
            [](Canvas& c) {
                // The web has to precede the glove, so that it is seen only where the fingers
                // leave it uncovered.
                form(c, blob({{-16, 0}, {-26, -14}, {-14, -25}, {0, -30}, {14, -24}, {19, -4}, {12, 6}}),
                    mix(leaf, teal, 0.3), {.bulge = 5, .lift = 0.08, .gloss = 0.5});
                glove(c, mix(leaf, teal, 0.55), coral, 0.5);
                for (double x : {-8., 1., 9.}) gem(c, {x, 21}, 2.2, pearl);
            }},
        {"5.VultureGrips", 0,
            [](Canvas& c) {
                glove(c, mix(leather, canyon, 0.4), cream);
                for (double x : {-10., -3.4, 3.4, 10.})
                    spike(c, {x * 1.04, -21 - (std::abs(x) < 5 ? 5. : 0.)},
                        {x * 1.12 + 2, -32 - (std::abs(x) < 5 ? 4. : 0.)}, 5.4, ink);
                fur(c, {-15, 11}, {15, 11}, white, 9);
                // Each feather is 8 wide but the step is 7.6, so neighbours overlap by 0.4 and no
                // gap shows between them.
                for (int i = 0; i < 5; ++i)
                    form(c, poly({{-18. + i * 7.6, 20}, {-10. + i * 7.6, 20}, {-14. + i * 7.6, 34}}),
                        mix(leather, ink, 0.3), {.bulge = 3});
            }},
        {"5.KnotReadersGloves", 0,
            [](Canvas& c) {
                glove(c, pale, black);
                // Cords hang at x = -15, -5, 5 and 15, gold and red in turn. The lower knot is at
                // y = 26 on the gold ones and 29 on the red ones, since i % 2 is taken before the
                // multiplication by 3.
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
                // Inside twins the painting goes to b, the canvas handed to the inner lambda. That
                // lambda captures nothing, so using c there would not compile.
                twins(c, [](Canvas& b) {
                    boot(b, leather, mix(leather, ink, 0.4), 0, -20);
                    form(b, blob({{-15, 10}, {-6, 5}, {2, 11}, {12, 8}, {26, 14}, {25, 27}, {-16, 28}}),
                        mix(dirt, leather, 0.6), {.bulge = 4, .line = 0.4, .contact = 0.1, .grain = 0.3});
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
                    for (Point p : {Point(-8, 0), Point(-3, 8), Point(10, 15)})
                        b.p.fillPath(disc(p, 3, 2), fade(flagstone, 0.6));
                });
            }},
        {"4.OtterBoots", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    boot(b, mix(leather, slate, 0.25), coral, 0.5, -18);
                    form(b, blob({{-14, 10}, {-28, 4}, {-34, 12}, {-24, 20}, {-12, 21}}), mix(leather, slate, 0.25),
                        {.bulge = 4, .gloss = 0.4});
                    form(b, blob({{11, 8}, {23, 11}, {25, 19}, {13, 20}}), cream,
                        {.bulge = 4, .line = 0.4, .contact = 0});
                    bead(b, {}, {13, 7.6}, 1.9, 1.1);
                    form(b, disc({25, 12}, 2.4, 2), ink, {.bulge = 1});
                    fur(b, {-14, -18}, {6, -18}, cream, 7);
                });
            }},
        {"5.MirageBoots", 0,
            [](Canvas& c) {
                // The ghost boot is painted at 45 percent opacity and 13 to the right. restore
                // brings back both settings, without which the real boot would be faint and
                // shifted as well.
                c.p.save();
                c.p.setOpacity(0.45);
                c.p.translate(13, 0);
                boot(c, mix(cyan, white, 0.4), mix(cyan, white, 0.4), 0, -20);
                c.p.restore();
                // This shift applies to all the calls below it, so the trim is written in the
                // boot's own coordinates and moves along with it.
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
                    // Six courses, 5.4 apart, from y = -15 to 12. The last one runs on to x = 9
                    // instead of 5 and is faded.
                    for (int i = 0; i < 6; ++i)
                        stroke(b, {{-14, -15. + i * 5.4}, {5. + (i > 4 ? 4 : 0), -15. + i * 5.4}},
                            i == 5 ? fade(pale, 0.35) : pale, 2);
                    spike(b, {-15, 14}, {-27, 11}, 6, gold);
                });
            }},
    };
}

}  // namespace art
