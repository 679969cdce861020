#include "signs.h"

#include "items/items.h"

#include <cmath>

namespace art {

using namespace pigment;

namespace {

constexpr int kSide = 64;

struct Sign {
    const char* name;
    QColor ground;
    void (*paint)(Canvas&);
};

void thing(Canvas& c, const char* asset, double turn, double zoom, Point at = {}) {
    c.p.save();
    c.p.translate(at);
    c.p.rotate(turn);
    c.p.scale(zoom, zoom);
    c.zoom = zoom;
    item(asset).paint(c);
    c.zoom = 1;
    c.p.restore();
}
void star(Canvas& c, Point at, double r, QColor colour, int points = 5) {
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
            stroke(c, {at + d * r * 0.55, at + d * r * 0.55 + Point(std::cos(t + s), std::sin(t + s)) * r * 0.34}, colour, 2.4);
    }
}
void cross(Canvas& c, Point at, double r, QColor colour) {
    Path p = box(at.x() - r * 0.34, at.y() - r, r * 0.68, r * 2, 2);
    p = p.united(box(at.x() - r, at.y() - r * 0.34, r * 2, r * 0.68, 2));
    form(c, p, colour, {.bulge = 4});
}
void shieldOf(Canvas& c, Point at, double r, QColor colour) {
    form(c,
        blob({at + Point(-r, -r), at + Point(0, -r * 0.8), at + Point(r, -r), at + Point(r * 0.95, r * 0.1), at + Point(0, r * 1.2),
            at + Point(-r * 0.95, r * 0.1)}),
        colour, {.bulge = r * 0.4, .gloss = 0.6});
}
void shaftOf(Canvas& c, Point from, Point to, QColor wood, QColor tip) {
    const Point d = (to - from) / std::hypot((to - from).x(), (to - from).y()), n(-d.y(), d.x());
    rod(c, from, to, 2.8, wood);
    form(c, poly({to - d * 2 + n * 5, to + d * 9, to - d * 2 - n * 5}), tip, {.bulge = 3, .gloss = 0.7});
    form(c, poly({from - d * 3 + n * 4, from + d * 7 + n * 4, from + d * 10, from + d * 7 - n * 4, from - d * 3 - n * 4, from}), white,
        {.bulge = 2});
}
void banner(Canvas& c, QColor cloth) {
    rod(c, {-13, 22}, {-13, -22}, 4, timber);
    rod(c, {-17, -19}, {15, -19}, 3.4, timber);
    form(c, poly({{-11, -17}, {15, -17}, {15, 12}, {8, 7}, {2, 16}, {-4, 7}, {-11, 12}}), cloth, {.bulge = 6});
}
void rings(Canvas& c, QColor colour) {
    for (double r : {10., 18., 25.}) c.p.strokePath(disc({0, 4}, r, r * 0.62), QPen(fade(colour, 1.1 - r * 0.025), 4.4));
}

const QColor knight = mix(red, canyon, 0.25), ranger = mix(green, pine, 0.2), wizard = mix(violet, blue, 0.35),
             paladin = mix(ochre, gold, 0.35);

const std::vector<Sign>& skills() {
    static const std::vector<Sign> all{
        {"Slash", knight,
            [](Canvas& c) {
                swish(c, 23, 9, -170, 170, white);
                thing(c, "1.ShortSword", -45, 0.72, {-6, 8});
            }},
        {"Rise Morale", knight,
            [](Canvas& c) {
                for (double y : {12., 0., -12.})
                    form(c, poly({{-16, y + 5}, {0, y - 9}, {16, y + 5}, {16, y + 12}, {0, y - 1}, {-16, y + 12}}), y == 0. ? white : gold,
                        {.bulge = 4});
            }},
        {"Mighty Slash", knight,
            [](Canvas& c) {
                swish(c, 26, 15, -190, 200, flame);
                swish(c, 20, 8, -180, 180, white);
                thing(c, "5.Noon", -45, 0.6, {-6, 10});
            }},
        {"Forcewave", knight,
            [](Canvas& c) {
                for (int i = 0; i < 3; ++i) {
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
                    c.p.translate(i * 9, i * -1);
                    c.p.rotate(-58);
                    form(c, poly({{-22, 0}, {0, -4.4}, {23, 0}, {0, 4.4}}), i ? white : mix(red, white, 0.4), {.bulge = 3});
                    c.p.restore();
                }
            }},
        {"Spinning Slash", knight,
            [](Canvas& c) {
                for (int i = 0; i < 3; ++i) swish(c, 24, 11, i * 120 - 20, 104, i == 1 ? flame : white);
                form(c, disc({0, 0}, 5.4), steel, {.bulge = 4, .gloss = 0.8});
            }},
        {"Aegis Of Menhir", knight,
            [](Canvas& c) {
                for (double x : {-16., 16.})
                    form(c, poly({{x - 7, 17}, {x - 6, -6}, {x, -13}, {x + 7, -5}, {x + 7, 17}}), stone, {.bulge = 5, .grain = 0.25});
                form(c, poly({{-11, 20}, {-10, -15}, {0, -24}, {11, -14}, {11, 20}}), flagstone, {.bulge = 8, .grain = 0.25});
                for (const Points& r : {Points{{0, -12}, {0, 10}}, {{-5, -6}, {0, 0}, {5, -6}}}) stroke(c, r, cyan, 2.8);
            }},
        {"War Cry", knight,
            [](Canvas& c) {
                form(c, blob({{-20, -9}, {-6, -15}, {4, -6}, {3, 8}, {-7, 16}, {-20, 10}}), peach, {.bulge = 8});
                c.p.fillPath(blob({{-6, -2}, {5, -6}, {5, 8}, {-6, 7}}), wine);
                bead(c, {}, {-8, -7}, 2.2, 1.1);
                brow(c, {-13, -12}, {-4, -10}, leather, 2.6);
                for (double r : {13., 20., 27.}) {
                    Path w;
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
                for (double y : {-11., 0., 11.}) form(c, limb({{-24, y}, {-4, y}}, {2, 5}), y == 0. ? white : flame, {.bulge = 2});
                form(c, blob({{-3, -19}, {9, -19}, {9, 2}, {22, 7}, {23, 16}, {-5, 16}, {-1, 0}}), steel, {.bulge = 7, .gloss = 0.7});
                form(c, limb({{-5, 17}, {22, 17}}, {5, 5}), leather, {.bulge = 2});
            }},
        {"Triple Shot", ranger,
            [](Canvas& c) {
                for (double y : {-12., 12., 0.})
                    shaftOf(c, {-20 + std::abs(y) * 0.3, y * 0.6 + 2}, {13 - std::abs(y) * 0.2, y * 1.25}, plank, steel);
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
                    const double t = (i * 21 - 90) * M_PI / 180;
                    shaftOf(c, Point(0, 19) + Point(std::cos(t), std::sin(t)) * 8, Point(0, 19) + Point(std::cos(t), std::sin(t)) * 33,
                        plank, i % 2 ? steel : flame);
                }
            }},
        {"Focus Shot", ranger,
            [](Canvas& c) {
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
                for (Point p : {Point(-11, -12), Point(-4, -17), Point(15, 16)}) form(c, disc(p, 3.4), leaf, {.bulge = 3, .gloss = 0.8});
            }},
        {"Heal", ranger,
            [](Canvas& c) {
                form(c, blob({{0, -12}, {12, -21}, {24, -8}, {0, 22}, {-24, -8}, {-12, -21}}), red, {.bulge = 10, .gloss = 0.6});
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
                for (int i = 0; i < 4; ++i)
                    for (double s : {-1., 1.})
                        form(c,
                            limb({{s * 5, -2. + i * 2}, {s * (17. - i), -16. + i * 8}, {s * (22. - i * 2.4), -6. + i * 8}}, {4, 3.4, 1.4}),
                            ink, {.bulge = 2, .lift = 0.15});
                form(c, disc({0, -5}, 12, 11), mix(violet, ink, 0.45), {.bulge = 9, .gloss = 0.5});
                form(c, poly({{-4, -9}, {4, -9}, {0, 0}}), fire, {.bulge = 2});
                form(c, disc({0, 10}, 8, 7), mix(violet, ink, 0.45), {.bulge = 6});
                for (double x : {-3., 3.}) form(c, disc({x, 11}, 2), red, {.bulge = 1, .line = 0.4, .gloss = 1});
            }},
        {"Starfall", ranger,
            [](Canvas& c) {
                for (const auto& [x, y, r] : {std::tuple{8., 8., 13.}, {-12., -4., 8.}, {9., -15., 7.}}) {
                    form(c, limb({{x - r * 1.1, y - r * 1.4}, {x, y}}, {1, r * 0.8}), mix(cyan, white, 0.3), {.bulge = 3, .line = 0.5});
                    star(c, {x, y}, r, flame);
                }
            }},
        {"Invisibility", ranger,
            [](Canvas& c) {
                c.p.setOpacity(0.55);
                form(c, blob({{-17, 20}, {-18, -5}, {-9, -21}, {9, -21}, {18, -5}, {17, 20}}), mix(cyan, white, 0.4), {.bulge = 10});
                c.p.setOpacity(1);
                c.p.strokePath(blob({{-17, 20}, {-18, -5}, {-9, -21}, {9, -21}, {18, -5}, {17, 20}}), QPen(white, 2, Qt::DashLine));
                for (double x : {-6., 6.}) form(c, disc({x, -4}, 3.4, 4), white, {.bulge = 2});
            }},
        {"Infinity Arrow", ranger,
            [](Canvas& c) {
                Path loop({0, 0});
                loop.cubicTo({10, -16}, {25, -10}, {22, 0});
                loop.cubicTo({19, 12}, {8, 12}, {0, 0});
                loop.cubicTo({-10, -16}, {-25, -10}, {-22, 0});
                loop.cubicTo({-19, 12}, {-8, 12}, {0, 0});
                c.p.strokePath(loop, QPen(contour(teal), 10));
                c.p.strokePath(loop, QPen(teal, 6.6));
                c.p.strokePath(loop, QPen(mix(teal, white, 0.6), 2));
                shaftOf(c, {-16, 16}, {14, -14}, plank, flame);
            }},
        {"Fireball", wizard,
            [](Canvas& c) {
                for (double y : {-9., 0., 9.})
                    form(c, limb({{-25 + std::abs(y) * 0.6, y * 1.3 + 9}, {4, y - 3}}, {1, 10}), fire, {.bulge = 4, .line = 0.6});
                form(c, disc({7, -5}, 14), fire, {.bulge = 10, .lift = 0.08});
                form(c, disc({8, -6}, 8), flame, {.bulge = 6, .lift = 0.15, .line = 0, .contact = 0});
            }},
        {"Ice Nova", wizard,
            [](Canvas& c) {
                for (int i = 0; i < 10; ++i) {
                    const double t = i * M_PI / 5;
                    const Point d(std::cos(t), std::sin(t)), n(-d.y() * 4.4, d.x() * 4.4);
                    form(c, poly({d * 10 + n, d * 26, d * 10 - n}), ice, {.bulge = 3, .gloss = 0.9});
                }
                form(c, disc({0, 0}, 11), white, {.bulge = 8, .gloss = 0.8});
            }},
        {"Ice Shard", wizard,
            [](Canvas& c) {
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
                form(c, blob({{0, -15}, {8, 0}, {7, 8}, {0, 13}, {-7, 8}, {-8, 0}}), mix(cyan, white, 0.5), {.bulge = 6, .gloss = 0.9});
            }},
        {"Inner Magic", wizard,
            [](Canvas& c) {
                form(c, blob({{-14, 22}, {-13, 0}, {-6, -4}, {6, -4}, {13, 0}, {14, 22}}), mix(ink, violet, 0.4), {.bulge = 7});
                form(c, disc({0, -13}, 8.4), mix(ink, violet, 0.4), {.bulge = 6});
                star(c, {0, 8}, 10, cyan, 6);
            }},
        {"Inferno", wizard,
            [](Canvas& c) {
                flameShape(c, {-13, 21}, 20, 29, fire, 3);
                flameShape(c, {13, 21}, 20, 27, fire, -3);
                flameShape(c, {0, 23}, 27, 46, mix(fire, red, 0.25), 2);
            }},
        {"Storm", wizard,
            [](Canvas& c) {
                for (double x : {-11., 3., 14.}) bolt(c, {x, 12}, x == 3. ? 0.85 : 0.6, flame);
                for (const auto& [x, y, r] : {std::tuple{-13., -6., 9.}, {12., -7., 10.}, {-1., -12., 12.}})
                    form(c, disc({x, y}, r), mix(slate, violet, 0.4), {.bulge = 7});
            }},
        {"Teleport", wizard,
            [](Canvas& c) {
                for (int i = 0; i < 3; ++i) swish(c, 25 - i * 7, 9 - i * 2, i * 130, 220, i % 2 ? white : cyan);
                form(c, disc({0, 0}, 5), white, {.bulge = 4});
            }},
        {"Fire Tornado", wizard,
            [](Canvas& c) {
                for (int i = 0; i < 5; ++i)
                    form(c, disc({std::sin(i * 1.2) * 3, 19. - i * 9}, 5. + i * 4.4, 4. + i * 0.8), i % 2 ? flame : fire,
                        {.bulge = 4, .line = 0.7});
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
                for (double x : {-15., 15., 0.})
                    form(c, limb({{x, 6 + (x ? 0. : 8.)}, {x, -14 + (x ? 0. : -6.)}}, {7, 1.4}), white, {.bulge = 3, .line = 0.6});
            }},
        {"Zeal", paladin,
            [](Canvas& c) {
                thing(c, "1.Mace", -45, 0.62, {-13, 12});
                for (int i = 0; i < 3; ++i) swish(c, 26 - i * 6, 7, -160 + i * 10, 130, i == 1 ? flame : white);
            }},
        {"Innovation", paladin,
            [](Canvas& c) {
                banner(c, blue);
                form(c, disc({2, -5}, 7.4), flame, {.bulge = 5, .lift = 0.1});
                form(c, box(-1, 1, 6, 6, 1), steel, {.bulge = 2});
            }},
        {"Obsidian", paladin,
            [](Canvas& c) {
                banner(c, obsidian);
                form(c, poly({{2, -15}, {10, -4}, {2, 8}, {-6, -4}}), purple, {.bulge = 4, .gloss = 1});
            }},
        {"Heal Banner", paladin,
            [](Canvas& c) {
                banner(c, green);
                cross(c, {2, -4}, 9, white);
            }},
    };
    return all;
}

// A golden ring around an enamelled field, as the other buttons of the interface.
Sprite medal(const Sign& sign) {
    Canvas c(kSide, kSide, {kSide / 2., kSide / 2.}, 4);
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
    return {c.finish(1.5, 0.25, 2), {kSide, kSide}, 0};
}

// Square, for what comes and goes: blue for help, red for harm.
Sprite plate(const Sign& sign) {
    Canvas c(48, 48, {24, 24}, 4);
    form(c, box(-21, -21, 42, 42, 7), sign.ground, {.bulge = 5, .lift = -0.08});
    c.p.save();
    c.p.scale(0.72, 0.72);
    sign.paint(c);
    c.p.restore();
    return {c.finish(1.5, 0.3, 2), {48, 48}, 0};
}

Sprite bare(const Sign& sign, double outline = 2) {
    Canvas c(kSide, kSide, {kSide / 2., kSide / 2.}, 4);
    sign.paint(c);
    return {c.finish(outline, 0.3, 2), {kSide, kSide}, 0};
}

template <class Painter> Sheet sheetOf(const std::vector<Sign>& signs, Painter paint) {
    Sheet sheet{.pixels = 2, .rich = true};
    for (const Sign& sign : signs) sheet.frames.push_back({sign.name, paint(sign)});
    return sheet;
}

}   // namespace

