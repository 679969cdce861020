// Pets and wings, as they lie in a bag.
#include "items/goods/goods.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

std::vector<Item> companions() {
    return {
        {"GuardianAngel", 0,
            [](Canvas& c) {
                for (double s : {-1., 1.})
                    form(c,
                        tufts(s > 0
                                  ? Points{{6, 6}, {18, -14}, {31, -16}, {29, -5}, {32, 4}, {24, 8}, {24, 15}, {12, 14}}
                                  : Points{{-6, 6}, {-12, 14}, {-24, 15}, {-24, 8}, {-32, 4}, {-29, -5}, {-31, -16},
                                        {-18, -14}}),
                        white, {.bulge = 6});
                form(c, blob({{-9, 4}, {9, 4}, {13, 27}, {0, 30}, {-13, 27}}), mix(cyan, white, 0.65), {.bulge = 7});
                form(c, disc({0, -6}, 14, 13), peach, {.bulge = 9});
                form(c, blob({{-15, -5}, {-12, -18}, {0, -22}, {12, -18}, {15, -5}, {8, -12}, {-4, -13}}), flame,
                    {.bulge = 5});
                for (double x : {-5., 5.}) stroke(c, {{x - 2.4, -5}, {x, -3.4}, {x + 2.4, -5}}, ink, 1.6);
                mouth(c, {0, 1}, 2.6, 1);
                ring(c, {0, -27}, 10, 3, 2.4, gold);
            }},
        {"Devil", 0,
            [](Canvas& c) {
                for (double s : {-1., 1.})
                    form(c,
                        poly({{s * 6, 6}, {s * 18, -11}, {s * 32, -12}, {s * 28, 0}, {s * 22, -1}, {s * 20, 9},
                            {s * 13, 7}}),
                        wine, {.bulge = 4});
                form(c, limb({{4, 24}, {20, 29}, {27, 17}}, {4, 4, 3}), red, {.bulge = 2});
                form(c, poly({{21, 19}, {27, 7}, {34, 18}}), red, {.bulge = 3});
                form(c, blob({{-9, 4}, {9, 4}, {11, 24}, {0, 29}, {-11, 24}}), red, {.bulge = 8});
                form(c, disc({0, -7}, 15, 13.4), red, {.bulge = 10});
                for (double s : {-1., 1.}) spike(c, {s * 8, -17}, {s * 14, -31}, 8, cream);
                for (double x : {-6., 5.}) {
                    c.p.fillPath(disc({x, -7}, 3.6, 4), flame);
                    c.p.fillPath(disc({x - 0.4, -6.4}, 1.7, 2.4), ink);
                }
                brow(c, {-11, -13}, {-3, -10.6}, wine, 2.4);
                brow(c, {10, -13}, {2, -10.6}, wine, 2.4);
                mouth(c, {0, 0}, 5.4, 2.8);
                c.p.fillPath(poly({{3, 0}, {6, 0}, {4.4, 3.6}}), white);
            }},
        {"Skeleton", 0,
            [](Canvas& c) {
                form(c, limb({{0, 10}, {0, 27}}, {5, 5}), bone, {.bulge = 3});
                for (int i = 0; i < 3; ++i)
                    form(c,
                        limb({{-11. + i * 1.6, 11. + i * 5}, {0, 13.4 + i * 5}, {11. - i * 1.6, 11. + i * 5}},
                            {3.4, 3.8, 3.4}),
                        bone, {.bulge = 2});
                for (double s : {-1., 1.})
                    form(c, limb({{s * 11, 11}, {s * 19, 19}, {s * 15, 28}}, {4.4, 3.4, 4.4}), bone, {.bulge = 2});
                form(c, disc({17, 27}, 5), gold, {.bulge = 3, .gloss = 1});
                form(c, blob({{-19, -9}, {-13, -26}, {0, -31}, {13, -26}, {19, -9}, {11, 3}, {0, 7}, {-11, 3}}), bone,
                    {.bulge = 13});
                for (double x : {-7.4, 6.4}) {
                    c.p.fillPath(disc({x, -9}, 5.6, 6.4), ink);
                    c.p.fillPath(disc({x, -8}, 2.4), cyan);
                }
                c.p.fillPath(poly({{-0.6, -3}, {-2.6, 1}, {1.4, 1}}), ink);
                for (double x : {-6., -2., 2., 6.}) stroke(c, {{x, 2}, {x, 6.4}}, ink, 1.2);
            }},
        {"MothWings", 0,
            [](Canvas& c) {
                for (double s : {-1., 1.}) {
                    form(c, blob({{s * 3, 4}, {s * 10, 20}, {s * 21, 26}, {s * 25, 14}, {s * 18, 2}}),
                        mix(ochre, cream, 0.35), {.bulge = 6, .lift = -0.05});
                    form(c, blob({{s * 2, 0}, {s * 9, -20}, {s * 25, -28}, {s * 32, -19}, {s * 28, -2}, {s * 14, 6}}),
                        mix(ochre, cream, 0.5), {.bulge = 8});
                    form(c, disc({s * 21, -14}, 6), wine, {.bulge = 3, .line = 0.5, .contact = 0});
                    gem(c, {s * 21, -14}, 3, flame);
                    for (const Points& l :
                        {Points{{s * 4, -2}, {s * 14, -10}, {s * 27, -24}}, {{s * 4, 2}, {s * 14, 6}, {s * 22, 20}}}) {
                        stroke(c, l, fade(leather, 0.5), 1.4);
                    }
                }
                form(c, limb({{0, -8}, {0, 10}}, {6, 5}), leather, {.bulge = 3});
            }},
        {"GooseWings", 0,
            [](Canvas& c) {
                for (double s : {-1., 1.})
                    for (int row = 0; row < 2; ++row)
                        for (int i = 5 - row; i >= 0; --i) {
                            const double t = (-74 + i * 21 + row * 6) * M_PI / 180,
                                         r = (row ? 20 : 33) * (1 - i * 0.06);
                            form(c,
                                limb({{s * 3, -4}, {s * (3 + std::cos(t) * r * 0.6), -4 + std::sin(t) * r * 0.55},
                                         {s * (3 + std::cos(t) * r), -4 + std::sin(t) * r * 0.95}},
                                    {7, 10, 5}),
                                row ? white : mix(white, ice, 0.35), {.bulge = 4, .line = 0.8});
                        }
                form(c, disc({0, -4}, 5), blue, {.bulge = 4});
            }},
        {"WyvernWings", 0,
            [](Canvas& c) {
                for (double s : {-1., 1.}) {
                    Path w({s * 3, 2});
                    w.quadTo({s * 9, -24}, {s * 22, -29});
                    w.quadTo({s * 32, -18}, {s * 32, 2});
                    w.quadTo({s * 25, -4}, {s * 22, 12});
                    w.quadTo({s * 15, 3}, {s * 11, 18});
                    w.quadTo({s * 7, 6}, {s * 3, 2});
                    form(c, w, mix(teal, pine, 0.4), {.bulge = 6});
                    for (Point t : {Point(31, 1), Point(22, 10), Point(11, 16)})
                        form(c, limb({{s * 22, -28}, {s * t.x(), t.y()}}, {4.4, 1.6}), mix(leather, ink, 0.2),
                            {.bulge = 2, .line = 0.6});
                    form(c, limb({{s * 3, 2}, {s * 11, -18}, {s * 22, -28}}, {6, 5, 4.6}), mix(leather, ink, 0.2),
                        {.bulge = 3});
                    spike(c, {s * 22, -28}, {s * 26, -37}, 5, cream);
                }
                gem(c, {0, 2}, 4.6, gold);
            }},
    };
}

}  // namespace art
