// Atlantis.
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

// The two entries are joined to the others by folk(). An extra is handed one layer per call and
// draws nothing for a layer it does not test for, so a new prop needs its own layer check.
Folk atlantisFolk() {
    return {
        {"Keeper of dry things",
            {
                .skin = tan,
                .hair = raven,
                .cloth = mix(teal, white, 0.3),
                .trim = white,
                .metal = pearl,
                .leather = mix(teal, ink, 0.3),
                .extra =
                    [](Doll& d, Layer l) {
                        // The wrap has no test of d.up, so it shows from behind as well. The
                        // moustache needs none here, because it returns by itself when d.up is
                        // set.
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c,
                                blob(d.at({{x - 18, -79}, {x, -75}, {x + 18, -79}, {x + 13, -96}, {x - 2, -104},
                                    {x - 14, -94}})),
                                white, {.bulge = 8});
                            form(d.c, limb(d.at({{x - 4, -100}, {x + 9, -96}, {x + 17, -82}}), {9, 9, 5}), white,
                                {.bulge = 4});
                            moustache(d, ink);
                        }
                        // The stack grows upwards from the palm: box i has its top at m.y - 4 -
                        // 6i, so the tops run from -4 to -22. A height of 6.4 against a step of 6
                        // overlaps neighbours by 0.4 and leaves no gap. The colour list must hold
                        // as many entries as the loop has turns.
                        if (l == Layer::Front && !d.up) {  // he will not lend them
                            const Point m = d.pose.hand[1] + Point(d.side ? -8 : -4, -2);
                            for (int i = 0; i < 4; ++i)
                                form(d.c, box(m.x() - 12, m.y() - 4 - i * 6., 24, 6.4, 3),
                                    std::vector<QColor>{coral, white, mix(cyan, white, 0.4), flame}[size_t(i)],
                                    {.bulge = 3});
                            // Drawn last so that the fingers lie over the boxes. From the front
                            // the offsets cancel, (-4, -2) + (4, 2), and the disc lands on the
                            // hand itself.
                            form(d.c, disc(m + Point(4, 2), 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
            }},
        {"Coralie the brewer",
            {
                .woman = true,
                .skin = mix(fair, teal, 0.25),
                .hair = coral,
                .cloth = mix(teal, blue, 0.3),
                .trim = pearl,
                .metal = pearl,
                .leather = mix(teal, ink, 0.4),
                .cut = Hair::Long,
                .dress = Dress::Robe,
                .extra =
                    [](Doll& d, Layer l) {
                        // In side view the five points are the front ones moved 14 to the left, as
                        // 8 becomes -6 and 18 becomes 4.
                        if (l == Layer::Head && !d.up)
                            form(d.c,
                                tufts(d.at({{d.side ? -6. : 8., -86}, {d.side ? -1. : 13., -95},
                                    {d.side ? 4. : 18., -87}, {d.side ? 2. : 16., -80}, {d.side ? -4. : 10., -80}})),
                                flame, {.bulge = 3});
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0] + Point(d.side ? -4 : -2, 0);
                            form(d.c, limb({h + Point(2, -22), h + Point(0, -4), h + Point(-2, 12)}, {8, 10, 5}),
                                mix(slate, blue, 0.4), {.bulge = 5, .gloss = 0.7});
                            // The spike begins at the point where the body ends, so the two join
                            // without a gap, and the fish hangs nose down.
                            spike(d.c, h + Point(-2, 12), h + Point(-4, 31), 4, steel);
                            form(d.c,
                                tufts({h + Point(-3, -21), h + Point(-9, -33), h + Point(2, -27), h + Point(13, -33),
                                    h + Point(7, -21)}),
                                mix(slate, blue, 0.4), {.bulge = 3});
                            d.c.p.fillPath(disc(h + Point(-2, 7), 1.3), white);
                            form(d.c, disc(h + Point(2, 0), 4.8), d.look.skin, {.bulge = 4});
                            inHand(d, 1, "4.HealthPotion", 0, 0.34, {0, -5});
                        }
                    },
            }},
    };
}

}  // namespace art