Sheet skillIcons() { return sheetOf(skills(), medal); }

Sheet classIcons() {
    return sheetOf({{"Knight", blue,
                        [](Canvas& c) {
                            shieldOf(c, {4, 2}, 18, blue);
                            form(c, poly({{4, -8}, {9, 1}, {4, 10}, {-1, 1}}), gold, {.bulge = 3});
                            thing(c, "1.ShortSword", -45, 0.95, {-14, 15});
                        }},
                       {"Ranger", green,
                           [](Canvas& c) {
                               thing(c, "1.ShortBow", -45, 0.95, {5, -5});
                               shaftOf(c, {-19, 19}, {14, -14}, plank, steel);
                           }},
                       {"Wizard", violet,
                           [](Canvas& c) {
                               form(c, limb({{0, 4}, {1, -9}, {8, -20}, {18, -24}}, {31, 19, 10, 2.4}), violet, {.bulge = 8});
                               form(c, disc({0, 10}, 28, 8), violet, {.bulge = 6});
                               form(c, limb({{-14, 4}, {0, 7}, {14, 4}}, {5, 5, 5}), gold, {.bulge = 3});
                               star(c, {-1, -6}, 7, flame);
                           }},
                       {"Paladin", gold,
                           [](Canvas& c) {
                               for (int i = 0; i < 10; ++i) {
                                   const double t = i * M_PI / 5;
                                   spike(c, {std::cos(t) * 12, std::sin(t) * 12}, {std::cos(t) * 28, std::sin(t) * 28}, 7, gold);
                               }
                               thing(c, "1.Mace", -45, 0.95, {-12, 12});
                           }}},
        [](const Sign& s) { return bare(s); });
}

