// Tools and ammunition.
#include "items.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

namespace {

// Lays a shaft along the x axis from one end to the other. The middle point dips by 0.6 so the
// shaft is not ruler-straight, and the far end narrows to nine tenths, so the default 4.4 ends at
// 3.96.
void stick(Canvas& c, double from, double to, QColor wood, double wide = 4.4) {
    form(c, limb({{from, 0}, {(from + to) / 2, 0.6}, {to, 0}}, {wide, wide, wide * 0.9}), wood,
        {.bulge = 3, .grain = 0.2});
}
void grip(Canvas& c, double from, double to, QColor strap) {
    // Slanted bands are laid 3.4 apart, and x stays below the upper limit. From -22 to -10 that
    // gives bands at -22, -18.6, -15.2 and -11.8, and nothing is drawn if the limits are equal or
    // reversed. Callers draw the shaft first, because the bands must lie over it.
    for (double x = from; x < to; x += 3.4)
        form(c, limb({{x, -2.4}, {x + 1.4, 2.4}}, {2.6, 2.6}), strap, {.bulge = 2, .line = 0.4, .contact = 0.1});
}
void line(Canvas& c, Point top, QColor bait) {
    // Everything below the tip is placed relative to this point, so a caller passes just the place
    // where the line leaves the rod. With the top at (22, -28) the hook starts at (24, -2) and the
    // bait sits at (23.4, -9).
    const Point hook = top + Point(2, 26);
    stroke(c, {top, top + Point(5, 12), hook}, cream, 1.1);
    c.p.strokePath(
        [&] {
            // The path has to start at the hook point, so that the bend continues from the end of
            // the line. It swings down and to the left and ends 6 units to the side, with an open
            // gap at the top.
            Path p(hook);
            p.cubicTo(hook + Point(1, 8), hook + Point(-8, 8), hook + Point(-6, 1));
            return p;
        }(),
        QPen(steel, 1.9, Qt::SolidLine, Qt::RoundCap));
    // Painted last, so the bait covers the line just above the hook.
    form(c, disc(hook + Point(-0.6, -7), 3.4), bait, {.bulge = 3, .gloss = 0.6});
}
// A rod leans to the right; its line hangs straight down.
void rodOf(Canvas& c, QColor wood, QColor strap, QColor bait, double bend = 0, double thick = 4.6) {
    // The bend lifts the two middle points and leaves both ends in place: a bend of 5 moves them
    // from y 4 and -16 to -1 and -18. The tip stays 1.4 wide whatever the thickness.
    form(c,
        limb({{-26, 27}, {-6, 4 - bend}, {10, -16 - bend * 0.4}, {22, -28}}, {thick, thick * 0.85, thick * 0.6, 1.4}),
        wood, {.bulge = 3, .grain = 0.2});
    // The wrapped handle follows the bend by the smaller factor 0.4, since it covers the lower
    // stretch near the fixed butt.
    form(c, limb({{-25, 26}, {-16, 15 - bend * 0.4}}, {7, 6.6}), strap, {.bulge = 3});
    // This point repeats the last point of the rod above. Change both together, or the line will
    // hang loose from the tip.
    line(c, {22, -28}, bait);
}
// The position is fixed beside the handle that rodOf draws and takes no account of bend or
// thickness. Call it after rodOf, or the rod will be painted over the reel.
void reel(Canvas& c, QColor metal) {
    form(c, disc({-13, 19}, 6), metal, {.bulge = 4, .gloss = 0.8});
    c.p.fillPath(disc({-13, 19}, 2), ink);
}
void pick(Canvas& c, QColor metal, QColor wood, QColor strap, double gloss = 0.8) {
    stick(c, -26, 26, wood);
    // The head is a bow across the shaft, mirrored about y 0, 9 wide in the middle and 1.6 at both
    // points. Its middle lies at (25, 0), which is where several picks below put their gem or
    // gear.
    form(c, limb({{14, -27}, {22, -13}, {25, 0}, {22, 13}, {14, 27}}, {1.6, 7, 9, 7, 1.6}), metal,
        {.bulge = 4, .gloss = gloss});
    // The socket goes over both shaft and head to hide their crossing. It runs from y -4.6 to 4.6,
    // so it stays centred on the shaft.
    form(c, box(19, -4.6, 11, 9.2, 2), metal, {.bulge = 3, .gloss = gloss});
    grip(c, -22, -10, strap);
}
// The head hangs above the haft: a neck that flares into the edge between two corners.
void hatchet(
    Canvas& c, Point back, Point front, double belly, QColor metal, QColor wood, QColor strap, double gloss = 0.8) {
    stick(c, -26, 25, wood, 4.8);
    // The outline runs from the left of the neck up to the back corner, over the edge to the front
    // corner and down to the right of the neck. Keep back to the left of front, or the two sides
    // will cross. Closing it draws the base at y 3, just past the haft.
    Path head({11, 3});
    head.quadTo({12, -8}, back);
    // The control point lies belly units above the middle of the two corners, and a quadratic
    // curve reaches half that height. Corners (1, -19) and (29, -17) with a belly of 9 put the
    // control at y -27 and the middle of the edge at -22.5, which is 4.5 above the straight line.
    head.quadTo((back + front) / 2 + Point(0, -belly), front);
    head.quadTo({22, -8}, {23, 3});
    head.closeSubpath();
    form(c, head, metal, {.bulge = 5, .gloss = gloss});
    Path edge(back);
    // Must use the same corners and control point as the head's upper side, or the pale highlight
    // will drift off the edge.
    edge.quadTo((back + front) / 2 + Point(0, -belly), front);
    c.p.strokePath(edge, QPen(fade(white, 0.75), 2));
    grip(c, -22, -10, strap);
}
// The edge is the whole outline of the blade, not just its sharp side. The handle is painted
// second and reaches x -2, so blades begin and end at x -3 to tuck their butt beneath it.
void knife(Canvas& c, const Points& edge, QColor metal, QColor handle, double gloss = 0.8) {
    form(c, blob(edge), metal, {.bulge = 4, .gloss = gloss});
    form(c, limb({{-24, 1}, {-12, 0}, {-2, 0}}, {8, 6.6, 7.4}), handle, {.bulge = 4, .grain = 0.15});
}
// A sheaf of three.
template <class Tip, class Tail> void sheaf(Canvas& c, QColor wood, Tip tip, Tail tail, double length = 52) {
    // The middle shaft comes last so that it lies on top of the outer two.
    for (double y : {-8., 8., 0.}) {
        c.p.save();
        // The outer shafts sit 3 back and the middle one 2 forward. Moving before rotating turns
        // each shaft about its own origin: at y -8 the angle is -8.8 degrees, at y 8 it is 8.8, so
        // the tips spread and the tails draw together.
        c.p.translate(y ? -3 : 2, y);
        c.p.rotate(y * 1.1);
        // The last 6 units of the length are left for the head. A length of 52 gives a shaft from
        // -26 to 20, and 40 gives one from -20 to 14.
        form(c, limb({{-length / 2, 0}, {length / 2 - 6, 0}}, {2.8, 2.8}), wood, {.bulge = 2, .line = 0.8});
        // Both callbacks run once per shaft, inside its moved and rotated coordinates, and receive
        // the shaft's end with y 0. That is why some tails below use p.x() with fixed y values.
        // They are called at once, so capturing the canvas by reference is enough.
        tail(Point(-length / 2, 0));
        tip(Point(length / 2 - 6, 0));
        c.p.restore();
    }
    // Drawn after the restore, in the canvas's own coordinates, to bind all three. It sits at x
    // -3, where the outer shafts pass through y -8 and 8, and its reach of 11 either way covers
    // them.
    form(c, limb({{-3, -11}, {-3, 11}}, {5, 5}), leather, {.bulge = 3});
}

}  // namespace

