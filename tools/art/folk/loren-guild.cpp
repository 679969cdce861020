// The guild house, the school and the trades of Loren.
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

// Draws a small bird about the point at. The sign of to sets which way it looks: 1 puts the bill
// at -12, facing left, and -1 mirrors it to 12. Pass 1 or -1, since another value would also
// stretch the body sideways.
static void bird(Doll& d, Point at, double to, QColor back, QColor belly, double size = 1) {
    auto p = [&](double x, double y) { return at + Point(-to * x, y) * size; };
    form(d.c, blob({p(-9, 3), p(-3, -4), p(4, -5), p(5, 2), p(0, 5)}), back, {.bulge = 3});
    form(d.c, blob({p(0, 0), p(4, -3), p(5, 2), p(1, 4)}), belly, {.bulge = 2, .line = 0.3, .contact = 0});
    // The helper p scales positions but not radii, so the head multiplies its own by size. The eye
    // keeps a radius of 1 at any size.
    form(d.c, disc(p(4, -7), 3.8 * size), back, {.bulge = 3});
    form(d.c, poly({p(7, -8.6), p(12, -6.6), p(7, -5)}), flame, {.bulge = 1, .line = 0.5});
    d.c.p.fillPath(disc(p(5, -7.6), 1), white);
}

// Ten entries, joined to the rest by folk(). The extras return nothing and keep no state, so
// whatever has to move with the figure is worked out afresh from d on each call.
Folk lorenGuild() {
    return {
        {"Guild master Roderic",
            {
                .skin = peach,
                .hair = grey,
                .cloth = mix(wine, red, 0.35),
                .trim = gold,
                .metal = gold,
                .leather = leather,
                .dress = Dress::Robe,
                .cape = mix(wine, ink, 0.3),
                .beard = grey,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            collar(d, white, 17);
                            // Four chains of nine links. The term 16 - i * i is 0 at the ends and
                            // 16 in the middle, which makes them sag, and lower chains sag more:
                            // the first drops 4, from -48 to -44, and the last 6.88, from -33 to
                            // about -26. Gold and steel alternate, gold first. Side view squeezes
                            // the spacing from 2.9 to 1.7 and centres it on -4.
                            if (!d.up)
                                for (int chain = 0; chain < 4; ++chain)
                                    for (int i = -4; i <= 4; ++i)
                                        form(d.c,
                                            disc(d.at((d.side ? -4 : 0) + i * (d.side ? 1.7 : 2.9),
                                                     -48 + chain * 5 + (16 - i * i) * (0.25 + chain * 0.06)),
                                                1.9),
                                            chain % 2 ? steel : gold,
                                            {.bulge = 1, .line = 0.5, .contact = 0.2, .gloss = 0.8});
                        }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c,
                                blob(d.at(
                                    {{x - 18, -79}, {x, -76}, {x + 18, -79}, {x + 20, -90}, {x, -97}, {x - 20, -90}})),
                                mix(wine, ink, 0.2), {.bulge = 7});
                            // The gold band follows the hat's lower edge one unit above it, and is
                            // painted second so that the cloth does not cover it.
                            form(d.c, limb(d.at({{x - 17, -80}, {x, -77}, {x + 17, -80}}), {4, 4, 4}), gold,
                                {.bulge = 2, .gloss = 0.7});
                        }
                    },
                .stout = 1.18,
            }},
        {"Contract keeper Ysolt",
            {
                .woman = true,
                .skin = fair,
                .hair = raven,
                .cloth = mix(slate, cream, 0.45),
                .trim = ink,
                .metal = steel,
                .leather = ink,
                .cut = Hair::Bob,
                .extra =
                    [](Doll& d, Layer l) {
                        // This has to stand before the early return, which lets nothing but the
                        // front layer through. The spectacles check d.up themselves.
                        if (l == Layer::Head) spectacles(d, iron);
                        // From here on the layer is Front and the figure is not seen from behind,
                        // so the hands, scroll and quill need no tests of their own.
                        if (l != Layer::Front || d.up) return;
                        for (int hand : {0, 1}) {  // ink to the elbows
                            const Point h = d.pose.hand[hand];
                            // The upper end of the stain leans one unit towards the middle of the
                            // body, whichever side the hand is on, to follow the forearm. A hand
                            // at x = 12 starts it at 11, one at -12 at -11.
                            form(d.c, limb({h + Point(h.x() > 0 ? -1 : 1, -9), h}, {9.4, 8.6}), mix(ink, blue, 0.3),
                                {.bulge = 4});
                            form(d.c, disc(h + Point(0, 1), 4.8), mix(ink, blue, 0.3), {.bulge = 4});
                        }
                        const Point h = d.pose.hand[1];
                        // The scroll runs from 14 above the hand to 32 below it. It is painted
                        // after the inked fists, so it covers the one that holds it.
                        form(d.c,
                            limb({h + Point(0, -14), h + Point(2, 4), h + Point(-1, 22), h + Point(3, 32)},
                                {15, 15, 15, 13}),
                            cream, {.bulge = 3});
                        // Eight lines of writing, 5 apart, from -13 down to 22. The remainder i %
                        // 3 pulls the right end in to 6, 4, 2 and round again, so the margin is
                        // ragged like handwriting.
                        for (int i = 0; i < 8; ++i)
                            stroke(d.c, {h + Point(-5, -13. + i * 5), h + Point(6 - i % 3 * 2, -12.6 + i * 5)},
                                fade(ink, 0.7), 1);
                        const Point q = d.pose.hand[0];
                        // The quill starts 2 below the centre of the other hand and rises to -27.
                        // No fist is drawn after it, so it lies over the inked fingers.
                        form(d.c,
                            tufts({q + Point(0, 2), q + Point(-8, -12), q + Point(-7, -27), q + Point(2, -21),
                                q + Point(4, -8)}),
                            white, {.bulge = 4});
                    },
            }},
        {"Sera of the runes",
            {
                .woman = true,
                .skin = mix(brown, tan, 0.5),
                .hair = mix(ink, violet, 0.3),
                .cloth = mix(violet, shade, 0.4),
                .trim = cyan,
                .metal = steel,
                .leather = obsidian,
                .cut = Hair::Knot,
                .dress = Dress::Robe,
                .extra =
                    [](Doll& d, Layer l) {
                        // The marks differ by view: two on the visible side of the face in
                        // profile, three from the front, where the outer pair mirror each other at
                        // -13 and 13.
                        if (l == Layer::Head && !d.up)
                            for (const Points& rune :
                                d.side ? std::vector<Points>{{{-7, -62}, {-4, -58}, {-7, -56}},
                                             {{-2, -74}, {1, -71}, {-1, -67}}}
                                       : std::vector<Points>{{{-13, -64}, {-11, -60}, {-13, -57}},
                                             {{13, -64}, {11, -60}, {13, -57}}, {{-2, -78}, {0, -74}, {2, -78}}}) {
                                // A wide faint stroke goes under a narrow bright one to make the
                                // line glow. In the other order the halo would wash over the core.
                                stroke(d.c, d.at(rune), fade(cyan, 0.4), 3.4);
                                stroke(d.c, d.at(rune), cyan, 1.5);
                            }
                        if (l == Layer::Body && !d.up)
                            for (double y : {-44., -28., -14.}) {
                                const double x = d.side ? -5 : 0;
                                // Each sign is a stem with a chevron pointing down across it. For
                                // y = -28 the stem runs from -33 to -24, and the arms fall from
                                // -31 to meet it at -28.
                                stroke(d.c, d.at({{x, y - 5}, {x, y + 4}}), cyan, 1.8);
                                stroke(d.c, d.at({{x - 4, y - 3}, {x, y}, {x + 4, y - 3}}), cyan, 1.8);
                            }
                        // The eye is lifted 12 above the hand so that the fist inHand draws covers
                        // its lower part and not its middle.
                        if (l == Layer::Front) inHand(d, 0, "3.CloudedEye", 0, 0.34, {0, -12});
                    },
            }},
        {"Master-at-arms Corvin",
            {
                .skin = tan,
                .hair = grey,
                .cloth = mix(red, wine, 0.35),
                .trim = cream,
                .metal = iron,
                .leather = leather,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            // The stripes go round the body, so they are drawn from behind too.
                            // Side view shortens them from 22 to 15.
                            for (double y : {-48., -41., -26.})
                                stroke(d.c, d.at({{d.side ? -8. : -11., y}, {d.side ? 7. : 11., y}}), fade(cream, 0.6),
                                    1.3);
                        }
                        if (l == Layer::Head) {
                            // The same mix that dress.h uses for grey, so the moustache and brows
                            // match the hair. Change them together.
                            moustache(d, mix(steel, white, 0.35));
                            // From the front the scar passes x = 6.6 at the height of -67.5,
                            // almost where spectacles centres a lens, so it crosses the eye. The
                            // brows are drawn after it and lie on top.
                            if (!d.up)
                                stroke(d.c, d.at({{d.side ? -8. : 4., -77}, {d.side ? -6. : 9., -59}}), fade(wine, 0.8),
                                    1.6);
                            brows(d, mix(steel, white, 0.35), 4);
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            rod(d.c, h + Point(2, 9), h + Point(-7, -36), 6, plank);
                            // The crosspiece lies nearly square to the blade and crosses it just
                            // above the fist. The fist is drawn after both and covers the grip.
                            rod(d.c, h + Point(-9, -6), h + Point(7, -9), 4.4, plank);
                            form(d.c, disc(h, 4.8), d.look.skin, {.bulge = 4});
                            // The shield goes through inHand, which draws its own fist over it;
                            // the sword above is built from rods and needs its fist drawn
                            // separately.
                            inHand(d, 1, "1.BarrelLid", 0, 0.46);
                        }
                    },
                .stout = 1.16,
            }},
        {"Lethe, who forgets",
            {
                .woman = true,
                .skin = mix(fair, ice, 0.4),
                .hair = mix(ice, white, 0.5),
                .cloth = mix(ice, violet, 0.25),
                .trim = white,
                .metal = steel,
                .leather = mix(ice, slate, 0.4),
                .cut = Hair::Long,
                .dress = Dress::Robe,
                .extra =
                    [](Doll& d, Layer l) {
                        // Five flowers in an arc, 6 apart. The middle one is at -85, and i * i
                        // lowers the next pair to -83.8 and the outer pair to -80.2. In C++ -1 % 2
                        // is -1, which counts as true, so both neighbours of the middle are plain
                        // red.
                        if (l == Layer::Head && !d.up)
                            for (int i = -2; i <= 2; ++i)
                                form(d.c, disc(d.at((d.side ? -3 : 0) + i * 6., -85 + i * i * 1.2), 4),
                                    i % 2 ? red : mix(red, rose, 0.5), {.bulge = 3, .line = 0.6});  // poppies
                        // Mist about the feet, drawn in the front layer so that it hides the hem
                        // from any side. The first entry names its type, and the other three take
                        // theirs from it.
                        if (l == Layer::Front)
                            for (const auto& [x, y, r] :
                                {std::tuple{-18., -3., 9.}, {-4., 0., 10.}, {10., -2., 9.}, {20., 0., 6.}}) {
                                // The bob of the pose moves the mist sideways, by twice its value,
                                // while y stays put: a bob of 1 shifts it 2 to the right. The
                                // height is 0.6 of the width, so the puffs lie flat.
                                form(d.c, disc({x + d.pose.bob * 2, y}, r, r * 0.6), mix(white, ice, 0.4),
                                    {.bulge = 4, .line = 0.4, .contact = 0});
                            }
                    },
            }},
        {"Shard merchant Quill",
            {
                .skin = peach,
                .hair = raven,
                .cloth = mix(ink, slate, 0.35),
                .trim = white,
                .metal = steel,
                .leather = mix(ink, leather, 0.4),
                .cut = Hair::Long,
                .hat = Hat::Brim,
                .extra =
                    [](Doll& d, Layer l) {
                        // Four diamonds centred at -8, -3, 2 and 7, each 4 wide and 12 tall, which
                        // leaves a gap of 1 between them. The colour list must be as long as the
                        // loop.
                        if (l == Layer::Body && !d.up)
                            for (int i = 0; i < 4; ++i)
                                form(d.c,
                                    poly({d.at(-8 + i * 5., -34), d.at(-6 + i * 5., -28), d.at(-8 + i * 5., -22),
                                        d.at(-10 + i * 5., -28)}),
                                    std::vector<QColor>{cyan, flame, purple, red}[size_t(i)], {.bulge = 2, .gloss = 1});
                        // From the front or behind a bird sits on either shoulder, and passing -s
                        // turns each outwards: at -21 it gets 1 and looks left, at 21 it gets -1
                        // and looks right. In side view a single bird looks left, the same way as
                        // its owner.
                        if (l == Layer::Front)
                            for (double s : d.side ? std::vector{1.} : std::vector{-1., 1.})
                                bird(d, d.at(d.side ? 6 : s * 21, -55), d.side ? 1 : -s, mix(ink, blue, 0.25), white,
                                    1.15);
                    },
            }},
        {"Bertil, cook",
            {
                .skin = fair,
                .hair = ginger,
                .cloth = white,
                .trim = red,
                .metal = steel,
                .leather = mix(leather, ink, 0.2),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, white, -8);
                        if (l == Layer::Head) {
                            // The same three numbers as ginger in dress.h, which is his hair
                            // colour. Keep the two in step.
                            moustache(d, QColor(0xc9, 0x57, 0x2b));
                            const double x = d.side ? 1 : 0;
                            // The middle puff comes last in the list so that it overlaps both
                            // outer ones. The band that follows reaches up to -93 and covers the
                            // bottoms of the puffs, which end at -90.
                            for (double bx : {-10., 10., 0.})
                                form(d.c, disc(d.at(x + bx, -100), 10), white, {.bulge = 7, .line = 0.6});
                            form(d.c,
                                blob(d.at({{x - 16, -80}, {x, -77}, {x + 16, -80}, {x + 14, -93}, {x - 14, -93}})),
                                white, {.bulge = 5});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            rod(d.c, h + Point(2, 12), h + Point(-5, -26), 3.6, timber);
                            form(d.c, disc(h + Point(-6, -30), 8, 6.6), timber, {.bulge = 5});
                            // The hollow of the spoon is smaller than the bowl, 5 by 3 inside 8 by
                            // 6.6, and set 1.4 higher, which leaves a thicker rim below. It is a
                            // plain fill without an outline.
                            d.c.p.fillPath(disc(h + Point(-6, -31.4), 5, 3), fade(ink, 0.5));
                            form(d.c, disc(h, 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
                .stout = 1.28,
            }},
        {"Alder, carpenter",
            {
                .skin = tan,
                .hair = chestnut,
                .cloth = mix(green, leaf, 0.35),
                .trim = ochre,
                .metal = steel,
                .leather = leather,
                .beard = chestnut,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, ochre);
                        if (l == Layer::Head && !d.up) {  // a wren in the shavings
                            const double x = d.side ? -8 : 0;
                            // The curls are stroked and not filled, so the apron shows through
                            // them. The remainder i % 2 staggers them between -52 and -46.
                            for (int i = 0; i < 5; ++i)
                                d.c.p.strokePath(
                                    disc(d.at(x - 7 + i * 3.4, -52 + (i % 2) * 6), 2.8, 2.2), QPen(straw, 1.9));
                            // Drawn after the shavings to sit among them, at 0.7 of full size and
                            // looking left.
                            bird(d, d.at(x + 1, -46), 1, ochre, cream, 0.7);
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            form(d.c,
                                poly({h + Point(-3, -4), h + Point(3, -4), h + Point(-2, -36), h + Point(-14, -34)}),
                                steel, {.bulge = 3, .gloss = 0.7});
                            // Seven teeth along the left edge of the blade. A step of 1.5 left for
                            // 4 up matches the slope of that edge, which runs 11 left over 30 up,
                            // so the teeth keep to it from the handle to near the tip.
                            for (int i = 0; i < 7; ++i)
                                d.c.p.fillPath(
                                    poly({h + Point(-3.4 - i * 1.5, -6. - i * 4),
                                        h + Point(-7.4 - i * 1.5, -8. - i * 4), h + Point(-5 - i * 1.5, -10. - i * 4)}),
                                    ink);
                            // A wooden handle takes the place of the usual fist in skin colour,
                            // and hides the lower end of the blade.
                            form(d.c, disc(h, 5), plank, {.bulge = 4});
                        }
                    },
                .stout = 1.1,
            }},
        {"Runa, leatherworker",
            {
                .woman = true,
                .skin = brown,
                .hair = raven,
                .cloth = mix(leather, canyon, 0.3),
                .trim = bone,
                .metal = bone,
                .leather = mix(leather, ink, 0.3),
                .cut = Hair::Braid,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            const double x = d.side ? 4 : 0;
                            // The hide lies over the shoulders and is uneven on purpose of shape:
                            // the left end hangs to -42 and the right to -44. It is drawn from
                            // behind as well, while the seam below is for the front and side.
                            form(d.c,
                                blob(d.at({{x - 15, -54}, {x - 4, -57}, {x + 15, -52}, {x + 12, -44}, {x, -47},
                                    {x - 13, -42}})),
                                mix(ochre, cream, 0.35), {.bulge = 5, .grain = 0.2});
                            if (!d.up) stitches(d.c, d.at(-6, -30), d.at(6, -30), bone, 4);
                        }
                        // The knife is turned 24 degrees further in side view. From behind inHand
                        // draws nothing, so the layer is the one test needed.
                        if (l == Layer::Front) inHand(d, 0, "1.TannersKnife", d.side ? -130 : -106, 0.62);
                    },
            }},
    };
}

}  // namespace art
