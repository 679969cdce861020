/*
 * Draws the guild emblems and the guild rank signs as two separate sheets. Rows are named by
 * running numbers written as text, and their colour field stays empty, since both sheets are
 * finished with bare instead of a coloured tile. Emblems are built from white shapes with ink for
 * the dark details, while ranks bring their own steel, gold and gem colours. As the shapes are
 * mostly one colour, overlaps, gaps and painting order are what keep their parts apart.
 */
#include "signs/strokes.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace signs;

// Names run from "0" to "23" without a gap, so the next new emblem is "24". Redrawing a row
// changes the emblem for whoever already uses that number.
Sheet guildEmblems() {
    return sheetOf(
        {
            {"0", {},
                [](Canvas& c) {
                    for (double s : {-1., 1.}) {
                        c.p.save();
                        // The mirror has to be set before the turn, because the painter applies
                        // the latest transform to the points first. The tip (25, 0) is turned to
                        // about (17.7, -17.7), then mirrored to (-17.7, -17.7), which crosses the
                        // blades. The other way round it would land at (-17.7, 17.7), on the line
                        // of the first blade. Save and restore keep the second pass from adding to
                        // the first.
                        c.p.scale(s, 1);
                        c.p.rotate(-45);
                        form(c, poly({{-22, -3}, {16, -3.4}, {25, 0}, {16, 3.4}, {-22, 3}}), white, {.bulge = 3});
                        form(c, limb({{-13, -8}, {-13, 8}}, {4, 4}), white, {.bulge = 2});
                        c.p.restore();
                    }
                }},
            {"1", {},
                [](Canvas& c) {
                    form(c, poly({{-23, 16}, {-26, -13}, {-11, -1}, {0, -21}, {11, -1}, {26, -13}, {23, 16}}), white,
                        {.bulge = 5});
                }},
            {"2", {},
                [](Canvas& c) {
                    star(c, {0, 1}, 26, white);
                }},
            {"3", {},
                [](Canvas& c) {
                    form(c, limb({{0, 22}, {0, 2}}, {8, 6}), white, {.bulge = 3});
                    // Only the first triple names its type, and the list takes its element type
                    // from it. A triple put in front of it would have to name the type itself.
                    for (const auto& [x, y, r] : {std::tuple{-11., -3., 10.}, {11., -3., 10.}, {0., -13., 12.}})
                        form(c, disc({x, y}, r), white, {.bulge = 7});
                }},
            {"4", {},
                [](Canvas& c) {
                    form(c, blob({{-20, -8}, {-14, 10}, {-5, 22}, {5, 22}, {14, 10}, {20, -8}, {8, -12}, {-8, -12}}),
                        white, {.bulge = 9});
                    // Multiplying only x by s mirrors the horn and the eye: for s = -1 the horn's
                    // tip goes from (17, -27) to (-17, -27).
                    for (double s : {-1., 1.}) {
                        form(c, poly({{s * 8, -9}, {s * 17, -27}, {s * 21, -6}}), white, {.bulge = 3});
                        c.p.fillPath(disc({s * 8, 1}, 2.6), ink);
                    }
                    c.p.fillPath(disc({0, 14}, 3.4, 2.4), ink);
                }},
            {"5", {},
                [](Canvas& c) {
                    form(c, blob({{-17, -7}, {-12, -22}, {12, -22}, {17, -7}, {10, 6}, {8, 18}, {-8, 18}, {-10, 6}}),
                        white, {.bulge = 9});
                    for (double x : {-7., 7.}) c.p.fillPath(disc({x, -7}, 5, 6), ink);
                    c.p.fillPath(poly({{0, 0}, {-3, 6}, {3, 6}}), ink);
                    for (double x : {-4., 0., 4.}) stroke(c, {{x, 11}, {x, 17}}, ink, 1.5);
                }},
            {"6", {},
                [](Canvas& c) {
                    form(c,
                        blob({{0, -25}, {7, -8}, {18, 2}, {14, 19}, {0, 24}, {-14, 19}, {-18, 4}, {-9, -4}, {-8, -14}}),
                        white, {.bulge = 8});
                }},
            {"7", {},
                [](Canvas& c) {
                    // The crescent is what a disc of 18, moved by (10, -6), leaves of a disc of
                    // 21. That shift is about 11.7, so the cut passes the rim at the upper right
                    // and opens the moon there, while the lower left stays about 14.7 thick.
                    form(c, disc({0, 0}, 21).subtracted(disc({10, -6}, 18)), white, {.bulge = 5});
                    star(c, {11, -5}, 9, white);
                }},
            {"8", {},
                [](Canvas& c) {
                    form(c, disc({0, 0}, 12), white, {.bulge = 7});
                    for (int i = 0; i < 8; ++i) {
                        const double t = i * M_PI / 4;
                        // Rays run from 15 to 27 around a disc of 12, so a gap of 3 sets them off.
                        // For i = 2 the angle is a quarter turn and the ray goes straight down,
                        // from (0, 15) to (0, 27).
                        spike(c, {std::cos(t) * 15, std::sin(t) * 15}, {std::cos(t) * 27, std::sin(t) * 27}, 7, white);
                    }
                }},
            {"9", {},
                [](Canvas& c) {
                    rod(c, {0, 23}, {0, -19}, 5, white);
                    rod(c, {-9, -12}, {9, -12}, 5, white);
                    // The widths go with the points in order: 2 at both tips and 7 along the
                    // bottom, which gives the arms their taper.
                    form(c, limb({{-21, 4}, {-14, 19}, {0, 23}, {14, 19}, {21, 4}}, {2, 7, 7, 7, 2}), white,
                        {.bulge = 3});
                    ring(c, {0, -22}, 4, 4, 3, white);
                }},
            {"10", {},
                [](Canvas& c) {
                    // The left wing is the right one with x negated and the points listed
                    // backwards from the same start. Negating alone would reverse the direction of
                    // the outline; this way both run clockwise. A point changed in one list has to
                    // be changed in the other at its mirrored place.
                    for (double s : {-1., 1.})
                        form(c,
                            tufts(s > 0 ? Points{{2, 8}, {10, -20}, {27, -22}, {24, -11}, {27, -4}, {19, 2}, {19, 10},
                                              {9, 15}}
                                        : Points{{-2, 8}, {-9, 15}, {-19, 10}, {-19, 2}, {-27, -4}, {-24, -11},
                                              {-27, -22}, {-10, -20}}),
                            white, {.bulge = 6});
                }},
            {"11", {},
                [](Canvas& c) {
                    form(c, box(-20, -7, 40, 28, 1), white, {.bulge = 4});
                    // Each block is 12 wide and the step is 14, so gaps of 2 remain and the last
                    // block ends at 20, flush with the wall. The blocks reach down to y = -5,
                    // which is 2 into the wall, so that they join it.
                    for (double x : {-20., -6., 8.}) form(c, box(x, -20, 12, 15, 1), white, {.bulge = 3});
                    c.p.fillPath(box(-5, 6, 10, 15, 4), ink);
                }},
            {"12", {},
                [](Canvas& c) {
                    form(c, box(-16, -21, 32, 17, 3), white, {.bulge = 5});
                    rod(c, {0, -4}, {0, 24}, 6, white);
                }},
            {"13", {},
                [](Canvas& c) {
                    ring(c, {-11, 0}, 9, 9, 5, white);
                    // The shaft starts at -1, within the thickness of the ring, whose middle line
                    // is at -11 + 9 = -2. Starting further right would part the two.
                    rod(c, {-1, 0}, {24, 0}, 5, white);
                    rod(c, {15, 0}, {15, 9}, 5, white);
                    rod(c, {23, 0}, {23, 9}, 5, white);
                }},
            {"14", {},
                [](Canvas& c) {
                    form(c, blob({{0, -9}, {13, -20}, {26, -6}, {0, 23}, {-26, -6}, {-13, -20}}), white, {.bulge = 9});
                }},
            {"15", {},
                [](Canvas& c) {
                    bolt(c, {0, 0}, 1.6, white);
                }},
            {"16", {},
                [](Canvas& c) {
                    form(c,
                        limb({{-18, 15}, {2, 20}, {17, 8}, {6, -3}, {-9, -2}, {-11, -15}, {3, -21}},
                            {3, 8, 9, 8, 8, 8, 9}),
                        white, {.bulge = 4});
                    form(c, poly({{0, -26}, {16, -20}, {2, -14}}), white, {.bulge = 3});
                    c.p.fillPath(disc({5, -21}, 1.6), ink);
                }},
            {"17", {},
                [](Canvas& c) {
                    // Five petals 72 degrees apart, the first at the top because of the quarter
                    // turn taken off. Their centres are about 15.3 apart, so petals of radius 10
                    // overlap. They stop 3 short of the middle, and the disc of 6 covers that
                    // hole.
                    for (int i = 0; i < 5; ++i) {
                        const double t = i * M_PI * 0.4 - M_PI / 2;
                        form(c, disc({std::cos(t) * 13, std::sin(t) * 13}, 10), white, {.bulge = 6});
                    }
                    form(c, disc({0, 0}, 6), mix(white, ink, 0.35), {.bulge = 4});
                }},
            {"18", {},
                [](Canvas& c) {
                    form(c, blob({{-24, 0}, {0, -15}, {24, 0}, {0, 15}}), white, {.bulge = 7});
                    c.p.fillPath(disc({0, 0}, 8.4), ink);
                    // The glint needs to come after the pupil, or the ink would hide it.
                    c.p.fillPath(disc({-3, -3}, 2.6), white);
                }},
            {"19", {},
                [](Canvas& c) {
                    form(c, blob({{-8, 6}, {0, 1}, {8, 6}, {11, 16}, {0, 21}, {-11, 16}}), white, {.bulge = 7});
                    for (const auto& [x, y] : {std::pair{-17., 0.}, {-7., -11.}, {7., -11.}, {17., 0.}})
                        form(c, disc({x, y}, 5.6, 7), white, {.bulge = 4});
                }},
            {"20", {},
                [](Canvas& c) {
                    form(c, poly({{0, -25}, {20, -8}, {20, 10}, {0, 25}, {-20, 10}, {-20, -8}}), white, {.bulge = 6});
                    c.p.fillPath(poly({{0, -14}, {11, -4}, {11, 5}, {0, 14}, {-11, 5}, {-11, -4}}), fade(ink, 0.55));
                }},
            {"21", {},
                [](Canvas& c) {
                    // Bases are 26 wide at a step of 14, so neighbours overlap by 12 and the right
                    // peak stands in front. Only the middle one, found by x == 0, rises to -22;
                    // the test is exact because x comes straight from the list.
                    for (double x : {-14., 0., 14.})
                        form(c, poly({{x - 13, 20}, {x, x == 0. ? -22. : -8.}, {x + 13, 20}}), white, {.bulge = 5});
                }},
            {"22", {},
                [](Canvas& c) {
                    form(c, limb({{-16, -22}, {-16, 2}, {0, 20}, {16, 2}, {16, -22}}, {8, 9, 10, 9, 8}), white,
                        {.bulge = 4});
                    // These points follow the middle line of the limb above, so they have to move
                    // with it.
                    for (Point p : {Point(-16, -12), Point(-15, 4), Point(0, 19), Point(15, 4), Point(16, -12)})
                        c.p.fillPath(disc(p, 1.9), ink);
                }},
            {"23", {},
                [](Canvas& c) {
                    form(c, blob({{-15, 22}, {-9, 5}, {-20, -2}, {-13, -15}, {0, -24}, {15, -13}, {20, 22}}), white,
                        {.bulge = 8});
                    c.p.fillPath(disc({-6, -8}, 2), ink);
                    form(c, poly({{-2, -20}, {4, -31}, {8, -17}}), white, {.bulge = 2});
                }},
        },
        [](const Sign& s) { return bare(s, 1.6); });
}