std::vector<Item> tools() {
    // Entries are grouped by kind, and the leading digit starts again in each group, so it is the
    // whole name that tells entries apart. Rods are drawn already leaning and carry 0; the rest
    // are drawn along the x axis and carry -45. The drawing functions capture nothing, and
    // building the list paints nothing.
    return {
        {"0.CrookedRod", 0,
            [](Canvas& c) {
                form(c,
                    limb({{-26, 27}, {-18, 8}, {-4, 8}, {2, -12}, {16, -10}, {20, -27}}, {5, 4.6, 4, 3.4, 2.8, 1.4}),
                    mix(timber, flagstone, 0.35), {.bulge = 3, .grain = 0.25});
                // Starts at the last point of the limb above, which this rod shapes itself instead
                // of using rodOf.
                line(c, {20, -27}, flagstone);
            }},
        {"1.HazelRod", 0,
            [](Canvas& c) {
                rodOf(c, timber, leather, red, 5);
                form(c, blob({{-2, 0}, {-12, -8}, {-16, -2}, {-8, 3}}), leaf, {.bulge = 3});
            }},
        {"2.IceRod", 0,
            [](Canvas& c) {
                // The ice and its hole come first so that the rod and line lie over them. The line
                // is a plain stroke ending at (9, 22), inside the hole centred on (9, 23), so the
                // shared line helper with its hook is not used.
                form(c, disc({8, 23}, 23, 7), frost, {.bulge = 3, .gloss = 0.8});
                c.p.fillPath(disc({9, 23}, 10, 3), mix(blue, ink, 0.4));
                form(c, limb({{-24, 14}, {-6, -8}, {8, -20}}, {6, 5, 2}), mix(timber, slate, 0.4), {.bulge = 3});
                form(c, limb({{-24, 14}, {-16, 4}}, {9, 8}), blue, {.bulge = 4});
                stroke(c, {{8, -20}, {11, 0}, {9, 22}}, cream, 1.2);
                form(c, disc({10, 6}, 3.6), red, {.bulge = 3, .gloss = 0.6});
            }},
        {"3.MoatRod", 0,
            [](Canvas& c) {
                rodOf(c, old, wine, bone, 0, 5.4);
                reel(c, brass);
                // With no bend, the rings at (-1, 1) and (10, -14) fall on the shaft. A different
                // bend would need new positions here.
                for (const auto& [x, y] : {std::pair{-2., 1.}, {9., -14.}}) ring(c, {x + 1, y}, 2.4, 2.4, 1.6, brass);
            }},
        {"4.TripleHookRod", 0,
            [](Canvas& c) {
                // Two extra lines, from (13.4, -21) and (26.2, -26), join the one rodOf draws to
                // make three. They go first so that the rod is painted over their upper ends.
                for (double x : {-8., 6.})
                    line(c, {22 + x * 0.2 + (x < 0 ? -7 : 3), x < 0 ? -21. : -26.}, x < 0 ? pearl : cyan);
                rodOf(c, tide, coral, flame, 2, 5);
                reel(c, gold);
            }},
        {"5.SandRod", 0,
            [](Canvas& c) {
                form(c, blob({{-8, 28}, {4, 21}, {20, 17}, {32, 22}, {33, 30}, {0, 32}}), sand,
                    {.bulge = 4, .grain = 0.25});
                rodOf(c, gold, red, teal, 4, 5.4);
                reel(c, canyon);
                form(c, blob({{-22, 12}, {-12, 2}, {-9, 6}, {-18, 15}}), teal, {.bulge = 2});
            }},
        {"0.RustyPick", -45,
            [](Canvas& c) {
                pick(c, mix(canyon, leather, 0.3), mix(timber, flagstone, 0.35), flagstone, 0);
                for (Point p : {Point(21, -11), Point(24, 4), Point(20, 15)})
                    c.p.fillPath(disc(p, 2, 1.5), fade(leather, 0.8));
            }},
        {"1.IronPick", -45, [](Canvas& c) { pick(c, iron1, timber, leather); }},
        {"2.FrostPick", -45,
            [](Canvas& c) {
                pick(c, frost, mix(timber, slate, 0.4), blue, 1);
                // Two icicles hang from the head toward the grip, narrowing from 4 to 0.6.
                for (double y : {-17., 17.}) form(c, limb({{20, y}, {12, y}}, {4, 0.6}), ice, {.bulge = 2, .gloss = 1});
            }},
        {"3.BrassPick", -45,
            [](Canvas& c) {
                pick(c, brass, mix(timber, obsidian, 0.35), wine);
                gear(c, {25, 0}, 7, old);
            }},
        {"4.CoralPick", -45,
            [](Canvas& c) {
                pick(c, coral, tide, cream, 0.4);
                for (const auto& [a, b] : {std::pair{Point(21, -14), Point(30, -20)}, {Point(20, 16), Point(30, 20)},
                         {Point(25, -6), Point(34, -8)}}) {
                    form(c, limb({a, b}, {5, 4}), coral, {.bulge = 2});
                }
                gem(c, {25, 0}, 4, pearl);
            }},
        {"5.SunPick", -45,
            [](Canvas& c) {
                pick(c, gold, red, cream, 0.9);
                gem(c, {25, 0}, 5, fire);
                // Three rays on each half of the head, mirrored by the sign of y. Each step moves
                // 2 back and 5 outward to follow the bow: for i 2 and y 1 the ray runs from (18,
                // 22) to (28, 26).
                for (double y : {-1., 1.})
                    for (int i = 0; i < 3; ++i)
                        spike(c, {22. - i * 2, y * (12. + i * 5)}, {32. - i * 2, y * (16. + i * 5)}, 4, fire);
            }},
        {"0.BluntHatchet", -45,
            [](Canvas& c) {
                hatchet(
                    c, {5, -14}, {25, -15}, 3, mix(iron, canyon, 0.3), mix(timber, flagstone, 0.35), flagstone, 0.1);
                // The dark nicks must come after the head to break up its pale edge. That edge
                // peaks at y -16 here, so discs at -15.5 with radius 2 cut across it.
                for (double x : {9., 15., 21.}) c.p.fillPath(disc({x, -15.5}, 2), mix(iron, ink, 0.4));
            }},
        {"1.WoodmansAxe", -45,
            [](Canvas& c) {
                hatchet(c, {1, -19}, {29, -17}, 9, iron1, timber, leather);
            }},
        {"2.PineFeller", -45,
            [](Canvas& c) {
                hatchet(c, {-5, -18}, {31, -21}, 10, frost, mix(timber, slate, 0.35), blue, 1);
                // Three tiers climb the neck, each 4 higher and 2 narrower than the last: the
                // first spans x 12 to 20, the third 14 to 18. Later tiers overlap earlier ones,
                // which gives the outline of a tree.
                for (int i = 0; i < 3; ++i)
                    form(c,
                        tufts({{16, -6. - i * 4}, {20. - i, -1. - i * 4}, {16, -3. - i * 4}, {12. + i, -1. - i * 4}}),
                        pine, {.bulge = 2, .line = 0.5});
            }},
        {"3.RafterAxe", -45,
            [](Canvas& c) {
                hatchet(c, {5, -24}, {28, -24}, 2, old, mix(timber, obsidian, 0.35), wine);
                for (double y : {-6., -13.}) gem(c, {16, y}, 2, brass);
                // The collar's top runs from x 11 to 23 at y 3, matching the base of the head from
                // hatchet, so move them together.
                form(c, poly({{11, 3}, {23, 3}, {21, 13}, {13, 13}}), old, {.bulge = 3, .gloss = 0.6});
            }},
        {"4.MastCutter", -45,
            [](Canvas& c) {
                hatchet(c, {-8, -14}, {36, -24}, 12, tide, plank, coral, 0.8);
                gem(c, {16, -7}, 3.4, pearl);
                form(c, limb({{-14, 2}, {-18, 12}, {-27, 9}}, {3, 3, 2}), cream, {.bulge = 2});
            }},
        {"5.PetrifiedAxe", -45,
            [](Canvas& c) {
                // The angular stone head does not fit the curved outline of hatchet, so the steps
                // are repeated here in the same order: haft, head, markings, then grip.
                stick(c, -26, 24, mix(canyon, flagstone, 0.4), 6);
                form(c, poly({{8, 2}, {0, -14}, {8, -25}, {27, -23}, {31, -10}, {24, 2}}), mix(canyon, flagstone, 0.3),
                    {.bulge = 6, .grain = 0.3});
                for (double r : {5., 10., 15.})
                    c.p.strokePath(
                        [&] {
                            Path p;
                            // Moves to the start of the arc without drawing; otherwise arcTo would
                            // add a straight line from the path's origin. The ovals share the
                            // centre (16, -14), and the sweep from 20 through 150 degrees keeps to
                            // their upper halves.
                            p.arcMoveTo(16 - r, -14 - r * 0.7, 2 * r, r * 1.4, 20);
                            p.arcTo(16 - r, -14 - r * 0.7, 2 * r, r * 1.4, 20, 150);
                            return p;
                        }(),
                        QPen(fade(leather, 0.6), 1.6));
                gem(c, {16, -10}, 3, flame);
                grip(c, -22, -10, gold);
            }},
        {"0.ButterKnife", -45,
            [](Canvas& c) {
                knife(c, {{-3, -2.6}, {14, -4.6}, {26, -4}, {29, 0}, {25, 4}, {-3, 3}}, steel, cream, 0.7);
                form(c, blob({{15, -7}, {24, -8}, {28, -2}, {20, 0}, {14, -2}}), flame, {.bulge = 4});
            }},
        {"1.TannersKnife", -45,
            [](Canvas& c) {
                knife(c, {{-3, -3}, {10, -6}, {24, -6}, {31, -1}, {18, 5}, {-3, 4}}, iron1, timber);
                gem(c, {-7, 0}, 1.8, copper);
                gem(c, {-18, 0.6}, 1.8, copper);
            }},
        {"2.FurriersKnife", -45,
            [](Canvas& c) {
                knife(c, {{-3, -3}, {8, -3}, {18, -9}, {29, -6}, {30, 4}, {17, 8}, {-3, 4}}, frost, wolfgrey, 1);
                // Discs 9.2 wide at steps of 7 overlap, so the fur covers the handle without gaps.
                for (double x : {-21., -14., -7.}) form(c, disc({x, 0.6}, 4.6, 4), snow, {.bulge = 3, .line = 0.5});
            }},
        {"3.WardensScalpel", -45,
            [](Canvas& c) {
                knife(c, {{-3, -1.6}, {10, -2}, {14, -5}, {31, 2}, {14, 3.4}, {-3, 1.8}}, steel, old, 1);
                // Narrower than the handle knife has just drawn, so a rim of that handle still
                // shows on both sides.
                form(c, limb({{-24, 1}, {-2, 0}}, {4.4, 4.4}), brass, {.bulge = 2, .gloss = 0.8});
                ring(c, {-28, 1}, 4, 4, 2.4, brass);
            }},
        {"4.OysterKnife", -45,
            [](Canvas& c) {
                knife(c, {{-3, -4}, {10, -7}, {20, -5}, {26, 0}, {20, 5}, {10, 7}, {-3, 4}}, tide, coral, 0.8);
                // Covers the joint between blade and handle, so it has to follow the knife call.
                form(c, disc({-3, 0}, 6, 9), pearl, {.bulge = 4, .gloss = 0.7});
                gem(c, {-25, 1}, 4, pearl);
            }},
        {"5.ManticoreKnife", -45,
            [](Canvas& c) {
                knife(c, {{-3, -3}, {8, -9}, {22, -11}, {33, -3}, {22, -4}, {13, 1}, {-3, 4}}, purple, canyon, 0.8);
                for (double x : {-20., -14., -8.}) spike(c, {x, -3}, {x - 4, -11}, 5, gold);
                gem(c, {-1, 0}, 3.6, gold);
            }},
        // Ammunition: three of a kind, tied together.
        {"1.WoodenArrows", -45,
            [](Canvas& c) {
                sheaf(
                    c, timber,
                    [&](Point p) {
                        form(c, poly({p + Point(0, -4), p + Point(9, 0), p + Point(0, 4)}), iron1,
                            {.bulge = 2, .gloss = 0.6});
                    },
                    [&](Point p) {
                        // Ending on p itself cuts a notch into the back of the feathers: the
                        // corners reach 4 behind the shaft's end and the notch meets it.
                        form(c,
                            poly({p + Point(-4, -4), p + Point(7, -4), p + Point(10, 0), p + Point(7, 4),
                                p + Point(-4, 4), p}),
                            ochre, {.bulge = 2});
                    });
            }},
        {"1.WoodenBolts", -45,
            [](Canvas& c) {
                sheaf(
                    c, timber,
                    [&](Point p) {
                        form(c, limb({p, p + Point(5, 0)}, {7, 6}), timber, {.bulge = 3});
                    },
                    [&](Point p) { form(c, box(p.x(), -3, 7, 6, 1), leather, {.bulge = 2}); }, 38);
            }},
        {"2.GooseArrows", -45,
            [](Canvas& c) {
                sheaf(
                    c, mix(timber, slate, 0.4),
                    [&](Point p) {
                        form(c, poly({p + Point(0, -4), p + Point(10, 0), p + Point(0, 4)}), frost,
                            {.bulge = 2, .gloss = 0.9});
                    },
                    [&](Point p) {
                        form(c,
                            tufts({p + Point(-6, -1), p + Point(0, -7), p + Point(13, -6), p + Point(15, 0),
                                p + Point(13, 6), p + Point(0, 7), p + Point(-6, 1)}),
                            white, {.bulge = 3});
                    });
            }},
        {"2.IceBolts", -45,
            [](Canvas& c) {
                sheaf(
                    c, frost,
                    [&](Point p) {
                        // The point starts 12 behind the shaft's end and covers it. With a length
                        // of 40 the shaft stops at 14 and the head runs from 2 to 25.
                        form(c, poly({p + Point(-12, -5), p + Point(11, 0), p + Point(-12, 5)}), frost,
                            {.bulge = 3, .gloss = 1});
                    },
                    [&](Point p) { form(c, box(p.x(), -3.6, 6, 7.2, 1), steel, {.bulge = 2, .gloss = 0.8}); }, 40);
            }},
        {"3.LetterArrows", -45,
            [](Canvas& c) {
                sheaf(
                    c, mix(timber, obsidian, 0.35),
                    [&](Point p) {
                        form(c, poly({p + Point(0, -4), p + Point(10, 0), p + Point(0, 4)}), old,
                            {.bulge = 2, .gloss = 0.8});
                    },
                    [&](Point p) {
                        form(c, box(p.x(), -5.6, 15, 11, 1), cream, {.bulge = 2});
                        // The two strokes meet at the middle of the box to form an envelope flap,
                        // and the gem then covers that meeting point like a seal.
                        stroke(c, {p + Point(1, -5), p + Point(7.5, 0), p + Point(14, -5)}, slate, 1);
                        gem(c, p + Point(7.5, 0), 2, red);
                    });
            }},
        {"3.NailBolts", -45,
            [](Canvas& c) {
                sheaf(
                    c, old,
                    [&](Point p) {
                        form(c, poly({p + Point(-10, -2.8), p + Point(11, 0), p + Point(-10, 2.8)}), old,
                            {.bulge = 2, .gloss = 0.8});
                    },
                    [&](Point p) {
                        // A short bar across the shaft makes the flat head of the nail.
                        form(c, limb({p + Point(0, -6), p + Point(0, 6)}, {5, 5}), old, {.bulge = 3, .gloss = 0.8});
                    },
                    40);
            }},
        {"4.FlyingFishArrows", -45,
            [](Canvas& c) {
                sheaf(
                    c, tide,
                    [&](Point p) {
                        form(c, blob({p + Point(-8, 0), p + Point(0, -5), p + Point(10, 0), p + Point(0, 5)}),
                            mix(steel, cyan, 0.4), {.bulge = 3, .gloss = 0.9});
                        c.p.fillPath(disc(p + Point(4, -1.4), 1.2), ink);
                    },
                    [&](Point p) {
                        // The sign mirrors one fin about the shaft, giving a matching pair.
                        for (double s : {-1., 1.})
                            form(c, poly({p + Point(8, 0), p + Point(-6, s * 8), p + Point(0, 0)}),
                                mix(cyan, white, 0.3), {.bulge = 2});
                    });
            }},
        {"4.UrchinBolts", -45,
            [](Canvas& c) {
                sheaf(
                    c, tide,
                    [&](Point p) {
                        for (int i = 0; i < 9; ++i) {
                            // Nine spikes are spread evenly, 40 degrees apart. They start at the
                            // centre and reach 10 out, and the disc of radius 5 painted afterwards
                            // hides their inner halves.
                            const double t = i * 2 * M_PI / 9;
                            spike(c, p, p + Point(std::cos(t) * 10, std::sin(t) * 10), 3.4, violet);
                        }
                        form(c, disc(p, 5), violet, {.bulge = 4});
                    },
                    [&](Point p) { form(c, box(p.x(), -3.4, 6, 6.8, 1), coral, {.bulge = 2}); }, 40);
            }},
        {"5.SunbeamArrows", -45,
            [](Canvas& c) {
                sheaf(
                    c, gold,
                    [&](Point p) {
                        form(c, poly({p + Point(-3, -6), p + Point(12, 0), p + Point(-3, 6), p + Point(1, 0)}), flame,
                            {.bulge = 3, .gloss = 0.9});
                    },
                    [&](Point p) {
                        form(c,
                            tufts({p + Point(-5, 0), p + Point(2, -7), p + Point(13, -4), p + Point(15, 0),
                                p + Point(13, 4), p + Point(2, 7)}),
                            red, {.bulge = 3});
                    });
            }},
        {"5.StingerBolts", -45,
            [](Canvas& c) {
                sheaf(
                    c, canyon,
                    [&](Point p) {
                        // The outline is lopsided on purpose of shape: its point ends at y 2, off
                        // the shaft's axis, so it curls to the same side on all three bolts.
                        form(c,
                            blob({p + Point(-8, -5), p + Point(1, -6), p + Point(12, 2), p + Point(3, 2),
                                p + Point(-7, 4)}),
                            purple, {.bulge = 4, .gloss = 0.8});
                    },
                    [&](Point p) { form(c, disc(p + Point(3, 0), 5, 4), gold, {.bulge = 3, .gloss = 0.7}); }, 40);
            }},
    };
}

}  // namespace art
