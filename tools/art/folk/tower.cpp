// The ruined tower.
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

Folk towerFolk() {
    return {
        {"Tower quartermaster",
            {
                .skin = mix(fair, flagstone, 0.3),
                .hair = mix(flagstone, leather, 0.3),
                .cloth = mix(obsidian, slate, 0.3),
                .trim = brass,
                .metal = brass,
                .leather = leather,
                .cut = Hair::Short,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body && !d.up)
                            for (int i = -2; i <= 2; ++i) {  // he counts them every night
                                const Point p = d.at((d.side ? -4 : 0) + i * (d.side ? 3 : 5), -31);
                                stroke(d.c, {p, p + Point(0, 9)}, contour(steel), 3.4);
                                stroke(d.c, {p, p + Point(0, 9)}, steel, 1.8);
                                form(d.c, disc(p + Point(0, 11), 2.6, 3.4), steel,
                                    {.bulge = 2, .line = 0.6, .gloss = 0.9});
                            }
                        if (l == Layer::Head) spectacles(d, brass);
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            form(d.c, disc(h + Point(-3, -3), 8, 3), brass, {.bulge = 2, .gloss = 0.7});
                            form(d.c, box(h.x() - 6, h.y() - 17, 6, 14, 1), cream, {.bulge = 2});
                            flameShape(d.c, h + Point(-3, -17), 7, 12, fire, 0);
                        }
                    },
                .stout = 0.9,
            }},
        {"Sister Ember",
            {
                .woman = true,
                .skin = peach,
                .hair = raven,
                .cloth = mix(ink, wine, 0.2),
                .trim = white,
                .metal = brass,
                .leather = ink,
                .dress = Dress::Robe,
                .cape = mix(ink, wine, 0.2),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Head) {
                            form(d.c,
                                blob(d.at(d.side ? Points{{-11, -86}, {0, -96}, {15, -91}, {20, -72}, {16, -48},
                                                       {4, -48}, {4, -64}, {-2, -79}}
                                          : d.up ? both({{0, -97}, {15, -90}, {19, -68}, {16, -44}, {0, -42}})
                                                 : both({{0, -97}, {15, -91}, {20, -70}, {16, -48}, {11, -50},
                                                       {14, -72}, {0, -83}}))),
                                mix(ink, wine, 0.2), {.bulge = 9});
                            if (!d.up)
                                form(d.c,
                                    limb(d.at(d.side ? Points{{-12, -82}, {-4, -84}, {2, -74}}
                                                     : Points{{-15, -76}, {0, -85}, {15, -76}}),
                                        {4.6, 5, 4.6}),
                                    white, {.bulge = 2});
                        }
                        // The candles bow.
                        if (l == Layer::Front)
                            for (double s : d.side ? std::vector{-1., 0.8} : std::vector{-1., 0., 1.}) {
                                const Point p = d.at(s * 17, -99 + std::abs(s) * 9);
                                form(d.c, box(p.x() - 2.4, p.y() - 5, 4.8, 8, 1), cream, {.bulge = 2});
                                flameShape(d.c, p + Point(0, -5), 6.4, 11, fire, -s * 3);
                            }
                    },
            }},
    };
}

}  // namespace art
