// What is drunk, eaten, sold, melted or treasured.
#include "items.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

namespace {

// These three go to bottle as its colour, which fills the liquid and also tints the glass with a
// weight of 0.12. Changing one therefore alters all five tiers of that potion, glass included.
const QColor healing{0xd8, 0x36, 0x3c}, ether{0x3f, 0x7b, 0xe0}, tonic{0xc9, 0x8a, 0x2e};

// The liquid tells what it does, the bottle tells the tier.
void liquid(Canvas& c, const Path& bottle, double level, QColor colour) {
    // The clip must not outlive the liquid: stopper, braces and mark are drawn later and would be
    // cut to the bottle too. save and restore bracket it for that reason.
    c.p.save();
    c.p.setClipPath(bottle);
    // The box is wider than the bottles, whose points stay within x = -23 to 23, and goes 60 down
    // from level, so the clip alone gives the liquid its outline. As y grows downwards, a smaller
    // level means a fuller bottle.
    form(c, box(-32, level, 64, 60, 0), colour, {.bulge = 6, .line = 0, .contact = 0, .gloss = 0.5});
    stroke(c, {{-32, level}, {0, level + 2.4}, {32, level}}, fade(white, 0.6), 1.7);
    c.p.restore();
    // The bubbles come after restore and are not clipped, so their offsets have to keep them
    // inside the glass by themselves. With level 6 they sit at y = 18, 13 and 22.
    for (Point p : {Point(-5, level + 12), Point(4, level + 7), Point(7, level + 16)})
        c.p.strokePath(disc(p, 1.7), QPen(fade(white, 0.7), 1));
}
// At the core of each case the glass is painted, then the liquid clipped to the same path, then
// the fittings over both; b holds the outline so that the two cannot drift apart. Tier 5 has no
// label of its own and takes the default, as would any number outside 1 to 4. The braces round the
// cases are required, because a jump to a later label may not pass the initialisation of b in the
// same scope.
void bottle(Canvas& c, int tierOf, QColor colour) {
    const QColor clear = mix(glass, colour, 0.12);
    switch (tierOf) {
    case 1: {
        const Path b = blob({{-6, -14}, {6, -14}, {8, -6}, {18, 4}, {18, 20}, {8, 28}, {-8, 28}, {-18, 20}, {-18, 4}, {-8, -6}});
        form(c, b, clear, {.bulge = 8, .gloss = 0.9});
        liquid(c, b, 6, colour);
        form(c, box(-6, -24, 12, 11, 2), plank, {.bulge = 3, .grain = 0.2});
        // The collar hides the join between the cork, which ends at y = -13, and the neck, which
        // starts at -14.
        form(c, limb({{-7, -13}, {7, -13}}, {4.6, 4.6}), leather, {.bulge = 2});
        break;
    }
    case 2: {
        const Path b = poly({{-6, -16}, {6, -16}, {8, -8}, {20, 26}, {-20, 26}, {-8, -8}});
        form(c, b, mix(clear, frost, 0.4), {.bulge = 6, .gloss = 1});
        liquid(c, b, 4, colour);
        form(c, blob({{-8, -15}, {0, -13}, {8, -15}, {7, -25}, {0, -29}, {-7, -25}}), snow, {.bulge = 4, .grain = 0.1});
        form(c, poly({{-4, -14}, {4, -14}, {0, -4}}), ice, {.bulge = 2, .gloss = 0.9});
        break;
    }
    case 3: {
        const Path b = poly({{-6, -15}, {6, -15}, {7, -7}, {17, -2}, {17, 27}, {-17, 27}, {-17, -2}, {-7, -7}});
        form(c, b, mix(clear, violet, 0.18), {.bulge = 5, .gloss = 0.9});
        liquid(c, b, 4, colour);
        // The braces follow the liquid so that they look fixed to the outside of the glass. Drawn
        // before it, they would be covered from y = 4 down.
        for (double x : {-12., 12.}) form(c, limb({{x, 0}, {x, 26}}, {3.6, 3.6}), brass, {.bulge = 2, .gloss = 0.7});
        form(c, limb({{-17, 27}, {17, 27}}, {5, 5}), brass, {.bulge = 3, .gloss = 0.7});
        form(c, disc({0, -20}, 7), old, {.bulge = 5, .gloss = 0.9});
        break;
    }
    case 4: {
        const Path b = blob({{-6, -12}, {6, -12}, {9, -6}, {23, 8}, {15, 26}, {0, 30}, {-15, 26}, {-23, 8}, {-9, -6}});
        form(c, b, mix(clear, teal, 0.2), {.bulge = 9, .gloss = 1});
        liquid(c, b, 4, colour);
        // One x gives three points, scaled by 0.3, 1.3 and 0.5, so the line bows out with the
        // belly and draws in again at the base. For x = 12 that is 3.6, 15.6 and 6, while x = 0
        // stays a straight line.
        for (double x : {-12., 0., 12.}) stroke(c, {{x * 0.3, -8}, {x * 1.3, 12}, {x * 0.5, 28}}, fade(white, 0.45), 1.6);
        form(c, limb({{-7, -12}, {7, -12}}, {5, 5}), coral, {.bulge = 3});
        form(c, disc({0, -20}, 8), pearl, {.bulge = 7, .gloss = 1});
        break;
    }
    default: {
        // The handles are painted ahead of the glass, so their inner ends at x = 8 are tucked
        // behind it.
        for (double s : {-1., 1.}) {
            form(c, limb({{s * 8, -8}, {s * 22, -8}, {s * 21, 8}}, {4.6, 4.6, 4.6}), gold, {.bulge = 3, .gloss = 0.9});
        }
        const Path b = blob({{-6, -14}, {6, -14}, {8, -6}, {19, 8}, {13, 21}, {0, 25}, {-13, 21}, {-19, 8}, {-8, -6}});
        form(c, b, mix(clear, flame, 0.3), {.bulge = 8, .gloss = 1});
        liquid(c, b, 3, colour);
        form(c, poly({{-11, 22}, {11, 22}, {15, 31}, {-15, 31}}), gold, {.bulge = 4, .gloss = 0.9});
        // The crown's bases are 3 apart and its tips 5.5 apart, so it opens upwards: from x = -6
        // to 6 below, from -11 to 11 above. The middle spike, i = 2, ends at y = -33, 4 higher
        // than the others.
        for (int i = 0; i < 5; ++i) spike(c, {-6. + i * 3, -16}, {-11. + i * 5.5, -29 - (i == 2 ? 4. : 0.)}, 5, gold);
        break;
    }
    }
}
// All points are offsets from at in units of r, and the bulge scales as well, so the mark keeps
// its look at any size. For r = 5.4 at (0, 14), as health uses it, the notch is at y = 11.3 and
// the tip at 19.4.
void heart(Canvas& c, Point at, double r, QColor colour) {
    form(c,
        blob({at + Point(0, -r * 0.5), at + Point(r * 0.6, -r), at + Point(r * 1.1, -r * 0.3), at + Point(0, r),
            at + Point(-r * 1.1, -r * 0.3), at + Point(-r * 0.6, -r)}),
        colour, {.bulge = r * 0.7, .line = 0.6, .contact = 0.2, .gloss = 0.5});
}
// Eight points alternate between the full radius and 0.36 of it, which gives four long tips.
// Subtracting a quarter turn puts the first one straight up. With r = 8 the tips lie 8 from the
// centre and the notches 2.88.
void star(Canvas& c, Point at, double r, QColor colour) {
    Points p;
    for (int i = 0; i < 8; ++i) {
        const double t = i * M_PI / 4 - M_PI / 2, d = i % 2 ? r * 0.36 : r;
        p.push_back(at + Point(std::cos(t), std::sin(t)) * d);
    }
    form(c, poly(p), colour, {.bulge = r * 0.4, .line = 0.6, .contact = 0.2});
}
// The outline goes round from the top left corner, with the top edge dipping to 0.8 r in the
// middle and the foot at 1.1 r below at.
void shieldMark(Canvas& c, Point at, double r, QColor colour) {
    form(c,
        blob({at + Point(-r, -r), at + Point(0, -r * 0.8), at + Point(r, -r), at + Point(r * 0.8, r * 0.3), at + Point(0, r * 1.1),
            at + Point(-r * 0.8, r * 0.3)}),
        colour, {.bulge = r * 0.6, .line = 0.6, .contact = 0.2});
}
// T is a template argument so that health<1> to health<5> are plain functions taking just the
// canvas, which is what the list in goods needs. The mark is drawn after the bottle at y = 14,
// below the liquid levels in use (3 to 6), and so lies on the liquid. mana and preservation work
// the same way.
template <int T> void health(Canvas& c) {
    bottle(c, T, healing);
    heart(c, {0, 14}, 5.4, white);
}
template <int T> void mana(Canvas& c) {
    bottle(c, T, ether);
    star(c, {0, 14}, 8, white);
}
template <int T> void preservation(Canvas& c) {
    bottle(c, T, tonic);
    shieldMark(c, {0, 14}, 5.4, white);
}

// The sheet is folded in three, with the creases at x = -9 and 9, so the top and bottom edges
// zigzag. Painters of single maps lay their stamps over this and reuse some of its corners, so
// those have to move when the outline does.
void map(Canvas& c, QColor paper, QColor edge, QColor ink2) {
    form(c, poly({{-28, -20}, {-9, -25}, {9, -19}, {28, -25}, {28, 19}, {9, 25}, {-9, 19}, {-28, 25}}), paper, {.bulge = 3, .grain = 0.12});
    // The creases must end on the sheet's corners, which differ by side: y from -25 to 19 at x =
    // -9, and from -19 to 25 at x = 9.
    for (double x : {-9., 9.}) stroke(c, {{x, x < 0 ? -25. : -19.}, {x, x < 0 ? 19. : 25.}}, fade(edge, 0.8), 1.6);
    // The dashed route dips and then climbs: the dashes start at y = 3, 8, 13, 8, 3 and -2 for i =
    // 0 to 5. The added i also makes the later ones slope downwards. It ends near (13, 1), short
    // of the red cross centred on (18, -5).
    for (int i = 0; i < 6; ++i)
        stroke(c, {{-21. + i * 6.2, 13. - std::abs(i - 2) * 5}, {-18. + i * 6.2, 11. - std::abs(i - 2) * 5 + i}}, ink2, 2.2);
    stroke(c, {{14, -9}, {22, -1}}, red, 3);
    stroke(c, {{22, -9}, {14, -1}}, red, 3);
}
// Body and lid come first, then the metal over them. The bar at y = -2 covers the line where they
// meet, and the lock and its gem go over the bar. Callers add their own decoration afterwards, or
// before the call for what should stick out from behind or below.
void chest(Canvas& c, QColor wood, QColor metal, QColor jewel) {
    form(c, box(-26, -3, 52, 27, 3), wood, {.bulge = 5, .grain = 0.2});
    form(c, blob({{-27, -2}, {-25, -17}, {0, -23}, {25, -17}, {27, -2}, {0, 0}}), wood, {.bulge = 9, .lift = 0.04, .grain = 0.2});
    // Each strap runs in one piece from the foot of the body over the lid, drawing in to 0.95 of
    // its x at the top: 18 becomes 17.1.
    for (double x : {-18., 18.}) form(c, limb({{x, 23}, {x, -2}, {x * 0.95, -19}}, {6, 6, 5}), metal, {.bulge = 3, .gloss = 0.8});
    form(c, limb({{-27, -2}, {27, -2}}, {5, 5}), metal, {.bulge = 3, .gloss = 0.8});
    form(c, box(-6, -6, 12, 13, 2.4), metal, {.bulge = 3, .lift = 0.1, .gloss = 0.9});
    gem(c, {0, 0}, 3.4, jewel);
    for (double x : {-9., 10.}) stroke(c, {{x, 9}, {x - 2, 14}, {x + 1, 20}}, fade(ink, 0.6), 1.7);   // claws tried the lid
}
// Three ingots, the two lower ones first, so that the third rests on them. Its foot is at y = 3,
// between the back edge (-1) and the front edge (4) of the lower ones' top faces.
void bar(Canvas& c, QColor metal) {
    for (const auto& [x, y] : {std::pair{-13., 8.}, {13., 8.}, {0., -9.}}) {
        form(c, poly({{x - 14, y + 12}, {x - 10, y - 4}, {x + 10, y - 4}, {x + 14, y + 12}}), metal, {.bulge = 4, .gloss = 0.8});
        // The top face shares the corners (x - 10, y - 4) and (x + 10, y - 4) with the front, and
        // its larger lift sets it apart from that face.
        form(c, poly({{x - 10, y - 4}, {x - 7, y - 9}, {x + 9, y - 9}, {x + 10, y - 4}}), metal,
            {.bulge = 2, .lift = 0.16, .line = 0.5, .gloss = 0.8});
    }
}
// The boards are painted from the bottom up. Each front edge ends within the top face of the board
// beneath: for the second it ends at y = 15, while the first one's top spans 11 to 22.
void planks(Canvas& c, QColor wood) {
    for (int i = 0; i < 3; ++i) {
        // y takes the values 14, 1 and -12. The middle board is pushed 5 to the right, x being -2,
        // 3 and -2, so that the stack looks uneven.
        const double y = 14 - i * 13, x = (i % 2) * 5 - 2.;
        form(c, poly({{-26 + x, y + 8}, {20 + x, y + 8}, {28 + x, y - 3}, {-18 + x, y - 3}}), wood,
            {.bulge = 3, .lift = 0.05, .grain = 0.25});
        form(c, poly({{-26 + x, y + 8}, {20 + x, y + 8}, {20 + x, y + 14}, {-26 + x, y + 14}}), wood,
            {.bulge = 2, .lift = -0.12, .line = 0.5, .grain = 0.2});
        stroke(c, {{-18 + x, y + 4}, {4 + x, y + 1}, {19 + x, y + 4}}, fade(contour(wood), 0.5), 1.2);
    }
}
// The end disc is centred at (21, 1) with radii 8 and 13, which matches the roll's height from y =
// -12 to 14 and closes its right end. Painters that add trim round the end repeat these numbers.
void rolled(Canvas& c, QColor hide, QColor strap, QColor inside) {
    form(c, box(-28, -12, 50, 26, 11), hide, {.bulge = 11, .grain = 0.16});
    form(c, disc({21, 1}, 8, 13), inside, {.bulge = 4});
    // The spiral starts at the centre of the end disc and winds outwards in three curves' worth of
    // control points written as two cubicTo calls, each one beginning where the previous one
    // stopped.
    c.p.strokePath(
        [] {
            Path p({21, 1});
            p.cubicTo({25, -3}, {17, -8}, {17, 1});
            p.cubicTo({17, 10}, {26, 9}, {26, 1});
            return p;
        }(),
        QPen(fade(contour(hide), 0.7), 1.5));
    for (double x : {-18., 5.}) form(c, limb({{x, -13}, {x + 3, 1}, {x, 15}}, {5, 5, 5}), strap, {.bulge = 3});
}
// The gloss parameter reaches the veins and not the stone. SilverOre and SunOre pass 1, CoralOre
// passes 0.4, and the others take the default.
void rock(Canvas& c, QColor stone, QColor vein, double gloss = 0.8) {
    form(c, poly({{-26, 10}, {-20, -12}, {-4, -24}, {16, -20}, {27, -2}, {22, 18}, {2, 25}, {-18, 22}}), stone,
        {.bulge = 12, .grain = 0.25});
    for (const Points& p : {Points{{-14, -7}, {-5, -14}, {2, -6}, {-6, 2}}, {{8, -10}, {18, -9}, {20, 1}, {10, 0}},
             {{-15, 8}, {-5, 7}, {-2, 16}, {-13, 17}}, {{6, 7}, {15, 7}, {14, 16}, {5, 16}}})
        form(c, poly(p), vein, {.bulge = 4, .lift = 0.06, .gloss = gloss});
}
// Two logs are stacked with centres 21 apart, equal to their thickness, so they touch without a
// gap. The lower one is drawn second. The end disc's vertical radius, 10.5, is half that thickness
// and has to follow it.
void log(Canvas& c, QColor bark, QColor wood) {
    for (const auto& [x, y] : {std::pair{-4., -11.}, {3., 10.}}) {
        form(c, limb({{x - 17, y}, {x + 15, y}}, {21, 21}), bark, {.bulge = 9, .grain = 0.3});
        for (double d : {-5., 1., 6.}) stroke(c, {{x - 20, y + d}, {x - 2, y + d + 1}, {x + 9, y + d}}, fade(contour(bark), 0.5), 1.3);
        form(c, disc({x + 16, y}, 8, 10.5), wood, {.bulge = 4});
        // The growth rings are the end disc scaled by 0.35 and 0.7, so they keep its flattened
        // proportions.
        for (double r : {0.35, 0.7}) c.p.strokePath(disc({x + 16, y}, 8 * r, 10.5 * r), QPen(fade(contour(bark), 0.55), 1.2));
    }
}
// A caller's Form replaces the default as a whole and is not merged with it: SharkHide passes
// bulge and gloss, and thereby loses the grain of 0.22 set here.
void hide(Canvas& c, QColor fur2, Form f = {.bulge = 9, .grain = 0.22}) {
    form(c,
        blob({{-7, -26}, {0, -22}, {7, -26}, {12, -16}, {26, -22}, {24, -10}, {17, -4}, {18, 10}, {28, 20}, {18, 25}, {8, 19}, {0, 28},
            {-8, 19}, {-18, 25}, {-28, 20}, {-18, 10}, {-17, -4}, {-24, -10}, {-26, -22}, {-12, -16}}),
        fur2, f);
}
// The fish faces left. tall stretches most of the heights and longer most of the lengths, so one
// drawing serves every species: PondMinnow, at 0.7 and 0.75, has a body from about x = -22 to 18
// instead of -29 to 24. Tail and back fin go before the body, which covers their roots; the side
// fin, gill and eye go on top.
void fish(Canvas& c, QColor back, QColor belly, double tall = 1, double longer = 1) {
    form(c, tufts({{18 * longer, 0}, {29 * longer, -13}, {33 * longer, -9}, {28 * longer, 0}, {33 * longer, 9}, {28 * longer, 13}}), back,
        {.bulge = 4});
    form(c, tufts({{-8, -10 * tall}, {2, -20 * tall}, {13, -17 * tall}, {13, -7 * tall}}), back, {.bulge = 3});
    // Kept as a path because it is used twice, once to paint the body and once to clip the belly.
    const Path body = blob({{-29 * longer, 1}, {-18 * longer, -10 * tall}, {2, -13 * tall}, {16 * longer, -5 * tall}, {24 * longer, 0},
        {16 * longer, 6 * tall}, {0, 12 * tall}, {-19 * longer, 9 * tall}});
    form(c, body, back, {.bulge = 10, .gloss = 0.6});
    // The belly patch has a fixed size whatever tall and longer are, and the clip trims it to the
    // body. Without the clip it would stick out of the small fish. restore must come before the
    // side fin, which is drawn unclipped.
    c.p.save();
    c.p.setClipPath(body);
    form(c, blob({{-32, 4}, {-10, 3}, {10, 3}, {26, 1}, {16, 16}, {-20, 18}}), belly, {.bulge = 6, .line = 0, .contact = 0});
    c.p.restore();
    form(c, tufts({{-6, 4}, {5, 4}, {9, 11 * tall}, {0, 10 * tall}}), back, {.bulge = 3, .lift = 0.08});
    stroke(c, {{-14 * longer, -8 * tall}, {-10 * longer, 0}, {-14 * longer, 7 * tall}}, fade(contour(back), 0.6), 1.6);
    // The pupil, of radius 2, sits 0.6 ahead of the white, of radius 3.4, when longer is 1. That
    // leaves a white sliver of 0.8 in front, and the eye looks forward.
    c.p.fillPath(disc({-20 * longer, -2.6}, 3.4), white);
    c.p.fillPath(disc({-20.6 * longer, -2.6}, 2), ink);
    stroke(c, {{-28 * longer, 3}, {-23 * longer, 4}}, ink, 1.4);
}
// The inner disc sits 2 higher than the rim and is smaller, 23 by 8.4 inside 31 by 13, which gives
// the plate its depth. Food has to be painted after this call.
void dish(Canvas& c, QColor plate) {
    form(c, disc({0, 13}, 31, 13), plate, {.bulge = 5, .gloss = 0.4});
    form(c, disc({0, 11}, 23, 8.4), plate, {.bulge = 3, .lift = 0.08, .line = 0.4, .contact = 0.1});
}
void steam(Canvas& c) {
    for (double x : {-9., 2., 12.}) stroke(c, {{x, -14}, {x + 4, -21}, {x, -28}}, fade(white, 0.85), 2.6);
}
// extra is an optional line drawn last, over the facets. The empty default means no line, and the
// temporary behind it lives until the call has finished, so binding it to a reference is fine.
void shard(Canvas& c, QColor colour, const Points& extra = {}) {
    const Path p = poly({{-6, -28}, {8, -18}, {14, 4}, {2, 28}, {-12, 14}, {-13, -8}});
    form(c, p, colour, {.bulge = 6, .gloss = 0.8});
    // Both facets reuse the outline's corners and meet along the edge from (-6, -28) to (-3, -2).
    // The right part gets no overlay and shows the base as form painted it. A corner moved in the
    // outline has to be moved here too.
    c.p.fillPath(poly({{-6, -28}, {-3, -2}, {2, 28}, {-12, 14}, {-13, -8}}), fade(tone(colour, 0.8), 0.55));
    c.p.fillPath(poly({{-6, -28}, {8, -18}, {-3, -2}}), fade(tone(colour, 0.95), 0.65));
    if (!extra.empty()) stroke(c, extra, white, 1.8);
}
// The facets are see-through fills over one solid outline, all hinged on the line y = -5 and its
// inner corners at x = -8 and 8. The upper right and lower left facets have no fill of their own,
// so the base colour shows there.
void jewel(Canvas& c, QColor colour) {
    form(c, poly({{-15, -20}, {15, -20}, {27, -5}, {0, 27}, {-27, -5}}), colour, {.bulge = 5, .gloss = 0.7});
    c.p.fillPath(poly({{-15, -20}, {-8, -5}, {-27, -5}}), fade(tone(colour, 0.85), 0.7));
    c.p.fillPath(poly({{-15, -20}, {15, -20}, {8, -5}, {-8, -5}}), fade(tone(colour, 0.97), 0.75));
    c.p.fillPath(poly({{-8, -5}, {8, -5}, {0, 27}}), fade(tone(colour, 0.72), 0.6));
    c.p.fillPath(poly({{8, -5}, {27, -5}, {0, 27}}), fade(tone(colour, 0.22), 0.55));
}
// The field is a smaller copy of the rim's outline, about 5 in from it at the sides, and what
// stays uncovered becomes the border. The emblem is up to the caller and comes afterwards, inside
// roughly x = -20 to 20.
void sigil(Canvas& c, QColor field, QColor rim) {
    form(c, blob({{-24, -25}, {0, -21}, {24, -25}, {25, 0}, {15, 20}, {0, 30}, {-15, 20}, {-25, 0}}), rim, {.bulge = 5, .gloss = 0.8});
    form(c, blob({{-19, -19}, {0, -16}, {19, -19}, {20, 0}, {12, 16}, {0, 24}, {-12, 16}, {-20, 0}}), field, {.bulge = 8});
}

}   // namespace

