#include "items/armour/cuts.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;
using namespace cuts;

static void robe(Canvas& c, QColor cloth, QColor trim) {
    pair([&](double s) {
        form(c, limb({{s * 11, -21}, {s * 22, -6}, {s * 27, 8}}, {12, 15, 18}), cloth, {.bulge = 7, .lift = -0.05});
        stroke(c, {{s * 19, 10}, {s * 34, 9}}, trim, 2.6);
    });
    shape(c, {{0, -22}, {8, -27}, {14, -18}, {14, 0}, {22, 29}, {0, 32}}, cloth, {.bulge = 10});
    for (double x : {-7., 7.}) stroke(c, {{x * 0.7, 2}, {x * 1.6, 28}}, fade(contour(cloth), 0.4), 1.5);
    stroke(c, {{-21, 27}, {0, 30}, {21, 27}}, trim, 3);
    form(c, limb({{-7, -26}, {0, -16}, {7, -26}}, {4, 4, 4}), trim, {.bulge = 2});
    band(c, 14, 0, 2, 4.4, trim);
}

static void slipper(Canvas& c, QColor cloth, QColor lining, double curl = 0) {
    form(c, blob({{-24, -8}, {-8, -6}, {2, 0}, {20, 2}, {28, 8 - curl}, {26, 17}, {-10, 18}, {-25, 14}}), cloth,
        {.bulge = 8});
    form(c, blob({{-23, -9}, {-9, -7}, {1, -1}, {-8, 4}, {-20, 1}}), lining, {.bulge = 4, .contact = 0.3});
}