// These five names count up with the rank. Unlike the emblems, the signs carry their final
// colours: steel for the first two, gold from the third on.
Sheet guildRanks() {  // member to master
    return sheetOf(
        {
            {"0", {},
                [](Canvas& c) {
                    form(c, poly({{-18, 8}, {0, -8}, {18, 8}, {18, 17}, {0, 2}, {-18, 17}}), steel,
                        {.bulge = 4, .gloss = 0.6});
                }},
            {"1", {},
                [](Canvas& c) {
                    // At its peak a chevron is 9 thick, from y - 12 to y - 3, so the step of 15
                    // leaves a gap of 6 between the two.
                    for (double y : {9., -6.})
                        form(c, poly({{-18, y + 4}, {0, y - 12}, {18, y + 4}, {18, y + 12}, {0, y - 3}, {-18, y + 12}}),
                            steel, {.bulge = 4, .gloss = 0.6});
                }},
            {"2", {},
                [](Canvas& c) {
                    // Three chevrons need a thinner band, 8 at the peak, and a step of 13. The
                    // stack then runs from -13 - 11 = -24 to 13 + 11 = 24, evenly about the
                    // middle.
                    for (double y : {13., 0., -13.})
                        form(c, poly({{-18, y + 4}, {0, y - 11}, {18, y + 4}, {18, y + 11}, {0, y - 3}, {-18, y + 11}}),
                            gold, {.bulge = 4, .gloss = 0.6});
                }},
            {"3", {},
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 21, gold);
                    star(c, {0, -2}, 12, white);
                }},
            {"4", {},
                [](Canvas& c) {
                    form(c, poly({{-23, 14}, {-26, -15}, {-11, -3}, {0, -23}, {11, -3}, {26, -15}, {23, 14}}), gold,
                        {.bulge = 5, .gloss = 0.9});
                    // The band spans y from 12 to 20 and so hides the crown's lower edge at 14.
                    // The gems come after it, to lie on top.
                    form(c, limb({{-23, 16}, {23, 16}}, {8, 8}), gold, {.bulge = 4, .gloss = 0.8});
                    gem(c, {0, 5}, 4.4, red);
                    for (double x : {-13., 13.}) gem(c, {x, 7}, 3, cyan);
                }},
        },
        [](const Sign& s) { return bare(s); });
}

}  // namespace art
