// Weapons. Copper and wood, ice, the tower's brass, the sea, the sun; and relics of the deep desert, pale or black.
#include "items.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

namespace {

// Takes the outline as points in order around the shape and builds it with poly. curve below has
// the same signature and settings but uses blob, so the choice between the two only changes how
// the same kind of point list becomes an outline. Both suit heads that straddle the x axis or sit
// to one side of it.
void blade(Canvas& c, const Points& edge, QColor metal, double gloss = 0.7) {
    form(c, poly(edge), metal, {.bulge = 4, .gloss = gloss});
}
void curve(Canvas& c, const Points& edge, QColor metal, double gloss = 0.7) {
    form(c, blob(edge), metal, {.bulge = 4, .gloss = gloss});
}
// Draws on the x axis around the origin: the grip runs from -8 to 2, a cross piece stands at x = 3
// to 4.4 reaching half to either side, and a round end sits at -9.5. The cross piece and the end
// come after the grip, so they cover its two ends. Swords that use this start their blade at x = 3
// and call hilt afterwards, so the cross piece also hides the blade's base.
void hilt(Canvas& c, QColor grip, QColor metal, double half = 8) {
    rod(c, {-8, 0}, {2, 0}, 4.2, grip);
    form(c, limb({{3, -half}, {4.4, 0}, {3, half}}, {4, 5, 4}), metal, {.bulge = 3, .gloss = 0.7});
    form(c, disc({-9.5, 0}, 3.2), metal, {.bulge = 3, .gloss = 0.8});
}
// The middle point sits 0.5 off the axis, so the pole is not perfectly straight: from -10 to 32 it
// passes through (11, 0.5). Heads and wraps are placed on y = 0 and drawn afterwards, wide enough
// to hide so small a shift.
void shaft(Canvas& c, double from, double to, QColor wood, double wide = 4.2) {
    form(c, limb({{from, 0}, {(from + to) / 2, 0.5}, {to, 0}}, {wide, wide, wide}), wood,
        {.bulge = 3, .contact = 0.2, .grain = 0.2});
}
// Draws slanted bands 3.4 apart, each leaning 1.4 along x. The bound to limits where a band may
// start, not where it ends: from -7 to 4 gives starts at -7, -3.6, -0.2 and 3.2, and the last band
// reaches 4.6. If from is not below to, nothing is drawn. The height is fixed at 2.4 either side
// of the axis, so it does not follow a thicker shaft.
void wrap(Canvas& c, double from, double to, QColor strap) {
    for (double x = from; x < to; x += 3.4)
        form(c, limb({{x, -2.4}, {x + 1.4, 2.4}}, {2.6, 2.6}), strap, {.bulge = 2, .line = 0.4, .contact = 0.1});
}

// Takes only one half of the bow, from the tip to the middle, and mirrors it in the x axis. half
// must not be empty, wide needs one width per point, and the last point should lie on y = 0,
// because that is where the two halves meet and where the grip is centred.
void bow(Canvas& c, const Points& half, std::vector<double> wide, QColor wood, QColor grip, double gloss = 0) {
    Points all = half;
    // Starts at the last point but one, so the middle point is not doubled. The points (-8,-27),
    // (1,-17), (3,0) gain (1,17) and (-8,27), and the widths 2.6, 5, 5.4 gain 5 and 2.6. Casting
    // the size to int first lets the start go negative for a single point, so the loop is skipped
    // instead of wrapping to a huge index.
    for (int i = int(half.size()) - 2; i >= 0; --i) all.push_back({half[size_t(i)].x(), -half[size_t(i)].y()});
    std::vector<double> widths = wide;
    for (int i = int(wide.size()) - 2; i >= 0; --i) widths.push_back(wide[size_t(i)]);
    // The string joins the two tips in a straight line at the tip's own x. It is drawn first so
    // that the limbs cover its ends.
    stroke(c, {half[0], {half[0].x(), -half[0].y()}}, cream, 1.1);
    form(c, limb(all, widths), wood, {.bulge = 4, .gloss = gloss});
    // The grip is one unit wider than the limb at its middle, so it wraps over the wood whatever
    // width the caller gave there.
    form(
        c, limb({{half.back().x(), -5}, {half.back().x(), 5}}, {wide.back() + 1, wide.back() + 1}), grip, {.bulge = 3});
}

// Draws a whole crossbow pointing along +x, to which the callers add their decoration on top. span
// sets how far the arms reach to either side; the stock and the small piece below it stay the same
// size.
void crossbow(Canvas& c, QColor stock, QColor metal, double span = 17) {
    // The two string halves meet at (6, 0), forming a V as if drawn back. They start one unit
    // inside the arm ends, at 17 against 18 for the default span, and are painted first, so the
    // arms hide the outer ends and the stock hides the meeting point.
    stroke(c, {{22, -span}, {6, 0}}, cream, 1.1);
    stroke(c, {{22, span}, {6, 0}}, cream, 1.1);
    form(c,
        limb(
            {{20, -span - 1}, {28, -span * 0.5}, {30, 0}, {28, span * 0.5}, {20, span + 1}}, {2.6, 4.6, 5.4, 4.6, 2.6}),
        metal, {.bulge = 3, .gloss = 0.7});
    // The stock reaches x = 31, just past the middle of the arms at x = 30, so it must follow them
    // to cover the place where they cross.
    form(c, blob({{-14, -1}, {-12, 7}, {-4, 4}, {10, 3.4}, {31, 3}, {31, -3}, {6, -3.4}, {-6, -4}}), stock,
        {.bulge = 4, .grain = 0.2});
    form(c, limb({{2, 4}, {4, 8.4}}, {2.6, 2}), metal, {.bulge = 2});
}

}  // namespace