Sheet professionIcons() {   // named as the game asks for them
    return sheetOf({{"fishing-pole", blue, [](Canvas& c) { thing(c, "1.HazelRod", 0, 0.8); }},
                       {"mining", slate, [](Canvas& c) { thing(c, "1.IronPick", -45, 0.8); }},
                       {"Woodcutting", deepLeaf,
                           [](Canvas& c) {
                               thing(c, "1.WoodmansAxe", -45, 0.8, {0, 3});
                           }},
                       {"Skinning", ochre,
                           [](Canvas& c) {
                               thing(c, "1.RabbitHide", 0, 0.7);
                               thing(c, "1.TannersKnife", -45, 0.62, {0, 2});
                           }},
                       {"Weaponsmithing", red,
                           [](Canvas& c) {
                               thing(c, "1.ShortSword", -45, 0.72, {-13, 12});
                               c.p.save();
                               c.p.scale(-1, 1);
                               thing(c, "1.SmallAxe", -45, 0.72, {-12, 12});
                               c.p.restore();
                           }},
                       {"Armoring", slate, [](Canvas& c) { thing(c, "1.DentedBreastplate", 0, 0.74); }},
                       {"Engineering", brass,
                           [](Canvas& c) {
                               gear(c, {-6, 5}, 13, steel);
                               gear(c, {12, -10}, 9, gold);
                           }},
                       {"Arcana", violet,
                           [](Canvas& c) {
                               thing(c, "2.FrostedBranch", -45, 0.6, {-3, 3});
                               star(c, {-10, -12}, 7, cyan, 4);
                               star(c, {13, 12}, 6, pink, 4);
                           }},
                       {"Jewelery", mix(purple, wine, 0.4), [](Canvas& c) { thing(c, "4.CoralRing", 0, 0.66); }},
                       {"cooking", fire,
                           [](Canvas& c) {
                               thing(c, "1.GrilledPerch", 0, 0.74, {0, -1});
                           }},
                       {"Smelting", canyon,
                           [](Canvas& c) {
                               flameShape(c, {0, -2}, 26, 24, fire, 0);
                               thing(c, "1.CopperBar", 0, 0.66, {0, 9});
                           }},
                       {"Carpentry", timber, [](Canvas& c) { thing(c, "1.OakPlank", 0, 0.74); }},
                       {"Leatherworking", mix(leather, canyon, 0.3), [](Canvas& c) { thing(c, "1.SoftLeather", 0, 0.74); }}},
        medal);
}

