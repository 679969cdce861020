/*
 * Paints hits, spells, auras and afflictions as vector shapes around the origin, each as a
 * function of the moment t. One table ties a name and some numbers to a painter, and effects()
 * passes it to moving() to make the sheet. Painters build their picture from shared helpers such
 * as burst, sparks, hoop and pillar, laying later shapes over earlier ones. They capture nothing
 * and keep no state between calls: anything scattered comes from dice seeded afresh with a fixed
 * number. Formulas are laid out for t from 0 to 1, with many widths and strengths running out at
 * 1.
 */
#include "effects/effects.h"
#include "effects/light.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace flash;

static const std::vector<Effect>& blows() {
    // Built on the first call and kept until the program ends, so the returned reference stays
    // good.
    static const std::vector<Effect> all{
        // Common hits
        {"Cut", 5, 40, 40, 40,
            [](Canvas& c, double t) {
                // Turns the whole picture, sparks included, so the blade below can be laid out
                // along the x axis.
                c.p.rotate(-38);
                const double w = 9 * (1 - t);
                // The right tip stays at 36 while the left one chases it, slowly at first because
                // of t * t: at t = 0.5 it is at -19 and the blade is 4.5 wide to either side. The
                // second blade is the same idea, a little shorter and at 0.4 of the width, as a
                // core.
                light(c, poly({{-34 + 60 * t * t, 0}, {0, -w}, {36, 0}, {0, w}}), white);
                light(c, poly({{-30 + 56 * t * t, 0}, {0, -w * 0.4}, {34, 0}, {0, w * 0.4}}), mix(ice, white, 0.3));
                sparks(c, 5, 30, flame, t);
            }},
        {"Slash", 5, 48, 48, 48,
            [](Canvas& c, double t) {
                // The two angles add up to 20 at any t, so one end of the arc stands still while
                // the other catches up: -150 and 170 at the start, -60 and 80 at the end. Change
                // the 90 in both places or the still end starts to drift. The inner arc does the
                // same with a sum of 10.
                arc(c, 42, 17 * (1 - t * 0.7), -150 + 90 * t * t, 170 - 90 * t * t, white, 1 - t * 0.5);
                arc(c, 37, 8 * (1 - t), -140 + 90 * t * t, 150 - 90 * t * t, ice);
            }},
        {"Pierce", 5, 44, 30, 30,
            [](Canvas& c, double t) {
                const double w = 7 * (1 - t);
                // The fourth point is 12 ahead of the tail corners and cuts a notch between them.
                // Tail and notch move together, while the tip stays at 38.
                light(c, poly({{-40 + 40 * t, -w}, {38, 0}, {-40 + 40 * t, w}, {-28 + 40 * t, 0}}), white);
                hoop(c, 10 + 18 * t, 5 * (1 - t), ice, 0.9, 1);
            }},
        {"Smash", 6, 50, 46, 40,
            [](Canvas& c, double t) {
                burst(c, 40, 8, flame, white, t, 4);
                shards(c, 7, 44, stone, t, 5, 7);
            }},
        {"Hit_1", 5, 38, 38, 38,
            [](Canvas& c, double t) {
                burst(c, 30, 6, white, flame, t, 2);
                sparks(c, 6, 34, flame, t);
            }},
        {"Hit_2", 5, 38, 38, 38,
            [](Canvas& c, double t) {
                burst(c, 30, 5, red, white, t, 3);
                sparks(c, 7, 34, mix(red, white, 0.3), t, 6);
            }},
        {"Hit_3", 5, 42, 42, 42,
            [](Canvas& c, double t) {
                for (double turn : {-40., 50.}) {
                    // Without save and restore the second turn would add to the first, giving 10
                    // degrees instead of 50, and the sparks would be turned as well.
                    c.p.save();
                    c.p.rotate(turn);
                    const double w = 6 * (1 - t);
                    light(c, poly({{-34 + 30 * t, 0}, {0, -w}, {36, 0}, {0, w}}), white);
                    c.p.restore();
                }
                sparks(c, 6, 36, flame, t, 11);
            }},
        {"Hit_4", 5, 42, 42, 42,
            [](Canvas& c, double t) {
                for (int i = -1; i <= 1; ++i) {
                    c.p.save();
                    // Shifted before it is turned, so the three cuts are spaced along the screen's
                    // axes, at (-12, 3), (0, 0) and (12, -3). The middle one, where i is 0, gets
                    // the reddish colour.
                    c.p.translate(i * 12, i * -3);
                    c.p.rotate(-62);
                    const double w = 4.6 * (1 - t);
                    light(c, poly({{-28 + 30 * t, 0}, {0, -w}, {30, 0}, {0, w}}), i ? white : mix(red, white, 0.35));
                    c.p.restore();
                }
            }},
        {"Hit_5", 5, 42, 42, 42,
            [](Canvas& c, double t) {
                burst(c, 34, 9, purple, white, t, 7);
                sparks(c, 8, 38, pink, t, 4);
            }},
        {"ArrowHit", 5, 36, 36, 36,
            [](Canvas& c, double t) {
                sparks(c, 8, 32, straw, t, 7, 3.4);
                hoop(c, 8 + 18 * t, 5 * (1 - t), white, 1, 1);
                shards(c, 4, 28, plank, t, 3, 5);
            }},
        {"SpellImpact", 6, 46, 46, 46,
            [](Canvas& c, double t) {
                hoop(c, 12 + 30 * t, 9 * (1 - t), cyan, 0.9, 1);
                burst(c, 26, 7, mix(cyan, white, 0.4), white, t);
                sparks(c, 8, 42, purple, t, 9, 3.6);
            }},
        {"Explosion_1", 7, 72, 72, 66,
            [](Canvas& c, double t) {
                // Smoke comes in late and is painted first, so the fire stays in front of it. The
                // pale core below ends at 0.6, leaving the outer burst to burn out.
                if (t > 0.35) smoke(c, 8, 50, mix(flagstone, leather, 0.3), t);
                burst(c, 54, 9, fire, flame, t, 5);
                if (t < 0.6) burst(c, 36, 7, flame, white, t, 8);
                sparks(c, 9, 58, flame, t, 12);
            }},
        // Knight
        {"SpinningSlash", 6, 66, 40, 40,
            [](Canvas& c, double t) {
                // Flattens the circles into ellipses, as if seen lying on the ground. It holds for
                // the rest of this painter.
                c.p.scale(1, 0.55);
                for (int i = 0; i < 3; ++i) {
                    // Three blades 120 degrees apart, each 110 long, leave a gap of 10 between
                    // them. Each has its own radius, 60, 55 or 50, with an icy arc 6 further in.
                    arc(c, 60 - i * 5, 15 * (1 - t * 0.5), t * 300 + i * 120, 110, white, 0.95 - t * 0.4);
                    arc(c, 54 - i * 5, 6, t * 300 + i * 120 + 8, 90, ice);
                }
            }},
        {"Fireblow", 6, 56, 88, 24,
            [](Canvas& c, double t) {
                for (int i = 0; i < 6; ++i) {
                    // The square root throws the flames out early: a quarter of the way through
                    // they have covered half of the 34. Halving y lays the ring on the ground.
                    const Point p = polar(i * Turn / 6 + 0.3, 34 * std::sqrt(t));
                    // 1.1 instead of 1 keeps the height above zero: at t = 1 a flame still
                    // measures 4.6.
                    flameShape(c, {p.x(), p.y() * 0.5 + 8}, 20 * (1 - t * 0.4), 46 * (1.1 - t), fire, 4);
                }
                if (t < 0.6) burst(c, 34, 8, flame, white, t);
            }},
        {"CuttingSlash", 6, 60, 54, 54,
            [](Canvas& c, double t) {
                for (int i = 0; i < 3; ++i) {
                    // Gives each cut its own stretch of t. The first runs from 0 to 0.625, the
                    // second from about 0.16 to 0.78, the third from about 0.31 to 0.94; outside
                    // its stretch u is clamped to 0 or 1 and the test below skips the cut.
                    const double u = std::clamp(t * 1.6 - i * 0.25, 0., 1.);
                    if (u > 0 && u < 1)
                        arc(c, 52 - i * 4, 12 * (1 - u), -170 + i * 50, 130, i % 2 ? mix(red, white, 0.4) : white,
                            1 - u * 0.5);
                }
            }},
        {"RiseMorale", 8, 40, 110, 24,
            [](Canvas& c, double t) {
                pillar(c, 24, 90, gold, 0.55 * std::sin(t * M_PI));
                for (int i = 0; i < 3; ++i) {
                    // Three chevrons a third of the climb apart; fmod sends one that reaches the
                    // top back to the ground. At t = 0.5 the second is at 0.833 of the way, so y
                    // is about -62. At t = 1 each is back at its starting height.
                    const double y = -std::fmod(t + i / 3., 1.) * 74;
                    light(c, poly({{-13, y}, {0, y - 13}, {13, y}, {13, y + 7}, {0, y - 6}, {-13, y + 7}}),
                        i % 2 ? flame : red, 0.95);
                }
                hoop(c, 30, 5, gold, 0.8);
            }},
        {"WarCry", 6, 70, 52, 40,
            [](Canvas& c, double t) {
                for (int i = 0; i < 3; ++i) {
                    const double u = t + i * 0.22;
                    // Later rings start further out and finish sooner: the third starts at u =
                    // 0.44 and is gone by t = 0.56. The test also keeps the width, 8 * (1 - u),
                    // from turning negative.
                    if (u < 1) hoop(c, 62 * u, 8 * (1 - u), i % 2 ? red : fire, 1 - u * 0.5, 0.55);
                }
            }},
        {"MightySlash", 6, 72, 72, 56,
            [](Canvas& c, double t) {
                // As in Slash, the angles have a fixed sum, 30 here and 20 for the white arc, so
                // one end of each stays put.
                arc(c, 66, 27 * (1 - t * 0.7), -160 + 80 * t * t, 190 - 80 * t * t, flame, 1 - t * 0.4);
                arc(c, 60, 15 * (1 - t * 0.8), -150 + 80 * t * t, 170 - 80 * t * t, white);
                sparks(c, 8, 62, fire, t, 4);
            }},
        // Ranger
        {"IceArrowImpact", 6, 44, 44, 40,
            [](Canvas& c, double t) {
                shards(c, 9, 38, ice, t);
                hoop(c, 10 + 24 * t, 6 * (1 - t), white, 0.9, 1);
            }},
        {"IceArrowMasteryImpact", 7, 62, 62, 62,
            [](Canvas& c, double t) {
                shards(c, 13, 52, ice, t, 4, 11);
                for (int i = 0; i < 6; ++i)
                    stroke(c, {{0, 0}, polar(i * Turn / 6, 40 * std::sqrt(t))}, fade(white, 1 - t), 4);
                hoop(c, 14 + 36 * t, 8 * (1 - t), cyan, 0.9, 1);
            }},
        {"PoisonArrowImpact", 7, 48, 56, 48,
            [](Canvas& c, double t) {
                smoke(c, 7, 34, mix(leaf, flame, 0.3), t);
                // The same seed at each call gives every bubble the same direction from frame to
                // frame; only t moves it outwards and up. An extra draw inside the loop would
                // shift the directions of the bubbles after it.
                Dice dice(4);
                for (int i = 0; i < 6; ++i) {
                    const Point p = polar(dice.in(0, Turn), 30 * t) - Point(0, 14 * t);
                    c.p.strokePath(disc(p, 4 * (1 - t) + 1.5), QPen(mix(leaf, white, 0.5), 1.8));
                }
            }},
        {"Heal", 8, 38, 100, 20,
            [](Canvas& c, double t) {
                pillar(c, 22, 84, leaf, 0.42 * std::sin(t * M_PI));
                Dice dice(3);
                for (int i = 0; i < 7; ++i) {
                    // Place and phase are drawn in this order for each cross, and both stay fixed
                    // while t runs. With a phase of 0.8, t = 0.5 gives u = 0.3 and a height of
                    // 25.2. The size swells from 1 to 6.4 halfway up and shrinks again, which
                    // hides the jump from top to bottom.
                    const double x = dice.in(-25, 25), u = std::fmod(t + dice.in(0, 1), 1.),
                                 s = 5.4 * std::sin(u * M_PI) + 1;
                    const Point p(x, -84 * u);
                    // Two bars make the cross, each 2s long and 0.68s thick, centred on p.
                    light(c, box(p.x() - s * 0.34, p.y() - s, s * 0.68, s * 2, 1), i % 2 ? white : leaf);
                    light(c, box(p.x() - s, p.y() - s * 0.34, s * 2, s * 0.68, 1), i % 2 ? white : leaf);
                }
                hoop(c, 28, 5, leaf, 0.8);
            }},
        {"InfinityArrow", 8, 44, 100, 20,
            [](Canvas& c, double t) {
                // Two curves go round the right half and two, with x mirrored, round the left. The
                // path starts and ends at (0, -50), so the star that runs along it is at the same
                // place at t = 0 and t = 1. pointAtPercent needs t within 0 and 1.
                Path loop({0, -50});
                loop.cubicTo({18, -74}, {40, -60}, {34, -48});
                loop.cubicTo({28, -32}, {12, -38}, {0, -50});
                loop.cubicTo({-18, -74}, {-40, -60}, {-34, -48});
                loop.cubicTo({-28, -32}, {-12, -38}, {0, -50});
                c.p.strokePath(loop, QPen(fade(teal, 0.9 * std::sin(t * M_PI)), 8));
                c.p.strokePath(loop, QPen(fade(white, std::sin(t * M_PI)), 3));
                star(c, loop.pointAtPercent(t), 9, flame);
                hoop(c, 28, 4, teal, 0.7);
            }},
        {"GreaterDamage", 8, 38, 104, 20,
            [](Canvas& c, double t) {
                pillar(c, 22, 84, red, 0.42 * std::sin(t * M_PI));
                c.p.save();
                // Moved first, then turned, so the sword can be drawn along x and comes out
                // pointing up. Its tip, at x = 24, is at y = -54 at the start and -88 at the end.
                c.p.translate(0, -30 - 34 * t);
                c.p.rotate(-90);
                light(c, poly({{-16, -3}, {14, -3.6}, {24, 0}, {14, 3.6}, {-16, 3}}), white);
                light(c, poly({{-10, -10}, {-6, -10}, {-6, 10}, {-10, 10}}), flame);
                // The motes and the hoop must stand upright, so the turn ends here.
                c.p.restore();
                motes(c, 7, 24, 74, mix(red, white, 0.3), t);
                hoop(c, 28, 5, red, 0.8);
            }},
        {"GreaterDefense", 8, 38, 104, 20,
            [](Canvas& c, double t) {
                pillar(c, 22, 84, blue, 0.46 * std::sin(t * M_PI));
                // Both shields hang on this one height, which goes from -34 to -62, so they rise
                // as one piece.
                const double y = -34 - 28 * t;
                light(c, blob({{-15, y - 15}, {0, y - 11}, {15, y - 15}, {13, y + 4}, {0, y + 18}, {-13, y + 4}}),
                    mix(blue, white, 0.35), 0.9);
                light(c, blob({{-8, y - 9}, {0, y - 7}, {8, y - 9}, {7, y + 2}, {0, y + 10}, {-7, y + 2}}), white, 0.9);
                motes(c, 6, 24, 74, cyan, t, 3.2, 8);
                hoop(c, 28, 5, blue, 0.8);
            }},
        // Wizard
        {"IceNova", 8, 74, 60, 44,
            [](Canvas& c, double t) {
                hoop(c, 70 * smooth(0, 0.8, t), 16 * (1 - t), ice, 0.9, 0.55);
                for (int i = 0; i < 12; ++i) {
                    // Spikes ride just inside the ring, at 64 against its 70. They share its
                    // smooth(0, 0.8, t) and its 0.55; change one without the other and they come
                    // loose from it.
                    const Point p = polar(i * Turn / 12, 64 * smooth(0, 0.8, t));
                    const Point at(p.x(), p.y() * 0.55);
                    const double h = 26 * (1 - t * 0.6);
                    // The apex leans outwards by a tenth of the distance from the middle, 6.4 for
                    // a spike at the far right.
                    form(c, poly({at + Point(-6, 3), at + Point(p.x() * 0.1, -h), at + Point(6, 3)}), ice,
                        {.bulge = 3, .line = 0.6, .contact = 0.1, .gloss = 0.9});
                }
            }},
        {"Inferno", 8, 36, 76, 14,
            [](Canvas& c, double t) {
                // The flames grow and sink once. The 6 added to each height keeps them from
                // vanishing at either end, and the largest is painted last, in front of the two
                // that flank it.
                const double up = std::sin(t * M_PI);
                flameShape(c, {-10, 3}, 20, 40 * up + 6, fire, 4);
                flameShape(c, {11, 4}, 18, 34 * up + 6, fire, -4);
                flameShape(c, {0, 6}, 26, 58 * up + 6, mix(fire, red, 0.2), 3 * std::sin(t * 9));
            }},
        {"Storm", 6, 44, 130, 20,
            [](Canvas& c, double t) {
                if (t < 0.75) {
                    // Cutting t * 9 to a whole number holds the value for a ninth of t and then
                    // steps it: t = 0.5 gives 4 + 3 = 7. The same t gives the same number again,
                    // so nothing here depends on chance at run time.
                    bolt(c, {14, -120}, {0, 0}, mix(cyan, purple, 0.3), unsigned(t * 9) + 3, 7 * (1 - t * 0.5));
                    bolt(c, {-4, -70}, {-22, -22}, cyan, unsigned(t * 9) + 9, 3.4);
                }
                burst(c, 28, 7, mix(cyan, white, 0.4), white, t);
                sparks(c, 7, 36, flame, t);
            }},
        {"ManaShield", 8, 46, 104, 16,
            [](Canvas& c, double t) {
                // The rim swings between 0.3 and 0.7 and ends where it began, so the shield can
                // run in a loop.
                const double a = 0.5 + 0.2 * std::sin(t * Turn);
                QRadialGradient g(Point(0, -46), 46);
                g.setColorAt(0, fade(blue, 0));
                g.setColorAt(0.75, fade(blue, 0.16));
                g.setColorAt(1, fade(cyan, a));
                c.p.fillPath(disc({0, -46}, 40, 52), g);
                c.p.strokePath(disc({0, -46}, 40, 52), QPen(fade(white, 0.8), 1.8));
                for (int i = 0; i < 6; ++i) {
                    // Six tiles travel a sixth of the circle, so at t = 1 each stands where the
                    // next one started and the loop shows no jump.
                    const double u = i * Turn / 6 + t * Turn / 6;
                    const Point p(std::cos(u) * 30, -46 + std::sin(u) * 40);
                    c.p.strokePath(poly({p + Point(0, -7), p + Point(6, -3.4), p + Point(6, 3.4), p + Point(0, 7),
                                       p + Point(-6, 3.4), p + Point(-6, -3.4)}),
                        QPen(fade(cyan, 0.7), 1.6));
                }
            }},
        {"InnerMagic", 8, 40, 104, 20,
            [](Canvas& c, double t) {
                for (int i = 0; i < 3; ++i) {
                    const double u = t * Turn + i * Turn / 3;
                    for (int k = 0; k < 7; ++k) {
                        // Each bead trails the one before by 0.22 along the orbit and is smaller
                        // and fainter. With k up to 6 the radius falls to 1.3 and the strength to
                        // 0.28; from k = 9 both would be negative.
                        const double v = u - k * 0.22;
                        const Point p(std::cos(v) * 30, -46 + std::sin(v) * 12 + (i - 1) * 22);
                        light(c, disc(p, 4.6 - k * 0.55), k ? purple : white, 1 - k * 0.12);
                    }
                }
                hoop(c, 30, 5, purple, 0.8);
                motes(c, 5, 20, 84, pink, t);
            }},
        {"Teleport", 8, 44, 112, 20,
            [](Canvas& c, double t) {
                pillar(c, 26 * (1 - t), 106, cyan, 0.9);
                for (int i = 0; i < 4; ++i) {
                    // Four rings a quarter of the climb apart, rising 1.4 times while t runs once,
                    // and narrowing from 28 to 16.8 as the pillar closes.
                    const double y = -std::fmod(t * 1.4 + i / 4., 1.) * 92;
                    Path ring = disc({0, y}, 28 * (1 - t * 0.4), 8);
                    c.p.strokePath(ring, QPen(fade(i % 2 ? white : cyan, 0.9), 2.6));
                }
                motes(c, 6, 26, 90, purple, t);
            }},
        // Paladin
        {"HolyShieldFlame", 6, 34, 66, 18,
            [](Canvas& c, double t) {
                const double up = std::sin(t * M_PI);
                flameShape(c, {0, 4}, 24, 48 * up + 5, flame, 3 * std::sin(t * 8));
                motes(c, 4, 16, 50, white, t);
            }},
        {"Consecration", 8, 74, 60, 42,
            [](Canvas& c, double t) {
                const double a = std::sin(t * M_PI);
                light(c, disc({0, 0}, 66, 34), flame, 0.25 * a);
                hoop(c, 66, 6, gold, a);
                hoop(c, 48, 3, white, a * 0.9);
                for (int i = 0; i < 8; ++i) {
                    const Point p = polar(i * Turn / 8 + t * 0.4, 57);
                    // A short ray across the ring: both ends lie on one line from the middle, x at
                    // full size and y at about half, to match the flattened circle.
                    stroke(c, {{p.x() * 0.88, p.y() * 0.46}, {p.x() * 1.08, p.y() * 0.56}}, fade(white, a), 2.4);
                }
                for (int i = 0; i < 6; ++i) {
                    const Point p = polar(i * Turn / 6 + 0.4, 40);
                    c.p.save();
                    // pillar takes no position, so the origin is moved to each foot and put back
                    // before the next.
                    c.p.translate(p.x(), p.y() * 0.5);
                    pillar(c, 4, 46 * a, flame, 0.8);
                    c.p.restore();
                }
            }},
        {"ShockWaveStaff", 6, 40, 44, 18,
            [](Canvas& c, double t) {
                hoop(c, 10 + 24 * t, 8 * (1 - t), flame, 1);
                Dice dice(5);
                for (int i = 0; i < 6; ++i) {
                    // Stones shoot up and are down again by t = 2/3, with the peak at 1/3. min
                    // holds the sine at its end from then on; without it the height would turn
                    // negative. The 4 added below leaves low stumps.
                    const double x = dice.in(-24, 24), h = dice.in(10, 26) * std::sin(std::min(1., t * 1.5) * M_PI);
                    form(c, poly({{x - 5, 3}, {x, -h - 4}, {x + 6, 3}}), mix(stone, dirt, 0.4),
                        {.bulge = 3, .line = 0.6, .grain = 0.2});
                }
            }},
        {"Smite", 7, 44, 132, 22,
            [](Canvas& c, double t) {
                // The column is cut off at 0.7, while the burst and sparks go on to the end.
                if (t < 0.7) {
                    pillar(c, 17 * (1 - t), 122, flame, 1);
                    pillar(c, 7, 122, white, 1 - t);
                }
                burst(c, 34, 8, flame, white, t, 6);
                sparks(c, 8, 40, gold, t);
            }},
        {"HolyShield", 8, 46, 104, 18,
            [](Canvas& c, double t) {
                for (int i = 0; i < 4; ++i) {
                    const double u = t * Turn / 4 + i * Turn / 4;
                    // z stands in for distance: at the front y is -31 and z is 1, at the back y is
                    // -57 and z is 0.5. Each offset of both outlines is multiplied by it, so the
                    // shield shrinks without changing shape. Four shields make a quarter turn,
                    // which closes the loop.
                    const double x = std::cos(u) * 36, y = -44 + std::sin(u) * 13, z = 0.75 + 0.25 * std::sin(u);
                    light(c,
                        blob({{x - 9 * z, y - 11 * z}, {x, y - 9 * z}, {x + 9 * z, y - 11 * z}, {x + 8 * z, y + 3 * z},
                            {x, y + 13 * z}, {x - 8 * z, y + 3 * z}}),
                        flame, 0.95);
                    light(c,
                        blob({{x - 4 * z, y - 6 * z}, {x + 4 * z, y - 6 * z}, {x + 3.4 * z, y + 2 * z}, {x, y + 7 * z},
                            {x - 3.4 * z, y + 2 * z}}),
                        white);
                }
                hoop(c, 32, 4, gold, 0.7);
            }},
        // Of everybody
        {"LevelUp", 10, 58, 146, 34,
            [](Canvas& c, double t) {
                const double a = std::sin(t * M_PI);
                pillar(c, 30, 124, flame, 0.7 * a);
                hoop(c, 20 + 32 * t, 10 * (1 - t), gold, 1);
                hoop(c, 10 + 24 * t, 6 * (1 - t), white, 1);
                motes(c, 12, 34, 118, gold, t, 5);
                // The star's size follows a, so it grows from nothing and goes out again while it
                // climbs by 10.
                star(c, {0, -112 - 10 * t}, 17 * a, flame, 5);
            }},
        {"ProtectiveBubble", 6, 48, 108, 14,
            [](Canvas& c, double t) {
                QRadialGradient g(Point(0, -48), 50);
                g.setColorAt(0, fade(white, 0));
                g.setColorAt(0.8, fade(ice, 0.2));
                g.setColorAt(1, fade(white, 0.75));
                c.p.fillPath(disc({0, -48}, 42, 54), g);
                c.p.strokePath(disc({0, -48}, 42, 54), QPen(fade(white, 0.85), 1.8));
                // The upper gleam takes this sway and the lower one its opposite, so they move
                // against each other by up to 4 and the skin seems to wobble.
                const double x = std::sin(t * Turn) * 4;
                light(c, blob({{-28 + x, -66}, {-20 + x, -84}, {-10 + x, -88}, {-18 + x, -74}}), white, 0.8);
                light(c, disc({22 - x, -24}, 4, 6), white, 0.6);
            }},
        {"WarCryRing", 1, 66, 66, 66,
            [](Canvas& c, double) {
                hoop(c, 64, 9, fire, 0.95, 1);
                hoop(c, 55, 3, flame, 0.9, 1);
            }},
        {"Bleeding", 6, 26, 30, 18,
            [](Canvas& c, double t) {
                Dice dice(6);
                for (int i = 0; i < 5; ++i) {
                    const double x = dice.in(-16, 16), u = std::fmod(t + dice.in(0, 1), 1.);
                    // Squaring u makes the drop gather speed: halfway through it has fallen 8.5 of
                    // the 34, from -22 to -13.5.
                    const Point p(x, -22 + 34 * u * u);
                    light(c, blob({p + Point(0, -6), p + Point(3, 1), p + Point(0, 4), p + Point(-3, 1)}), red,
                        1 - u * 0.6);
                }
            }},
        {"Ignite", 6, 26, 44, 10,
            [](Canvas& c, double t) {
                // The i inside the sines sets the three flames out of step; each height swings
                // between 13 and 31 and makes one full cycle.
                for (int i = -1; i <= 1; ++i)
                    flameShape(
                        c, {i * 11., 4}, 13, 22 + 9 * std::sin(t * Turn + i * 2), fire, 3 * std::sin(t * Turn + i));
            }},
        {"Slow", 6, 30, 20, 14,
            [](Canvas& c, double t) {
                for (int i = 0; i < 7; ++i) {
                    const Point p = polar(i * Turn / 7, 21);
                    form(c,
                        poly({{p.x() - 3, p.y() * 0.45 + 3},
                            {p.x() * 1.15, p.y() * 0.45 - 10 - 2 * std::sin(t * Turn + i)},
                            {p.x() + 4, p.y() * 0.45 + 3}}),
                        ice, {.bulge = 2, .line = 0.6, .contact = 0, .gloss = 0.9});
                }
            }},
        {"Poison", 6, 26, 40, 10,
            [](Canvas& c, double t) {
                Dice dice(7);
                for (int i = 0; i < 7; ++i) {
                    // The radius swells from 2 to 5.4 and back on the way up. It is handed on as
                    // bulge too, so the rounding keeps pace with the size.
                    const double x = dice.in(-17, 17), u = std::fmod(t + dice.in(0, 1), 1.),
                                 r = 2 + 3.4 * std::sin(u * M_PI);
                    form(c, disc({x + 2 * std::sin(u * 7), -30 * u}, r), leaf,
                        {.bulge = r, .line = 0.6, .contact = 0, .gloss = 0.8});
                }
            }},
        {"Dazzle", 6, 26, 16, 12,
            [](Canvas& c, double t) {
                for (int i = 0; i < 4; ++i) {
                    // A quarter turn with four stars brings each to the place of the next, so the
                    // circling repeats without a jump.
                    const Point p = polar(t * Turn / 4 + i * Turn / 4, 19);
                    star(c, {p.x(), p.y() * 0.36}, 6.4, flame, 5);
                }
            }},
    };
    return all;
}

Sheet effects() { return moving(blows()); }

}  // namespace art