// Builds the list afresh on each call and returns it by value. An entry holds a name, the number
// -45, a drawing function and a Grip value. The drawing functions capture nothing, so they stay
// usable after this function returns, and nothing is painted until one is called. They share one
// frame: the hand is near the origin, the working end points along +x, and y grows downwards as
// usual in Qt. Within a function, order is depth, since later shapes cover earlier ones. Bows and
// crossbows take Grip::Bow, the rest Grip::Blade.
std::vector<Item> weapons() {
    return {
        // Swords
        {"1.ShortSword", -45,
            [](Canvas& c) {
                blade(c, {{3, -4}, {29, -4.4}, {37, 0}, {29, 4.4}, {3, 4}}, mix(steel, canyon, 0.12));
                // The line ends at x = 30, short of where the blade begins to narrow to its tip at
                // 37.
                stroke(c, {{6, 0}, {30, 0}}, fade(slate, 0.7), 1.1);
                hilt(c, leather, copper);
            },
            Grip::Blade},
        {"2.SleighSabre", -45,
            [](Canvas& c) {
                // The back edge rises to y = -6 while the tip drops to y = 9, which gives the
                // blade its sweep. The points run along the back to the tip and return along the
                // cutting edge.
                curve(c, {{2, -3}, {18, -6}, {34, -4}, {43, 3}, {41, 9}, {37, 5}, {28, 1}, {12, 1}, {3, 4}}, frost);
                stroke(c, {{6, -1}, {20, -3.4}, {36, 0}}, white, 1.3);
                rod(c, {-8, 0}, {2, 0}, 4.4, red);
                // An outlined curve is made by stroking one path twice: first 4.6 wide in the
                // contour colour, then 2.8 wide in gold, which leaves a rim of 0.9 on either side.
                // QPen's default square caps extend with the width, so the ends get the same rim.
                c.p.strokePath(
                    [] {
                        Path g({3, -7});
                        g.cubicTo({10, -6}, {8, 11}, {-6, 9});
                        g.cubicTo({-12, 8}, {-10, 2}, {-8, 3});
                        return g;
                    }(),
                    QPen(contour(gold), 4.6));
                // This path must keep the same control points as the one above. If only one is
                // changed, the gold slides off its rim.
                c.p.strokePath(
                    [] {
                        Path g({3, -7});
                        g.cubicTo({10, -6}, {8, 11}, {-6, 9});
                        g.cubicTo({-12, 8}, {-10, 2}, {-8, 3});
                        return g;
                    }(),
                    QPen(gold, 2.8));
            },
            Grip::Blade},
        {"3.WardensOath", -45,
            [](Canvas& c) {
                blade(c, {{3, -6}, {36, -6.4}, {39, -2}, {45, 0}, {39, 2}, {36, 6.4}, {3, 6}}, old);
                // The dark strip spans x = 6 to 33 and must precede the marks below, which are
                // drawn inside it.
                form(c, limb({{6, 0}, {33, 0}}, {4, 4}), mix(obsidian, ink, 0.3),
                    {.bulge = 2, .line = 0.3, .contact = 0});
                // Seven slanted marks start at x = 8, 11 and so on to 26, the last ending at 27,
                // one short of the scratches that begin at 28. The literals 8. and 9. keep the
                // sums in double; a plain int variable would be a narrowing error inside the
                // braces.
                for (int i = 0; i < 7; ++i) stroke(c, {{8. + i * 3, -1.2}, {9. + i * 3, 1.2}}, flame, 1.1);
                // Three scratches that draw together: d shifts the start fully but the end by
                // half, so they are 1.5 apart at x = 28 and 0.75 apart at x = 33.
                for (double d : {-1.5, 0., 1.5}) stroke(c, {{28, -2 + d}, {33, 2 + d * 0.5}}, steel, 0.9);
                hilt(c, violet, brass, 11);
                // This squared end piece sits over the round one that hilt places at -9.5, so it
                // has to come after the hilt call.
                form(c, box(-12, -3.4, 5, 6.8, 1), brass, {.bulge = 2, .gloss = 0.7});
            },
            Grip::Blade},
        {"4.Tidecutter", -45,
            [](Canvas& c) {
                curve(c,
                    {{3, -4}, {10, -6.5}, {18, -4}, {26, -7}, {34, -4}, {45, -2}, {38, 4}, {30, 3}, {22, 6.5},
                        {13, 3.4}, {3, 5}},
                    tide, 0.9);
                // This stroke and the next share the point (26, -2), so they read as one long
                // wave. Move that point in both or the line breaks.
                stroke(c, {{6, -1}, {16, 1}, {26, -2}}, white, 1.4);
                stroke(c, {{26, -2}, {33, 0}, {41, -1}}, white, 1.4);
                rod(c, {-8, 0}, {2, 0}, 4.2, blue);
                // The guard is symmetrical about the axis and bends forward at its ends, reaching
                // 12 to either side. It follows the blade and the grip so that it covers the joint
                // between them.
                form(c, blob({{1, -9}, {7, -12}, {9, -5}, {6, 0}, {9, 5}, {7, 12}, {1, 9}, {3, 0}}), pearl,
                    {.bulge = 4, .gloss = 0.6});
                gem(c, {-10, 0}, 4.2, pearl);
            },
            Grip::Blade},
        {"5.Noon", -45,
            [](Canvas& c) {
                // Seven rays fan out backwards, centred on the angle pi and 0.46 radians apart, so
                // they cover about 79 degrees to either side. The middle one, i = 3, runs from
                // (-1, 0) to (-9, 0) and ends up beneath the grip. No ray reaches past x = 4,
                // which keeps the blade's side clear.
                for (int i = 0; i < 7; ++i) {
                    const double t = (i - 3) * 0.46 + M_PI;
                    // The base lies 5 from the centre, inside the disc of radius 7 drawn later, so
                    // the disc hides where the rays begin. The tips lie on an ellipse, 13 along
                    // the blade and 15 across it.
                    spike(c, {4 + std::cos(t) * 5, std::sin(t) * 5}, {4 + std::cos(t) * 13, std::sin(t) * 15}, 5, fire);
                }
                blade(c,
                    {{4, -5}, {15, -3.6}, {21, -6.4}, {28, -3.4}, {34, -5.4}, {47, 0}, {34, 5.4}, {28, 3.4}, {21, 6.4},
                        {15, 3.6}, {4, 5}},
                    flame, 0.8);
                blade(c, {{7, -1.4}, {38, -0.6}, {38, 0.6}, {7, 1.4}}, white, 0);
                rod(c, {-9, 0}, {2, 0}, 4.4, red);
                // Drawn after the rays, the blade and the grip, because this disc covers the inner
                // ends of all three.
                form(c, disc({4, 0}, 7), gold, {.bulge = 6, .gloss = 0.9});
                gem(c, {4, 0}, 3.2, fire);
                gem(c, {-10, 0}, 3.6, gold);
            },
            Grip::Blade},
        {"5.Nameless", -45,
            [](Canvas& c) {
                // The outline has a nick in either edge: the upper one dips to y = -2.4 at x = 16
                // and the lower one to y = 2 at x = 24. Straight sides keep them sharp.
                blade(c,
                    {{2, -4.4}, {14, -5}, {16, -2.4}, {20, -5}, {37, -4}, {47, 0}, {37, 4}, {26, 4.6}, {24, 2}, {19, 5},
                        {2, 4.4}},
                    pale, 0.5);
                for (double x : {9., 22., 31.}) stroke(c, {{x, -2.4}, {x + 3, 2.4}}, fade(slate, 0.55), 1.2);
                rod(c, {-9, 0}, {2, 0}, 4.6, black);
                rod(c, {2.6, -6}, {2.6, 6}, 4, black);
                // The ring is stroked, not filled, so its middle stays open. Pens of 3.4 and 1.8
                // on the same circle leave a rim of 0.8 on both the outside and the inside.
                c.p.strokePath(disc({-11, 0}, 2.8), QPen(contour(pale), 3.4));
                c.p.strokePath(disc({-11, 0}, 2.8), QPen(pale, 1.8));
            },
            Grip::Blade},
        // Axes
        {"1.SmallAxe", -45,
            [](Canvas& c) {
                // The shaft goes first, here and on the other axes, so that the head lies across
                // it and the wrap lies over it.
                shaft(c, -10, 32, timber);
                curve(c, {{20, -2}, {18, -14}, {26, -17}, {35, -13}, {31, -6}, {31, 2}, {21, 2}},
                    mix(steel, canyon, 0.12));
                wrap(c, -7, 4, leather);
            },
            Grip::Blade},
        {"2.IceSplitter", -45,
            [](Canvas& c) {
                shaft(c, -11, 35, mix(timber, slate, 0.4));
                curve(c,
                    {{21, -2}, {14, -11}, {4, -15}, {10, -24}, {26, -27}, {42, -23}, {47, -13}, {38, -11}, {33, -2}},
                    frost, 1);
                blade(c, {{22, 2}, {27, 19}, {32, 2}}, frost, 1);
                stroke(c, {{9, -17}, {26, -21}, {42, -16}}, white, 1.6);
                wrap(c, -7, 5, blue);
                // The collar spans x = 19 to 34 and covers the gap between the big head, which
                // stops at y = -2, and the lower spike, which starts at y = 2. It also hides the
                // straight base of both.
                form(c, box(19, -3.4, 15, 6.8, 1), steel, {.bulge = 2, .gloss = 0.8});
            },
            Grip::Blade},
        {"3.Gatebreaker", -45,
            [](Canvas& c) {
                shaft(c, -12, 36, mix(timber, obsidian, 0.35), 5);
                // This block ends at y = -1 and the lower one starts at y = 1, so a strip of shaft
                // 2 wide shows between them. The steel edge that follows overlaps the top of this
                // block and flares from 18 wide to 26.
                form(c, box(18, -18, 18, 17, 2), old, {.bulge = 5, .gloss = 0.6});
                blade(c, {{18, -17}, {14, -24}, {40, -24}, {36, -17}}, steel);
                form(c, box(20, 1, 14, 10, 2), old, {.bulge = 4, .gloss = 0.6});
                for (Point p : {Point(22, -13), Point(32, -13), Point(22, -6), Point(32, -6)}) gem(c, p, 1.9, brass);
                wrap(c, -8, 6, wine);
                // The ring is centred one unit beyond the end of the shaft at -12, so it overlaps
                // the wood and looks fixed to it.
                c.p.strokePath(disc({-13, 0}, 3.6), QPen(contour(brass), 4));
                c.p.strokePath(disc({-13, 0}, 3.6), QPen(brass, 2.2));
            },
            Grip::Blade},
        {"4.AnchorsDaughter", -45,
            [](Canvas& c) {
                shaft(c, -12, 34, tide, 4.8);
                // One curved limb makes the whole head, thickest on the axis and thinning to 4 at
                // its ends. The two spikes below start at x = 25, y = 19 to either side, within
                // those ends, and point back towards the hand.
                form(c, limb({{23, -22}, {33, -15}, {36, 0}, {33, 15}, {23, 22}}, {4, 8, 9, 8, 4}), tide,
                    {.bulge = 4, .gloss = 0.8});
                spike(c, {25, -19}, {15, -25}, 9, tide);
                spike(c, {25, 19}, {15, 25}, 9, tide);
                rod(c, {14, -8}, {14, 8}, 4.4, coral, 0.4);
                wrap(c, -8, 5, cream);
                c.p.strokePath(disc({-13, 0}, 4), QPen(contour(coral), 4.6));
                c.p.strokePath(disc({-13, 0}, 4), QPen(coral, 2.8));
                gem(c, {35, 0}, 3, pearl);
            },
            Grip::Blade},
        {"5.CanyonMaker", -45,
            [](Canvas& c) {
                shaft(c, -13, 38, leather, 4.8);
                // s mirrors the head in the x axis, so both sides share one set of points. The
                // colour depends on s: the side with negative y is plain gold and the other is
                // mixed with canyon.
                for (double s : {-1., 1.}) {
                    curve(c,
                        {{17, s * 2}, {11, s * 16}, {15, s * 24}, {27, s * 21}, {41, s * 24}, {43, s * 14},
                            {37, s * 2}},
                        s < 0 ? gold : mix(gold, canyon, 0.35), 0.8);
                    // Each band bows outwards by 1.4 and grows longer with r, following the flare
                    // of the head. For r = 7 and s = -1 it runs (17.3, -7), (27, -8.4), (38.7,
                    // -7).
                    for (double r : {7., 12., 17.})
                        stroke(c, {{18 - r * 0.1, s * r}, {27, s * (r + 1.4)}, {38 + r * 0.1, s * r}},
                            fade(canyon, 0.9), 2);
                }
                // The inner edges of the two halves stop at y = 2 on either side of the axis; this
                // disc covers the middle of that seam.
                form(c, disc({27, 0}, 6), red, {.bulge = 5, .gloss = 0.8});
                wrap(c, -9, 6, red);
            },
            Grip::Blade},
        {"5.KingsRegret", -45,
            [](Canvas& c) {
                shaft(c, -13, 38, black, 5);
                // The top edge rises to four points, the outer two at y = -18 and the inner two at
                // y = -25, with dips between them like a crown. The gold line below crosses under
                // the dips.
                blade(c,
                    {{18, -2}, {12, -18}, {18, -14}, {21, -25}, {27, -16}, {34, -25}, {36, -14}, {43, -18}, {37, -2}},
                    black, 0.9);
                stroke(c, {{15, -15}, {27, -10}, {40, -15}}, gold, 2);
                blade(c, {{22, 2}, {27, 15}, {33, 2}}, gold, 0.9);
                gem(c, {27, -4}, 3.8, red);
                wrap(c, -9, 6, gold);
            },
            Grip::Blade},
        // Spears
        {"1.Spear", -45,
            [](Canvas& c) {
                // The shaft of a spear starts far behind the origin, at -34 here, so the hand
                // holds it near the middle, where the wrap from -5 to 5 sits.
                shaft(c, -34, 32, timber, 3.8);
                blade(c, {{29, 0}, {33, -5}, {47, 0}, {33, 5}}, mix(steel, canyon, 0.12));
                // The neck binding gives two bands, at 25 and 28.4. It follows the blade so that
                // the second band overlaps the blade's base at x = 29.
                wrap(c, 25, 31, leather);
                wrap(c, -5, 5, leather);
            },
            Grip::Blade},
        {"2.IciclePike", -45,
            [](Canvas& c) {
                shaft(c, -34, 28, mix(timber, slate, 0.5), 3.8);
                blade(c, {{24, -5}, {34, -3.6}, {51, 0}, {34, 3.6}, {24, 5}, {28, 0}}, frost, 1);
                spike(c, {27, -3}, {20, -11}, 5, frost);
                spike(c, {27, 3}, {20, 11}, 5, frost);
                // The snow lump comes after the blade and the two side spikes because it hides
                // their bases, including the notch cut into the blade's back at (28, 0).
                form(c, disc({25, 0}, 5, 5.6), snow, {.bulge = 4, .grain = 0.1});
                wrap(c, -5, 5, blue);
            },
            Grip::Blade},
        {"3.Stairguard", -45,
            [](Canvas& c) {
                shaft(c, -34, 32, mix(timber, obsidian, 0.35), 3.8);
                blade(c, {{31, -3}, {48, 0}, {31, 3}}, steel);
                blade(c, {{20, -2}, {18, -13}, {27, -15}, {35, -10}, {30, -2}}, old);
                spike(c, {25, 2}, {25, 13}, 7, old);
                // Four bands, placed so that they stay clear of the hand wrap between -5 and 5 and
                // of the head, which starts at x = 18 and nearly meets the last one.
                for (double x : {-24., -16., 10., 17.})
                    form(c, limb({{x, -2.6}, {x + 2, 2.6}}, {3, 3}), brass, {.bulge = 2, .gloss = 0.6});
                wrap(c, -5, 5, wine);
            },
            Grip::Blade},
        {"4.Narwhal", -45,
            [](Canvas& c) {
                shaft(c, -34, 10, tide, 4.2);
                // The horn narrows from 5 to 0.6 either side of the axis between x = 8 and 50. It
                // overlaps the shaft, which ends at 10, and the coral collar drawn later covers
                // that joint.
                form(c, poly({{8, -5}, {50, -0.6}, {50, 0.6}, {8, 5}}), cream, {.bulge = 4, .gloss = 0.3});
                // The grooves shrink with the horn: at x = 11 one runs from y = -3.52 to 3.12, and
                // at x = 41, the last, from -1.12 to 0.72. The factor 0.08 keeps them inside the
                // outline, so it has to be changed together with the taper.
                for (double x = 11; x < 46; x += 5)
                    stroke(c, {{x, -4.4 + x * 0.08}, {x + 3.4, 4 - x * 0.08}}, fade(ochre, 0.8), 1.4);
                form(c, limb({{8, -6}, {9, 6}}, {5, 5}), coral, {.bulge = 3});
                gem(c, {8.5, 0}, 3, pearl);
                wrap(c, -5, 3, blue);
            },
            Grip::Blade},
        {"5.Mirage", -45,
            [](Canvas& c) {
                shaft(c, -34, 26, red, 3.8);
                blade(c, {{24, 0}, {30, -8}, {36, -2.4}, {52, 0}, {36, 2.4}, {30, 8}}, gold, 0.9);
                // These lines stand clear of the blade on both sides and close in towards its tip,
                // from 9 off the axis to 4, like an echo of its outline.
                for (double s : {-1., 1.})
                    stroke(c, {{34, s * 9}, {42, s * 6}, {50, s * 4}}, mix(cyan, white, 0.4), 1.9);
                gem(c, {29, 0}, 3.2, cyan);
                wrap(c, -5, 5, cream);
                form(c, tufts({{21, -2}, {12, -9}, {15, -2}, {10, 4}, {21, 2}}), teal, {.bulge = 3});
            },
            Grip::Blade},
        {"5.Horizon", -45,
            [](Canvas& c) {
                shaft(c, -36, 32, black, 3.6);
                blade(c, {{30, -2.4}, {56, 0}, {30, 2.4}}, pale, 0.6);
                // Half a disc with its flat side at x = 26 and its round side towards the tip. It
                // hides the base of the blade, so it is drawn after it.
                form(c,
                    [] {
                        Path p({26, -13});
                        // Qt measures arc angles anticlockwise from three o'clock, so 90 is the
                        // top of the circle, exactly the starting point (26, -13), and no joining
                        // line appears. The sweep of -180 goes clockwise through (39, 0) to (26,
                        // 13), and closing the path adds the flat side.
                        p.arcTo(QRectF(13, -13, 26, 26), 90, -180);
                        p.closeSubpath();
                        return p;
                    }(),
                    fire, {.bulge = 6, .gloss = 0.5});
                // The bar lies along the flat side and extends 2 beyond it at either end. As with
                // the rings, a wider contour stroke goes under the coloured one.
                stroke(c, {{26, -15}, {26, 15}}, contour(pale), 4.4);
                stroke(c, {{26, -15}, {26, 15}}, pale, 2.4);
                wrap(c, -5, 5, gold);
            },
            Grip::Blade},
        // Maces
        {"1.Mace", -45,
            [](Canvas& c) {
                shaft(c, -10, 28, timber, 4.8);
                // Three flanges meet near the axis at both ends and spread in between. For y = 7
                // the inner end is at 2.8 and the outer at 3.5, while the middle swells out to
                // 13.5; for y = 0 the flange is a plain lens from -3 to 3.
                for (double y : {-7., 0., 7.})
                    curve(c,
                        {{21, y * 0.4}, {25, y * 1.5 - 3}, {35, y * 1.5 - 2}, {39, y * 0.5}, {35, y * 1.5 + 2},
                            {25, y * 1.5 + 3}},
                        mix(steel, canyon, 0.15));
                wrap(c, -7, 5, leather);
                gem(c, {-11, 0}, 3.2, copper);
            },
            Grip::Blade},
        {"2.Snowbell", -45,
            [](Canvas& c) {
                shaft(c, -11, 24, mix(timber, slate, 0.4), 4.6);
                form(c, blob({{20, -5}, {24, -8}, {33, -11}, {40, -15}, {42, 0}, {40, 15}, {33, 11}, {24, 8}, {20, 5}}),
                    frost, {.bulge = 9, .gloss = 1});
                // Centred just past the mouth of the bell at x = 42 and drawn after it, so that
                // the clapper shows at the opening.
                form(c, disc({43, 0}, 4), steel, {.bulge = 3, .gloss = 0.9});
                form(c, blob({{19, -6}, {27, -9}, {29, -2}, {27, 5}, {24, 9}, {19, 6}}), snow,
                    {.bulge = 4, .grain = 0.1});
                wrap(c, -7, 5, blue);
                gem(c, {-12, 0}, 3.2, steel);
            },
            Grip::Blade},
        {"3.NinthClapper", -45,
            [](Canvas& c) {
                // The handle thickens from 4 to 8 towards the ball, so it is a limb of its own;
                // shaft has one width throughout.
                form(c, limb({{-10, 0}, {14, 0}, {28, 0}}, {4, 5, 8}), old, {.bulge = 4, .gloss = 0.6});
                form(c, disc({34, 0}, 11.5), old, {.bulge = 10, .gloss = 0.9});
                form(c, limb({{32, -11}, {36, 0}, {32, 11}}, {3, 3, 3}), brass, {.bulge = 2, .gloss = 0.6});
                // The base lies at x = 44, inside the ball's edge at 45.5, so no gap opens between
                // them.
                spike(c, {44, 0}, {51, 0}, 8, old);
                c.p.strokePath(disc({-14, 0}, 5), QPen(contour(old), 5));
                c.p.strokePath(disc({-14, 0}, 5), QPen(old, 3));
                wrap(c, -7, 5, wine);
            },
            Grip::Blade},
        {"4.PearlKnocker", -45,
            [](Canvas& c) {
                shaft(c, -11, 24, tide, 4.6);
                form(c, blob({{20, -6}, {26, -12}, {37, -12}, {34, -4}, {35, 4}, {37, 12}, {26, 12}, {20, 6}}), tide,
                    {.bulge = 6, .gloss = 0.7});
                form(c, disc({36, 0}, 10.5), pearl, {.bulge = 10, .gloss = 0.9});
                // The gold fingers are drawn over the pearl, while their setting lies under it,
                // which makes the pearl look held. Each finger widens and then hooks inwards: from
                // y = -10 it goes to -11 and back to -8.
                for (double y : {-10., -3.4, 3.4, 10.})
                    form(c, limb({{27, y}, {35, y * 1.1}, {39, y * 0.8}}, {4, 4, 3}), gold, {.bulge = 2, .gloss = 0.7});
                wrap(c, -7, 5, coral);
                gem(c, {-12, 0}, 3.4, pearl);
            },
            Grip::Blade},
        {"5.SleepingSun", -45,
            [](Canvas& c) {
                shaft(c, -11, 24, red, 4.6);
                // Ten rays, 36 degrees apart. They start 10 from the centre, beneath the disc of
                // radius 12 that follows, and end at 19.
                for (int i = 0; i < 10; ++i) {
                    const double t = i * M_PI / 5;
                    spike(c, {35 + std::cos(t) * 10, std::sin(t) * 10}, {35 + std::cos(t) * 19, std::sin(t) * 19}, 7,
                        fire);
                }
                form(c, disc({35, 0}, 12), gold, {.bulge = 10, .gloss = 0.6});
                // The face is drawn in its own frame, with the origin at the disc's centre. The
                // turn of 45 is the opposite of the entry's -45, so the features are not laid out
                // along the weapon. The restore must come before wrap and gem, which expect the
                // frame of the handle.
                c.p.save();
                c.p.translate(35, 0);
                c.p.rotate(45);
                // The middle point of each eye is lower than its ends, since y grows downwards,
                // which gives a closed lid.
                for (double x : {-4.4, 4.4}) stroke(c, {{x - 2.6, -1.6}, {x, 0.6}, {x + 2.6, -1.6}}, leather, 1.5);
                stroke(c, {{-2.4, 4.4}, {0, 5.8}, {2.4, 4.4}}, leather, 1.4);
                c.p.restore();
                wrap(c, -7, 5, gold);
                gem(c, {-12, 0}, 3.2, gold);
            },
            Grip::Blade},
        {"5.CaravanBell", -45,
            [](Canvas& c) {
                shaft(c, -11, 24, black, 4.6);
                form(c, blob({{20, -4}, {23, -9}, {35, -12}, {43, -17}, {45, 0}, {43, 17}, {35, 12}, {23, 9}, {20, 4}}),
                    brass, {.bulge = 9, .gloss = 0.9});
                form(c, limb({{41, -16}, {44, 0}, {41, 16}}, {4, 4, 4}), gold, {.bulge = 2, .gloss = 0.9});
                // The diamonds are 6 apart and 5.2 high, leaving 0.8 of brass between neighbours.
                for (double y : {-6., 0., 6.})
                    form(c, poly({{29, y - 2.6}, {32, y}, {29, y + 2.6}, {26, y}}), teal, {.bulge = 2, .line = 0.5});
                form(c, disc({47, 0}, 4), black, {.bulge = 3, .gloss = 0.9});
                form(c, tufts({{-10, -2}, {-21, -6}, {-19, 0}, {-23, 5}, {-10, 2}}), red, {.bulge = 3});
                wrap(c, -7, 5, red);
            },
            Grip::Blade},
        // Bows
        {"1.ShortBow", -45,
            [](Canvas& c) {
                bow(c, {{-8, -27}, {1, -17}, {3, 0}}, {2.6, 5, 5.4}, timber, leather);
            },
            Grip::Bow},
        {"2.WinterAshBow", -45,
            [](Canvas& c) {
                bow(c, {{-9, -30}, {-5, -27}, {2, -16}, {3, 0}}, {2, 3, 5.4, 5.6}, mix(cream, snow, 0.5), blue);
                // One leaf shape is placed by its first point p, and the other corners are offsets
                // from it, so moving p moves the whole leaf.
                for (Point p : {Point(2, -21), Point(5, -13), Point(3, 19)})
                    form(c, blob({p, p + Point(5, -4), p + Point(11, -3), p + Point(6, 2)}), mix(pine, leaf, 0.4),
                        {.bulge = 2, .line = 0.6});
                form(c, limb({{-3, 26}, {-3, 33}}, {3.4, 0.6}), ice, {.bulge = 2, .gloss = 0.9});
            },
            Grip::Bow},
        {"3.Loophole", -45,
            [](Canvas& c) {
                // The tip lies forward of the next point, x = -4 against -9, so the limb curls
                // back behind the string before it swings to the front.
                bow(c, {{-4, -22}, {-9, -20}, {0, -13}, {2, -6}, {2, 0}}, {2.6, 3.4, 6, 6, 6}, old, wine, 0.7);
                for (double y : {-13., 13.})
                    form(c, limb({{-3, y}, {5, y}}, {4, 4}), brass, {.bulge = 2, .gloss = 0.7});
                form(c, box(4, -2.4, 6, 4.8, 1), brass, {.bulge = 2, .gloss = 0.7});
            },
            Grip::Bow},
        {"4.Harpstring", -45,
            [](Canvas& c) {
                // Two further strings in front of the one bow adds at x = -11: at x = -8 from -27
                // to 27 and at x = -5 from -24 to 24. They precede bow so that the limbs are
                // painted over them.
                for (double x : {-3., 0.}) stroke(c, {{x - 5, -24 + x}, {x - 5, 24 - x}}, fade(white, 0.9), 0.8);
                bow(c, {{-11, -26}, {-4, -29}, {4, -21}, {4, -10}, {2, 0}}, {3, 4.4, 5.6, 5, 5.6}, tide, coral, 0.7);
                for (double s : {-1., 1.}) {
                    // The pearls sit at y = 25 on either side, over the string's ends at 26, so
                    // they have to follow bow.
                    form(c, disc({-11, s * 25}, 3.6), pearl, {.bulge = 3, .gloss = 0.9});
                    gem(c, {4, s * 16}, 2.2, pearl);
                }
            },
            Grip::Bow},
        {"5.HawksPatience", -45,
            [](Canvas& c) {
                for (double s : {-1., 1.})
                    for (int i = 0; i < 4; ++i) {
                        // The feathers step outwards and back along the limb: the first is rooted
                        // at (2, 9) and the fourth at (-5.2, 25.8), mirrored by s. They are drawn
                        // before bow, so the limb covers their roots, and i % 2 alternates the two
                        // colours.
                        const Point p(2 - i * 2.4, s * (9. + i * 5.6));
                        form(c, limb({p, p + Point(6, s * 4), p + Point(9 - i, s * 12)}, {6, 6, 1.4}),
                            i % 2 ? cream : mix(leather, ochre, 0.5), {.bulge = 3, .line = 0.6, .contact = 0.2});
                    }
                bow(c, {{-10, -31}, {-2, -24}, {2, -11}, {2, 0}}, {2, 5, 5.4, 5.8}, mix(gold, ochre, 0.35), red, 0.4);
                gem(c, {5, 0}, 2.6, fire);
            },
            Grip::Bow},
        {"5.LongWayHome", -45,
            [](Canvas& c) {
                bow(c, {{-11, -36}, {-2, -27}, {3, -12}, {3, 0}}, {1.8, 4, 5, 5.4}, black, gold, 0.5);
                // The lights step in x to keep near the curving limb: 2.8 for those at y = 15 and
                // 0.4 for those at y = 26, on either side.
                for (double y : {-26., -15., 15., 26.}) gem(c, {0.4 + (std::abs(y) < 20 ? 2.4 : 0), y}, 1.7, flame);
                // With the triangle and the small fill after it, this makes a little house in
                // front of the grip. The door's lower edge, 0 + 4, matches the bottom of this box
                // at y = 4, so the two must move together.
                form(c, box(5, -4, 8, 8, 1), flame, {.bulge = 3, .lift = 0.1});
                form(c, poly({{3.4, -3.4}, {14.6, -3.4}, {9, -9}}), red, {.bulge = 2});
                c.p.fillPath(box(8, 0, 2.4, 4), leather);
            },
            Grip::Bow},
        // Staffs
        {"1.WoodenStaff", -45,
            [](Canvas& c) {
                form(c, tufts({{-28, -2}, {-40, -7}, {-43, -4}, {-42, 0}, {-43, 4}, {-40, 7}, {-28, 2}}), straw,
                    {.bulge = 4, .grain = 0.35});
                wrap(c, -31, -26, red);
                form(c, limb({{-30, 0}, {-6, 1}, {16, -1}, {30, 1}}, {4, 4.6, 5, 6}), timber,
                    {.bulge = 4, .grain = 0.25});
                // The crook starts at x = 29 with width 6, the same as the end of the staff at x =
                // 30, so the two run into each other. Its last point, (35, 1), turns back inside
                // the curl.
                form(c, limb({{29, 0}, {36, -6}, {43, -1}, {39, 5}, {35, 1}}, {6, 5, 5, 4, 2}), timber,
                    {.bulge = 4, .grain = 0.25});
            },
            Grip::Blade},
        {"2.FrostedBranch", -45,
            [](Canvas& c) {
                form(c, limb({{-32, 1}, {-6, -1}, {18, 1}, {40, -2}}, {4, 5, 5, 3}), mix(timber, slate, 0.55),
                    {.bulge = 4, .grain = 0.25});
                // Naming std::pair on the first element fixes the type of the list; the others can
                // then be plain braces. A twig passes through the midpoint of a and b, so it is
                // straight and only narrows: the first goes through (22.5, -6).
                for (const auto& [a, b] : {std::pair{Point(16, 0), Point(29, -12)}, {Point(24, 0), Point(38, 10)},
                         {Point(31, -1), Point(45, -9)}}) {
                    form(c, limb({a, (a + b) / 2, b}, {4, 3, 1.6}), mix(timber, slate, 0.55), {.bulge = 2});
                }
                // The snow lies at or next to the far ends of the three twigs and near the end of
                // the branch. These points are written out separately, so a moved twig needs its
                // snow moved too.
                for (Point p : {Point(29, -13), Point(38, 9), Point(46, -9), Point(42, -1)})
                    form(c, disc(p, 4.6, 4), snow, {.bulge = 3, .grain = 0.1});
                gem(c, {24, -1}, 4.6, cyan);
                form(c, limb({{34, 10}, {30, 17}}, {3, 0.6}), ice, {.bulge = 2, .gloss = 0.9});
            },
            Grip::Blade},
        {"3.ReadingLamp", -45,
            [](Canvas& c) {
                shaft(c, -32, 20, mix(timber, obsidian, 0.4), 4.6);
                // The arm begins at x = 19, one unit inside the shaft's end, and is stroked twice
                // for its rim, 6 and then 3.8 wide. The shade is drawn later, over the bend.
                c.p.strokePath(
                    [] {
                        Path p({19, 0});
                        p.cubicTo({32, -2}, {38, -16}, {24, -17});
                        return p;
                    }(),
                    QPen(contour(brass), 6));
                // Repeats the curve above point for point; the two have to be edited together.
                c.p.strokePath(
                    [] {
                        Path p({19, 0});
                        p.cubicTo({32, -2}, {38, -16}, {24, -17});
                        return p;
                    }(),
                    QPen(brass, 3.8));
                form(c, blob({{26, 4}, {31, -9}, {38, -9}, {46, 3}, {38, 8}}), brass, {.bulge = 6, .gloss = 0.8});
                form(c, disc({34, 8}, 6), flame, {.bulge = 5, .lift = 0.15, .gloss = 0.4});
                form(c, poly({{10, 3}, {18, 7}, {22, 3}, {14, 0}}), wine, {.bulge = 2});
                wrap(c, -6, 6, violet);
            },
            Grip::Blade},
        {"4.DrownedLantern", -45,
            [](Canvas& c) {
                shaft(c, -32, 22, tide, 4.6);
                form(c, disc({34, 0}, 12), mix(glass, cyan, 0.35), {.bulge = 10, .gloss = 1});
                // As with the sleeping face, the flame and bubbles get a frame turned by 45
                // against the entry's -45, here centred near the middle of the globe. They follow
                // the globe so that they show within it, and the frame is restored before the gold
                // bars, which use the weapon's axes.
                c.p.save();
                c.p.translate(34, 1);
                c.p.rotate(45);
                flameShape(c, {0, 6}, 9, 13, fire, 0);
                for (Point p : {Point(-6, -3), Point(6, -5), Point(5, 4)})
                    c.p.strokePath(disc(p, 1.3), QPen(white, 0.9));
                c.p.restore();
                // The bars follow the globe's edge: for y = -10 one runs from (22, -3) out to
                // -12.5 and back to (47, -2), while the globe itself has radius 12. They are drawn
                // last to lie over the glass.
                for (double y : {-10., 10.})
                    form(c, limb({{22, y * 0.3}, {29, y * 1.25}, {40, y * 1.25}, {47, y * 0.2}}, {4, 3.4, 3.4, 4}),
                        gold, {.bulge = 2, .gloss = 0.7});
                wrap(c, -6, 6, coral);
            },
            Grip::Blade},
        {"5.GlassStorm", -45,
            [](Canvas& c) {
                shaft(c, -32, 20, canyon, 4.4);
                form(c,
                    poly({{16, -3}, {27, -3}, {24, -12}, {34, -8}, {31, -17}, {46, -10}, {36, -3}, {50, 0}, {37, 4},
                        {43, 14}, {32, 8}, {29, 16}, {25, 4}, {16, 3}}),
                    mix(glass, flame, 0.35), {.bulge = 5, .gloss = 1});
                // The highlights run from near the root of the shards towards their points, and
                // the gem that follows covers the place where shaft and glass meet.
                stroke(c, {{18, 0}, {30, -1}, {44, 0}}, white, 1.6);
                stroke(c, {{28, -1}, {34, -8}, {42, -10}}, white, 1.2);
                gem(c, {17, 0}, 4, fire);
                wrap(c, -6, 6, gold);
            },
            Grip::Blade},
        {"5.VeinOfTheWorld", -45,
            [](Canvas& c) {
                form(c, limb({{-34, 0}, {-12, 2}, {8, -2}, {26, 1}}, {4, 5.4, 5.4, 6}), black,
                    {.bulge = 4, .grain = 0.15, .gloss = 0.4});
                // The red line follows the centre of the black limb, through the same (-12, 2) and
                // (26, 1), in two strokes that meet at (6, -2). If the limb's points change, these
                // have to follow.
                stroke(c, {{-30, 0}, {-12, 2}, {6, -2}}, red, 2);
                stroke(c, {{6, -2}, {16, -1}, {26, 1}}, red, 2);
                // Two mirrored claws share the root (22, 0), swing out to 13 and close to 3 from
                // the axis. The crystal comes after them and fills the space between.
                for (double y : {-1., 1.})
                    form(c, limb({{22, 0}, {30, y * 13}, {43, y * 10}, {48, y * 3}}, {6, 5, 4, 1.6}), black,
                        {.bulge = 3, .gloss = 0.5});
                form(c, poly({{28, 0}, {34, -7}, {43, 0}, {34, 7}}), red, {.bulge = 5, .gloss = 1});
                c.p.fillPath(poly({{31, -1}, {34, -5}, {36, -1}}), fade(white, 0.7));
            },
            Grip::Blade},
        // Crossbows
        {"1.LightCrossbow", -45,
            [](Canvas& c) {
                crossbow(c, timber, mix(steel, canyon, 0.2));
                stroke(c, {{-2, 4}, {1, 8}, {6, 5}}, cream, 1.3);
            },
            Grip::Bow},
        {"2.Wolfwatch", -45,
            [](Canvas& c) {
                crossbow(c, mix(timber, slate, 0.4), frost, 18);
                // The head covers the middle of the arms and the front of the stock, so crossbow
                // has to run first. It is seen from above: ears and eyes are mirrored by s, and
                // the nose sits on the axis.
                form(c, blob({{25, -8}, {33, -7}, {44, -2}, {44, 2}, {33, 7}, {25, 8}, {22, 0}}), wolfgrey,
                    {.bulge = 5});
                for (double s : {-1., 1.}) {
                    form(c, poly({{24, s * 5}, {19, s * 13}, {30, s * 7}}), wolfgrey, {.bulge = 3});
                    c.p.fillPath(disc({33, s * 3.6}, 1.5), flame);
                }
                c.p.fillPath(disc({43.6, 0}, 1.9), ink);
            },
            Grip::Bow},
        {"3.ClockworkLatch", -45,
            [](Canvas& c) {
                crossbow(c, mix(timber, obsidian, 0.4), old, 16);
                // The tuple holds a wheel's centre and radius. The centres are about 10.1 apart
                // and the radii add up to 12, so the second wheel overlaps the first as if they
                // were in mesh.
                for (const auto& [x, y, r] : {std::tuple{8., 0., 7.}, {18., 1.5, 5.}}) {
                    // Eight teeth at steps of 45 degrees are centred on the rim itself. The wheel
                    // is drawn after them and hides their inner halves, leaving bumps.
                    for (int i = 0; i < 8; ++i)
                        form(c, disc({x + std::cos(i * M_PI / 4) * r, y + std::sin(i * M_PI / 4) * r}, 1.8), brass,
                            {.bulge = 1, .line = 0.5, .contact = 0.1});
                    form(c, disc({x, y}, r), brass, {.bulge = 3, .gloss = 0.8});
                    c.p.fillPath(disc({x, y}, r * 0.36), leather);
                }
                rod(c, {-14, 2}, {-21, 2}, 3, brass, 0.7);
                // The cross bar is centred on y = 2, the height of the rod that joins it to the
                // back of the stock.
                rod(c, {-21, -4}, {-21, 8}, 3.4, brass, 0.7);
            },
            Grip::Bow},
        {"4.Moray", -45,
            [](Canvas& c) {
                crossbow(c, tide, coral, 17);
                form(c, limb({{-12, 3}, {4, -3}, {16, 3}, {28, -1}, {36, 0}}, {4, 6.4, 7.4, 8.4, 9}),
                    mix(leaf, teal, 0.4), {.bulge = 5, .gloss = 0.6});
                // The spots shift with the winding body: those at x = 0 and 8 lie at y = -1, those
                // at 17 and 24 at y = 0.5.
                for (double x : {0., 8., 17., 24.}) c.p.fillPath(disc({x, x > 10 ? 0.5 : -1.}, 1.5), flame);
                // The point (38, 0) between the two jaw tips cuts the open mouth into the outline.
                form(c, blob({{34, -5}, {46, -4}, {47, -1}, {38, 0}, {46, 2}, {45, 5}, {34, 5}}), mix(leaf, teal, 0.4),
                    {.bulge = 3, .gloss = 0.6});
                c.p.fillPath(disc({38, -3}, 1.5), white);
                c.p.fillPath(disc({38.4, -3}, 0.8), ink);
            },
            Grip::Bow},
        {"5.Scorpion", -45,
            [](Canvas& c) {
                crossbow(c, canyon, gold, 17);
                // The tail is a chain of six discs. Dividing by 5.0 gives t from 0 to 1 in steps
                // of 0.2; an integer 5 would leave it at 0 until the last. It starts at (-8, 2)
                // with radius 4.8, bends back to about x = -14 and ends near (-12, -15) with
                // radius 3.2, the later discs overlapping the earlier.
                for (int i = 0; i < 6; ++i) {
                    const double t = i / 5.0;
                    form(c, disc({-8 - 6 * std::sin(t * 2.4), 2 - t * 17}, 4.8 - t * 1.6), gold,
                        {.bulge = 3, .gloss = 0.8});
                }
                // The sting starts beside the last disc of the tail and points forward over the
                // stock, so it depends on where that chain ends.
                spike(c, {-10, -16}, {2, -19}, 5, purple);
                for (double s : {-1., 1.})
                    form(c, limb({{30, s * 4}, {38, s * 10}, {45, s * 4}}, {5, 6, 1.6}), gold,
                        {.bulge = 3, .gloss = 0.8});
                gem(c, {14, 0}, 3, red);
            },
            Grip::Bow},
        {"5.DragonsSecondThought", -45,
            [](Canvas& c) {
                crossbow(c, black, red, 19);
                // Two barbs on each arm, pointing backwards. For s = 1 and x = 9 the corners are
                // (20, 13), (13, 11) and (21, 8), with the tip at x = 13.
                for (double s : {-1., 1.})
                    for (double x : {9., 16.})
                        form(c, poly({{20, s * (x + 4)}, {13, s * (x + 2)}, {21, s * (x - 1)}}), red, {.bulge = 2});
                form(c, blob({{24, -7}, {34, -8}, {47, -4}, {46, -1.5}, {36, 0}, {46, 2}, {46, 5}, {33, 7}, {24, 7}}),
                    red, {.bulge = 5, .gloss = 0.4});
                // The teeth hang from y = -1.6 to 1 into the mouth, which the point (36, 0) opens
                // in the head's outline. They follow the head so that they lie on top.
                for (double x : {39., 43.}) c.p.fillPath(poly({{x, -1.6}, {x + 2.4, -1.6}, {x + 1.2, 1}}), white);
                for (double s : {-1., 1.}) spike(c, {26, s * 6}, {16, s * 12}, 5, gold);
                // This head is in profile, so it has a single eye on the upper side. The pupil is
                // set 0.4 forward of the centre, which makes the beast look ahead.
                c.p.fillPath(disc({32, -4}, 2.2), flame);
                c.p.fillPath(disc({32.4, -4}, 0.9), ink);
            },
            Grip::Bow},
    };
}

}  // namespace art
