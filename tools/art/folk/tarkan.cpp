// Tarkan.
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

static void turban(Doll& d, QColor cloth, QColor stone) {
    const double x = d.side ? 1 : 0;
    form(d.c,
        blob(
            d.at({{x - 19, -80}, {x - 14, -93}, {x, -99}, {x + 14, -93}, {x + 19, -80}, {x + 10, -76}, {x - 10, -76}})),
        cloth, {.bulge = 8});
    for (const Points& fold : {Points{{x - 18, -82}, {x, -88}, {x + 15, -77}}, {{x + 18, -82}, {x, -90}, {x - 14, -78}},
             {{x - 13, -92}, {x + 2, -94}, {x + 16, -88}}}) {
        stroke(d.c, d.at(fold), fade(contour(cloth), 0.45), 1.4);
    }
    if (!d.up) form(d.c, disc(d.at(d.side ? -12 : 0, -86), 3.4, 4), stone, {.bulge = 3, .gloss = 1});
}

Folk tarkanFolk() {
    return {
        {"Caravan master Dariq",
            {
                .skin = brown,
                .hair = raven,
                .cloth = mix(canyon, red, 0.4),
                .trim = gold,
                .metal = gold,
                .leather = leather,
                .dress = Dress::Robe,
                .beard = raven,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body && !d.up)
                            for (double x : d.side ? std::vector{-6.} : std::vector{-7., 7.})
                                form(d.c, limb(d.at({{x, -52}, {x * 1.1, -30}, {x * 1.5, -7}}), {4, 4, 4}), cream,
                                    {.bulge = 2});
                        if (l == Layer::Head) turban(d, cream, red);
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            rod(d.c, h + Point(1, 30), h + Point(-2, -42), 3.8, timber);
                            d.c.p.strokePath(
                                [&] {
                                    Path p(h + Point(-2, -41));
                                    p.cubicTo(h + Point(-3, -52), h + Point(-15, -50), h + Point(-13, -41));
                                    return p;
                                }(),
                                QPen(timber, 3.8, Qt::SolidLine, Qt::RoundCap));
                            form(d.c, disc(h + Point(-13, -36), 5), gold, {.bulge = 4, .gloss = 1});
                            form(d.c, disc(h, 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
                .stout = 1.1,
            }},
        {"Zahra the water seller",
            {
                .woman = true,
                .skin = brown,
                .hair = raven,
                .cloth = mix(blue, teal, 0.35),
                .trim = gold,
                .metal = gold,
                .leather = leather,
                .cut = Hair::Long,
                .dress = Dress::Robe,
                .extra =
                    [](Doll& d, Layer l) {
                        const double x = d.side ? 1 : 0;
                        if (l == Layer::Head) {
                            form(d.c,
                                blob(d.at(
                                    d.side ? Points{{-13, -82}, {-6, -93}, {10, -93}, {19, -80}, {17, -60}, {8, -70},
                                                 {0, -80}}
                                           : both({{0, -95}, {14, -91}, {19, -78}, {18, -64}, {12, -80}, {0, -83}}))),
                                mix(cyan, white, 0.35), {.bulge = 7});
                            form(d.c,
                                blob(d.at({{x - 9, -94}, {x + 9, -94}, {x + 15, -105}, {x + 10, -116}, {x - 10, -116},
                                    {x - 15, -105}})),
                                canyon, {.bulge = 8, .gloss = 0.3});
                            stroke(d.c, d.at({{x - 14, -105}, {x, -102}, {x + 14, -105}}), cream, 2);
                            form(d.c, disc(d.at(x, -116), 8, 2.8), water, {.bulge = 2, .gloss = 1});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            form(d.c,
                                blob({h + Point(-8, -12), h + Point(4, -12), h + Point(2, -1), h + Point(-6, -1)}),
                                gold, {.bulge = 3, .gloss = 0.9});
                            form(d.c, disc(h + Point(-2, -12), 6, 2), water, {.bulge = 2, .gloss = 1});
                        }
                    },
            }},
        {"Old Farouk, weaponsmith",
            {
                .skin = brown,
                .hair = grey,
                .cloth = mix(sand, canyon, 0.3),
                .trim = red,
                .metal = brass,
                .leather = leather,
                .beard = white,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, leather, -12);
                        if (l == Layer::Head) turban(d, red, gold);
                        if (l == Layer::Front && !d.up) {
                            inHand(d, 0, "5.Noon", d.side ? -122 : -106, 0.85);
                            const Point h = d.pose.hand[1];
                            rod(d.c, h + Point(0, 5), h + Point(2, -14), 3.8, plank);
                            form(d.c, box(h.x() - 6, h.y() - 23, 18, 10, 2), brass, {.bulge = 3, .gloss = 0.8});
                            form(d.c, disc(h + Point(0, 1), 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
            }},
        {"Nour, who waited",
            {
                .woman = true,
                .skin = tan,
                .hair = grey,
                .cloth = mix(sand, flagstone, 0.3),
                .trim = canyon,
                .metal = brass,
                .leather = leather,
                .hat = Hat::Hood,
                .dress = Dress::Robe,
                .cape = mix(sand, canyon, 0.25),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l != (d.up ? Layer::Front : Layer::Behind)) return;  // the bags of people who went north
                        for (const auto& [x, y, r, colour] :
                            {std::tuple{-20., -40., 11., leather}, {20., -38., 11., ochre}, {-15., -58., 9., canyon},
                                {16., -57., 9., green}, {-23., -22., 9., slate}, {24., -21., 9., wine}}) {
                            const double px = d.side ? 14 + std::abs(x) * 0.3 : x;
                            form(d.c, disc(d.at(px, y), r, r * 0.95), colour, {.bulge = 7, .grain = 0.2});
                            form(d.c, limb(d.at({{px - 4, y - r}, {px + 4, y - r}}), {5, 5}), mix(colour, cream, 0.4),
                                {.bulge = 2});
                        }
                    },
            }},
        {"Last cup Idris",
            {
                .skin = brown,
                .hair = raven,
                .cloth = mix(green, teal, 0.4),
                .trim = gold,
                .metal = gold,
                .leather = leather,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, cream);
                        if (l == Layer::Head) {
                            const double x = d.side ? 2 : 1;
                            moustache(d, ink);
                            form(d.c, poly(d.at({{x - 12, -84}, {x + 12, -84}, {x + 9, -103}, {x - 9, -103}})), red,
                                {.bulge = 6});
                            stroke(d.c, d.at({{x, -103}, {x + 12, -102}, {x + 15, -90}}), flame, 2);
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0] + Point(-3, -7);
                            form(d.c, disc(h, 14, 4), brass, {.bulge = 2, .gloss = 0.9});
                            form(d.c,
                                blob({h + Point(-5, -11), h + Point(5, -11), h + Point(4, -2), h + Point(-4, -2)}),
                                white, {.bulge = 3});
                            for (double t : {-2., 3.})
                                stroke(d.c, {h + Point(t, -13), h + Point(t + 2, -18), h + Point(t, -23)},
                                    fade(white, 0.85), 1.7);
                            form(d.c, disc(h + Point(2, 4), 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
                .stout = 1.22,
            }},
    };
}

}  // namespace art
