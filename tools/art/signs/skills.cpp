/*
 * Holds the table of skill signs and makes the skill sheet from it with medal. Each row has a
 * name, one of four class colours and a function that paints the picture from back to front around
 * the origin. The table is built once and shared: skillIcons() draws all of it, while buffIcons()
 * in buffs.cpp looks up single rows by name to reuse their paint. A change to a shared row
 * therefore shows on both sheets.
 */
#include "signs/strokes.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace signs;

// Pole, crossbar, then the cloth over them. The pole is 4 wide around x = -13, so its right edge
// is at -11, and a cut of your own should keep its left side there to stay attached. Call this
// before painting the emblem, and centre the emblem on the cloth, not on the origin: the default
// cut spans -11 to 15, so its middle is x = 2.
static void banner(Canvas& c, QColor cloth,
    const Points& cut = {{-11, -17}, {15, -17}, {15, 12}, {8, 7}, {2, 16}, {-4, 7}, {-11, 12}}) {
    rod(c, {-13, 22}, {-13, -22}, 4, timber);
    rod(c, {-17, -19}, {15, -19}, 3.4, timber);
    form(c, poly(cut), cloth, {.bulge = 6});
}

// Flattening the circles to 0.62 of their width makes them lie on the ground. They fade outward:
// the radii 10, 18 and 25 give strengths of 0.85, 0.65 and 0.475. Paint whatever stands on them
// afterwards.
static void rings(Canvas& c, QColor colour) {
    for (double r : {10., 18., 25.})
        c.p.strokePath(disc({0, 4}, r, r * 0.62), QPen(fade(colour, 1.1 - r * 0.025), 4.4));
}

const QColor knight = mix(red, canyon, 0.25), ranger = mix(green, pine, 0.2), wizard = mix(violet, blue, 0.35),
             paladin = mix(ochre, gold, 0.35);