Sheet buffIcons() {
    const QColor help = mix(blue, teal, 0.2), harm = mix(red, wine, 0.35);
    return sheetOf(
        {{"TauntDefense", help,
             [](Canvas& c) {
                 shieldOf(c, {0, 0}, 17, steel);
                 form(c, disc({0, -1}, 9), red, {.bulge = 5});
                 c.p.fillPath(box(-1.6, -7, 3.2, 8, 1), white);
                 c.p.fillPath(disc({0, 4}, 1.9), white);
             }},
            {"RiseMorale", help, skills()[1].paint},
            {"PowerUp", help,
                [](Canvas& c) {
                    thing(c, "1.SmallAxe", -45, 0.78, {-10, 10});
                    form(c, poly({{11, -6}, {23, 7}, {16, 7}, {16, 20}, {6, 20}, {6, 7}, {-1, 7}}), flame, {.bulge = 4});
                }},
            {"Protect", help,
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 18, steel);
                    cross(c, {0, -1}, 9, white);
                }},
            {"Shell", help, [](Canvas& c) { thing(c, "4.OldTurtle", 0, 0.72); }},
            {"ManaShield", help,
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 19, cyan);
                    form(c, disc({0, -1}, 8), white, {.bulge = 6});
                }},
            {"InnerMagic", help,
                [](Canvas& c) {
                    star(c, {0, 0}, 22, cyan, 6);
                    form(c, disc({0, 0}, 7), white, {.bulge = 5});
                }},
            {"SpeedUp", help,
                [](Canvas& c) {
                    for (double x : {-13., 0., 13.})
                        form(c, poly({{x - 9, -15}, {x + 7, 0}, {x - 9, 15}, {x - 2, 0}}), flame, {.bulge = 4});
                }},
            {"Evasion", help, [](Canvas& c) { thing(c, "Feather", 0, 0.78); }},
            {"RiseMoraleProficiency", help,
                [](Canvas& c) {
                    form(c, poly({{-16, 14}, {0, -2}, {16, 14}, {16, 21}, {0, 6}, {-16, 21}}), gold, {.bulge = 4});
                    star(c, {0, -11}, 11, white);
                }},
            {"CookedFish", help, [](Canvas& c) { thing(c, "1.GrilledPerch", 0, 0.8); }},
            {"RiseMoraleMastery", help,
                [](Canvas& c) {
                    form(c, poly({{-18, 14}, {-21, -12}, {-8, -2}, {0, -18}, {8, -2}, {21, -12}, {18, 14}}), gold,
                        {.bulge = 5, .gloss = 0.8});
                }},
            {"InfinityArrow", help,
                [](Canvas& c) {
                    for (double y : {-10., 0., 10.}) shaftOf(c, {-18, y + 6}, {13, y - 6}, plank, flame);
                }},
            {"ManaShieldMastery", help,
                [](Canvas& c) {
                    shieldOf(c, {0, 2}, 18, cyan);
                    star(c, {0, 0}, 11, white);
                }},
            {"Invisibility", help,
                [](Canvas& c) {
                    form(c, blob({{-22, 0}, {0, -13}, {22, 0}, {0, 13}}), white, {.bulge = 6});
                    form(c, disc({0, 0}, 8), cyan, {.bulge = 5, .gloss = 0.9});
                    form(c, limb({{-19, 17}, {19, -17}}, {5, 5}), ink, {.bulge = 2, .lift = 0.15});
                }},
            {"HolyShield", help,
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 19, gold);
                    star(c, {0, -1}, 12, white, 4);
                }},
            {"Innovation", help,
                [](Canvas& c) {
                    form(c, disc({0, -6}, 15), flame, {.bulge = 10, .lift = 0.1, .gloss = 0.5});
                    form(c, box(-7, 8, 14, 12, 2), steel, {.bulge = 4});
                }},
            {"Obsidian", help,
                [](Canvas& c) {
                    form(c, poly({{0, -23}, {16, -6}, {10, 21}, {-10, 21}, {-16, -6}}), obsidian, {.bulge = 6, .gloss = 1});
                    c.p.fillPath(poly({{0, -21}, {0, 19}, {-9, 19}, {-14, -6}}), fade(white, 0.22));
                }},
            {"Potion", help, [](Canvas& c) { thing(c, "1.HealthPotion", 0, 0.78); }},
            {"Ether", help, [](Canvas& c) { thing(c, "1.ManaPotion", 0, 0.78); }}, {"Rush", help, skills()[9].paint},
            {"Bleeding", harm,
                [](Canvas& c) {
                    form(c, blob({{0, -23}, {13, 3}, {11, 16}, {0, 22}, {-11, 16}, {-13, 3}}), red, {.bulge = 9, .gloss = 0.9});
                }},
            {"Ignite", harm,
                [](Canvas& c) {
                    flameShape(c, {0, 21}, 34, 44, fire, 2);
                }},
            {"Slow", harm,
                [](Canvas& c) {
                    flake(c, {0, 0}, 22, ice);
                }},
            {"Poison", harm,
                [](Canvas& c) {
                    form(c, disc({0, -4}, 16, 15), leaf, {.bulge = 10, .gloss = 0.5});
                    form(c, box(-9, 7, 18, 11, 3), leaf, {.bulge = 4});
                    for (double x : {-6., 6.}) c.p.fillPath(disc({x, -4}, 4.4, 5), ink);
                    for (double x : {-4., 1., 6.}) stroke(c, {{x - 1, 11}, {x - 1, 17}}, ink, 1.5);
                }},
            {"Dazzle", harm,
                [](Canvas& c) {
                    for (int i = 0; i < 3; ++i) star(c, {std::cos(i * 2.1 - 1.6) * 13, std::sin(i * 2.1 - 1.6) * 13}, 10, flame);
                }},
            {"DamageReduction", harm,
                [](Canvas& c) {
                    thing(c, "1.ShortSword", -45, 0.72, {-10, 8});
                    form(c, poly({{12, 22}, {24, 9}, {17, 9}, {17, -4}, {7, -4}, {7, 9}, {0, 9}}), mix(red, white, 0.25), {.bulge = 4});
                }},
            {"DefenseReduction", harm,
                [](Canvas& c) {
                    shieldOf(c, {0, 0}, 19, steel);
                    stroke(c, {{2, -17}, {-4, -6}, {4, 2}, {-2, 19}}, ink, 4);
                }},
            {"ResistanceReduction", harm,
                [](Canvas& c) {
                    star(c, {0, 0}, 21, purple, 6);
                    stroke(c, {{2, -17}, {-4, -6}, {4, 2}, {-2, 17}}, ink, 4);
                }},
            {"AttackRateReduction", harm,
                [](Canvas& c) {
                    form(c, disc({0, 0}, 19), white, {.bulge = 5});
                    form(c, disc({0, 0}, 12), red, {.bulge = 4});
                    shaftOf(c, {22, 4}, {10, 16}, plank, steel);
                }},
            {"DefenseRateReduction", harm,
                [](Canvas& c) {
                    thing(c, "Feather", 0, 0.7);
                    form(c, limb({{-18, -18}, {18, 18}}, {5, 5}), red, {.bulge = 3});
                }},
            {"Casting", harm,
                [](Canvas& c) {
                    for (int i = 0; i < 3; ++i) swish(c, 23, 9, i * 120, 96, i ? purple : white);
                    form(c, disc({0, 0}, 6), white, {.bulge = 4});
                }},
            {"Taunt", harm,
                [](Canvas& c) {
                    form(c, blob({{-20, -15}, {20, -15}, {21, 7}, {4, 9}, {-8, 20}, {-7, 9}, {-20, 7}}), white, {.bulge = 6});
                    stroke(c, {{0, -10}, {0, 0}}, red, 5);
                    c.p.fillPath(disc({0, 5}, 2.6), red);
                }},
            {"ForceMove", harm,
                [](Canvas& c) {
                    form(c, poly({{-22, -6}, {3, -6}, {3, -17}, {23, 0}, {3, 17}, {3, 6}, {-22, 6}}), mix(red, white, 0.3), {.bulge = 6});
                }},
            {"MonsterRangeAttack", harm,
                [](Canvas& c) {
                    form(c, disc({-4, 0}, 15), stone, {.bulge = 9, .grain = 0.25});
                    for (double y : {-8., 0., 8.}) stroke(c, {{14, y}, {23, y}}, white, 3);
                }}},
        plate);
}

