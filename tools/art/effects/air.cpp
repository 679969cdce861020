/*
 * Paints small things that float, fall or flutter, as vector shapes around the origin. Each row of
 * one table ties a name and some numbers to a painter, which gets a canvas and the moment t, and
 * air() passes that table to moving() to make the sheet. The painters capture nothing and keep no
 * state between calls; those in rows whose first number is 1 ignore t.
 */
#include "effects/effects.h"
#include "effects/light.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace flash;

// What falls turns over.
static void tumble(Canvas& c, double t) {
    // The turn comes before the squash, so the shape is flattened along its own height and not the
    // screen's. At t = 0.25 it is turned by 90 degrees and 0.35 high; at t = 1 it is back where it
    // began. Nothing is restored here, so whatever the caller draws next tumbles too.
    c.p.rotate(t * 360);
    c.p.scale(1, 0.35 + 0.65 * std::abs(std::cos(t * Turn)));
}

// A small cloud without an edge: layer on layer, each a little smaller.
static void puff(Canvas& c) {
    // Eight layers, with less running from 0 to 4.9. The smallest disc still has a radius of 8 -
    // 4.9 = 3.1; a bound above 8 would turn radii negative.
    for (double less = 0; less < 5; less += 0.7) {
        Path cloud = disc({0, 0}, 11 - less, 9 - less);
        // United into one path, so that overlapping discs do not show as denser patches within a
        // layer.
        for (const auto& [x, y, r] : {std::tuple{-7., 2., 8.}, {-2., -4.5, 9.}, {6.5, -1., 9.}, {3., 4.5, 8.}})
            cloud = cloud.united(disc({x, y}, r - less));
        light(c, cloud, white, 0.11);
    }
    light(c, disc({3, 5}, 8, 5), slate, 0.08);
}

// The colour is a template argument, so each leaf keeps the plain (canvas, t) signature that the
// table takes.
template <const QColor& Colour> void leafOf(Canvas& c, double t) {
    tumble(c, t);
    form(c, blob({{-8, 0}, {-1, -4.4}, {8, 0}, {-1, 4.4}}), Colour, {.bulge = 3});
    stroke(c, {{-8, 0}, {6, 0}}, fade(ink, 0.4), 1);
}

template <const QColor& Colour> void butterfly(Canvas& c, double t) {
    // The wings fold by width alone: w is 1 at t = 0, 0.3 at t = 0.5 and 1 again at t = 1, so the
    // flutter closes on itself.
    const double w = 0.3 + 0.7 * std::abs(std::cos(t * M_PI));
    for (double s : {-1., 1.}) {
        form(c, blob({{0, 0}, {s * 9 * w, -8}, {s * 10 * w, -1}, {s * 3 * w, 2}}), Colour, {.bulge = 2, .line = 0.6});
        form(c, blob({{0, 1}, {s * 7 * w, 1}, {s * 6 * w, 7}}), mix(Colour, white, 0.4), {.bulge = 2, .line = 0.6});
    }
    stroke(c, {{0, -4}, {0, 5}}, ink, 1.7);
}

static const std::vector<Effect>& drifting() {
    static const std::vector<Effect> all{
        {"Puff", 1, 20, 20, 20, [](Canvas& c, double) { puff(c); }},
        {"Leaf", 6, 12, 12, 12, leafOf<deepLeaf>, 0.9},
        {"AutumnLeaf", 6, 12, 12, 12, leafOf<autumn>, 0.9},
        {"Petal", 6, 9, 9, 9,
            [](Canvas& c, double t) {
                tumble(c, t);
                form(c, blob({{-5, 0}, {0, -3.6}, {5, -1}, {4, 2.6}}), rose, {.bulge = 2});
            },
            0.7},
        {"Snowflake", 1, 6, 6, 6,
            [](Canvas& c, double) {
                light(c, disc({0, 0}, 3.6), white, 0.9);
            }},
        {"Sand", 1, 16, 5, 5,
            [](Canvas& c, double) {
                for (const auto& [x, y, w] : {std::tuple{-4., -2., 9.}, {4., 1., 11.}, {-1., 3., 6.}})
                    stroke(c, {{x - w, y}, {x + w, y}}, fade(sand, 0.7), 1.2);
            }},
        {"Bubble", 1, 8, 8, 8,
            [](Canvas& c, double) {
                c.p.strokePath(disc({0, 0}, 5), QPen(fade(white, 0.85), 1.4));
                light(c, disc({-1.7, -1.9}, 1.2), white, 0.95);
            }},
        {"HeadBubble", 1, 36, 112, 2,  // the air that a character breathes under water; its feet are on (0, 0)
            [](Canvas& c, double) {
                const Point head(0, -75);
                QRadialGradient g(head, 32);
                // Up to 0.55 of the radius the first stop's faint white holds, which keeps the
                // face clear; from there it thickens towards the rim.
                g.setColorAt(0.55, fade(white, 0.04));
                g.setColorAt(1, fade(white, 0.5));
                c.p.fillPath(disc(head, 32), g);
                c.p.strokePath(disc(head, 32), QPen(fade(white, 0.9), 1.6));
                light(c, blob({{-24, -84}, {-18, -97}, {-8, -101}, {-17, -91}}), white, 0.9);
            }},
        {"Spark", 1, 10, 10, 10,  // white: whatever glows gives it its colour
            [](Canvas& c, double) {
                QRadialGradient g(Point(0, 0), 9);
                // This t is a place on the gradient, not time. The power makes the glow drop fast,
                // to about 0.19 halfway, and reach zero at the disc's edge, so no rim shows.
                for (double t : {0., 0.15, 0.3, 0.5, 0.75, 1.}) g.setColorAt(t, fade(white, std::pow(1 - t, 2.4)));
                c.p.fillPath(disc({0, 0}, 9), g);
            }},
        {"Glint", 1, 10, 10, 10,
            [](Canvas& c, double) {
                star(c, {0, 0}, 8, white);
            }},
        {"Seed", 1, 9, 11, 9,
            [](Canvas& c, double) {  // of a dandelion
                // Seven hairs in an arch: the middle tip is at y = -6.5, the outer ones at x =
                // -6.6 and 6.6 and y = -4.1.
                for (int i = -3; i <= 3; ++i)
                    stroke(c, {{0, 1}, {i * 2.2, -6.5 + std::abs(i) * 0.8}}, fade(white, 0.9), 1);
                stroke(c, {{0, 0}, {0, 6}}, fade(timber, 0.8), 1.3);
            }},
        {"Butterfly", 4, 12, 12, 12, butterfly<rose>, 0.7},
        {"BlueButterfly", 4, 12, 12, 12, butterfly<blue>, 0.7},
        {"Ripple", 6, 24, 12, 12,
            [](Canvas& c, double t) { hoop(c, 4 + 18 * t, 2.4 * (1 - t * 0.5), white, 0.85 * (1 - t), 0.45); }},
    };
    return all;
}

Sheet air() { return moving(drifting()); }

}  // namespace art
