#include "signs/strokes.h"

#include <cmath>

namespace art::signs {

using namespace pigment;

constexpr int Side = 64;

void thing(Canvas& c, const char* asset, double turn, double zoom, Point at) {
    c.p.save();
    c.p.translate(at);
    c.p.rotate(turn);
    c.p.scale(zoom, zoom);
    c.zoom = zoom;
    item(asset).paint(c);
    c.zoom = 1;
    c.p.restore();
}

void star(Canvas& c, Point at, double r, QColor colour, int points) {
    Points p;
    for (int i = 0; i < points * 2; ++i) {
        const double t = i * M_PI / points - M_PI / 2, d = i % 2 ? r * 0.42 : r;
        p.push_back(at + Point(std::cos(t), std::sin(t)) * d);
    }
    form(c, poly(p), colour, {.bulge = r * 0.35});
}

void swish(Canvas& c, double r, double wide, double from, double sweep, QColor colour) {
    Points outer, inner;
    for (int i = 0; i <= 20; ++i) {
        const double t = i / 20., a = (from + sweep * t) * M_PI / 180, w = wide * std::sin(t * M_PI);
        outer.push_back({std::cos(a) * r, std::sin(a) * r});
        inner.push_back({std::cos(a) * (r - w), std::sin(a) * (r - w)});
    }
    outer.insert(outer.end(), inner.rbegin(), inner.rend());
    form(c, poly(outer), colour, {.bulge = wide * 0.4, .line = 0.9, .contact = 0.3});
}

void bolt(Canvas& c, Point at, double size, QColor colour) {
    form(c,
        poly({at + Point(3, -15) * size, at + Point(-10, 3) * size, at + Point(-1, 3) * size, at + Point(-5, 16) * size,
            at + Point(10, -4) * size, at + Point(1, -4) * size, at + Point(8, -15) * size}),
        colour, {.bulge = 3});
}

void flake(Canvas& c, Point at, double r, QColor colour) {
    for (int i = 0; i < 6; ++i) {
        const double t = i * M_PI / 3;
        const Point d(std::cos(t), std::sin(t));
        stroke(c, {at, at + d * r}, contour(colour), 5);
    }
    for (int i = 0; i < 6; ++i) {
        const double t = i * M_PI / 3;
        const Point d(std::cos(t), std::sin(t));
        stroke(c, {at, at + d * r}, colour, 3.2);
        for (double s : {-0.7, 0.7})
            stroke(c, {at + d * r * 0.55, at + d * r * 0.55 + Point(std::cos(t + s), std::sin(t + s)) * r * 0.34},
                colour, 2.4);
    }
}

void cross(Canvas& c, Point at, double r, QColor colour) {
    Path p = box(at.x() - r * 0.34, at.y() - r, r * 0.68, r * 2, 2);
    p = p.united(box(at.x() - r, at.y() - r * 0.34, r * 2, r * 0.68, 2));
    form(c, p, colour, {.bulge = 4});
}

void shieldOf(Canvas& c, Point at, double r, QColor colour) {
    form(c,
        blob({at + Point(-r, -r), at + Point(0, -r * 0.8), at + Point(r, -r), at + Point(r * 0.95, r * 0.1),
            at + Point(0, r * 1.2), at + Point(-r * 0.95, r * 0.1)}),
        colour, {.bulge = r * 0.4, .gloss = 0.6});
}

void shaftOf(Canvas& c, Point from, Point to, QColor wood, QColor tip) {
    const Point d = (to - from) / std::hypot((to - from).x(), (to - from).y()), n(-d.y(), d.x());
    rod(c, from, to, 2.8, wood);
    form(c, poly({to - d * 2 + n * 5, to + d * 9, to - d * 2 - n * 5}), tip, {.bulge = 3, .gloss = 0.7});
    form(c,
        poly({from - d * 3 + n * 4, from + d * 7 + n * 4, from + d * 10, from + d * 7 - n * 4, from - d * 3 - n * 4,
            from}),
        white, {.bulge = 2});
}

Sprite medal(const Sign& sign) {
    Canvas c(Side, Side, {Side / 2., Side / 2.}, 4);
    form(c, disc({0, 0}, 29.4), gold, {.bulge = 3, .gloss = 0.7});
    QRadialGradient light(Point(-5, -8), 34);
    light.setColorAt(0, tone(sign.ground, 0.72));
    light.setColorAt(0.55, tone(sign.ground, 0.46));
    light.setColorAt(1, tone(sign.ground, 0.14));
    c.p.fillPath(disc({0, 0}, 26.4), light);
    c.p.save();
    c.p.setClipPath(disc({0, 0}, 26.2));
    sign.paint(c);
    c.p.restore();
    c.p.strokePath(disc({0, 0}, 26.4), QPen(ink, 1.6));
    return {c.finish(1.5, 0.25, 2), {Side, Side}, 0};
}

Sprite plate(const Sign& sign) {
    Canvas c(48, 48, {24, 24}, 4);
    form(c, box(-21, -21, 42, 42, 7), sign.ground, {.bulge = 5, .lift = -0.08});
    c.p.save();
    c.p.scale(0.72, 0.72);
    sign.paint(c);
    c.p.restore();
    return {c.finish(1.5, 0.3, 2), {48, 48}, 0};
}

Sprite bare(const Sign& sign, double outline) {
    Canvas c(Side, Side, {Side / 2., Side / 2.}, 4);
    sign.paint(c);
    return {c.finish(outline, 0.3, 2), {Side, Side}, 0};
}

}  // namespace art::signs