Sheet contractIcons() {
    return sheetOf({{"Weapon", {},
                        [](Canvas& c) {
                            thing(c, "3.WardensOath", -45, 0.8, {-12, 12});
                            c.p.save();
                            c.p.scale(-1, 1);
                            thing(c, "1.SmallAxe", -45, 0.85, {-12, 12});
                            c.p.restore();
                        }},
                       {"Offhand", {},
                           [](Canvas& c) {
                               thing(c, "1.BarrelLid", 0, 0.72, {-6, 5});
                               thing(c, "1.CellarKey", -45, 0.62, {10, -10});
                           }},
                       {"ClothArmor", {}, [](Canvas& c) { thing(c, "4.CourtRobe", 0, 0.82); }},
                       {"HeavyArmor", {}, [](Canvas& c) { thing(c, "1.DentedBreastplate", 0, 0.9); }},
                       {"LeatherArmor", {}, [](Canvas& c) { thing(c, "1.RabbitVest", 0, 0.86); }},
                       {"Jewelery", {},
                           [](Canvas& c) {
                               thing(c, "4.TearNecklace", 0, 0.8, {-5, 0});
                               thing(c, "3.SignetRing", 0, 0.5, {16, 14});
                           }},
                       {"Jewel", {}, [](Canvas& c) { thing(c, "MagicJewel", 0, 0.9); }},
                       {"BarMaterial", {}, [](Canvas& c) { thing(c, "1.CopperBar", 0, 0.95); }},
                       {"PlankMaterial", {}, [](Canvas& c) { thing(c, "1.OakPlank", 0, 0.92); }},
                       {"LeatherMaterial", {}, [](Canvas& c) { thing(c, "1.SoftLeather", 0, 0.92); }},
                       {"Coins", {}, [](Canvas& c) { thing(c, "Coins", 0, 0.88); }}},
        [](const Sign& s) { return bare(s); });
}