// The third field takes either a lambda without captures or, for the potions, an instance of a
// function template; both can be called with just a canvas. The middle number is non-zero only for
// the raw fish and the entries whose names end in Shard.
std::vector<Item> goods() {
    return {
        {"1.HealthPotion", 0, health<1>},
        {"2.HealthPotion", 0, health<2>},
        {"3.HealthPotion", 0, health<3>},
        {"4.HealthPotion", 0, health<4>},
        {"5.HealthPotion", 0, health<5>},
        {"1.ManaPotion", 0, mana<1>},
        {"2.ManaPotion", 0, mana<2>},
        {"3.ManaPotion", 0, mana<3>},
        {"4.ManaPotion", 0, mana<4>},
        {"5.ManaPotion", 0, mana<5>},
        {"1.PreservationPotion", 0, preservation<1>},
        {"2.PreservationPotion", 0, preservation<2>},
        {"3.PreservationPotion", 0, preservation<3>},
        {"4.PreservationPotion", 0, preservation<4>},
        {"5.PreservationPotion", 0, preservation<5>},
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
                // The frozen corners share the points (-28, -20) and (-9, -25), and below (9, 25)
                // and (28, 19), with the sheet drawn by map, so the ice ends exactly at the
                // paper's edge.
                form(c, poly({{-28, -20}, {-9, -25}, {-9, -12}, {-18, -7}, {-28, -11}}), frost, {.bulge = 3, .gloss = 1});
                form(c, poly({{9, 25}, {28, 19}, {28, 9}, {18, 13}}), frost, {.bulge = 3, .gloss = 1});
                // The width falls from 3.6 to 0.6 along each limb, which makes it an icicle. They
                // start at y = 23, near the lower edge of the sheet.
                for (double x : {-20., -13., 17., 24.}) form(c, limb({{x, 23}, {x, 32}}, {3.6, 0.6}), ice, {.bulge = 2, .gloss = 0.9});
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
                // Each wave begins and ends on the same y, with one control point 5 above and the
                // other 5 below, which bends the line into an S.
                for (double y : {-14., -8.}) {
                    Path w({-26, y});
                    w.cubicTo({-21, y - 5}, {-17, y + 5}, {-12, y});
                    c.p.strokePath(w, QPen(teal, 2));
                }
                gem(c, {-2, -11}, 4.6, pearl);
                form(c, blob({{13, 12}, {19, 8}, {24, 12}, {27, 9}, {27, 16}, {24, 14}, {19, 17}}), coral, {.bulge = 2, .line = 0.6});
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
                // The lid spans y = -18 to -5 and overlaps the body, which starts at -10, so it
                // also hides the upper ends of the ribbons at y = -8.
                form(c, box(-28, -18, 56, 13, 5), blue, {.bulge = 5});
                // Both loops of the bow start at (0, -19), and the gem drawn next covers the point
                // where they meet.
                for (double s : {-1., 1.}) form(c, blob({{0, -19}, {s * 8, -31}, {s * 20, -29}, {s * 16, -19}}), red, {.bulge = 4});
                gem(c, {0, -20}, 4, red);
            }},
        {"3.LegendaryBox", 0,
            [](Canvas& c) {
                form(c, box(-26, -24, 52, 49, 3), old, {.bulge = 5, .gloss = 0.6});
                form(c, box(-20, -18, 40, 37, 2), mix(old, ink, 0.25), {.bulge = 4, .gloss = 0.4});
                ring(c, {2, 0}, 11, 11, 4, brass);
                // Three spokes, a third of a turn apart, with 0.5 radians added so that none is
                // level. i is multiplied by M_PI first, which keeps the division by 3 out of
                // integer arithmetic. They reach 12 from the hub and so end just past the ring's
                // radius of 11.
                for (int i = 0; i < 3; ++i) {
                    const double t = i * M_PI * 2 / 3 + 0.5;
                    rod(c, {2, 0}, {2 + std::cos(t) * 12, std::sin(t) * 12}, 3.6, brass, 0.7);
                }
                // The hinges run from x = -27 to -20 and so lap over the left edge of the safe at
                // -26.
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
                // The coins are laid before the chest, which ends at y = 24. Their centres lie at
                // 26 to 29, so the chest covers the upper edge of some and the rest spills out
                // from under it.
                for (const auto& [x, y] : {std::pair{-22., 26.}, {-12., 29.}, {0., 28.}, {12., 29.}, {22., 26.}})
                    form(c, disc({x, y}, 6, 4), gold, {.bulge = 3, .gloss = 1});
                chest(c, red, gold, fire);
                for (double s : {-1., 1.}) spike(c, {s * 17, -19}, {s * 24, -33}, 8, cream);
                glare(c, {}, {-9, -12}, 3, flame, true);
                glare(c, {}, {9, -12}, 3, flame, true);
            }},
        {"1.CopperBar", 0, [](Canvas& c) { bar(c, canyon); }},
        {"2.SilverBar", 0,
            [](Canvas& c) {
                bar(c, mix(steel, white, 0.45));
                star(c, {8, -14}, 6, white);
            }},
        {"3.BrassBar", 0,
            [](Canvas& c) {
                bar(c, brass);
                gear(c, {0, -2}, 5, old);
            }},
        {"4.CoralSteel", 0,
            [](Canvas& c) {
                bar(c, mix(coral, steel, 0.35));
                for (Point p : {Point(-15, 14), Point(10, 15), Point(2, -3)}) gem(c, p, 2.6, tide);
            }},
        {"5.SunsteelBar", 0,
            [](Canvas& c) {
                // The angle runs from half a turn to a full turn in steps of 22.5 degrees, where
                // the sine is zero or negative, so the rays fill the upper half. The first goes
                // from (-14, 0) to (-32, 2), the middle one from (0, -12) to (0, -28). The bar
                // comes afterwards and covers their roots.
                for (int i = 0; i < 9; ++i) {
                    const double t = M_PI + i * M_PI / 8;
                    spike(c, {std::cos(t) * 14, std::sin(t) * 12}, {std::cos(t) * 32, std::sin(t) * 30 + 2}, 5, fire);
                }
                bar(c, flame);
            }},
        {"1.OakPlank", 0, [](Canvas& c) { planks(c, plank); }},
        {"2.PinePlank", 0,
            [](Canvas& c) {
                planks(c, mix(straw, white, 0.35));
                for (Point p : {Point(-8, 18), Point(8, 4)}) form(c, disc(p, 3, 2), ochre, {.bulge = 1, .line = 0.4});
                form(c, limb({{18, 12}, {19, 21}}, {4, 5}), flame, {.bulge = 2, .gloss = 0.9});
            }},
        {"3.YewPlank", 0,
            [](Canvas& c) {
                planks(c, mix(wine, timber, 0.5));
                for (Point p : {Point(19, -18), Point(25, -14)}) gem(c, p, 3, red);
                form(c, limb({{6, -15}, {14, -21}, {22, -21}}, {2, 2, 2}), pine, {.bulge = 1});
            }},
        {"4.DriftPlank", 0,
            [](Canvas& c) {
                planks(c, mix(flagstone, slate, 0.35));
                form(c, disc({-14, 18}, 3.6), pearl, {.bulge = 3});
                form(c, limb({{14, -12}, {19, 0}, {15, 13}}, {4, 5, 2}), kelp, {.bulge = 2});
                for (Point p : {Point(-5, 5), Point(2, -9)}) c.p.fillPath(disc(p, 1.8), ink);
            }},
        {"5.PetrifiedPlank", 0,
            [](Canvas& c) {
                planks(c, mix(canyon, flagstone, 0.35));
                // The colour is chosen by the point's x. std::abs is needed for the points left of
                // the middle: -6 % 4 is -2, which size_t would turn into a huge index past the end
                // of the vector.
                for (Point p : {Point(-12, 18), Point(4, 5), Point(14, -8), Point(-6, -9)})
                    form(c, poly({p + Point(-4, 1), p + Point(0, -4), p + Point(5, 0), p + Point(0, 4)}),
                        std::vector<QColor>{flame, teal, red, violet}[size_t(int(std::abs(p.x())) % 4)], {.bulge = 2, .gloss = 1});
            }},
        {"1.SoftLeather", 0, [](Canvas& c) { rolled(c, ochre, cream, mix(ochre, cream, 0.4)); }},
        {"2.FurLeather", 0,
            [](Canvas& c) {
                rolled(c, mix(wolfgrey, slate, 0.4), blue, white);
                // Eight tufts sit 45 degrees apart on the rim of the end disc that rolled has just
                // drawn, hence the centre (21, 1) and the radii 8 and 13. They must be changed
                // together.
                for (int i = 0; i < 8; ++i)
                    form(c, disc({21 + 8 * std::cos(i * M_PI / 4), 1 + 13 * std::sin(i * M_PI / 4)}, 4.4), white,
                        {.bulge = 3, .line = 0.5, .grain = 0.12});
            }},
        {"3.BatLeather", 0,
            [](Canvas& c) {
                rolled(c, mix(obsidian, wine, 0.35), brass, mix(wine, rose, 0.3));
                form(c, poly({{-20, 12}, {-10, 12}, {-1, 12}, {-5, 28}, {-10, 21}, {-15, 28}}), mix(obsidian, wine, 0.35), {.bulge = 3});
            }},
        {"4.SharkLeather", 0,
            [](Canvas& c) {
                rolled(c, mix(slate, teal, 0.35), coral, white);
                // The remainders scatter the specks without a random source, so the picture is the
                // same on each run. x stays within -23 to 12 and y within -7 to 10, inside the
                // roll.
                for (int i = 0; i < 12; ++i) c.p.fillPath(disc({-23. + (i * 13 % 36), -7. + (i * 7 % 18)}, 1.2), fade(white, 0.7));
                form(c, poly({{-12, -11}, {0, -27}, {3, -11}}), mix(slate, teal, 0.35), {.bulge = 4});
            }},
        {"5.DrakeLeather", 0,
            [](Canvas& c) {
                rolled(c, canyon, gold, flame);
                scales(c, box(-26, -11, 42, 24, 9), canyon, 9);
                for (double x : {-14., -5., 4.}) spike(c, {x, -11}, {x + 3, -21}, 6, red);
            }},
        {"1.CopperOre", 0, [](Canvas& c) { rock(c, mix(flagstone, leaf, 0.25), canyon); }},
        {"2.SilverOre", 0,
            [](Canvas& c) {
                rock(c, mix(slate, frost, 0.35), mix(steel, white, 0.6), 1);
                form(c, blob({{-14, -17}, {-3, -25}, {13, -21}, {8, -13}, {-4, -16}}), snow, {.bulge = 4});
            }},
        {"3.BrassOre", 0,
            [](Canvas& c) {
                rock(c, mix(obsidian, flagstone, 0.5), brass);
                gear(c, {10, 5}, 8, brass);
            }},
        {"4.CoralOre", 0,
            [](Canvas& c) {
                // The branches are drawn before the rock so that it covers their roots at y = -14.
                // The 0.7 sets the roots closer together than the tips.
                for (const auto& [x, y] : {std::pair{-12., -27.}, {0., -31.}, {13., -27.}}) {
                    form(c, limb({{x * 0.7, -14}, {x, y}}, {7, 6}), coral, {.bulge = 3});
                }
                rock(c, mix(tide, slate, 0.4), coral, 0.4);
                gem(c, {-4, -3}, 3.4, pearl);
            }},
        {"5.SunOre", 0,
            [](Canvas& c) {
                rock(c, mix(canyon, leather, 0.35), flame, 1);
                for (const auto& [x, y] : {std::pair{-5., -18.}, {20., -12.}, {16., 20.}}) star(c, {x, y}, 7, white);
            }},
        {"1.OakLog", 0,
            [](Canvas& c) {
                log(c, timber, plank);
                form(c, blob({{-18, -20}, {-8, -30}, {0, -24}, {-6, -19}}), leaf, {.bulge = 3});
            }},
        {"2.PineLog", 0,
            [](Canvas& c) {
                log(c, mix(canyon, timber, 0.5), cream);
                form(c, blob({{-20, -22}, {-4, -25}, {8, -21}, {2, -16}, {-14, -17}}), snow, {.bulge = 4});
                form(c, limb({{14, 18}, {15, 28}}, {4, 5}), flame, {.bulge = 2, .gloss = 0.9});
            }},
        {"3.YewLog", 0,
            [](Canvas& c) {
                log(c, mix(wine, obsidian, 0.35), mix(canyon, wine, 0.35));
                for (Point p : {Point(-14, -22), Point(-7, -25)}) gem(c, p, 3.4, red);
                c.p.fillPath(disc({-12, 10}, 4, 5), ink);
            }},
        {"4.DriftLog", 0,
            [](Canvas& c) {
                log(c, mix(flagstone, slate, 0.3), mix(cream, slate, 0.3));
                form(c, disc({-12, -18}, 4), pearl, {.bulge = 3});
                form(c, limb({{-6, 0}, {-10, 14}, {-5, 27}}, {5, 5, 2}), kelp, {.bulge = 3});
            }},
        {"5.PetrifiedLog", 0,
            [](Canvas& c) {
                log(c, mix(canyon, flagstone, 0.45), flame);
                // The third value of each tuple is an index into the vector of colours, so it has
                // to stay between 0 and 2; operator[] makes no check.
                for (const auto& [x, y, k] : {std::tuple{12., -11., 0}, {19., 10., 1}, {-15., 12., 2}, {-19., -9., 0}})
                    gem(c, {x, y}, 3.4, std::vector<QColor>{red, teal, violet}[size_t(k)]);
            }},
        {"1.RabbitHide", 0,
            [](Canvas& c) {
                hide(c, mix(ochre, cream, 0.45));
                form(c, disc({0, 26}, 6), white, {.bulge = 4});
            }},
        {"2.WolfHide", 0,
            [](Canvas& c) {
                hide(c, wolfgrey);
                form(c, tufts({{0, -20}, {5, -8}, {3, 8}, {0, 18}, {-3, 8}, {-5, -8}}), mix(wolfgrey, ink, 0.4),
                    {.bulge = 4, .line = 0, .contact = 0});
                form(c, limb({{0, 24}, {6, 32}}, {9, 3}), wolfgrey, {.bulge = 4});
            }},
        {"3.BatHide", 0,
            [](Canvas& c) {
                form(c,
                    poly({{0, -20}, {9, -12}, {31, -23}, {30, 6}, {20, 2}, {13, 14}, {5, 9}, {0, 24}, {-5, 9}, {-13, 14}, {-20, 2},
                        {-30, 6}, {-31, -23}, {-9, -12}}),
                    mix(obsidian, wine, 0.4), {.bulge = 5});
                // The fingers start at (8, -10) on each side and stop about 2 short of the wing's
                // points at (30, 6) and (13, 14), so they stay inside the outline.
                for (double s : {-1., 1.})
                    for (Point t : {Point(29, 4), Point(13, 12)}) stroke(c, {{s * 8, -10}, {s * t.x(), t.y()}}, fade(rose, 0.6), 1.8);
            }},
        {"4.SharkHide", 0,
            [](Canvas& c) {
                hide(c, mix(slate, teal, 0.35), {.bulge = 9, .gloss = 0.5});
                // As in SharkLeather, the remainders give a scatter that is the same on each run.
                // Here x stays within -12 to 12 and y within -14 to 12, on the middle of the hide.
                for (int i = 0; i < 16; ++i) c.p.fillPath(disc({-12. + (i * 7 % 25), -14. + (i * 11 % 32)}, 1.3), fade(white, 0.75));
                for (double y : {-8., -3., 2.})
                    for (double s : {-1., 1.}) stroke(c, {{s * 9, y}, {s * 14, y + 2}}, ink, 1.6);
            }},
        {"5.DrakeHide", 0,
            [](Canvas& c) {
                hide(c, canyon, {.bulge = 9, .gloss = 0.3});
                scales(c, blob({{-14, -16}, {14, -16}, {14, 14}, {0, 22}, {-14, 14}}), canyon, 8);
                // The spikes run down the spine 8 apart and are 7 long, so each tip stops 1 below
                // the base of the one before: the second ends at y = -14 and the first stands on
                // -15.
                for (int i = 0; i < 5; ++i) spike(c, {0, -15. + i * 8}, {1, -22. + i * 8}, 6, red);
            }},
        {"0.PondMinnow", -20, [](Canvas& c) { fish(c, steel, white, 0.7, 0.75); }},
        {"1.Perch", -20,
            [](Canvas& c) {
                fish(c, leaf, cream);
                for (double x : {-6., 2., 10.}) stroke(c, {{x, -11}, {x + 2, 0}, {x, 6}}, fade(pine, 0.9), 3);
                // This red fin goes over the plain one that fish paints at tall = 1, starting from
                // the same two points and reaching 1 lower so as to cover it.
                form(c, tufts({{-6, 4}, {5, 4}, {9, 12}, {0, 11}}), red, {.bulge = 3});
            }},
        {"2.IceTrout", -20,
            [](Canvas& c) {
                fish(c, frost, white, 0.85, 1.1);
                for (Point p : {Point(-8, -5), Point(0, -7), Point(7, -3), Point(13, -1), Point(-2, 0)}) c.p.fillPath(disc(p, 1.7), pink);
                for (double x : {-6., 4.}) form(c, limb({{x, 10}, {x, 20}}, {3.4, 0.6}), ice, {.bulge = 2, .gloss = 0.9});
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
                // A disc of 6 followed by one of 5 in the colour of the fish's back leaves a
                // crescent. The second disc and the back have to use the same mix, or the covered
                // part would show.
                form(c, disc({3, -3}, 6), flame, {.bulge = 4, .line = 0.5, .contact = 0.1});
                form(c, disc({6, -4.4}, 5), mix(blue, shade, 0.3), {.bulge = 3, .line = 0, .contact = 0});
            }},
        {"5.Sandfish", -20,
            [](Canvas& c) {
                fish(c, mix(sand, canyon, 0.4), cream, 0.9, 1.05);
                for (double x : {-8., 0., 8.}) form(c, poly({{x, -10}, {x + 4, -19}, {x + 7, -9}}), red, {.bulge = 2});
                for (Point p : {Point(-4, 15), Point(6, 17), Point(14, 13), Point(-14, 16)}) c.p.fillPath(disc(p, 1.8), sand);
            }},
        {"0.Fishcake", 0,
            [](Canvas& c) {
                form(c, disc({0, 11}, 28, 10), mix(red, cream, 0.25), {.bulge = 3});
                for (double x : {-18., -6., 6., 18.}) stroke(c, {{x, 2}, {x, 20}}, fade(white, 0.7), 2.6);
                // The top cake is last in the list, so it lies over the two beneath. A cake is two
                // discs, the darker one 3 lower, which shows as its side.
                for (const auto& [x, y] : {std::pair{-10., 6.}, {10., 6.}, {0., -6.}}) {
                    form(c, disc({x, y + 3}, 14, 8.6), ochre, {.bulge = 6, .grain = 0.25});
                    form(c, disc({x, y}, 14, 8), mix(ochre, flame, 0.3), {.bulge = 5, .lift = 0.05, .grain = 0.25});
                }
            }},
        {"1.GrilledPerch", 0,
            [](Canvas& c) {
                dish(c, plank);
                // The move is set before the scale, so the 2 is not shrunk: a point (x, y) of the
                // fish lands at (0.82 x, 0.82 y + 2). The sear marks are drawn under the same
                // transform and thus stay on the fish. The steam comes after restore, at full
                // size.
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
                // A clockwise quarter turn sends the left-facing head upwards. The snout, at x =
                // -29 in the fish's own coordinates, becomes -23.2 after scaling and ends at y = 5
                // - 23.2 = -18.2. save and restore sit inside the loop so that the second fish
                // does not inherit the first one's transform.
                for (double x : {-13., 11.}) {
                    c.p.save();
                    c.p.translate(x, 5);
                    c.p.rotate(90);
                    c.p.scale(0.8, 0.8);
                    fish(c, mix(autumn, canyon, 0.3), mix(flame, cream, 0.5), 0.8);
                    c.p.restore();
                    // The string is in canvas coordinates, after restore. It runs from the pole
                    // down to y = -17, just past the snout.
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
                form(c, blob({{-21, 4}, {-15, -11}, {4, -14}, {20, -5}, {18, 9}, {-2, 13}}), mix(coral, wine, 0.2), {.bulge = 7});
                form(c, blob({{-15, 2}, {-10, -6}, {4, -9}, {14, -3}, {12, 5}, {-2, 7}}), mix(coral, cream, 0.3),
                    {.bulge = 4, .line = 0.4, .contact = 0.1});
                for (double r : {5., 10.}) stroke(c, {{-r, 3}, {0, -r * 0.5}, {r, 2}}, fade(wine, 0.5), 1.5);
                form(c, disc({20, -16}, 8), flame, {.bulge = 6});
                form(c, disc({24, -18}, 7), mix(blue, shade, 0.2), {.bulge = 3, .line = 0, .contact = 0});
            }},
        {"5.SaltBakedSandfish", 0,
            [](Canvas& c) {
                dish(c, gold);
                // The crust comes first, with head and tail painted over its two ends, so that
                // they appear to poke out of the salt.
                form(c, blob({{-27, 9}, {-17, -9}, {4, -13}, {22, -4}, {28, 10}, {0, 14}}), salt, {.bulge = 8, .grain = 0.3});
                form(c, blob({{-25, 4}, {-18, -8}, {-8, -5}, {-10, 6}}), mix(sand, canyon, 0.5), {.bulge = 5});
                bead(c, {}, {-18, -1}, 1.7, 1);
                form(c, tufts({{20, 0}, {31, -10}, {34, -4}, {29, 2}, {33, 9}, {24, 9}}), mix(sand, canyon, 0.5), {.bulge = 3});
                for (Point p : {Point(-2, -6), Point(8, -3), Point(2, 4), Point(14, 4)})
                    c.p.fillPath(poly({p + Point(-2, 0), p + Point(0, -2), p + Point(2, 0), p + Point(0, 2)}), white);
                steam(c);
            }},
        {"Coins", 0,
            [](Canvas& c) {
                // The coins go down from the lowest to the highest, so each covers the back of the
                // one beneath: y = 19, 13, 7 and 1 for this stack. The upright coin follows both
                // stacks and stands in front.
                for (int i = 0; i < 4; ++i) form(c, disc({-11, 19. - i * 6}, 16, 7), gold, {.bulge = 3, .gloss = 0.8});
                for (int i = 0; i < 2; ++i) form(c, disc({14, 21. - i * 6}, 15, 6.6), gold, {.bulge = 3, .gloss = 0.8});
                form(c, disc({6, -10}, 16), gold, {.bulge = 6, .gloss = 0.9});
                c.p.strokePath(disc({6, -10}, 11.5), QPen(fade(ochre, 0.9), 1.8));
                form(c, poly({{6, -18}, {11, -10}, {6, -2}, {1, -10}}), ochre, {.bulge = 3, .line = 0.4, .contact = 0.1, .gloss = 0.6});
            }},
        {"SkyAmber", 0,
            [](Canvas& c) {
                form(c, blob({{-20, 14}, {-24, -6}, {-10, -25}, {12, -24}, {25, -4}, {19, 17}, {0, 27}}), mix(fire, flame, 0.5),
                    {.bulge = 12, .gloss = 1});
                // Both pairs of wings start from x = 0, and the limb drawn after the loop covers
                // the place where they meet.
                for (double s : {-1., 1.}) {
                    form(c, blob({{0, 0}, {s * 6, -13}, {s * 15, -8}, {s * 9, 3}}), fade(white, 0.75),
                        {.bulge = 3, .line = 0.4, .contact = 0});
                    form(c, blob({{0, 2}, {s * 11, 5}, {s * 8, 13}}), fade(white, 0.6), {.bulge = 2, .line = 0.4, .contact = 0});
                }
                form(c, limb({{0, -7}, {0, 9}}, {4, 3}), leather, {.bulge = 2, .line = 0.4});
                c.p.fillPath(disc({-11, -15}, 5, 3), fade(white, 0.8));
            }},
        {"Feather", 0,
            [](Canvas& c) {
                form(c,
                    tufts({{-21, 25}, {-16, 3}, {-9, -14}, {6, -28}, {25, -32}, {24, -13}, {16, -10}, {18, -3}, {9, 2}, {9, 9}, {0, 12},
                        {-8, 17}}),
                    cyan, {.bulge = 7});
                // The tip repeats three corners of the feather itself, (6, -28), (25, -32) and
                // (24, -13), so that both edges coincide. The shaft is drawn later and crosses it.
                form(c, tufts({{6, -28}, {25, -32}, {24, -13}, {14, -16}}), flame, {.bulge = 4, .line = 0.3, .contact = 0});
                form(c, limb({{-27, 31}, {-10, 8}, {20, -27}}, {3.4, 2.8, 1}), white, {.bulge = 2});
                // Each barb starts 7 further right and 8 higher than the last, but its end rises
                // by only 7.4, so they tilt more towards the tip. The first is level at y = 7.
                for (int i = 0; i < 4; ++i) stroke(c, {{-9. + i * 7, 7. - i * 8}, {-1. + i * 7, 7. - i * 7.4}}, fade(blue, 0.5), 1.2);
            }},
        {"SigilShard", 12,
            [](Canvas& c) {
                shard(c, mix(steel, blue, 0.35));
                form(c, poly({{0, -8}, {4, -1}, {0, 6}, {-4, -1}}), gold, {.bulge = 3});
            }},
        {"MagicShard", -8, [](Canvas& c) { shard(c, QColor("#5aa0f0")); }},
        {"RareShard", 16,
            [](Canvas& c) {
                shard(c, QColor("#f0cc3c"));
                form(c, limb({{2, 25}, {3, 33}}, {4, 5}), flame, {.bulge = 2, .gloss = 0.9});
            }},
        {"UniqueShard", -20,
            [](Canvas& c) {
                // The second argument is the optional line of shard, painted as a white crack over
                // the facets.
                shard(c, QColor("#b070ec"), {{-4, -10}, {2, -2}, {-2, 8}});
            }},
        {"QualityShard", 4,
            [](Canvas& c) {
                form(c, blob({{0, -28}, {9, -8}, {15, 10}, {0, 25}, {-15, 10}, {-9, -8}}), mix(glass, white, 0.4),
                    {.bulge = 9, .gloss = 0.9});
                for (const Points& l : {Points{{-6, -4}, {2, 2}, {-2, 12}}, {{2, 2}, {9, 6}}}) stroke(c, l, fade(slate, 0.7), 1.6);
            }},
        {"EpicShard", 10,
            [](Canvas& c) {
                shard(c, QColor("#ee5a4a"));
                flameShape(c, {-1, 12}, 12, 22, fire, 0);
            }},
        {"TrialsShard", -12,
            [](Canvas& c) {
                shard(c, mix(obsidian, purple, 0.3));
                c.p.strokePath(disc({0, -2}, 6), QPen(cyan, 2.2));
                stroke(c, {{0, -8}, {0, 4}}, cyan, 1.9);
            }},
        {"QualityJewel", 0,
            [](Canvas& c) {
                form(c, blob({{0, -29}, {10, -8}, {20, 9}, {12, 25}, {-12, 25}, {-20, 9}, {-10, -8}}), mix(glass, cyan, 0.3),
                    {.bulge = 13, .gloss = 1});
                c.p.fillPath(disc({-8, 8}, 3.4, 6), fade(white, 0.9));
                rod(c, {-2, 18}, {10, 4}, 3, timber);
                form(c, box(4, -4, 12, 8, 1.6), steel, {.bulge = 3, .gloss = 0.9});
            }},
        {"MagicJewel", 0, [](Canvas& c) { jewel(c, QColor("#5aa0f0")); }},
        {"RareJewel", 0,
            [](Canvas& c) {
                form(c, poly({{-13, -24}, {13, -24}, {26, 0}, {13, 24}, {-13, 24}, {-26, 0}}), QColor("#f0cc3c"),
                    {.bulge = 8, .gloss = 0.8});
                // The highlight shares the stone's two upper corners at x = -13 and 13 and has to
                // move with them.
                c.p.fillPath(poly({{-13, -24}, {13, -24}, {7, -12}, {-7, -12}}), fade(white, 0.45));
                for (double s : {-1., 1.}) form(c, disc({s * 6, -5}, 6, 4), fade(white, 0.85), {.bulge = 2, .line = 0.5, .contact = 0});
                form(c, disc({0, 3}, 8, 6.4), flame, {.bulge = 5});
                for (double x : {-2.6, 2.6}) stroke(c, {{x, -2}, {x, 8}}, ink, 2.4);
            }},
        {"UniqueJewel", 0,
            [](Canvas& c) {
                form(c, poly({{0, -30}, {17, -14}, {17, 12}, {0, 30}, {-17, 12}, {-17, -14}}), QColor("#b070ec"),
                    {.bulge = 6, .gloss = 0.8});
                c.p.fillPath(poly({{0, -30}, {0, 30}, {-17, 12}, {-17, -14}}), fade(white, 0.22));
                // This fill and the one before overlap in the upper left. Both are translucent, so
                // that part comes out lighter than either alone.
                c.p.fillPath(poly({{0, -30}, {17, -14}, {0, -8}, {-17, -14}}), fade(white, 0.35));
                form(c, blob({{-3, -7}, {5, -6}, {7, 2}, {2, 10}, {-3, 6}}), mix(rose, white, 0.3), {.bulge = 4, .line = 0.6});
                stroke(c, {{0, -3}, {3, 0}, {0, 4}}, wine, 1.3);
            }},
        {"EpicJewel", 0,
            [](Canvas& c) {
                // The flames go first so that the stone stands in front of them.
                flameShape(c, {0, 24}, 46, 56, QColor("#e8503c"), 0);
                form(c, poly({{-10, -2}, {10, -2}, {15, 8}, {0, 24}, {-15, 8}}), QColor("#ee5a4a"), {.bulge = 5, .gloss = 1});
                c.p.fillPath(poly({{-10, -2}, {10, -2}, {5, 8}, {-5, 8}}), fade(white, 0.6));
            }},
        {"KnightSigil", 0,
            [](Canvas& c) {
                sigil(c, blue, gold);
                // The trunk reaches up to y = -2 and is drawn ahead of the crown, whose three
                // overlapping discs hide its upper end.
                form(c, limb({{0, 14}, {0, -2}}, {6, 5}), leather, {.bulge = 3});
                for (const auto& [x, y, r] : {std::tuple{-7., -4., 7.}, {7., -4., 7.}, {0., -10., 8.}})
                    form(c, disc({x, y}, r), leaf, {.bulge = 5});
            }},
        {"RangerSigil", 0,
            [](Canvas& c) {
                sigil(c, green, gold);
                stroke(c, {{-1, 17}, {-1, 4}}, fire, 2.2);
                form(c, blob({{-9, 3}, {2, -4}, {9, 4}, {2, 8}}), white, {.bulge = 5});
                form(c, limb({{-5, 2}, {-8, -8}, {-2, -13}}, {5, 4, 5}), white, {.bulge = 3});
                form(c, poly({{-1, -15}, {12, -12}, {-1, -10}}), flame, {.bulge = 2});
                c.p.fillPath(disc({-2, -13.4}, 1.1), ink);
            }},
        {"WizardSigil", 0,
            [](Canvas& c) {
                sigil(c, violet, gold);
                form(c, blob({{-14, 0}, {0, -10}, {14, 0}, {0, 10}}), white, {.bulge = 5});
                gem(c, {0, 0}, 6, cyan);
                c.p.fillPath(disc({0, 0}, 2.6), ink);
                // The ray over the middle runs from y = -11 to -16. Those at x = -10 and 10 are 2
                // lower, from -9 to -14, and lean out to 12, which makes them follow the curve of
                // the lid.
                for (double x : {-10., 0., 10.}) stroke(c, {{x, -11 + std::abs(x) * 0.2}, {x * 1.2, -16 + std::abs(x) * 0.2}}, flame, 2);
            }},
        {"PaladinSigil", 0,
            [](Canvas& c) {
                sigil(c, red, gold);
                form(c, poly({{-8, -7}, {8, -7}, {10, 12}, {-10, 12}}), flame, {.bulge = 6, .lift = 0.1});
                form(c, poly({{-11, -6}, {11, -6}, {0, -15}}), white, {.bulge = 3});
                form(c, box(-11, 11, 22, 5, 1), white, {.bulge = 2});
                stroke(c, {{0, -6}, {0, 11}}, white, 2);
                stroke(c, {{-9, 2}, {9, 2}}, white, 2);
            }},
        {"GuardianAngel", 0,
            [](Canvas& c) {
                // The left wing is the mirror image of the right one with its points listed in
                // reverse. Multiplying x by -1 alone would turn the direction of travel round,
                // whereas written like this both outlines run the same way on screen. A change to
                // one wing has to be mirrored in the other.
                for (double s : {-1., 1.})
                    form(c,
                        tufts(s > 0 ? Points{{6, 6}, {18, -14}, {31, -16}, {29, -5}, {32, 4}, {24, 8}, {24, 15}, {12, 14}}
                                    : Points{{-6, 6}, {-12, 14}, {-24, 15}, {-24, 8}, {-32, 4}, {-29, -5}, {-31, -16}, {-18, -14}}),
                        white, {.bulge = 6});
                form(c, blob({{-9, 4}, {9, 4}, {13, 27}, {0, 30}, {-13, 27}}), mix(cyan, white, 0.65), {.bulge = 7});
                form(c, disc({0, -6}, 14, 13), peach, {.bulge = 9});
                form(c, blob({{-15, -5}, {-12, -18}, {0, -22}, {12, -18}, {15, -5}, {8, -12}, {-4, -13}}), flame, {.bulge = 5});
                for (double x : {-5., 5.}) stroke(c, {{x - 2.4, -5}, {x, -3.4}, {x + 2.4, -5}}, ink, 1.6);
                mouth(c, {0, 1}, 2.6, 1);
                // Drawn last so that the front of the halo passes over the hair.
                ring(c, {0, -27}, 10, 3, 2.4, gold);
            }},
        {"Devil", 0,
            [](Canvas& c) {
                for (double s : {-1., 1.})
                    form(c, poly({{s * 6, 6}, {s * 18, -11}, {s * 32, -12}, {s * 28, 0}, {s * 22, -1}, {s * 20, 9}, {s * 13, 7}}), wine,
                        {.bulge = 4});
                form(c, limb({{4, 24}, {20, 29}, {27, 17}}, {4, 4, 3}), red, {.bulge = 2});
                form(c, poly({{21, 19}, {27, 7}, {34, 18}}), red, {.bulge = 3});
                form(c, blob({{-9, 4}, {9, 4}, {11, 24}, {0, 29}, {-11, 24}}), red, {.bulge = 8});
                form(c, disc({0, -7}, 15, 13.4), red, {.bulge = 10});
                for (double s : {-1., 1.}) spike(c, {s * 8, -17}, {s * 14, -31}, 8, cream);
                // The pupils sit 0.4 left of and 0.6 below the centres of the eyes, so the glance
                // goes to one side.
                for (double x : {-6., 5.}) {
                    c.p.fillPath(disc({x, -7}, 3.6, 4), flame);
                    c.p.fillPath(disc({x - 0.4, -6.4}, 1.7, 2.4), ink);
                }
                brow(c, {-11, -13}, {-3, -10.6}, wine, 2.4);
                brow(c, {10, -13}, {2, -10.6}, wine, 2.4);
                mouth(c, {0, 0}, 5.4, 2.8);
                // The fang has to come after the mouth, since it lies inside it and would be
                // painted over.
                c.p.fillPath(poly({{3, 0}, {6, 0}, {4.4, 3.6}}), white);
            }},
        {"Skeleton", 0,
            [](Canvas& c) {
                form(c, limb({{0, 10}, {0, 27}}, {5, 5}), bone, {.bulge = 3});
                // Each rib is 5 lower than the last and 1.6 shorter at either end: half widths of
                // 11, 9.4 and 7.8. The middle point hangs 2.4 below the ends.
                for (int i = 0; i < 3; ++i)
                    form(c, limb({{-11. + i * 1.6, 11. + i * 5}, {0, 13.4 + i * 5}, {11. - i * 1.6, 11. + i * 5}}, {3.4, 3.8, 3.4}), bone,
                        {.bulge = 2});
                for (double s : {-1., 1.}) form(c, limb({{s * 11, 11}, {s * 19, 19}, {s * 15, 28}}, {4.4, 3.4, 4.4}), bone, {.bulge = 2});
                form(c, disc({17, 27}, 5), gold, {.bulge = 3, .gloss = 1});
                // The skull follows the spine and ribs and covers the upper end of the spine, its
                // own outline reaching down to y = 7 and the jaw line being set by that.
                form(c, blob({{-19, -9}, {-13, -26}, {0, -31}, {13, -26}, {19, -9}, {11, 3}, {0, 7}, {-11, 3}}), bone, {.bulge = 13});
                for (double x : {-7.4, 6.4}) {
                    c.p.fillPath(disc({x, -9}, 5.6, 6.4), ink);
                    c.p.fillPath(disc({x, -8}, 2.4), cyan);
                }
                c.p.fillPath(poly({{-0.6, -3}, {-2.6, 1}, {1.4, 1}}), ink);
                for (double x : {-6., -2., 2., 6.}) stroke(c, {{x, 2}, {x, 6.4}}, ink, 1.2);
            }},
        {"MothWings", 0,
            [](Canvas& c) {
                // Within one side the hind wing comes first and the fore wing overlaps it; spots
                // and veins go on top of both.
                for (double s : {-1., 1.}) {
                    form(c, blob({{s * 3, 4}, {s * 10, 20}, {s * 21, 26}, {s * 25, 14}, {s * 18, 2}}), mix(ochre, cream, 0.35),
                        {.bulge = 6, .lift = -0.05});
                    form(c, blob({{s * 2, 0}, {s * 9, -20}, {s * 25, -28}, {s * 32, -19}, {s * 28, -2}, {s * 14, 6}}),
                        mix(ochre, cream, 0.5), {.bulge = 8});
                    form(c, disc({s * 21, -14}, 6), wine, {.bulge = 3, .line = 0.5, .contact = 0});
                    gem(c, {s * 21, -14}, 3, flame);
                    for (const Points& l : {Points{{s * 4, -2}, {s * 14, -10}, {s * 27, -24}}, {{s * 4, 2}, {s * 14, 6}, {s * 22, 20}}})
                        stroke(c, l, fade(leather, 0.5), 1.4);
                }
                // The body is last, to cover the roots of the wings at x = 2 and 3 on either side.
                form(c, limb({{0, -8}, {0, 10}}, {6, 5}), leather, {.bulge = 3});
            }},
        {"GooseWings", 0,
            [](Canvas& c) {
                // Row 0 is the long back row of six feathers, row 1 the shorter front row of five.
                // Counting i down paints the lowest feather first, so each one higher up overlaps
                // the one below it, and the front row covers the roots of the back one.
                for (double s : {-1., 1.})
                    for (int row = 0; row < 2; ++row)
                        for (int i = 5 - row; i >= 0; --i) {
                            // i = 0 points almost straight up and is the longest; each step turns
                            // it 21 degrees down and takes off 6 percent. The back row thus goes
                            // from -74 degrees at length 33 to 31 degrees at 23.1, the front row
                            // from -68 degrees at 20 to 16 degrees at 15.2.
                            const double t = (-74 + i * 21 + row * 6) * M_PI / 180, r = (row ? 20 : 33) * (1 - i * 0.06);
                            form(c,
                                limb({{s * 3, -4}, {s * (3 + std::cos(t) * r * 0.6), -4 + std::sin(t) * r * 0.55},
                                         {s * (3 + std::cos(t) * r), -4 + std::sin(t) * r * 0.95}},
                                    {7, 10, 5}),
                                row ? white : mix(white, ice, 0.35), {.bulge = 4, .line = 0.8});
                        }
                // The disc covers the roots of both wings, which all start at y = -4 and 3 to
                // either side.
                form(c, disc({0, -4}, 5), blue, {.bulge = 4});
            }},
        {"WyvernWings", 0,
            [](Canvas& c) {
                for (double s : {-1., 1.}) {
                    // The outline returns to its starting point (3, 2), so the last curve closes
                    // it without a separate call.
                    Path w({s * 3, 2});
                    w.quadTo({s * 9, -24}, {s * 22, -29});
                    w.quadTo({s * 32, -18}, {s * 32, 2});
                    // The control points along the lower edge lie above the line between its ends,
                    // which hollows the skin between the finger tips into scallops.
                    w.quadTo({s * 25, -4}, {s * 22, 12});
                    w.quadTo({s * 15, 3}, {s * 11, 18});
                    w.quadTo({s * 7, 6}, {s * 3, 2});
                    form(c, w, mix(teal, pine, 0.4), {.bulge = 6});
                    // The fingers spread from the wrist at (22, -28) to 1 or 2 units short of the
                    // tips at (32, 2), (22, 12) and (11, 18). The arm is drawn afterwards and
                    // covers the point they share.
                    for (Point t : {Point(31, 1), Point(22, 10), Point(11, 16)})
                        form(c, limb({{s * 22, -28}, {s * t.x(), t.y()}}, {4.4, 1.6}), mix(leather, ink, 0.2), {.bulge = 2, .line = 0.6});
                    form(c, limb({{s * 3, 2}, {s * 11, -18}, {s * 22, -28}}, {6, 5, 4.6}), mix(leather, ink, 0.2), {.bulge = 3});
                    spike(c, {s * 22, -28}, {s * 26, -37}, 5, cream);
                }
                gem(c, {0, 2}, 4.6, gold);
            }},
    };
}

}   // namespace art
