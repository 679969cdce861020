// Coins, shards, jewels and sigils.
#include "items/goods/goods.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace tier;

static void shard(Canvas& c, QColor colour, const Points& extra = {}) {
    const Path p = poly({{-6, -28}, {8, -18}, {14, 4}, {2, 28}, {-12, 14}, {-13, -8}});
    form(c, p, colour, {.bulge = 6, .gloss = 0.8});
    c.p.fillPath(poly({{-6, -28}, {-3, -2}, {2, 28}, {-12, 14}, {-13, -8}}), fade(tone(colour, 0.8), 0.55));
    c.p.fillPath(poly({{-6, -28}, {8, -18}, {-3, -2}}), fade(tone(colour, 0.95), 0.65));
    if (!extra.empty()) stroke(c, extra, white, 1.8);
}

static void jewel(Canvas& c, QColor colour) {
    form(c, poly({{-15, -20}, {15, -20}, {27, -5}, {0, 27}, {-27, -5}}), colour, {.bulge = 5, .gloss = 0.7});
    c.p.fillPath(poly({{-15, -20}, {-8, -5}, {-27, -5}}), fade(tone(colour, 0.85), 0.7));
    c.p.fillPath(poly({{-15, -20}, {15, -20}, {8, -5}, {-8, -5}}), fade(tone(colour, 0.97), 0.75));
    c.p.fillPath(poly({{-8, -5}, {8, -5}, {0, 27}}), fade(tone(colour, 0.72), 0.6));
    c.p.fillPath(poly({{8, -5}, {27, -5}, {0, 27}}), fade(tone(colour, 0.22), 0.55));
}

static void sigil(Canvas& c, QColor field, QColor rim) {
    form(c, blob({{-24, -25}, {0, -21}, {24, -25}, {25, 0}, {15, 20}, {0, 30}, {-15, 20}, {-25, 0}}), rim,
        {.bulge = 5, .gloss = 0.8});
    form(c, blob({{-19, -19}, {0, -16}, {19, -19}, {20, 0}, {12, 16}, {0, 24}, {-12, 16}, {-20, 0}}), field,
        {.bulge = 8});
}