Sheet shareIcons() {   // how a party shares its loot
    return sheetOf({{"Free", {},
                        [](Canvas& c) {
                            thing(c, "Coins", 0, 0.62, {0, -8});
                            for (double s : {-1., 1.})
                                form(c, blob({{s * 3, 22}, {s * 8, 8}, {s * 22, 2}, {s * 25, 9}, {s * 16, 22}}), peach, {.bulge = 6});
                        }},
                       {"Random", {},
                           [](Canvas& c) {
                               form(c, poly({{0, -23}, {21, -12}, {21, 12}, {0, 24}, {-21, 12}, {-21, -12}}), white, {.bulge = 5});
                               c.p.fillPath(poly({{0, 0}, {21, -12}, {21, 12}, {0, 24}}), fade(slate, 0.4));
                               c.p.fillPath(poly({{0, 0}, {-21, -12}, {-21, 12}, {0, 24}}), fade(slate, 0.18));
                               for (Point p : {Point(0, -12), Point(-14, -2), Point(-7, 13), Point(10, 9), Point(10, -1), Point(10, 19)})
                                   c.p.fillPath(disc(p, 2.8), red);
                           }},
                       {"Sequence", {},
                           [](Canvas& c) {
                               for (int i = 0; i < 3; ++i) {
                                   c.p.save();
                                   c.p.rotate(i * 120);
                                   swish(c, 23, 7, -70, 88, gold);
                                   form(c, poly({{4, 14}, {4, 27}, {-8, 20}}), gold, {.bulge = 3});
                                   c.p.restore();
                               }
                               thing(c, "Coins", 0, 0.36);
                           }}},
        [](const Sign& s) { return bare(s); });
}

