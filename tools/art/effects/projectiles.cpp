#include "effects/effects.h"
#include "effects/light.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace flash;

// What flies looks to the right.
static const std::vector<Effect>& flying() {
    static const std::vector<Effect> all{
        {"Arrow", 1, 36, 14, 14, [](Canvas& c, double) { arrow(c, plank, steel, white); }, 1.3},
        {"Bolt", 1, 26, 14, 14, [](Canvas& c, double) { arrow(c, timber, iron, leather, 32); }, 1.3},
        {"FireArrow", 4, 46, 18, 18,
            [](Canvas& c, double t) {
                trail(c, 40, 14, fire, t);
                arrow(c, timber, flame, red);
                light(c, disc({21, 0}, 7), flame, 0.6);
            },
            1.3},
        {"IceArrow", 4, 46, 18, 18,
            [](Canvas& c, double t) {
                trail(c, 38, 12, ice, t);
                arrow(c, mix(ice, white, 0.4), cyan, white);
            },
            1.3},
        {"PoisonArrow", 4, 46, 18, 18,
            [](Canvas& c, double t) {
                trail(c, 38, 12, leaf, t);
                arrow(c, timber, leaf, deepLeaf);
                form(c, disc({12, 7 + t * 3}, 2.6), leaf, {.bulge = 2});
            },
            1.3},
        {"IceBolt", 4, 38, 18, 18,
            [](Canvas& c, double t) {
                trail(c, 30, 11, ice, t);
                arrow(c, mix(ice, white, 0.4), cyan, white, 32);
            },
            1.3},
        {"PoisonBolt", 4, 38, 18, 18,
            [](Canvas& c, double t) {
                trail(c, 30, 11, leaf, t);
                arrow(c, timber, leaf, deepLeaf, 32);
            },
            1.3},
        {"EnergyBall", 4, 44, 22, 22,
            [](Canvas& c, double t) {
                trail(c, 38, 20, cyan, t);
                ball(c, 12, cyan, t);
            },
            1},
        {"Fireball", 4, 56, 26, 26,
            [](Canvas& c, double t) {
                trail(c, 50, 26, fire, t);
                ball(c, 16, fire, t);
                for (int i = 0; i < 4; ++i) light(c, disc(polar(t * Turn + i * 1.7, 12), 3), flame);
            },
            1},
        {"IceShard", 1, 34, 18, 18,
            [](Canvas& c, double) {
                form(c, poly({{-26, 0}, {-8, -9}, {28, 0}, {-8, 9}}), ice, {.bulge = 5, .gloss = 1});
                light(c, poly({{-22, -0.6}, {-8, -7}, {22, -0.6}}), white, 0.7);
            },
            1.3},
        {"IceShardSmall", 1, 22, 12, 12,
            [](Canvas& c, double) {
                form(c, poly({{-15, 0}, {-5, -5}, {17, 0}, {-5, 5}}), ice, {.bulge = 3, .gloss = 1});
            },
            1.2},
        {"LightningBolt", 3, 48, 22, 22,
            [](Canvas& c, double t) {
                bolt(c, {-42, 0}, {40, 0}, mix(cyan, purple, 0.3), unsigned(t * 3) + 2, 8);
                star(c, {40, 0}, 10, flame);
            }},
        {"Forcewave", 4, 44, 46, 46,
            [](Canvas& c, double t) {
                for (int i = 0; i < 3; ++i) {
                    c.p.save();
                    c.p.translate(-i * 12. - 30 + 3 * std::sin(t * Turn), 0);
                    arc(c, 50 - i * 6, 14 - i * 3, -46, 92, i ? ice : white, 0.95 - i * 0.22);
                    c.p.restore();
                }
            }},
        {"AegisOfMenhir", 1, 30, 60, 14,
            [](Canvas& c, double) {
                form(c, poly({{-15, 4}, {-17, -26}, {-9, -50}, {4, -55}, {15, -40}, {17, -10}, {14, 5}}),
                    mix(flagstone, slate, 0.2), {.bulge = 11, .grain = 0.28});
                for (const Points& r :
                    {Points{{0, -42}, {0, -14}}, {{-6, -34}, {0, -28}, {7, -36}}, {{-5, -20}, {0, -14}, {5, -20}}}) {
                    stroke(c, r, cyan, 2.6);
                }
            },
            1.7},
        {"FireTornado", 6, 48, 108, 14,
            [](Canvas& c, double t) {
                for (int i = 0; i < 7; ++i) {
                    const double r = 10 + i * 4.6, y = -i * 14. - 4, x = 6 * std::sin(t * Turn + i * 0.8);
                    form(c, disc({x, y}, r, r * 0.42), i % 2 ? fire : mix(fire, red, 0.35),
                        {.bulge = r * 0.4, .line = 0.5, .contact = 0.1, .grain = 0.05});
                    c.p.save();
                    c.p.translate(x, y);
                    c.p.scale(1, 0.42);
                    arc(c, r * 0.9, r * 0.3, t * 360 + i * 60, 150, flame);
                    c.p.restore();
                }
            },
            1},
        {"Meteorite", 4, 54, 34, 34,
            [](Canvas& c, double t) {
                trail(c, 50, 34, fire, t);
                form(c, poly({{-18, 4}, {-13, -14}, {3, -19}, {18, -8}, {19, 8}, {5, 19}, {-11, 15}}),
                    mix(leather, ink, 0.4), {.bulge = 9, .grain = 0.3});
                for (const Points& l : {Points{{-8, -8}, {0, 0}, {-6, 9}}, {{8, -10}, {6, 2}, {12, 9}}}) {
                    stroke(c, l, fire, 3.4);
                    stroke(c, l, flame, 1.5);
                }
            },
            1.5},
        {"Starfall", 4, 48, 22, 22,
            [](Canvas& c, double t) {
                trail(c, 44, 14, mix(cyan, white, 0.3), t);
                star(c, {0, 0}, 19, flame, 5, t * Turn / 5);
            }},
        {"HolyBurst", 4, 40, 26, 26,
            [](Canvas& c, double t) {
                trail(c, 32, 18, gold, t);
                star(c, {0, 0}, 21, flame, 8, t * Turn / 8);
                light(c, disc({0, 0}, 8), white);
            }},
        {"SacredFlame", 4, 24, 50, 12,
            [](Canvas& c, double t) {
                flameShape(c, {0, 4}, 25, 42 + 4 * std::sin(t * Turn), mix(cyan, white, 0.25), 4 * std::sin(t * Turn));
                light(c, disc({0, -8}, 5.4, 8), white, 0.9);
            },
            1},
        {"Rock", 1, 26, 24, 24,
            [](Canvas& c, double) {
                form(c, poly({{-17, 4}, {-13, -12}, {2, -18}, {16, -9}, {18, 7}, {5, 17}, {-10, 14}}), stone,
                    {.bulge = 9, .grain = 0.3});
            },
            1.6},
        {"HolyShield", 1, 28, 28, 28,
            [](Canvas& c, double) {
                form(c, blob({{-16, -20}, {0, -16}, {16, -20}, {15, 3}, {0, 22}, {-15, 3}}), gold,
                    {.bulge = 7, .gloss = 0.9});
                form(c, blob({{-10, -13}, {0, -10}, {10, -13}, {9, 2}, {0, 14}, {-9, 2}}), white, {.bulge = 5});
                star(c, {0, -1}, 9, flame);
            },
            1.5},
        {"SmiteStar", 4, 28, 28, 28,
            [](Canvas& c, double t) {
                star(c, {0, 0}, 24, gold, 4, t * Turn / 4);
                star(c, {0, 0}, 15, flame, 4, t * Turn / 4 + M_PI / 4);
            }},
        // What monsters throw, by what it does
        {"MonsterBleeding", 1, 26, 16, 16,
            [](Canvas& c, double) {
                spike(c, {-20, 0}, {21, 0}, 11, bone);
                form(c, disc({-17, 0}, 6), red, {.bulge = 4});
            },
            1.4},
        {"MonsterIgnite", 4, 42, 22, 22,
            [](Canvas& c, double t) {
                trail(c, 36, 20, fire, t);
                ball(c, 11, mix(fire, red, 0.3), t);
            },
            1},
        {"MonsterSlow", 4, 40, 22, 22,
            [](Canvas& c, double t) {
                trail(c, 30, 16, ice, t);
                form(c, disc({0, 0}, 12), snow, {.bulge = 9, .grain = 0.12});
            },
            1.4},
        {"MonsterPoison", 4, 40, 22, 22,
            [](Canvas& c, double t) {
                trail(c, 30, 16, leaf, t);
                form(c, blob({{-12, -4}, {-3, -11}, {9, -8}, {12, 3}, {3, 11}, {-9, 9}}), leaf,
                    {.bulge = 9, .gloss = 0.8});
            },
            1.2},
        {"MonsterDazzle", 4, 36, 22, 22,
            [](Canvas& c, double t) {
                trail(c, 28, 14, purple, t);
                star(c, {0, 0}, 16, pink, 6, t * Turn / 6);
            }},
    };
    return all;
}

Sheet projectiles() { return moving(flying()); }

}  // namespace art