std::vector<Item> jewels() {
    return {
        {"Coins", 0,
            [](Canvas& c) {
                for (int i = 0; i < 4; ++i) form(c, disc({-11, 19. - i * 6}, 16, 7), gold, {.bulge = 3, .gloss = 0.8});
                for (int i = 0; i < 2; ++i) form(c, disc({14, 21. - i * 6}, 15, 6.6), gold, {.bulge = 3, .gloss = 0.8});
                form(c, disc({6, -10}, 16), gold, {.bulge = 6, .gloss = 0.9});
                c.p.strokePath(disc({6, -10}, 11.5), QPen(fade(ochre, 0.9), 1.8));
                form(c, poly({{6, -18}, {11, -10}, {6, -2}, {1, -10}}), ochre,
                    {.bulge = 3, .line = 0.4, .contact = 0.1, .gloss = 0.6});
            }},
        {"SkyAmber", 0,
            [](Canvas& c) {
                form(c, blob({{-20, 14}, {-24, -6}, {-10, -25}, {12, -24}, {25, -4}, {19, 17}, {0, 27}}),
                    mix(fire, flame, 0.5), {.bulge = 12, .gloss = 1});
                for (double s : {-1., 1.}) {
                    form(c, blob({{0, 0}, {s * 6, -13}, {s * 15, -8}, {s * 9, 3}}), fade(white, 0.75),
                        {.bulge = 3, .line = 0.4, .contact = 0});
                    form(c, blob({{0, 2}, {s * 11, 5}, {s * 8, 13}}), fade(white, 0.6),
                        {.bulge = 2, .line = 0.4, .contact = 0});
                }
                form(c, limb({{0, -7}, {0, 9}}, {4, 3}), leather, {.bulge = 2, .line = 0.4});
                c.p.fillPath(disc({-11, -15}, 5, 3), fade(white, 0.8));
            }},
        {"Feather", 0,
            [](Canvas& c) {
                form(c,
                    tufts({{-21, 25}, {-16, 3}, {-9, -14}, {6, -28}, {25, -32}, {24, -13}, {16, -10}, {18, -3}, {9, 2},
                        {9, 9}, {0, 12}, {-8, 17}}),
                    cyan, {.bulge = 7});
                form(c, tufts({{6, -28}, {25, -32}, {24, -13}, {14, -16}}), flame,
                    {.bulge = 4, .line = 0.3, .contact = 0});
                form(c, limb({{-27, 31}, {-10, 8}, {20, -27}}, {3.4, 2.8, 1}), white, {.bulge = 2});
                for (int i = 0; i < 4; ++i)
                    stroke(c, {{-9. + i * 7, 7. - i * 8}, {-1. + i * 7, 7. - i * 7.4}}, fade(blue, 0.5), 1.2);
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
                shard(c, QColor("#b070ec"), {{-4, -10}, {2, -2}, {-2, 8}});
            }},
        {"QualityShard", 4,
            [](Canvas& c) {
                form(c, blob({{0, -28}, {9, -8}, {15, 10}, {0, 25}, {-15, 10}, {-9, -8}}), mix(glass, white, 0.4),
                    {.bulge = 9, .gloss = 0.9});
                for (const Points& l : {Points{{-6, -4}, {2, 2}, {-2, 12}}, {{2, 2}, {9, 6}}})
                    stroke(c, l, fade(slate, 0.7), 1.6);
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
                form(c, blob({{0, -29}, {10, -8}, {20, 9}, {12, 25}, {-12, 25}, {-20, 9}, {-10, -8}}),
                    mix(glass, cyan, 0.3), {.bulge = 13, .gloss = 1});
                c.p.fillPath(disc({-8, 8}, 3.4, 6), fade(white, 0.9));
                rod(c, {-2, 18}, {10, 4}, 3, timber);
                form(c, box(4, -4, 12, 8, 1.6), steel, {.bulge = 3, .gloss = 0.9});
            }},
        {"MagicJewel", 0, [](Canvas& c) { jewel(c, QColor("#5aa0f0")); }},
        {"RareJewel", 0,
            [](Canvas& c) {
                form(c, poly({{-13, -24}, {13, -24}, {26, 0}, {13, 24}, {-13, 24}, {-26, 0}}), QColor("#f0cc3c"),
                    {.bulge = 8, .gloss = 0.8});
                c.p.fillPath(poly({{-13, -24}, {13, -24}, {7, -12}, {-7, -12}}), fade(white, 0.45));
                for (double s : {-1., 1.})
                    form(c, disc({s * 6, -5}, 6, 4), fade(white, 0.85), {.bulge = 2, .line = 0.5, .contact = 0});
                form(c, disc({0, 3}, 8, 6.4), flame, {.bulge = 5});
                for (double x : {-2.6, 2.6}) stroke(c, {{x, -2}, {x, 8}}, ink, 2.4);
            }},
        {"UniqueJewel", 0,
            [](Canvas& c) {
                form(c, poly({{0, -30}, {17, -14}, {17, 12}, {0, 30}, {-17, 12}, {-17, -14}}), QColor("#b070ec"),
                    {.bulge = 6, .gloss = 0.8});
                c.p.fillPath(poly({{0, -30}, {0, 30}, {-17, 12}, {-17, -14}}), fade(white, 0.22));
                c.p.fillPath(poly({{0, -30}, {17, -14}, {0, -8}, {-17, -14}}), fade(white, 0.35));
                form(c, blob({{-3, -7}, {5, -6}, {7, 2}, {2, 10}, {-3, 6}}), mix(rose, white, 0.3),
                    {.bulge = 4, .line = 0.6});
                stroke(c, {{0, -3}, {3, 0}, {0, 4}}, wine, 1.3);
            }},
        {"EpicJewel", 0,
            [](Canvas& c) {
                flameShape(c, {0, 24}, 46, 56, QColor("#e8503c"), 0);
                form(c, poly({{-10, -2}, {10, -2}, {15, 8}, {0, 24}, {-15, 8}}), QColor("#ee5a4a"),
                    {.bulge = 5, .gloss = 1});
                c.p.fillPath(poly({{-10, -2}, {10, -2}, {5, 8}, {-5, 8}}), fade(white, 0.6));
            }},
        {"KnightSigil", 0,
            [](Canvas& c) {
                sigil(c, blue, gold);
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
                for (double x : {-10., 0., 10.})
                    stroke(c, {{x, -11 + std::abs(x) * 0.2}, {x * 1.2, -16 + std::abs(x) * 0.2}}, flame, 2);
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
    };
}

}  // namespace art