Sheet guildEmblems() {
    return sheetOf(
        {{"0", {},
             [](Canvas& c) {
                 for (double s : {-1., 1.}) {
                     c.p.save();
                     c.p.scale(s, 1);
                     c.p.rotate(-45);
                     form(c, poly({{-22, -3}, {16, -3.4}, {25, 0}, {16, 3.4}, {-22, 3}}), white, {.bulge = 3});
                     form(c, limb({{-13, -8}, {-13, 8}}, {4, 4}), white, {.bulge = 2});
                     c.p.restore();
                 }
             }},
            {"1", {},
                [](Canvas& c) {
                    form(c, poly({{-23, 16}, {-26, -13}, {-11, -1}, {0, -21}, {11, -1}, {26, -13}, {23, 16}}), white, {.bulge = 5});
                }},
            {"2", {},
                [](Canvas& c) {
                    star(c, {0, 1}, 26, white);
                }},
            {"3", {},
                [](Canvas& c) {
                    form(c, limb({{0, 22}, {0, 2}}, {8, 6}), white, {.bulge = 3});
                    for (const auto& [x, y, r] : {std::tuple{-11., -3., 10.}, {11., -3., 10.}, {0., -13., 12.}})
                        form(c, disc({x, y}, r), white, {.bulge = 7});
                }},
            {"4", {},
                [](Canvas& c) {
                    form(c, blob({{-20, -8}, {-14, 10}, {-5, 22}, {5, 22}, {14, 10}, {20, -8}, {8, -12}, {-8, -12}}), white, {.bulge = 9});
                    for (double s : {-1., 1.}) {
                        form(c, poly({{s * 8, -9}, {s * 17, -27}, {s * 21, -6}}), white, {.bulge = 3});
                        c.p.fillPath(disc({s * 8, 1}, 2.6), ink);
                    }
                    c.p.fillPath(disc({0, 14}, 3.4, 2.4), ink);
                }},
            {"5", {},
                [](Canvas& c) {
                    form(c, blob({{-17, -7}, {-12, -22}, {12, -22}, {17, -7}, {10, 6}, {8, 18}, {-8, 18}, {-10, 6}}), white, {.bulge = 9});
                    for (double x : {-7., 7.}) c.p.fillPath(disc({x, -7}, 5, 6), ink);
                    c.p.fillPath(poly({{0, 0}, {-3, 6}, {3, 6}}), ink);
                    for (double x : {-4., 0., 4.}) stroke(c, {{x, 11}, {x, 17}}, ink, 1.5);
                }},
            {"6", {},
                [](Canvas& c) {
                    form(c, blob({{0, -25}, {7, -8}, {18, 2}, {14, 19}, {0, 24}, {-14, 19}, {-18, 4}, {-9, -4}, {-8, -14}}), white,
                        {.bulge = 8});
                }},
            {"7", {},
                [](Canvas& c) {
                    form(c, disc({0, 0}, 21).subtracted(disc({10, -6}, 18)), white, {.bulge = 5});
                    star(c, {11, -5}, 9, white);
                }},
            {"8", {},
                [](Canvas& c) {
                    form(c, disc({0, 0}, 12), white, {.bulge = 7});
                    for (int i = 0; i < 8; ++i) {
                        const double t = i * M_PI / 4;
                        spike(c, {std::cos(t) * 15, std::sin(t) * 15}, {std::cos(t) * 27, std::sin(t) * 27}, 7, white);
                    }
                }},
            {"9", {},
                [](Canvas& c) {
                    rod(c, {0, 23}, {0, -19}, 5, white);
                    rod(c, {-9, -12}, {9, -12}, 5, white);
                    form(c, limb({{-21, 4}, {-14, 19}, {0, 23}, {14, 19}, {21, 4}}, {2, 7, 7, 7, 2}), white, {.bulge = 3});
                    ring(c, {0, -22}, 4, 4, 3, white);
                }},
            {"10", {},
                [](Canvas& c) {
                    for (double s : {-1., 1.})
                        form(c,
                            tufts(s > 0 ? Points{{2, 8}, {10, -20}, {27, -22}, {24, -11}, {27, -4}, {19, 2}, {19, 10}, {9, 15}}
                                        : Points{{-2, 8}, {-9, 15}, {-19, 10}, {-19, 2}, {-27, -4}, {-24, -11}, {-27, -22}, {-10, -20}}),
                            white, {.bulge = 6});
                }},
            {"11", {},
                [](Canvas& c) {
                    form(c, box(-20, -7, 40, 28, 1), white, {.bulge = 4});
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
                    form(c, limb({{-18, 15}, {2, 20}, {17, 8}, {6, -3}, {-9, -2}, {-11, -15}, {3, -21}}, {3, 8, 9, 8, 8, 8, 9}), white,
                        {.bulge = 4});
                    form(c, poly({{0, -26}, {16, -20}, {2, -14}}), white, {.bulge = 3});
                    c.p.fillPath(disc({5, -21}, 1.6), ink);
                }},
            {"17", {},
                [](Canvas& c) {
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
                    for (double x : {-14., 0., 14.})
                        form(c, poly({{x - 13, 20}, {x, x == 0. ? -22. : -8.}, {x + 13, 20}}), white, {.bulge = 5});
                }},
            {"22", {},
                [](Canvas& c) {
                    form(c, limb({{-16, -22}, {-16, 2}, {0, 20}, {16, 2}, {16, -22}}, {8, 9, 10, 9, 8}), white, {.bulge = 4});
                    for (Point p : {Point(-16, -12), Point(-15, 4), Point(0, 19), Point(15, 4), Point(16, -12)})
                        c.p.fillPath(disc(p, 1.9), ink);
                }},
            {"23", {},
                [](Canvas& c) {
                    form(c, blob({{-15, 22}, {-9, 5}, {-20, -2}, {-13, -15}, {0, -24}, {15, -13}, {20, 22}}), white, {.bulge = 8});
                    c.p.fillPath(disc({-6, -8}, 2), ink);
                    form(c, poly({{-2, -20}, {4, -31}, {8, -17}}), white, {.bulge = 2});
                }}},
        [](const Sign& s) { return bare(s, 1.6); });
}

