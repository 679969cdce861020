// What light is made of: rings, stars, sparks, smoke. Bodies of light have no dark outline; what has weight has one.
#pragma once
#include "kit.h"
#include "sheet.h"

namespace art::flash {

constexpr double Turn = 2 * M_PI;

Point polar(double angle, double r);
void light(Canvas& c, const Path& shape, QColor colour, double alpha = 1);
// Flat on the ground, or upright with squash 1.
void hoop(Canvas& c, double r, double wide, QColor colour, double alpha, double squash = 0.5);
void star(Canvas& c, Point at, double r, QColor colour, int points = 4, double turn = 0);
// A crescent: the way of an edge.
void arc(Canvas& c, double r, double wide, double from, double sweep, QColor colour, double alpha = 1);
// Grows fast, then only its rim is left.
void burst(Canvas& c, double r, int rays, QColor colour, QColor core, double t, unsigned seed = 1);
void sparks(Canvas& c, int count, double r, QColor colour, double t, unsigned seed = 3, double size = 4);
// Rise and fade.
void motes(
    Canvas& c, int count, double wide, double high, QColor colour, double t, double size = 3.6, unsigned seed = 5);
void pillar(Canvas& c, double wide, double high, QColor colour, double alpha);
void shards(Canvas& c, int count, double r, QColor colour, double t, unsigned seed = 8, double size = 8);
void smoke(Canvas& c, int count, double r, QColor colour, double t, unsigned seed = 9);
void bolt(Canvas& c, Point from, Point to, QColor colour, unsigned seed, double wide = 5);
void arrow(Canvas& c, QColor shaft, QColor tip, QColor feather, double length = 46);
void trail(Canvas& c, double length, double wide, QColor colour, double t);  // behind something that flies to the right
void ball(Canvas& c, double r, QColor colour, double t);

using Paint = void (*)(Canvas&, double);
struct Effect {
    const char* name;
    int frames;
    double half, above, below;  // room around the point it belongs to
    Paint paint;                // t runs from 0 to 1
    double outline = 0;
};
Sheet moving(const std::vector<Effect>& effects);

}  // namespace art::flash