std::vector<Item> clothArmour() {
    return {
        {"1.PointedHat", 0,
            [](Canvas& c) {
                form(c, limb({{0, 8}, {1, -8}, {7, -22}, {20, -30}}, {36, 25, 14, 3}), mix(green, blue, 0.35),
                    {.bulge = 10});
                form(c, disc({0, 13}, 32, 9), mix(green, blue, 0.35), {.bulge = 6});
                band(c, 18, 5, 4, 6, leather);
                form(c, box(-5, 3, 10, 10, 1.6), copper, {.bulge = 2, .gloss = 0.8});
                form(c, box(7, -14, 8, 8, 1), ochre, {.bulge = 2});
                stitches(c, {8, -13}, {14, -13}, cream, 3);
            }},
        {"2.EarmuffCrown", 0,
            [](Canvas& c) {
                form(c, poly({{-20, 4}, {-24, -20}, {-11, -9}, {0, -26}, {11, -9}, {24, -20}, {20, 4}}), steel,
                    {.bulge = 6, .gloss = 0.9});
                band(c, 20, 3, 4, 6, steel, 0.9);
                for (double x : {-23., 0., 23.}) gem(c, {x, x ? -20. : -26.}, 3, cyan);
                pair([&](double s) {
                    fur(c, {s * 18, 10}, {s * 24, 16}, white, 17);
                    form(c, disc({s * 22, 13}, 9.4), blue, {.bulge = 7, .grain = 0.12});
                });
            }},
        {"3.AstronomersHat", 0,
            [](Canvas& c) {
                form(c, limb({{0, 10}, {0, -10}, {0, -32}}, {36, 23, 3}), mix(violet, obsidian, 0.35), {.bulge = 10});
                form(c, disc({0, 14}, 31, 8), mix(violet, obsidian, 0.35), {.bulge = 6});
                for (const auto& [x, y, r] : {std::tuple{-5., -4., 3.2}, {6., 2., 2.}, {3., -15., 2.2}})
                    for (double t : {0., 45.}) {
                        c.p.save();
                        c.p.translate(x, y);
                        c.p.rotate(t);
                        c.p.fillPath(poly({{-r * 1.4, 0}, {0, -r * 0.4}, {r * 1.4, 0}, {0, r * 0.4}}), flame);
                        c.p.fillPath(poly({{0, -r * 1.4}, {r * 0.4, 0}, {0, r * 1.4}, {-r * 0.4, 0}}), flame);
                        c.p.restore();
                    }
                rod(c, {8, -8}, {27, -21}, 7, brass, 0.8);
                rod(c, {22, -17.6}, {30, -23}, 9, brass, 0.8);
                band(c, 18, 7, 4, 4.6, brass, 0.6);
            }},
        {"4.JellyfishVeil", 0,
            [](Canvas& c) {
                for (int i = 0; i < 7; ++i)
                    form(c,
                        limb({{-20. + i * 6.7, 2}, {-22. + i * 7.4, 16}, {-19. + i * 6.6, 31. - (i % 2) * 7}},
                            {4, 3.4, 1}),
                        i % 2 ? mix(pink, white, 0.4) : mix(cyan, white, 0.4), {.bulge = 2, .gloss = 0.5});
                shape(c, {{0, -28}, {18, -21}, {27, -2}, {21, 5}, {14, 0}, {7, 6}, {0, 1}}, mix(pink, pearl, 0.45),
                    {.bulge = 13, .gloss = 0.8});
                for (Point p : {Point(-9, -13), Point(5, -18), Point(12, -8)})
                    c.p.fillPath(disc(p, 3, 2.4), fade(white, 0.55));
                band(c, 22, 1, 2, 3, pearl, 0.7);
            }},
        {"5.SunveilTurban", 0,
            [](Canvas& c) {
                shape(c, {{0, -24}, {18, -20}, {28, -2}, {20, 14}, {0, 17}}, cream, {.bulge = 12});
                for (const Points& wrap : {Points{{-27, -2}, {-6, -10}, {20, 12}}, {{27, -2}, {6, -10}, {-20, 12}},
                         {{-22, -13}, {0, -20}, {24, -8}}, {{-14, 15}, {0, 10}, {14, 15}}}) {
                    stroke(c, wrap, fade(ochre, 0.6), 2);
                }
                form(c, tufts({{0, -12}, {-7, -28}, {0, -38}, {8, -28}, {4, -12}}), teal, {.bulge = 4});
                gem(c, {0, -8}, 6, red);
                ring(c, {0, -8}, 7.4, 7.4, 2.4, gold);
                form(c, blob({{14, 12}, {26, 8}, {31, 24}, {22, 32}, {16, 22}}), cream, {.bulge = 6});
            }},
        {"5.CrownOfThirst", 0,
            [](Canvas& c) {
                form(c,
                    poly({{-22, 10}, {-30, -12}, {-17, -4}, {-12, -27}, {0, -8}, {12, -27}, {17, -4}, {30, -12},
                        {22, 10}}),
                    pale, {.bulge = 6, .grain = 0.2});
                band(c, 22, 10, 5, 8, black, 0.6);
                for (const Points& crack : {Points{{-12, -16}, {-8, -8}, {-13, 2}}, {{12, -16}, {9, -6}, {14, 2}}})
                    stroke(c, crack, fade(slate, 0.7), 1.4);
                form(c, blob({{0, -6}, {6, 5}, {0, 12}, {-6, 5}}), cyan, {.bulge = 5, .gloss = 1});
                for (double x : {-15., 15.}) gem(c, {x, 12}, 2.6, cyan);
            }},
        {"1.ApprenticeRobe", 0,
            [](Canvas& c) {
                robe(c, mix(green, blue, 0.35), ochre);
                form(c, blob({{19, 8}, {26, 2}, {35, 5}, {34, 13}, {26, 14}}), mix(leather, ink, 0.5),
                    {.bulge = 3, .line = 0.3, .grain = 0.3});
                for (double d : {0., 5.})
                    stroke(c, {{27 + d, 0}, {29 + d, -6}, {26 + d, -11}}, fade(flagstone, 0.9), 1.6);
                form(c, box(-14, 10, 9, 9, 1), leather, {.bulge = 2});
            }},
        {"2.AuroraRobe", 0,
            [](Canvas& c) {
                robe(c, mix(blue, shade, 0.35), steel);
                for (int i = 0; i < 4; ++i)
                    stroke(c, {{-17. + i * 2, 25. - i * 6}, {-3., 13. - i * 5}, {17. - i * 2, 24. - i * 7}},
                        fade(std::vector<QColor>{leaf, cyan, mix(cyan, leaf, 0.5), pink}[size_t(i)], 0.9), 3.4);
                fur(c, {-10, -25}, {10, -25}, snow, 7);
            }},
        {"3.CandleRobe", 0,
            [](Canvas& c) {
                robe(c, wine, brass);
                for (const auto& [x, y] :
                    {std::pair{-12., 16.}, {0., 12.}, {11., 17.}, {-6., 24.}, {6., 25.}, {-4., -7.}, {5., -10.}}) {
                    form(c, box(x - 1.7, y - 3, 3.4, 6, 0.8), cream, {.bulge = 1, .line = 0.5});
                    if (x != 11.) flameShape(c, {x, y - 3}, 4.4, 6.6, fire, 0);
                    else stroke(c, {{x, y - 4}, {x + 1, y - 8}}, flagstone, 1);
                }
            }},
        {"4.CourtRobe", 0,
            [](Canvas& c) {
                robe(c, mix(teal, blue, 0.3), pearl);
                form(c,
                    tufts({{-12, -25}, {0, -20}, {12, -25}, {15, -14}, {8, -15}, {5, -5}, {0, -13}, {-5, -5}, {-8, -15},
                        {-15, -14}}),
                    white, {.bulge = 4});
                for (int i = 0; i < 5; ++i) gem(c, {0, 6. + i * 5}, 1.9, pearl);
                pair([&](double s) {
                    for (int i = 0; i < 3; ++i)
                        stroke(c, {{s * (5. + i * 4), 27}, {s * (6. + i * 4), 22. - i * 2}, {s * (9. + i * 4), 27}},
                            fade(white, 0.8), 1.6);
                });
            }},
        {"5.DjinnRobe", 0,
            [](Canvas& c) {
                robe(c, violet, gold);
                form(c,
                    blob({{-22, 26}, {-14, 20}, {-6, 25}, {2, 19}, {10, 25}, {19, 20}, {26, 27}, {18, 35}, {-18, 35}}),
                    mix(violet, white, 0.55), {.bulge = 5, .line = 0.6});
                gem(c, {0, 2}, 4.6, red);
                for (double s : {-1., 1.})
                    form(c, limb({{s * 8, -25}, {s * 19, -27}, {s * 26, -36}}, {8, 7, 2}), gold,
                        {.bulge = 3, .gloss = 0.7});
            }},
        {"5.RobeOfTheUnwrittenPage", 0,
            [](Canvas& c) {
                robe(c, pale, black);
                for (int i = 0; i < 5; ++i)
                    stroke(c, {{-8. - i, 8. + i * 4}, {5. + (i * 5 % 7), 8. + i * 4}}, fade(ink, 0.75 - i * 0.13), 1.4);
                form(c, tufts({{10, 18}, {14, 2}, {22, -5}, {20, 7}, {13, 19}}), black, {.bulge = 3});
                stroke(c, {{9, 22}, {19, 0}}, pale, 1);
            }},
        {"1.InkyTrousers", 0,
            [](Canvas& c) {
                legs(c, mix(cream, ochre, 0.3), leather, 14);
                for (const auto& [x, y, r] :
                    {std::tuple{-9., 3., 6.5}, {-14., 11., 2.6}, {-4., 12., 2.}, {12., 15., 3.}}) {
                    form(c, disc({x, y}, r, r * 0.85), mix(ink, blue, 0.35), {.bulge = 2, .line = 0, .contact = 0});
                }
                form(c, tufts({{11, -20}, {16, -34}, {23, -37}, {21, -26}, {15, -18}}), white, {.bulge = 3});
            }},
        {"2.QuiltedHose", 0,
            [](Canvas& c) {
                legs(c, mix(blue, ice, 0.4), steel, 16, {.bulge = 8});
                pair([&](double s) {
                    for (int i = 0; i < 5; ++i) {
                        stroke(c, {{s * 10 - 8, -14. + i * 8}, {s * 10 + 8, -8. + i * 8}}, fade(white, 0.7), 1.3);
                        stroke(c, {{s * 10 + 8, -14. + i * 8}, {s * 10 - 8, -8. + i * 8}}, fade(white, 0.7), 1.3);
                    }
                    fur(c, {s * 11 - 7, 27}, {s * 11 + 7, 27}, white, 7);
                });
            }},
        {"3.DustyVestments", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, blob({{s, -18}, {s * 17, -20}, {s * 22, 27}, {s * 3, 28}}), mix(violet, flagstone, 0.45),
                        {.bulge = 8, .grain = 0.2});
                    stroke(c, {{s * 10, -12}, {s * 13, 24}}, fade(ink, 0.4), 1.6);
                    stroke(c, {{s * 4, 24}, {s * 21, 23}}, brass, 3);
                });
                band(c, 17, -21, 3, 6, brass, 0.4);
                for (const auto& [x, y, r] :
                    {std::tuple{-13., 30., 6.}, {0., 32., 5.}, {14., 30., 6.5}, {24., 27., 4.}}) {
                    form(c, disc({x, y}, r, r * 0.7), mix(dirt, flagstone, 0.5),
                        {.bulge = 3, .line = 0.4, .contact = 0});
                }
            }},
        {"4.KelpLeggings", 0,
            [](Canvas& c) {
                legs(c, mix(teal, blue, 0.3), pearl, 10);
                for (int i = 0; i < 8; ++i) {
                    const double x = -17. + i * 4.9;
                    form(c,
                        limb({{x, -18}, {x + (i % 2 ? 3 : -3), 0}, {x - (i % 2 ? 2 : -2), 14. + (i * 7 % 14)}},
                            {5, 6, 2}),
                        mix(kelp, leaf, (i % 3) * 0.25), {.bulge = 3, .gloss = 0.3});
                }
                band(c, 16, -22, 2, 5, pearl, 0.6);
            }},
        {"5.SilkWindPants", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, blob({{s, -18}, {s * 16, -20}, {s * 29, 2}, {s * 24, 20}, {s * 12, 24}, {s * 4, 8}}),
                        s > 0 ? mix(pink, white, 0.45) : mix(pink, white, 0.3), {.bulge = 11, .gloss = 0.3});
                    for (double x : {9., 16., 22.})
                        stroke(c, {{s * x * 0.6, -14}, {s * x, 4}, {s * (x * 0.5 + 9), 20}}, fade(white, 0.6), 1.5);
                    form(c, limb({{s * 11, 24}, {s * 23, 22}}, {6, 6}), gold, {.bulge = 3, .gloss = 0.7});
                });
                band(c, 16, -22, 3, 7, gold, 0.6);
                gem(c, {0, -20}, 3.6, teal);
                for (double y : {-6., 6.}) stroke(c, {{27, y}, {33, y - 3}, {37, y}}, white, 1.8);
            }},
        {"5.MoonfoldHose", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, limb({{s * 8, -17}, {s * 10, 4}, {s * 11, 27}}, {18, 15, 13}), s > 0 ? pale : black,
                        {.bulge = 8});
                });
                form(c, box(-17, -28, 17, 12, 3), black, {.bulge = 4});
                form(c, box(0, -28, 17, 12, 3), pale, {.bulge = 4});
                form(c, disc({0, -21}, 5.6), flame, {.bulge = 4});
                form(c, disc({2.6, -22}, 4.4), black, {.bulge = 3, .line = 0.3, .contact = 0});
                for (Point p : {Point(-11, 0), Point(-7, 11), Point(-14, 17)}) c.p.fillPath(disc(p, 1.2), white);
            }},
        {"1.WoolMittens", 0,
            [](Canvas& c) {
                glove(c, red, cream, 0, true);
                for (int r = 0; r < 3; ++r)
                    for (int i = 0; i < 4; ++i)
                        stroke(c,
                            {{-9. + i * 6, -16. + r * 7}, {-7. + i * 6, -13. + r * 7}, {-5. + i * 6, -16. + r * 7}},
                            fade(white, 0.85), 1.5);
                for (double x : {-12., -6., 0., 6., 12.})
                    stroke(c, {{x * 0.9, 11}, {x * 1.2, 27}}, fade(ochre, 0.6), 1.6);
            }},
        {"2.StarlitMuffs", 0,
            [](Canvas& c) {
                form(c, box(-22, -14, 44, 28, 13), mix(shade, blue, 0.3), {.bulge = 12});
                pair([&](double s) { fur(c, {s * 23, -14}, {s * 23, 14}, white, 11); });
                for (const auto& [x, y, r] :
                    {std::tuple{-8., -5., 3.}, {3., 4., 4.}, {10., -6., 2.4}, {-10., 7., 1.8}}) {
                    c.p.fillPath(
                        poly({{x, y - r * 1.5}, {x + r * 0.35, y}, {x, y + r * 1.5}, {x - r * 0.35, y}}), flame);
                    c.p.fillPath(
                        poly({{x - r * 1.5, y}, {x, y - r * 0.35}, {x + r * 1.5, y}, {x, y + r * 0.35}}), flame);
                }
            }},
        {"3.PageTurners", 0,
            [](Canvas& c) {
                form(c, poly({{-26, 8}, {-2, 3}, {-2, 29}, {-26, 33}}), cream, {.bulge = 2});
                form(c, poly({{26, 8}, {-2, 3}, {-2, 29}, {26, 33}}), cream, {.bulge = 2, .lift = -0.05});
                for (int i = 0; i < 4; ++i)
                    stroke(c, {{-23, 13. + i * 4.6}, {-6, 10. + i * 4.6}}, fade(slate, 0.7), 1.2);
                c.p.save();
                c.p.translate(6, -7);
                c.p.scale(0.84, 0.84);
                glove(c, white, violet);
                for (double x : {-10., -3.4, 3.4, 10.})
                    gem(c, {x * 1.05, -22 - (std::abs(x) < 5 ? 5. : 0.)}, 2.6, gold);
                c.p.restore();
            }},
        {"4.PearlFingers", 0,
            [](Canvas& c) {
                glove(c, mix(teal, white, 0.35), mix(teal, blue, 0.2), 0.3);
                for (double x : {-10., -3.4, 3.4, 10.}) gem(c, {x * 1.06, -22 - (std::abs(x) < 5 ? 5. : 0.)}, 4, pearl);
                gem(c, {-21, -13}, 3.6, pearl);
                for (double x : {-12., -4., 4., 12.}) gem(c, {x, 26 - std::abs(x) * 0.1}, 2.3, pearl);
            }},
        {"5.LampPolishers", 0,
            [](Canvas& c) {
                glove(c, mix(red, canyon, 0.3), gold);
                form(c, blob({{-13, 2}, {-6, -5}, {7, -5}, {17, -10}, {16, -3}, {9, 4}, {-4, 6}}), gold,
                    {.bulge = 4, .gloss = 1});
                stroke(c, {{17, -11}, {21, -17}, {17, -22}}, mix(violet, white, 0.5), 2.6);
                for (double x : {-9., 0., 9.}) gem(c, {x, 22}, 2.2, teal);
            }},
        {"5.SandCountersSleeves", 0,
            [](Canvas& c) {
                pair([&](double s) {
                    form(c, poly({{s * 4, -27}, {s * 22, -24}, {s * 29, 18}, {s * 7, 25}}),
                        s > 0 ? pale : mix(pale, sand, 0.5), {.bulge = 8, .grain = 0.1});
                    form(c, disc({s * 18, 22}, 12, 5.4), black, {.bulge = 3});
                    stroke(c, {{s * 5, -21}, {s * 22, -18}}, gold, 3);
                    for (int i = 0; i < 6; ++i)
                        c.p.fillPath(disc({s * 18 + (i * 7 % 11) - 5., 25. + i * 1.7}, 1.3), sand);
                });
            }},
        {"1.LibrarySlippers", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, mix(green, blue, 0.35), cream);
                    form(b, disc({14, 3}, 4.6), ochre, {.bulge = 4, .grain = 0.2});
                });
            }},
        {"2.DriftShoes", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    form(b, disc({0, 17}, 33, 8), plank, {.bulge = 3, .grain = 0.2});
                    for (double x : {-16., -5., 6., 17.}) stroke(b, {{x - 4, 12}, {x + 4, 22}}, cream, 1.2);
                    slipper(b, mix(ice, blue, 0.3), white);
                    fur(b, {-23, -8}, {1, -2}, white, 7);
                });
            }},
        {"3.WhisperingSoles", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, violet, wine);
                    form(b, blob({{5, 11}, {11, 8}, {15, 9}, {19, 8}, {24, 11}, {15, 15}}), rose,
                        {.bulge = 2, .line = 0.6});
                    stroke(b, {{6, 11}, {24, 11}}, wine, 1.2);
                    form(b, limb({{-24, 4}, {-8, 8}}, {3, 3}), brass, {.bulge = 2});
                });
            }},
        {"4.FoamSlippers", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, mix(water, white, 0.3), pearl);
                    for (int i = 0; i < 9; ++i)
                        form(b, disc({-24. + i * 6.4, 17. - (i % 2) * 3}, 5.4 - (i % 3)), white,
                            {.bulge = 4, .line = 0.5, .contact = 0.1, .gloss = 0.4});
                    gem(b, {12, 2}, 3.4, pearl);
                });
            }},
        {"5.CarpetShoes", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    form(b, limb({{20, 9}, {31, 4}, {29, -8}, {22, -6}}, {11, 7, 5, 3}), red, {.bulge = 4});
                    slipper(b, red, gold);
                    for (double x : {-16., -4., 8.})
                        form(b, poly({{x, 5}, {x + 5, 10}, {x, 15}, {x - 5, 10}}), x == -4. ? teal : flame,
                            {.bulge = 2, .line = 0.5});
                    for (int i = 0; i < 6; ++i) stroke(b, {{-24., 8. + i * 1.8}, {-31., 8. + i * 2.4}}, cream, 1.3);
                });
            }},
        {"5.CloudTreads", 0,
            [](Canvas& c) {
                twins(c, [](Canvas& b) {
                    slipper(b, black, pale);
                    for (const auto& [x, y, r] :
                        {std::tuple{-19., 21., 8.}, {-6., 23., 9.}, {9., 23., 9.}, {22., 20., 7.}}) {
                        form(b, disc({x, y}, r, r * 0.75), white, {.bulge = 6, .line = 0.6});
                    }
                    for (double x : {-14., 2., 16.})
                        form(b, limb({{x, 9}, {x + 2, 1}}, {3.4, 0.6}), cyan, {.bulge = 2, .line = 0.6, .gloss = 0.8});
                });
            }},
    };
}

}  // namespace art
