// Around the market and the forges of Loren.
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

// Places the knot of hair by view: behind the head at x 11 in the side view, where figures face
// towards negative x, and on the centre line otherwise. Seen from behind it sits 9 lower, at -86
// instead of -95. It is slightly flattened, so the default size of 8 gives a height radius of 7.2.
static void bun(Doll& d, double size = 8) {
    form(d.c, disc(d.at(d.side ? 11 : 0, d.up ? -86 : -95), size, size * 0.9), d.look.hair, {.bulge = 5});
}

// Builds the list of townsfolk as data: a name, then a look written with designated initializers.
// Those must follow the order in which the look type declares its fields, so a new field cannot
// simply be added at the end. Each extra lambda captures nothing and gets all its state from the
// doll and the layer it is given; testing the layer is what puts a prop behind or in front of the
// rest. Within one layer, later calls paint over earlier ones.
Folk lorenMarket() {
    return {
        {"Perla, market clerk",
            {
                .woman = true,
                .skin = fair,
                .hair = chestnut,
                .cloth = mix(green, teal, 0.3),
                .trim = cream,
                .metal = brass,
                .leather = leather,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, cream);
                        if (l == Layer::Head) {
                            // Drawn before the rods so that they show on top of the hair.
                            bun(d);
                            for (double t : {-0.7, 0., 0.7}) {
                                // The rods start close together and spread as they rise. From the
                                // front t = -0.7 gives a base at x -4.2 and a tip shifted by -6.1,
                                // while t = 0.7 gives 4.2 and a shift of 12.1. The constant 3
                                // tilts the whole fan to the right.
                                const Point base = d.at((d.side ? 11 : 0) + t * 6, -95);
                                rod(d.c, base, base + Point(t * 13 + 3, -12), 2.4, flame);
                                // Starts exactly where the rod ends and carries on at nearly the
                                // same slope, so the two read as one sharpened stick. Change the
                                // rod's end point and this start point together.
                                spike(
                                    d.c, base + Point(t * 13 + 3, -12), base + Point(t * 15 + 3.4, -16), 2.6, leather);
                            }
                        }
                        if (l == Layer::Front) inHand(d, 1, "1.SchoolBook", 0, 0.34, {0, -4});
                    },
            }},
        {"Old Mother Fennel",
            {
                .woman = true,
                .skin = peach,
                .hair = grey,
                .cloth = mix(leaf, ochre, 0.35),
                .trim = mix(green, leaf, 0.3),
                .metal = brass,
                .leather = leather,
                .hat = Hat::Scarf,
                .dress = Dress::Robe,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, mix(cream, leaf, 0.25), -8);
                        if (l == Layer::Head) brows(d, purple, 7);  // she tastes everything first
                        if (l == Layer::Front) {
                            inHand(d, 0, "1.HealthPotion", 0, 0.36, {0, -6});
                            inHand(d, 1, "1.ManaPotion", 8, 0.3, {0, -5});
                        }
                    },
                .stout = 1.12,
            }},
        {"Tink the mender",
            {
                .skin = peach,
                .hair = ginger,
                .cloth = mix(blue, slate, 0.3),
                .trim = ochre,
                .metal = iron,
                .leather = leather,
                .hat = Hat::Cap,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            apron(d, leather);
                            // The box takes plain numbers, not a point, so only the x of the
                            // mapped position is used and the bob is added to y by hand. Without
                            // that the pouch would stay still while the figure moves.
                            if (!d.up)
                                form(d.c, box(d.at(d.side ? -8 : -5, 0).x(), -30 + d.pose.bob, 10, 8, 1), ochre,
                                    {.bulge = 2});
                        }
                        if (l == Layer::Front)
                            for (int hand : {0, 1}) {  // a hammer and a smaller hammer
                                // Leaves the loop, not just this pass, so neither tool is drawn
                                // from behind.
                                if (d.up) break;
                                const Point h = d.pose.hand[hand] + Point(0, d.pose.bob * 0.6);
                                // z scales the whole tool: 1 for hand 0 and 0.62 for hand 1. The
                                // lean follows the side of the body the hand is on, so the tools
                                // tip outwards: 4 for the large one, about 2.5 for the small one.
                                // A hand at exactly x 0 counts as left.
                                const double z = hand ? 0.62 : 1, lean = (h.x() > 0 ? 1 : -1) * 4 * z;
                                rod(d.c, h + Point(-lean * 0.3, 5 * z), h + Point(lean, -20 * z), 3.6 * z, plank);
                                // Centred on the end of the handle, since the box starts 8z left
                                // of it and is 16z wide. It reaches down to -17z while the handle
                                // ends at -20z, so the overlap leaves no gap at either size.
                                form(d.c, box(h.x() + lean - 8 * z, h.y() - 26 * z, 16 * z, 9 * z, 1.6), steel,
                                    {.bulge = 3, .gloss = 0.8});
                                // The hand goes on last so that it covers the handle and seems to
                                // grip it.
                                form(d.c, disc(h + Point(0, 1), 4.4), d.look.skin, {.bulge = 4});
                            }
                    },
            }},
        {"Gatekeeper Aldous",
            {
                .skin = tan,
                .hair = grey,
                .cloth = red,
                .trim = gold,
                .metal = steel,
                .leather = leather,
                .hat = Hat::Helm,
                .dress = Dress::Plate,
                .cape = mix(red, ink, 0.3),
                .beard = grey,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l != Layer::Front || d.up) return;
                        // Both keys hang from the same hand with different turns and sizes, so
                        // they spread apart and the second overlaps the first.
                        inHand(d, 0, "1.CellarKey", 74, 0.62);
                        inHand(d, 0, "5.PyramidKey", 112, 0.5);
                        const Point h = d.pose.hand[1];
                        form(d.c, limb({h + Point(1, -8), h + Point(2, 4), h + Point(0, 18)}, {13, 13, 12}), cream,
                            {.bulge = 3});
                        // Five lines of writing, starting at y -6, -1, 4, 9 and 14 from the hand.
                        // All lie within the sheet, which runs from -8 to 18, and each drops 0.4
                        // to the right.
                        for (int i = 0; i < 5; ++i)
                            stroke(
                                d.c, {h + Point(-3, -6. + i * 5), h + Point(5, -5.6 + i * 5)}, fade(slate, 0.8), 1.1);
                    },
            }},
        {"Odo the banker",
            {
                .skin = fair,
                .hair = chestnut,
                .cloth = mix(green, ink, 0.25),
                .trim = gold,
                .metal = gold,
                .leather = mix(leather, ink, 0.3),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {  // coins roll towards him
                            // The belly has the same colour as his cloth, so it widens the coat
                            // instead of looking like a separate piece. It has no view test and
                            // shows from behind too; the waistcoat, buttons and chain do not.
                            form(d.c, disc(d.at(d.side ? -3 : 0, -33), d.side ? 17 : 21, 17), mix(green, ink, 0.25),
                                {.bulge = 14});
                            if (!d.up) {
                                // The decimal points inside the conditionals matter: a choice
                                // between two ints is not a constant, and braces refuse to narrow
                                // it to a double coordinate. Plain constants such as -47 are
                                // accepted.
                                form(d.c,
                                    blob(d.at({{d.side ? -16. : -9., -47}, {d.side ? -4. : 9., -47},
                                        {d.side ? -8. : 11., -22}, {d.side ? -18. : -11., -22}})),
                                    gold, {.bulge = 6});
                                // The buttons stay within the waistcoat, which spans -47 to -22,
                                // and follow its middle when it shifts to the side.
                                for (double y : {-43., -35., -27.})
                                    form(d.c, disc(d.at(d.side ? -13 : 0, y), 1.9), white, {.bulge = 1, .line = 0.5});
                                stroke(d.c,
                                    d.at({{d.side ? -14. : 0., -33}, {d.side ? -8. : 9., -28},
                                        {d.side ? 0. : 16., -34}}),
                                    flame, 1.7);
                            }
                        }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            // The hat is built upwards from the brim: the crown covers the brim's
                            // middle, then the gold band covers the foot of the crown. Another
                            // order would hide the band.
                            form(d.c, disc(d.at(x, -85), 19, 5), ink, {.bulge = 3, .lift = 0.15});
                            form(d.c,
                                blob(d.at({{x - 12, -86}, {x + 12, -86}, {x + 13, -103}, {x, -106}, {x - 13, -103}})),
                                ink, {.bulge = 7, .lift = 0.15});
                            form(d.c, limb(d.at({{x - 12, -89}, {x + 12, -89}}), {5, 5}), gold, {.bulge = 2});
                            moustache(d, QColor(0x8a, 0x4a, 0x2c));
                        }
                        // The coins use raw coordinates instead of going through d.at, so they lie
                        // on the ground and do not follow the body. Those at 19 and 27 have a
                        // radius of 5 and overlap by 2, which makes a small pile.
                        if (l == Layer::Front && !d.up)
                            for (double x : {-23., 19., 27.})
                                form(d.c, disc({x, 1}, 5, 3), gold, {.bulge = 2, .gloss = 0.9});
                    },
                .stout = 1.32,
            }},
        {"Herald of deeds",
            {
                .skin = fair,
                .hair = blond,
                .cloth = red,
                .trim = flame,
                .metal = gold,
                .leather = leather,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body && !d.up) {
                            // This x is the left edge of the coloured panel, not its centre. From
                            // the front the panel covers only the right half of the chest, and the
                            // white lozenge, centred on x, straddles the edge between the two
                            // colours.
                            const double x = d.side ? -5 : 0;
                            form(d.c, poly(d.at({{x, -54}, {x + 11, -54}, {x + 12, -20}, {x, -20}})), flame,
                                {.bulge = 4});
                            form(
                                d.c, poly(d.at({{x, -46}, {x + 5, -38}, {x, -30}, {x - 5, -38}})), white, {.bulge = 3});
                        }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c, blob(d.at({{x - 18, -80}, {x + 18, -82}, {x + 15, -94}, {x - 12, -96}})), red,
                                {.bulge = 6});
                            // The plume is rooted at points inside the cap's outline and drawn
                            // after it, so it seems to be tucked in.
                            form(d.c,
                                tufts(d.at(
                                    {{x + 8, -90}, {x + 12, -106}, {x + 26, -114}, {x + 24, -102}, {x + 17, -92}})),
                                white, {.bulge = 4});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            // The horn, its banner and the fist are all offsets from hand 0, so
                            // they move together with the pose.
                            form(d.c, limb({h + Point(4, -2), h + Point(-16, -24)}, {4, 4}), gold,
                                {.bulge = 2, .gloss = 0.9});
                            // The bell begins just over the end of the tube and flares: its near
                            // edge is about 7 long and its mouth, between the last two points,
                            // about 14.
                            form(d.c,
                                poly({h + Point(-14, -20), h + Point(-19, -25), h + Point(-33, -30),
                                    h + Point(-24, -41)}),
                                gold, {.bulge = 5, .gloss = 0.9});
                            form(d.c,
                                poly({h + Point(-2, -6), h + Point(-11, -16), h + Point(-13, 4), h + Point(-8, 0),
                                    h + Point(-3, 7)}),
                                blue, {.bulge = 3});
                            form(d.c, disc(h, 4.6), d.look.skin, {.bulge = 4});
                        }
                    },
            }},
        {"Ashland protector",
            {
                .skin = tan,
                .hair = grey,
                .cloth = mix(slate, flagstone, 0.4),
                .trim = steel,
                .metal = steel,
                .leather = mix(slate, ink, 0.4),
                .hat = Hat::Hood,
                .cape = mix(slate, flagstone, 0.6),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Head) moustache(d, mix(steel, white, 0.3));
                        // The moustache has to come before this return, because it belongs to the
                        // head layer. There is no view test below, so the dog appears whichever
                        // way its owner faces.
                        if (l != Layer::Front) return;  // the dog is in charge
                        const QColor coat = mix(flagstone, slate, 0.3);
                        // Everything about the dog is measured from this x in raw coordinates, so
                        // changing it moves the whole animal. It stands beside the figure and
                        // faces left, its nose being at x - 10.
                        const double x = 30;
                        // The tail's root is fixed and only its tip moves, by twice the bob: with
                        // a bob of 1 the tip goes from -16 to -18. Drawn first, its root
                        // disappears behind the body.
                        form(d.c, limb({{x + 8, -10}, {x + 17, -16 - d.pose.bob * 2}}, {5, 3}), coat, {.bulge = 2});
                        form(d.c,
                            blob({{x - 8, -22}, {x + 5, -21}, {x + 11, -6}, {x + 8, 1}, {x - 8, 1}, {x - 10, -10}}),
                            coat, {.bulge = 7, .grain = 0.2});
                        for (double px : {-6., 2.}) form(d.c, disc({x + px, 0}, 5, 3.4), coat, {.bulge = 3});
                        // The head overlaps the top of the body, and the ears, muzzle, nose and
                        // eyes are layered over it in turn, so these steps need to stay in order.
                        form(d.c, blob({{x - 11, -22}, {x - 10, -33}, {x + 2, -36}, {x + 9, -27}, {x + 2, -18}}), coat,
                            {.bulge = 6});
                        for (double ex : {-9., 6.})
                            form(d.c, blob({{x + ex, -34}, {x + ex + 4, -32}, {x + ex + 1, -22}, {x + ex - 3, -25}}),
                                mix(coat, ink, 0.3), {.bulge = 3});
                        form(d.c, disc({x - 7, -24}, 5.4, 4.4), white, {.bulge = 3, .line = 0.5});
                        form(d.c, disc({x - 10, -26}, 2.2, 1.8), ink, {.bulge = 1});
                        for (double ex : {-8., -1.}) d.c.p.fillPath(disc({x + ex + 1, -30}, 1.5), ink);
                        // The collar lies along the lower edge of the head, at -18, and hides the
                        // seam with the body. The tag follows so that it hangs over the collar.
                        form(d.c, limb({{x - 9, -18}, {x + 6, -18}}, {3.6, 3.6}), red, {.bulge = 2});
                        form(d.c, disc({x - 4, -15.4}, 2.4), gold, {.bulge = 2, .gloss = 0.9});
                    },
            }},
        {"Brannoch, weaponsmith",
            {
                .skin = tan,
                .hair = raven,
                .cloth = mix(red, leather, 0.5),
                .trim = leather,
                .metal = iron,
                .leather = leather,
                .cut = Hair::None,
                .beard = raven,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, mix(leather, ink, 0.2), -10);
                        if (l == Layer::Head) brows(d, ink, 6);
                        if (l == Layer::Front && !d.up) {
                            // The blade is turned further in the side view than in the front view.
                            inHand(d, 0, "1.ShortSword", d.side ? -120 : -104, 0.95);
                            const Point h = d.pose.hand[1];
                            rod(d.c, h + Point(0, 6), h + Point(3, -16), 4, plank);
                            // Spans -8 to 14 across, so its middle is at 3, where the shaft ends.
                            // Its lower edge at -14 covers the last 2 of the shaft.
                            form(d.c, box(h.x() - 8, h.y() - 26, 22, 12, 2), iron, {.bulge = 4, .gloss = 0.7});
                            form(d.c, disc(h + Point(0, 1), 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
                .stout = 1.22,
            }},
        {"Hilda, armourer",
            {
                .woman = true,
                .skin = fair,
                .hair = blond,
                .cloth = mix(blue, slate, 0.25),
                .trim = white,
                .metal = steel,
                .leather = leather,
                .cut = Hair::Braid,
                .dress = Dress::Plate,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body && !d.up) {
                            form(d.c,
                                limb(
                                    d.at({{d.side ? 2. : 8., -54}, {d.side ? -6. : 9., -38}, {d.side ? -8. : 7., -24}}),
                                    {4.4, 4.4, 4.4}),
                                flame, {.bulge = 2});
                            // Tape marks at y -48 to -28 in steps of 4, inside the strip's run
                            // from -54 to -24. The x values are set by view to stay on the strip,
                            // so they must change along with its points.
                            for (int i = 0; i < 6; ++i)
                                stroke(d.c,
                                    {d.at((d.side ? -8. : 6.), -48 + i * 4.), d.at((d.side ? -5. : 8.6), -48 + i * 4.)},
                                    ink, 0.9);
                        }
                        if (l == Layer::Front) inHand(d, 0, "1.KettleHelmet", 0, 0.42, {0, 2});
                    },
                .stout = 1.15,
            }},
        {"Cinder, smelter",
            {
                .woman = true,
                .skin = mix(ink, leather, 0.35),
                .hair = fire,
                .cloth = mix(ink, leather, 0.3),
                .trim = fire,
                .metal = brass,
                .leather = mix(ink, leather, 0.55),
                .cut = Hair::Short,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, mix(leather, ink, 0.45), -9);
                        // The only clean thing on her.
                        if (l == Layer::Head) spectacles(d, steel, white);
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            // The far end of the handle, at (-12, -14), falls inside the pot's
                            // outline, and the pot is drawn next and covers it.
                            rod(d.c, h + Point(2, 4), h + Point(-12, -14), 3.4, iron, 0.6);
                            form(d.c,
                                blob({h + Point(-21, -20), h + Point(-7, -20), h + Point(-9, -8), h + Point(-19, -8)}),
                                iron, {.bulge = 4, .gloss = 0.6});
                            // Centred on the rim at y -20 and slightly narrower than it, 6.6
                            // against a half width of 7, so a thin line of iron remains around the
                            // glowing metal.
                            form(d.c, disc(h + Point(-14, -20), 6.6, 2.4), flame, {.bulge = 2, .lift = 0.15});
                            // The fist is painted in leather instead of the skin colour used for
                            // other hands, so it reads as a glove.
                            form(d.c, disc(h, 4.6), leather, {.bulge = 4});
                        }
                    },
            }},
        {"Wick, engineer",
            {
                .skin = peach,
                .hair = chestnut,
                .cloth = mix(teal, slate, 0.35),
                .trim = brass,
                .metal = brass,
                .leather = leather,
                .cut = Hair::Curls,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            apron(d, leather);
                            if (!d.up) gear(d.c, d.at(d.side ? -7 : 4, -42), 4.4, brass);
                        }
                        if (l == Layer::Head && !d.up) {
                            // One lens from the side, two from the front. Both arms must be
                            // vectors because a conditional cannot choose between bare brace
                            // lists; the loop keeps the temporary alive until it ends.
                            for (double x : d.side ? std::vector{-8.} : std::vector{-7., 7.}) {
                                form(d.c, disc(d.at(x, -84), 5.6), brass, {.bulge = 3, .gloss = 0.7});
                                // The glass has radius 3.6 on a disc of 5.6, which leaves a brass
                                // rim 2 wide.
                                d.c.p.fillPath(disc(d.at(x, -84), 3.6), cyan);
                            }
                        }
                        if (l == Layer::Front && !d.up) {
                            inHand(d, 0, "3.ClockworkLatch", -80, 0.62);
                            // A white disc wraps hand 1, and the red stroke must follow it to
                            // remain visible.
                            form(d.c, disc(d.pose.hand[1] + Point(0, 1), 5.6), white, {.bulge = 4});
                            stroke(d.c, {d.pose.hand[1] + Point(-4, 0), d.pose.hand[1] + Point(4, 2)}, red, 1.3);
                        }
                    },
            }},
        {"Liselle, jeweller",
            {
                .woman = true,
                .skin = brown,
                .hair = raven,
                .cloth = mix(purple, wine, 0.35),
                .trim = gold,
                .metal = gold,
                .leather = wine,
                .cut = Hair::Knot,
                .dress = Dress::Robe,
                .extra =
                    [](Doll& d, Layer l) {
                        // Five beads hang in a shallow curve: the ends are at y -49, the next pair
                        // at -46.3 and the middle one at -45.4. In C++ -1 % 2 is -1, which still
                        // counts as true, so the colours alternate evenly from pearl at one end to
                        // pearl at the other.
                        if (l == Layer::Body && !d.up)
                            for (int i = -2; i <= 2; ++i)
                                form(d.c,
                                    disc(d.at((d.side ? -5 : 0) + i * (d.side ? 2.4 : 4.4), -49 + (4 - i * i) * 0.9),
                                        2.3),
                                    i % 2 ? cyan : pearl, {.bulge = 2, .line = 0.5, .gloss = 1});
                        if (l == Layer::Head && !d.up) {
                            // The magnified eye is a stack of shrinking discs on one centre, each
                            // leaving a ring of the one beneath. The highlight is shifted up and
                            // left and comes last; painting any larger disc later would hide the
                            // smaller ones.
                            const Point e = d.at(d.side ? -12 : 7, -67);
                            form(d.c, disc(e, 7.4), gold, {.bulge = 3, .gloss = 0.9});
                            d.c.p.fillPath(disc(e, 5.4), white);
                            d.c.p.fillPath(disc(e, 3.8), teal);
                            d.c.p.fillPath(disc(e, 2), ink);
                            d.c.p.fillPath(disc(e + Point(-1.4, -1.8), 1.2), white);
                        }
                        if (l == Layer::Front) inHand(d, 0, "5.ScarabRing", 0, 0.3, {0, -8});
                    },
            }},
    };
}

}  // namespace art
