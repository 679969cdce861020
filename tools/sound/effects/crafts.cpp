// Work: gathering, making and mending.
#include "kit.h"

namespace {
constexpr Space shop{.5, .5, 4500};
}

std::vector<Effect> crafts() {
    return {
        {"mining", -21,
            [](uint32_t t) {  // a pick on stone, and what falls off
                return together(
                    {
                        {0, -5, metal(around(1240, .05, t), .22, .9, t)},
                        {0, 1, blow(around(420, .06, t), 210, .07)},
                        {.05, 4, crackle(.35, 9, 1100, t)},
                    },
                    .3, shop);
            },
            3},
        {"felling", -21,
            [](uint32_t t) {  // an axe in green wood
                return together(
                    {
                        {0, 2, thud(around(520, .06, t), 250, .09)},
                        {0, 4, crackle(.06, 6, 1500, t)},
                        {.01, -7, tone(theorbo, around(A / 2, .03, t), .14, .8, t)},
                    },
                    .3, shop);
            },
            3},
        {"tree-falls", -18,
            [](uint32_t t) {
                return together(
                    {
                        {0, 6, crackle(.8, 22, 900, t)},
                        {.3, 6, shaped(air(1, 900, 300, 1, t), .7, .2)},
                        {1.2, 4, thud(130, 45, .5)},
                        {1.2, 6, crackle(.5, 18, 2200, t)},
                    },
                    .3, shop);
            }},
        {"fishing", -23,
            [](uint32_t t) {  // the line flies, the float lands
                return together(
                    {
                        {0, 6, shaped(air(.45, 2400, 900, 9, t), .06, .3)},
                        {.46, 0, bubbles(.14, 3, 500, t)},
                        {.45, 4, shaped(air(.1, 1300, 700, 1.2, t), .003, .09)},
                    },
                    .2, shop);
            }},
        {"fish-bites", -21,
            [](uint32_t t) {
                return together(
                    {
                        {0, 1, bubbles(.1, 2, 700, t)},
                        {.14, 4, shaped(air(.2, 1700, 600, 1, t), .003, .19)},
                        {.16, 0, bubbles(.3, 7, 620, t)},
                        {.05, -3, run(lute, {2 * A, 4 * D}, .09, .25, .7, t)},
                    },
                    .2, shop);
            }},
        {"skinning", -23,
            [](uint32_t t) {
                return together(
                    {
                        {0, 5, shaped(air(.2, 2600, 4200, 6, t), .04, .14)},
                        {.22, 5, shaped(air(.24, 2300, 3900, 6, t + 1), .05, .17)},
                        {.2, 0, rustle(.2, 500, t)},
                    },
                    .15, shop);
            }},
        {"gathered", -21,
            [](uint32_t t) {  // into the sack with it
                return together(
                    {
                        {0, 5, rustle(.15, 600, t)},
                        {.08, 0, blow(210, 130, .08)},
                        {.12, -3, run(lute, {A, 2 * D, 2 * A}, .08, .35, .6, t)},
                    },
                    .25);
            }},
        {"gathering-fails", -23,
            [](uint32_t t) {
                return together(
                    {{0, 3, crackle(.2, 7, 900, t)}, {.05, -1, run(lute, {A, A * .75}, .13, .2, .5, t)}}, .2);
            }},
        {"crafted", -18,
            [](uint32_t t) {  // two hammer blows, and it is good
                return together(
                    {
                        {0, -6, metal(1174, .35, .9, t)},
                        {0, 0, blow(420, 260, .05)},
                        {.17, -6, metal(1174, .35, .9, t)},
                        {.17, 0, blow(420, 260, .05)},
                        {.38, -2, run(harp, {2 * D, 2 * A, 4 * D}, .09, .9, .7, t)},
                        {.56, -7, tone(musicBox, 8 * D, .8, .5, t)},
                    },
                    .35, {.9, .7, 5000});
            }},
        {"crafting-fails", -20,
            [](uint32_t t) {  // it was nearly a kettle
                return together(
                    {
                        {0, -6, metal(880, .3, .9, t)},
                        {0, 0, blow(380, 220, .05)},
                        {.2, 4, crackle(.3, 14, 1700, t)},
                        {.2, 0, blow(300, 90, .16)},
                        {.34, -2, run(theorbo, {A / 2, D / 2}, .17, .4, .6, t)},
                    },
                    .3, shop);
            }},
        {"upgraded", -17,
            [](uint32_t t) {  // a jewel sinks in, and the thing wakes
                return together(
                    {
                        {0, 3, shaped(air(.5, 700, 3600, 6, t), .4, .06)},
                        {0, -4, hum(2 * D, .55, 5, 22)},
                        {.5, -2, run(glass, {2 * D, 2 * A, 4 * D, 4 * A, 8 * D}, .05, .9, .7, t)},
                        {.5, -1, blow(300, 140, .14)},
                        {.52, -5, tone(choir, 2 * D, 1, .7, t)},
                    },
                    .4, {1.2, .9, 5500});
            }},
        {"upgrade-fails", -19,
            [](uint32_t t) {  // the light goes out of it
                return together(
                    {
                        {0, 3, shaped(air(.4, 700, 2600, 6, t), .32, .05)},
                        {0, -4, hum(2 * D, .45, 5, 20)},
                        {.4, 6, crackle(.35, 18, 3400, t)},
                        {.4, 0, blow(340, 70, .3)},
                        {.42, -5, tone(cellos, D / 2, .6, .7, t)},
                    },
                    .35, {.8, .7, 4000});
            }},
        {"refining", -21,
            [](uint32_t t) {  // bellows, and ore that gives in
                return together(
                    {
                        {0, 6, shaped(air(.35, 350, 700, 1.3, t), .2, .12)},
                        {.36, 5, shaped(air(.35, 600, 300, 1.3, t), .08, .25)},
                        {.2, 2, crackle(.6, 9, 1600, t)},
                        {.55, -8, metal(700, .4, .6, t)},
                    },
                    .25, shop);
            }},
        {"cooking", -22,
            [](uint32_t t) {  // butter first
                return together(
                    {
                        {0, 0, blow(520, 430, .05)},
                        {.05, 6, shaped(air(1, 4200, 3000, 1, t), .08, .7)},
                        {.05, 5, crackle(1, 30, 3000, t)},
                        {.3, -6, bubbles(.6, 8, 300, t)},
                    },
                    .15, shop);
            }},
    };
}
