// Frigidia.
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

// Four entries, whose extras lean on the helpers for collars, aprons, brows and held items. Within
// a layer the later call covers the earlier, so the order of the lines matters as much as the
// coordinates.
Folk frigidiaFolk() {
    return {
        {"Frosthollow storekeeper",
            {
                .skin = peach,
                .hair = chestnut,
                .cloth = mix(slate, blue, 0.35),
                .trim = snow,
                .metal = steel,
                .leather = mix(slate, ink, 0.3),
                .hat = Hat::Hood,
                .cape = mix(slate, blue, 0.5),
                .beard = mix(ice, white, 0.5),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) collar(d, snow, 17);
                        if (l == Layer::Head && !d.up) {
                            // Icicles along the edge of the hood, tapering from 3 to 0.6 as they
                            // hang from -80 to -72. In side view the two that remain are both on
                            // the left, over the face.
                            for (double x : d.side ? std::vector{-11., -5.} : std::vector{-13., -5., 5., 13.})
                                form(d.c, limb({d.at(x, -80), d.at(x, -72)}, {3, 0.6}), ice,
                                    {.bulge = 1, .line = 0.6, .gloss = 0.9});
                        }
                        if (l == Layer::Front && !d.up) {
                            // The block is centred between the hands and raised by 3, so it moves
                            // with both. It spans 26 across, and the white line below runs its
                            // full width, from -13 to 13.
                            const Point m = (d.pose.hand[0] + d.pose.hand[1]) / 2 + Point(d.side ? -8 : 0, -3);
                            form(d.c, box(m.x() - 13, m.y() - 12, 26, 19, 2), mix(ice, steel, 0.3),
                                {.bulge = 4, .gloss = 0.6});
                            stroke(d.c, {m + Point(-13, -3), m + Point(13, -3)}, white, 1.7);
                            // The gloves are drawn again over the block, from the front and behind
                            // the same d.up test. Multiplying by 0.86 pulls a hand towards the
                            // origin, so it grips the face of the block and not the air beside it:
                            // (20, -30) becomes (17.2, -25.8), and the -4 lifts that to -29.8. In
                            // side view this step is skipped.
                            for (int hand : {0, 1})
                                if (!d.side)
                                    form(d.c, disc(d.pose.hand[hand] * 0.86 + Point(0, -4), 5), d.look.leather,
                                        {.bulge = 4});
                        }
                    },
                .stout = 1.2,
            }},
        {"Old Mother Rime",
            {
                .woman = true,
                .skin = mix(fair, ice, 0.3),
                .hair = mix(ice, white, 0.4),
                .cloth = mix(blue, ice, 0.4),
                .trim = mix(blue, violet, 0.3),
                .metal = steel,
                .leather = slate,
                .hat = Hat::Scarf,
                .dress = Dress::Robe,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            // Apron first, then collar, because the bib starts at -52 and the fur
                            // is centred about there and has to lie over it. The hem of -8 hangs 6
                            // lower than the default.
                            apron(d, white, -8);
                            collar(d, white, 14);
                        }
                        if (l == Layer::Head) {
                            // Outside the test of d.up, since brows makes that test itself; the
                            // icicle below has to make its own.
                            brows(d, cyan, 6);
                            if (!d.up)
                                form(d.c, limb({d.at(d.side ? -16 : 0, -63), d.at(d.side ? -16 : 0, -56)}, {3, 0.6}),
                                    ice, {.bulge = 1, .line = 0.6, .gloss = 1});
                        }
                        if (l == Layer::Front) {
                            // Both potions go through inHand, which adds the sway of the pose and
                            // closes a fist over them. The negative angle tips the second one 6
                            // degrees anticlockwise.
                            inHand(d, 0, "2.ManaPotion", 0, 0.36, {0, -6});
                            inHand(d, 1, "2.HealthPotion", -6, 0.32, {0, -5});
                        }
                    },
                .stout = 1.12,
            }},
        {"Torvald, armourer",
            {
                .skin = fair,
                .hair = ginger,
                .cloth = mix(slate, steel, 0.3),
                .trim = brass,
                .metal = steel,
                .leather = leather,
                .dress = Dress::Plate,
                .beard = ginger,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) collar(d, mix(timber, cream, 0.3), 18);
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            // The helmet and its horns have no test of d.up, so they are seen from
                            // behind as well.
                            form(d.c,
                                blob(d.at(
                                    {{x - 18, -79}, {x, -76}, {x + 18, -79}, {x + 14, -95}, {x, -100}, {x - 14, -95}})),
                                steel, {.bulge = 8, .gloss = 0.7});
                            // The sign s mirrors a horn: with s = -1 it runs from -14 out to -25
                            // and up to -104, thinning from 8 to 1.4. Side view keeps the one at
                            // the back of the head. The horns follow the helmet so that their
                            // roots show on top of it.
                            for (double s : d.side ? std::vector{1.} : std::vector{-1., 1.})
                                form(d.c,
                                    limb(d.at({{x + s * 14, -84}, {x + s * 25, -90}, {x + s * 25, -104}}), {8, 6, 1.4}),
                                    cream, {.bulge = 3});
                        }
                        if (l == Layer::Front && !d.up)
                            for (int hand : {0, 1}) {  // he hammers in mittens
                                const Point h = d.pose.hand[hand];
                                // Hand 0 alone holds the hammer. It is drawn before the mitten,
                                // which then closes over the shaft. The head reaches down to -21
                                // and the shaft up to -22, so they overlap by 1 and stay joined.
                                if (!hand) {
                                    rod(d.c, h + Point(1, 8), h + Point(-4, -22), 4.4, timber);
                                    form(d.c, box(h.x() - 14, h.y() - 34, 21, 13, 2), mix(ice, steel, 0.3),
                                        {.bulge = 4, .gloss = 0.8});
                                }
                                form(d.c, disc(h + Point(0, 1), 7, 6.4), red, {.bulge = 5});
                                // The white cuff comes last to cover the upper edge of the mitten,
                                // which lies at 1 - 6.4 = -5.4.
                                form(d.c, limb({h + Point(-6, -6), h + Point(6, -6)}, {4, 4}), white, {.bulge = 2});
                            }
                    },
                .stout = 1.22,
            }},
        {"Ice fishers' cook",
            {
                .woman = true,
                .skin = tan,
                .hair = raven,
                .cloth = mix(red, canyon, 0.4),
                .trim = white,
                .metal = steel,
                .leather = leather,
                .cut = Hair::Bob,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) { collar(d, white, 17); }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            // An upturned pot worn as a hat. The rim that follows is wider, 19
                            // against 17 to a side, and is painted over the pot's open edge.
                            form(d.c, blob(d.at({{x - 17, -80}, {x + 17, -80}, {x + 16, -97}, {x - 16, -97}})), iron,
                                {.bulge = 7, .gloss = 0.7});
                            form(d.c, limb(d.at({{x - 19, -80}, {x + 19, -80}}), {5, 5}), iron,
                                {.bulge = 3, .gloss = 0.7});
                            // The handles stand out at the sides, from 17 to 23, so they are left
                            // out in side view, where they would point at the viewer.
                            if (!d.side)
                                for (double s : {-1., 1.})
                                    form(d.c, limb(d.at({{s * 17, -88}, {s * 23, -87}}), {5, 4}), iron, {.bulge = 2});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            rod(d.c, h + Point(1, 10), h + Point(-3, -22), 2.8, timber);
                            d.c.p.save();
                            // The trout is set just past the end of the stick, which stops at (-3,
                            // -22), then turned 70 degrees anticlockwise and shrunk to 0.46. The
                            // restore must come before the fist, or the fist would be turned and
                            // shrunk too.
                            d.c.p.translate(h + Point(-4, -30));
                            d.c.p.rotate(-70);
                            d.c.p.scale(0.46, 0.46);
                            item("2.IceTrout").paint(d.c);
                            d.c.p.restore();
                            form(d.c, disc(h, 4.8), d.look.skin, {.bulge = 4});
                            // Three stems fan out from one point in the other hand, 4 to the left,
                            // straight up and 4 to the right. The fist drawn afterwards hides
                            // where they meet.
                            for (double t : {-4., 0., 4.})
                                stroke(d.c, {d.pose.hand[1], d.pose.hand[1] + Point(t, -14)}, deepLeaf, 2);
                            form(d.c, disc(d.pose.hand[1], 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
                .stout = 1.12,
            }},
    };
}

}  // namespace art