Sheet guildRanks() {   // member to master
    return sheetOf({{"0", {},
                        [](Canvas& c) {
                            form(c, poly({{-18, 8}, {0, -8}, {18, 8}, {18, 17}, {0, 2}, {-18, 17}}), steel, {.bulge = 4, .gloss = 0.6});
                        }},
                       {"1", {},
                           [](Canvas& c) {
                               for (double y : {9., -6.})
                                   form(c, poly({{-18, y + 4}, {0, y - 12}, {18, y + 4}, {18, y + 12}, {0, y - 3}, {-18, y + 12}}), steel,
                                       {.bulge = 4, .gloss = 0.6});
                           }},
                       {"2", {},
                           [](Canvas& c) {
                               for (double y : {13., 0., -13.})
                                   form(c, poly({{-18, y + 4}, {0, y - 11}, {18, y + 4}, {18, y + 11}, {0, y - 3}, {-18, y + 11}}), gold,
                                       {.bulge = 4, .gloss = 0.6});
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
                               form(c, limb({{-23, 16}, {23, 16}}, {8, 8}), gold, {.bulge = 4, .gloss = 0.8});
                               gem(c, {0, 5}, 4.4, red);
                               for (double x : {-13., 13.}) gem(c, {x, 7}, 3, cyan);
                           }}},
        [](const Sign& s) { return bare(s); });
}

}   // namespace art