// Returns the one shared table, which lives until the program ends, so references into it stay
// valid. Names are keys: buffIcons() searches for "Rise Morale" and "Rush" by exact text, so
// renaming either means changing it there as well. The search stops at the first match, so a
// repeated name would hide the later row.
const std::vector<Sign>& signs::skills() {
    // A local static is filled on the first call and not again, after which each call just hands
    // it back.
    static const std::vector<Sign> all{
        {"Slash", knight,
            [](Canvas& c) {
                swish(c, 23, 9, -170, 170, white);
                thing(c, "1.ShortSword", -45, 0.72, {-6, 8});
            }},
        {"Rise Morale", knight,
            [](Canvas& c) {
                // A chevron is 8 thick at its peak, from y - 9 to y - 1, so the step of 12 leaves
                // gaps of 4. The RiseMorale buff uses this paint too, on its own tile colour.
                for (double y : {12., 0., -12.})
                    form(c, poly({{-16, y + 5}, {0, y - 9}, {16, y + 5}, {16, y + 12}, {0, y - 1}, {-16, y + 12}}),
                        y == 0. ? white : gold, {.bulge = 4});
            }},
        {"Mighty Slash", knight,
            [](Canvas& c) {
                swish(c, 26, 15, -190, 200, flame);
                // The narrower white sweep goes over the flame one, which is left showing as a
                // glowing edge.
                swish(c, 20, 8, -180, 180, white);
                thing(c, "5.Noon", -45, 0.6, {-6, 10});
            }},
        {"Forcewave", knight,
            [](Canvas& c) {
                for (int i = 0; i < 3; ++i) {
                    // Without save and restore the shifts would add up: the second arc would land
                    // at -20 - 10 = -30 instead of -10. The sweep from -60 over 120 degrees is
                    // even about the x axis.
                    c.p.save();
                    c.p.translate(-20 + i * 10, 0);
                    swish(c, 24, 9, -60, 120, i == 2 ? white : mix(ice, blue, 0.2));
                    c.p.restore();
                }
            }},
        {"Cutting Slash", knight,
            [](Canvas& c) {
                for (int i = -1; i <= 1; ++i) {
                    c.p.save();
                    // Shifting before turning keeps the shift along the picture's own axes: the
                    // cuts sit at (-9, 1), (0, 0) and (9, -1), each turned about its own middle.
                    // Only the middle one, where i is 0, gets the red tint.
                    c.p.translate(i * 9, i * -1);
                    c.p.rotate(-58);
                    form(c, poly({{-22, 0}, {0, -4.4}, {23, 0}, {0, 4.4}}), i ? white : mix(red, white, 0.4),
                        {.bulge = 3});
                    c.p.restore();
                }
            }},
        {"Spinning Slash", knight,
            [](Canvas& c) {
                // Each sweep covers 104 of its 120 degrees, leaving gaps of 16 between the blades.
                for (int i = 0; i < 3; ++i) swish(c, 24, 11, i * 120 - 20, 104, i == 1 ? flame : white);
                form(c, disc({0, 0}, 5.4), steel, {.bulge = 4, .gloss = 0.8});
            }},
        {"Aegis Of Menhir", knight,
            [](Canvas& c) {
                for (double x : {-16., 16.})
                    form(c, poly({{x - 7, 17}, {x - 6, -6}, {x, -13}, {x + 7, -5}, {x + 7, 17}}), stone,
                        {.bulge = 5, .grain = 0.25});
                // The middle stone spans -11 to 11 and the outer ones begin 9 from the centre, so
                // it overlaps both by 2 and has to be painted after them to stand in front.
                form(c, poly({{-11, 20}, {-10, -15}, {0, -24}, {11, -14}, {11, 20}}), flagstone,
                    {.bulge = 8, .grain = 0.25});
                for (const Points& r : {Points{{0, -12}, {0, 10}}, {{-5, -6}, {0, 0}, {5, -6}}})
                    stroke(c, r, cyan, 2.8);
            }},
        {"War Cry", knight,
            [](Canvas& c) {
                form(c, blob({{-20, -9}, {-6, -15}, {4, -6}, {3, 8}, {-7, 16}, {-20, 10}}), peach, {.bulge = 8});
                c.p.fillPath(blob({{-6, -2}, {5, -6}, {5, 8}, {-6, 7}}), wine);
                bead(c, {}, {-8, -7}, 2.2, 1.1);
                brow(c, {-13, -12}, {-4, -10}, leather, 2.6);
                for (double r : {13., 20., 27.}) {
                    Path w;
                    // Moving to the start of the arc first matters: arcTo joins the current
                    // position to the arc with a straight line, which here would run out from the
                    // origin. Starting at -34 and sweeping 68 degrees centres the waves on the
                    // right-hand side.
                    w.arcMoveTo(-r, -r, 2 * r, 2 * r, -34);
                    w.arcTo(-r, -r, 2 * r, 2 * r, -34, 68);
                    c.p.strokePath(w, QPen(r > 15 ? flame : white, 4, Qt::SolidLine, Qt::RoundCap));
                }
            }},
        {"Fireblow", knight,
            [](Canvas& c) {
                flameShape(c, {6, 17}, 30, 44, fire, 5);
                thing(c, "1.ShortSword", -45, 0.74, {-8, 9});
            }},
        {"Rush", knight,
            [](Canvas& c) {
                // The streaks widen from 2 to 5 toward the boot, which is painted next and covers
                // their right ends. The Rush buff shows this picture as well.
                for (double y : {-11., 0., 11.})
                    form(c, limb({{-24, y}, {-4, y}}, {2, 5}), y == 0. ? white : flame, {.bulge = 2});
                form(c, blob({{-3, -19}, {9, -19}, {9, 2}, {22, 7}, {23, 16}, {-5, 16}, {-1, 0}}), steel,
                    {.bulge = 7, .gloss = 0.7});
                form(c, limb({{-5, 17}, {22, 17}}, {5, 5}), leather, {.bulge = 2});
            }},
        {"Triple Shot", ranger,
            [](Canvas& c) {
                // The middle arrow comes last so that it lies over the other two. The fan opens
                // toward the heads: the outer tails are 14.4 apart, the heads 30. For y = -12 the
                // arrow runs from (-16.4, -5.2) to (10.6, -15).
                for (double y : {-12., 12., 0.})
                    shaftOf(
                        c, {-20 + std::abs(y) * 0.3, y * 0.6 + 2}, {13 - std::abs(y) * 0.2, y * 1.25}, plank, steel);
            }},
        {"Penetration", ranger,
            [](Canvas& c) {
                for (double x : {-7., 8.})
                    form(c, blob({{x - 4, -19}, {x + 4, -17}, {x + 5, 17}, {x - 3, 19}}), mix(slate, steel, 0.4),
                        {.bulge = 4, .gloss = 0.4});
                shaftOf(c, {-23, 0}, {16, 0}, plank, flame);
            }},
        {"Ice Arrow", ranger,
            [](Canvas& c) {
                flake(c, {7, -7}, 17, ice);
                shaftOf(c, {-18, 18}, {11, -11}, mix(ice, white, 0.5), cyan);
            }},
        {"Multishot", ranger,
            [](Canvas& c) {
                for (int i = -2; i <= 2; ++i) {
                    // Five arrows 21 degrees apart around straight up, from -132 to -48 degrees.
                    // They start 8 away from the shared centre (0, 19) and end 33 away, so the
                    // middle one points at (0, -14).
                    const double t = (i * 21 - 90) * M_PI / 180;
                    // For negative odd i the remainder is -1, which still counts as true, so both
                    // odd arrows get steel. Comparing with 1 would miss the left one.
                    shaftOf(c, Point(0, 19) + Point(std::cos(t), std::sin(t)) * 8,
                        Point(0, 19) + Point(std::cos(t), std::sin(t)) * 33, plank, i % 2 ? steel : flame);
                }
            }},
        {"Focus Shot", ranger,
            [](Canvas& c) {
                // Largest disc first, since each smaller one has to lie on top of the last.
                form(c, disc({0, 0}, 22), white, {.bulge = 5});
                form(c, disc({0, 0}, 15), red, {.bulge = 4});
                form(c, disc({0, 0}, 8), white, {.bulge = 3});
                form(c, disc({0, 0}, 3.4), red, {.bulge = 2});
                shaftOf(c, {20, -20}, {5, -5}, plank, steel);
            }},
        {"Poison Arrow", ranger,
            [](Canvas& c) {
                form(c, blob({{0, -6}, {12, -14}, {18, -2}, {12, 12}, {0, 8}}), leaf, {.bulge = 7, .gloss = 0.8});
                shaftOf(c, {-19, 17}, {10, -10}, timber, leaf);
                for (Point p : {Point(-11, -12), Point(-4, -17), Point(15, 16)})
                    form(c, disc(p, 3.4), leaf, {.bulge = 3, .gloss = 0.8});
            }},
        {"Heal", ranger,
            [](Canvas& c) {
                form(c, blob({{0, -12}, {12, -21}, {24, -8}, {0, 22}, {-24, -8}, {-12, -21}}), red,
                    {.bulge = 10, .gloss = 0.6});
                cross(c, {0, -2}, 10, white);
            }},
        {"Greater Defense", ranger,
            [](Canvas& c) {
                shieldOf(c, {0, 0}, 18, blue);
                form(c, poly({{0, -13}, {12, 0}, {5, 0}, {5, 12}, {-5, 12}, {-5, 0}, {-12, 0}}), white, {.bulge = 4});
            }},
        {"Greater Damage", ranger,
            [](Canvas& c) {
                thing(c, "1.SmallAxe", -45, 0.78, {-10, 10});
                form(c, poly({{11, -6}, {23, 7}, {16, 7}, {16, 20}, {6, 20}, {6, 7}, {-1, 7}}), flame, {.bulge = 4});
            }},
        {"Summon Spider", ranger,
            [](Canvas& c) {
                // Four legs a side, mirrored by s. The first on the right goes (5, -2), (17, -16),
                // (22, -6), the last (5, 4), (14, 8), (14.8, 18), so the knees come down and the
                // feet draw in toward the rear pair. The body is painted afterwards and hides
                // where the legs begin.
                for (int i = 0; i < 4; ++i)
                    for (double s : {-1., 1.})
                        form(c,
                            limb({{s * 5, -2. + i * 2}, {s * (17. - i), -16. + i * 8},
                                     {s * (22. - i * 2.4), -6. + i * 8}},
                                {4, 3.4, 1.4}),
                            ink, {.bulge = 2, .lift = 0.15});
                form(c, disc({0, -5}, 12, 11), mix(violet, ink, 0.45), {.bulge = 9, .gloss = 0.5});
                form(c, poly({{-4, -9}, {4, -9}, {0, 0}}), fire, {.bulge = 2});
                form(c, disc({0, 10}, 8, 7), mix(violet, ink, 0.45), {.bulge = 6});
                for (double x : {-3., 3.}) form(c, disc({x, 11}, 2), red, {.bulge = 1, .line = 0.4, .gloss = 1});
            }},
        {"Summon Wolf", ranger,  // the same place, once the mastery calls it
            [](Canvas& c) {
                form(c, poly({{-19, 14}, {-17, -20}, {-7, -10}, {7, -10}, {17, -20}, {19, 14}, {6, 23}, {-6, 23}}),
                    wolfgrey, {.bulge = 9, .grain = 0.16});
                form(c, poly({{-8, 2}, {8, 2}, {6, 21}, {-6, 21}}), mix(wolfgrey, white, 0.55), {.bulge = 5});
                form(c, disc({0, 19}, 4.6, 3.4), ink, {.bulge = 2, .gloss = 0.8});
                for (double s : {-1., 1.})
                    form(c, poly({{s * 5, -1}, {s * 13, -5}, {s * 11, 2}}), flame, {.bulge = 1, .line = 0.5});
            }},
        {"Starfall", ranger,
            [](Canvas& c) {
                for (const auto& [x, y, r] : {std::tuple{8., 8., 13.}, {-12., -4., 8.}, {9., -15., 7.}}) {
                    // The tail is measured in r, so each star trails at the same slant whatever
                    // its size. The first goes from (-6.3, -10.2) to (8, 8) and widens from 1 to
                    // 10.4; the star then covers the wide end.
                    form(c, limb({{x - r * 1.1, y - r * 1.4}, {x, y}}, {1, r * 0.8}), mix(cyan, white, 0.3),
                        {.bulge = 3, .line = 0.5});
                    star(c, {x, y}, r, flame);
                }
            }},
        {"Invisibility", ranger,
            [](Canvas& c) {
                c.p.setOpacity(0.55);
                form(c, blob({{-17, 20}, {-18, -5}, {-9, -21}, {9, -21}, {18, -5}, {17, 20}}), mix(cyan, white, 0.4),
                    {.bulge = 10});
                // Opacity stays set until it is changed, so without this the dashed outline and
                // the eyes would come out faint as well.
                c.p.setOpacity(1);
                // The same points as the body above; keep the two lists equal, or the dashes leave
                // the edge.
                c.p.strokePath(blob({{-17, 20}, {-18, -5}, {-9, -21}, {9, -21}, {18, -5}, {17, 20}}),
                    QPen(white, 2, Qt::DashLine));
                for (double x : {-6., 6.}) form(c, disc({x, -4}, 3.4, 4), white, {.bulge = 2});
            }},
        {"Infinity Arrow", ranger,
            [](Canvas& c) {
                // Two loops that each leave the origin and return to it, the second being the
                // first with x negated. Together they make one closed figure of eight.
                Path loop({0, 0});
                loop.cubicTo({10, -16}, {25, -10}, {22, 0});
                loop.cubicTo({19, 12}, {8, 12}, {0, 0});
                loop.cubicTo({-10, -16}, {-25, -10}, {-22, 0});
                loop.cubicTo({-19, 12}, {-8, 12}, {0, 0});
                // The same path is stroked three times, each time thinner. The widths 10 and 6.6
                // leave a dark rim of 1.7 on either side, and the last stroke is a light line
                // along the middle.
                c.p.strokePath(loop, QPen(contour(teal), 10));
                c.p.strokePath(loop, QPen(teal, 6.6));
                c.p.strokePath(loop, QPen(mix(teal, white, 0.6), 2));
                shaftOf(c, {-16, 16}, {14, -14}, plank, flame);
            }},
        {"Fireball", wizard,
            [](Canvas& c) {
                // The trails widen from 1 to 10 toward the ball. Their ends are at most about 11.4
                // from its centre at (7, -5), so the disc of 14 painted next covers them.
                for (double y : {-9., 0., 9.})
                    form(c, limb({{-25 + std::abs(y) * 0.6, y * 1.3 + 9}, {4, y - 3}}, {1, 10}), fire,
                        {.bulge = 4, .line = 0.6});
                form(c, disc({7, -5}, 14), fire, {.bulge = 10, .lift = 0.08});
                form(c, disc({8, -6}, 8), flame, {.bulge = 6, .lift = 0.15, .line = 0, .contact = 0});
            }},
        {"Ice Nova", wizard,
            [](Canvas& c) {
                for (int i = 0; i < 10; ++i) {
                    const double t = i * M_PI / 5;
                    // d points outward and n is d turned by a quarter and scaled to half the
                    // spike's width, so n has to be declared after d. For i = 0 the spike is (10,
                    // 4.4), (26, 0), (10, -4.4). Its base corners lie about 10.9 from the middle,
                    // just inside the disc of 11 that covers them afterwards.
                    const Point d(std::cos(t), std::sin(t)), n(-d.y() * 4.4, d.x() * 4.4);
                    form(c, poly({d * 10 + n, d * 26, d * 10 - n}), ice, {.bulge = 3, .gloss = 0.9});
                }
                form(c, disc({0, 0}, 11), white, {.bulge = 8, .gloss = 0.8});
            }},
        {"Ice Shard", wizard,
            [](Canvas& c) {
                // Both shapes are laid out along the x axis, which keeps their points simple, and
                // turned together: the tip at (27, 0) lands near (19.1, -19.1).
                c.p.rotate(-45);
                form(c, poly({{-25, 0}, {-7, -10}, {27, 0}, {-7, 10}}), ice, {.bulge = 5, .gloss = 1});
                c.p.fillPath(poly({{-21, -0.7}, {-7, -7.6}, {21, -0.7}}), fade(white, 0.75));
            }},
        {"Lightning Bolt", wizard,
            [](Canvas& c) {
                bolt(c, {0, 0}, 1.45, flame);
            }},
        {"Mana Shield", wizard,
            [](Canvas& c) {
                shieldOf(c, {0, 0}, 19, mix(blue, cyan, 0.35));
                form(c, blob({{0, -15}, {8, 0}, {7, 8}, {0, 13}, {-7, 8}, {-8, 0}}), mix(cyan, white, 0.5),
                    {.bulge = 6, .gloss = 0.9});
            }},
        {"Inner Magic", wizard,
            [](Canvas& c) {
                form(c, blob({{-14, 22}, {-13, 0}, {-6, -4}, {6, -4}, {13, 0}, {14, 22}}), mix(ink, violet, 0.4),
                    {.bulge = 7});
                form(c, disc({0, -13}, 8.4), mix(ink, violet, 0.4), {.bulge = 6});
                star(c, {0, 8}, 10, cyan, 6);
            }},
        {"Inferno", wizard,
            [](Canvas& c) {
                flameShape(c, {-13, 21}, 20, 29, fire, 3);
                flameShape(c, {13, 21}, 20, 27, fire, -3);
                // The tall flame is painted last, to stand in front of the two at its sides.
                flameShape(c, {0, 23}, 27, 46, mix(fire, red, 0.25), 2);
            }},
        {"Storm", wizard,
            [](Canvas& c) {
                // Bolts before clouds, so that the clouds hide their upper ends. The one at x = 3
                // is drawn larger than the others.
                for (double x : {-11., 3., 14.}) bolt(c, {x, 12}, x == 3. ? 0.85 : 0.6, flame);
                for (const auto& [x, y, r] : {std::tuple{-13., -6., 9.}, {12., -7., 10.}, {-1., -12., 12.}})
                    form(c, disc({x, y}, r), mix(slate, violet, 0.4), {.bulge = 7});
            }},
        {"Teleport", wizard,
            [](Canvas& c) {
                // Each turn is smaller, thinner and starts 130 degrees further on: radii 25, 18
                // and 11 with widths 9, 7 and 5. That makes the arcs read as a spiral closing on
                // the disc.
                for (int i = 0; i < 3; ++i) swish(c, 25 - i * 7, 9 - i * 2, i * 130, 220, i % 2 ? white : cyan);
                form(c, disc({0, 0}, 5), white, {.bulge = 4});
            }},
        {"Fire Tornado", wizard,
            [](Canvas& c) {
                // Built from the ground up: the ellipse grows from 5 wide at y = 19 to 22.6 at y =
                // -17, both as half-widths, and the sine moves it up to 3 sideways so that the
                // funnel sways.
                for (int i = 0; i < 5; ++i)
                    form(c, disc({std::sin(i * 1.2) * 3, 19. - i * 9}, 5. + i * 4.4, 4. + i * 0.8),
                        i % 2 ? flame : fire, {.bulge = 4, .line = 0.7});
            }},
        {"Devotion", paladin,
            [](Canvas& c) {
                banner(c, red);
                form(c, blob({{2, -7}, {8, -12}, {13, -5}, {2, 5}, {-9, -5}, {-4, -12}}), white, {.bulge = 4});
            }},
        {"Smite", paladin,
            [](Canvas& c) {
                form(c, poly({{-6, -26}, {6, -26}, {9, 8}, {-9, 8}}), flame, {.bulge = 5});
                star(c, {0, 8}, 19, white, 8);
                form(c, disc({0, 8}, 6), gold, {.bulge = 4, .gloss = 0.8});
            }},
        {"Shock Wave", paladin,
            [](Canvas& c) {
                rings(c, flame);
                thing(c, "1.Mace", 90, 0.66, {0, -26});
            }},
        {"Sacred Flame", paladin,
            [](Canvas& c) {
                flameShape(c, {0, 22}, 34, 46, mix(cyan, white, 0.25), 2);
                form(c, disc({0, 9}, 6.4, 8), white, {.bulge = 5, .line = 0.4, .contact = 0});
            }},
        {"Holy Burst", paladin,
            [](Canvas& c) {
                star(c, {0, 0}, 25, flame, 8);
                star(c, {0, 0}, 15, white, 8);
            }},
        {"Holy Shield", paladin,
            [](Canvas& c) {
                shieldOf(c, {0, 0}, 19, gold);
                star(c, {0, -1}, 12, white, 4);
            }},
        {"Consecration", paladin,
            [](Canvas& c) {
                rings(c, flame);
                // x doubles as the test for the middle beam. The side beams run from y = 6 to -14,
                // while at x = 0 the extra 8 and -6 stretch it from 14 to -20. It comes last in
                // the list and so stands in front.
                for (double x : {-15., 15., 0.})
                    form(c, limb({{x, 6 + (x ? 0. : 8.)}, {x, -14 + (x ? 0. : -6.)}}, {7, 1.4}), white,
                        {.bulge = 3, .line = 0.6});
            }},
        {"Zeal", paladin,
            [](Canvas& c) {
                thing(c, "1.Mace", -45, 0.62, {-13, 12});
                for (int i = 0; i < 3; ++i) swish(c, 26 - i * 6, 7, -160 + i * 10, 130, i == 1 ? flame : white);
            }},
        {"Innovation", paladin,
            [](Canvas& c) {
                banner(c, blue, {{-11, -19}, {25, -3}, {-11, 13}});
                // The pennant narrows to the right, so the lamp sits near the pole, where the
                // cloth is still tall enough to hold it.
                form(c, disc({-2, -5}, 7), flame, {.bulge = 5, .lift = 0.1});
                form(c, box(-5, 0, 6, 6, 1), steel, {.bulge = 2});
            }},
        {"Obsidian", paladin,
            [](Canvas& c) {
                // This cloth spans -11 to 17, so its point and the gem below are both centred on x
                // = 3.
                banner(c, obsidian, {{-11, -17}, {17, -17}, {17, 4}, {3, 24}, {-11, 4}});
                form(c, poly({{3, -15}, {12, -3}, {3, 13}, {-6, -3}}), purple, {.bulge = 4, .gloss = 1});
            }},
        {"Heal Banner", paladin,
            [](Canvas& c) {
                banner(c, green, {{-11, -17}, {2, -13}, {24, -18}, {24, 8}, {4, 12}, {-11, 8}});
                cross(c, {6, -3}, 10, white);
            }},
    };
    return all;
}

Sheet skillIcons() { return sheetOf(skills(), medal); }

}  // namespace art
