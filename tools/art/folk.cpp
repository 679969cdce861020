// Those who serve the players. Each is known by its dress, from across the square.
#include "people.h"

#include <cmath>

namespace art {

using namespace pigment;

namespace {

void apron(Doll& d, QColor colour, double hem = -14) {
    if (d.up) {
        form(d.c, limb(d.at({{-10, -35}, {0, -33}, {10, -35}}), {3, 3, 3}), colour, {.bulge = 2});
        for (double s : {-1., 1.}) form(d.c, limb(d.at({{0, -33}, {s * 4, -25}}), {3, 2}), colour, {.bulge = 2});
        return;
    }
    const double x = d.side ? -4 : 0, w = d.side ? 0.6 : d.look.stout;
    form(d.c,
        blob(d.at({{x - 7 * w, -52}, {x + 7 * w, -52}, {x + 10 * w, -36}, {x + 12 * w, hem}, {x, hem + 3}, {x - 12 * w, hem},
            {x - 10 * w, -36}})),
        colour, {.bulge = 6});
}
void spectacles(Doll& d, QColor rim, QColor lens = glass) {
    if (d.up) return;
    for (double x : d.side ? std::vector{-10.} : std::vector{-7., 7.}) {
        d.c.p.fillPath(disc(d.at(x, -67.5), d.side ? 4.2 : 5.6, 5.8), fade(lens, 0.5));
        d.c.p.strokePath(disc(d.at(x, -67.5), d.side ? 4.2 : 5.6, 5.8), QPen(contour(rim), 3));
        d.c.p.strokePath(disc(d.at(x, -67.5), d.side ? 4.2 : 5.6, 5.8), QPen(rim, 1.7));
    }
    stroke(d.c, d.side ? d.at({{-6, -68}, {6, -70}}) : d.at({{-2, -68}, {2, -68}}), rim, 1.7);
}
void brows(Doll& d, QColor colour, double wide = 5) {
    if (!d.up)
        for (double x : d.side ? std::vector{-10.} : std::vector{-7., 7.})
            form(d.c, limb(d.at({{x - 5, -74}, {x, -76.5}, {x + 5, -74}}), {2, wide, 2}), colour, {.bulge = 2, .line = 0.6});
}
void moustache(Doll& d, QColor colour) {
    if (d.up) return;
    const double x = d.side ? -12 : 0;
    form(d.c, limb(d.at({{x - 9, -57}, {x - 4, -61}, {x, -60}, {x + 4, -61}, {x + 9, -57}}), {1, 5, 4, 5, 1}), colour,
        {.bulge = 3, .line = 0.6});
}
// Something in a hand: 0 right, 1 left.
void inHand(Doll& d, int hand, const char* asset, double degrees, double zoom, Point by = {}) {
    if (d.up) return;
    d.c.p.save();
    d.c.p.translate(d.pose.hand[hand] + Point(0, d.pose.bob * 0.6) + by);
    d.c.p.rotate(degrees);
    d.c.p.scale(zoom, zoom);
    d.c.zoom = zoom;
    item(asset).paint(d.c);
    d.c.zoom = 1;
    d.c.p.restore();
    form(d.c, disc(d.pose.hand[hand] + Point(0, d.pose.bob * 0.6 + 1), 4.6), d.look.skin, {.bulge = 4, .contact = 0.3});
}
void collar(Doll& d, QColor fur, double w = 15) {
    for (int i = -3; i <= 3; ++i)
        form(d.c, disc(d.at(i * (d.side ? 0.62 : 1) * w / 3, -52.5 + std::abs(i) * 0.8), 5.8, 5.2), fur,
            {.bulge = 4, .line = 0.6, .contact = 0.3, .grain = 0.15});
}
void bird(Doll& d, Point at, double to, QColor back, QColor belly, double size = 1) {
    auto p = [&](double x, double y) { return at + Point(-to * x, y) * size; };
    form(d.c, blob({p(-9, 3), p(-3, -4), p(4, -5), p(5, 2), p(0, 5)}), back, {.bulge = 3});
    form(d.c, blob({p(0, 0), p(4, -3), p(5, 2), p(1, 4)}), belly, {.bulge = 2, .line = 0.3, .contact = 0});
    form(d.c, disc(p(4, -7), 3.8 * size), back, {.bulge = 3});
    form(d.c, poly({p(7, -8.6), p(12, -6.6), p(7, -5)}), flame, {.bulge = 1, .line = 0.5});
    d.c.p.fillPath(disc(p(5, -7.6), 1), white);
}
void turban(Doll& d, QColor cloth, QColor stone) {
    const double x = d.side ? 1 : 0;
    form(d.c, blob(d.at({{x - 19, -80}, {x - 14, -93}, {x, -99}, {x + 14, -93}, {x + 19, -80}, {x + 10, -76}, {x - 10, -76}})), cloth,
        {.bulge = 8});
    for (const Points& fold : {Points{{x - 18, -82}, {x, -88}, {x + 15, -77}}, {{x + 18, -82}, {x, -90}, {x - 14, -78}},
             {{x - 13, -92}, {x + 2, -94}, {x + 16, -88}}})
        stroke(d.c, d.at(fold), fade(contour(cloth), 0.45), 1.4);
    if (!d.up) form(d.c, disc(d.at(d.side ? -12 : 0, -86), 3.4, 4), stone, {.bulge = 3, .gloss = 1});
}
void bun(Doll& d, double size = 8) {
    form(d.c, disc(d.at(d.side ? 11 : 0, d.up ? -86 : -95), size, size * 0.9), d.look.hair, {.bulge = 5});
}

}   // namespace

const std::vector<std::pair<QString, Look>>& folk() {
    const QColor grey = mix(steel, white, 0.35), raven{0x3a, 0x2c, 0x48}, chestnut{0x8a, 0x4a, 0x2c}, ginger{0xc9, 0x57, 0x2b},
                 blond{0xf2, 0xd3, 0x7c};
    static const std::vector<std::pair<QString, Look>> all{
        {"Perla, market clerk", {.woman = true,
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
                                                bun(d);
                                                for (double t : {-0.7, 0., 0.7}) {
                                                    const Point base = d.at((d.side ? 11 : 0) + t * 6, -95);
                                                    rod(d.c, base, base + Point(t * 13 + 3, -12), 2.4, flame);
                                                    spike(
                                                        d.c, base + Point(t * 13 + 3, -12), base + Point(t * 15 + 3.4, -16), 2.6, leather);
                                                }
                                            }
                                            if (l == Layer::Front) inHand(d, 1, "1.SchoolBook", 0, 0.34, {0, -4});
                                        }}},
        {"Old Mother Fennel", {.woman = true,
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
                                          if (l == Layer::Head) brows(d, purple, 7);   // she tastes everything first
                                          if (l == Layer::Front) {
                                              inHand(d, 0, "1.HealthPotion", 0, 0.36, {0, -6});
                                              inHand(d, 1, "1.ManaPotion", 8, 0.3, {0, -5});
                                          }
                                      },
                                  .stout = 1.12}},
        {"Tink the mender",
            {.skin = peach,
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
                            if (!d.up) form(d.c, box(d.at(d.side ? -8 : -5, 0).x(), -30 + d.pose.bob, 10, 8, 1), ochre, {.bulge = 2});
                        }
                        if (l == Layer::Front)
                            for (int hand : {0, 1}) {   // a hammer and a smaller hammer
                                if (d.up) break;
                                const Point h = d.pose.hand[hand] + Point(0, d.pose.bob * 0.6);
                                const double z = hand ? 0.62 : 1, lean = (h.x() > 0 ? 1 : -1) * 4 * z;
                                rod(d.c, h + Point(-lean * 0.3, 5 * z), h + Point(lean, -20 * z), 3.6 * z, plank);
                                form(d.c, box(h.x() + lean - 8 * z, h.y() - 26 * z, 16 * z, 9 * z, 1.6), steel, {.bulge = 3, .gloss = 0.8});
                                form(d.c, disc(h + Point(0, 1), 4.4), d.look.skin, {.bulge = 4});
                            }
                    }}},
        {"Gatekeeper Aldous",
            {.skin = tan,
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
                        inHand(d, 0, "1.CellarKey", 74, 0.62);
                        inHand(d, 0, "5.PyramidKey", 112, 0.5);
                        const Point h = d.pose.hand[1];
                        form(d.c, limb({h + Point(1, -8), h + Point(2, 4), h + Point(0, 18)}, {13, 13, 12}), cream, {.bulge = 3});
                        for (int i = 0; i < 5; ++i)
                            stroke(d.c, {h + Point(-3, -6. + i * 5), h + Point(5, -5.6 + i * 5)}, fade(slate, 0.8), 1.1);
                    }}},
        {"Odo the banker",
            {.skin = fair,
                .hair = chestnut,
                .cloth = mix(green, ink, 0.25),
                .trim = gold,
                .metal = gold,
                .leather = mix(leather, ink, 0.3),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {   // coins roll towards him
                            form(d.c, disc(d.at(d.side ? -3 : 0, -33), d.side ? 17 : 21, 17), mix(green, ink, 0.25), {.bulge = 14});
                            if (!d.up) {
                                form(d.c,
                                    blob(d.at({{d.side ? -16. : -9., -47}, {d.side ? -4. : 9., -47}, {d.side ? -8. : 11., -22},
                                        {d.side ? -18. : -11., -22}})),
                                    gold, {.bulge = 6});
                                for (double y : {-43., -35., -27.})
                                    form(d.c, disc(d.at(d.side ? -13 : 0, y), 1.9), white, {.bulge = 1, .line = 0.5});
                                stroke(
                                    d.c, d.at({{d.side ? -14. : 0., -33}, {d.side ? -8. : 9., -28}, {d.side ? 0. : 16., -34}}), flame, 1.7);
                            }
                        }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c, disc(d.at(x, -85), 19, 5), ink, {.bulge = 3, .lift = 0.15});
                            form(d.c, blob(d.at({{x - 12, -86}, {x + 12, -86}, {x + 13, -103}, {x, -106}, {x - 13, -103}})), ink,
                                {.bulge = 7, .lift = 0.15});
                            form(d.c, limb(d.at({{x - 12, -89}, {x + 12, -89}}), {5, 5}), gold, {.bulge = 2});
                            moustache(d, QColor(0x8a, 0x4a, 0x2c));
                        }
                        if (l == Layer::Front && !d.up)
                            for (double x : {-23., 19., 27.}) form(d.c, disc({x, 1}, 5, 3), gold, {.bulge = 2, .gloss = 0.9});
                    },
                .stout = 1.32}},
        {"Herald of deeds",
            {.skin = fair,
                .hair = blond,
                .cloth = red,
                .trim = flame,
                .metal = gold,
                .leather = leather,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body && !d.up) {
                            const double x = d.side ? -5 : 0;
                            form(d.c, poly(d.at({{x, -54}, {x + 11, -54}, {x + 12, -20}, {x, -20}})), flame, {.bulge = 4});
                            form(d.c, poly(d.at({{x, -46}, {x + 5, -38}, {x, -30}, {x - 5, -38}})), white, {.bulge = 3});
                        }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c, blob(d.at({{x - 18, -80}, {x + 18, -82}, {x + 15, -94}, {x - 12, -96}})), red, {.bulge = 6});
                            form(d.c, tufts(d.at({{x + 8, -90}, {x + 12, -106}, {x + 26, -114}, {x + 24, -102}, {x + 17, -92}})), white,
                                {.bulge = 4});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            form(d.c, limb({h + Point(4, -2), h + Point(-16, -24)}, {4, 4}), gold, {.bulge = 2, .gloss = 0.9});
                            form(d.c, poly({h + Point(-14, -20), h + Point(-19, -25), h + Point(-33, -30), h + Point(-24, -41)}), gold,
                                {.bulge = 5, .gloss = 0.9});
                            form(d.c, poly({h + Point(-2, -6), h + Point(-11, -16), h + Point(-13, 4), h + Point(-8, 0), h + Point(-3, 7)}),
                                blue, {.bulge = 3});
                            form(d.c, disc(h, 4.6), d.look.skin, {.bulge = 4});
                        }
                    }}},
        {"Ashland protector",
            {.skin = tan,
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
                        if (l != Layer::Front) return;   // the dog is in charge
                        const QColor coat = mix(flagstone, slate, 0.3);
                        const double x = 30;
                        form(d.c, limb({{x + 8, -10}, {x + 17, -16 - d.pose.bob * 2}}, {5, 3}), coat, {.bulge = 2});
                        form(d.c, blob({{x - 8, -22}, {x + 5, -21}, {x + 11, -6}, {x + 8, 1}, {x - 8, 1}, {x - 10, -10}}), coat,
                            {.bulge = 7, .grain = 0.2});
                        for (double px : {-6., 2.}) form(d.c, disc({x + px, 0}, 5, 3.4), coat, {.bulge = 3});
                        form(d.c, blob({{x - 11, -22}, {x - 10, -33}, {x + 2, -36}, {x + 9, -27}, {x + 2, -18}}), coat, {.bulge = 6});
                        for (double ex : {-9., 6.})
                            form(d.c, blob({{x + ex, -34}, {x + ex + 4, -32}, {x + ex + 1, -22}, {x + ex - 3, -25}}), mix(coat, ink, 0.3),
                                {.bulge = 3});
                        form(d.c, disc({x - 7, -24}, 5.4, 4.4), white, {.bulge = 3, .line = 0.5});
                        form(d.c, disc({x - 10, -26}, 2.2, 1.8), ink, {.bulge = 1});
                        for (double ex : {-8., -1.}) d.c.p.fillPath(disc({x + ex + 1, -30}, 1.5), ink);
                        form(d.c, limb({{x - 9, -18}, {x + 6, -18}}, {3.6, 3.6}), red, {.bulge = 2});
                        form(d.c, disc({x - 4, -15.4}, 2.4), gold, {.bulge = 2, .gloss = 0.9});
                    }}},
        {"Brannoch, weaponsmith", {.skin = tan,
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
                                                  inHand(d, 0, "1.ShortSword", d.side ? -120 : -104, 0.95);
                                                  const Point h = d.pose.hand[1];
                                                  rod(d.c, h + Point(0, 6), h + Point(3, -16), 4, plank);
                                                  form(d.c, box(h.x() - 8, h.y() - 26, 22, 12, 2), iron, {.bulge = 4, .gloss = 0.7});
                                                  form(d.c, disc(h + Point(0, 1), 4.8), d.look.skin, {.bulge = 4});
                                              }
                                          },
                                      .stout = 1.22}},
        {"Hilda, armourer",
            {.woman = true,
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
                                limb(d.at({{d.side ? 2. : 8., -54}, {d.side ? -6. : 9., -38}, {d.side ? -8. : 7., -24}}), {4.4, 4.4, 4.4}),
                                flame, {.bulge = 2});
                            for (int i = 0; i < 6; ++i)
                                stroke(d.c, {d.at((d.side ? -8. : 6.), -48 + i * 4.), d.at((d.side ? -5. : 8.6), -48 + i * 4.)}, ink, 0.9);
                        }
                        if (l == Layer::Front) inHand(d, 0, "1.KettleHelmet", 0, 0.42, {0, 2});
                    },
                .stout = 1.15}},
        {"Cinder, smelter", {.woman = true,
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
                                        if (l == Layer::Head) spectacles(d, steel, white);   // the only clean thing on her
                                        if (l == Layer::Front && !d.up) {
                                            const Point h = d.pose.hand[0];
                                            rod(d.c, h + Point(2, 4), h + Point(-12, -14), 3.4, iron, 0.6);
                                            form(d.c,
                                                blob({h + Point(-21, -20), h + Point(-7, -20), h + Point(-9, -8), h + Point(-19, -8)}),
                                                iron, {.bulge = 4, .gloss = 0.6});
                                            form(d.c, disc(h + Point(-14, -20), 6.6, 2.4), flame, {.bulge = 2, .lift = 0.15});
                                            form(d.c, disc(h, 4.6), leather, {.bulge = 4});
                                        }
                                    }}},
        {"Wick, engineer", {.skin = peach,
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
                                           for (double x : d.side ? std::vector{-8.} : std::vector{-7., 7.}) {
                                               form(d.c, disc(d.at(x, -84), 5.6), brass, {.bulge = 3, .gloss = 0.7});
                                               d.c.p.fillPath(disc(d.at(x, -84), 3.6), cyan);
                                           }
                                       }
                                       if (l == Layer::Front && !d.up) {
                                           inHand(d, 0, "3.ClockworkLatch", -80, 0.62);
                                           form(d.c, disc(d.pose.hand[1] + Point(0, 1), 5.6), white, {.bulge = 4});
                                           stroke(d.c, {d.pose.hand[1] + Point(-4, 0), d.pose.hand[1] + Point(4, 2)}, red, 1.3);
                                       }
                                   }}},
        {"Liselle, jeweller",
            {.woman = true,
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
                        if (l == Layer::Body && !d.up)
                            for (int i = -2; i <= 2; ++i)
                                form(d.c, disc(d.at((d.side ? -5 : 0) + i * (d.side ? 2.4 : 4.4), -49 + (4 - i * i) * 0.9), 2.3),
                                    i % 2 ? cyan : pearl, {.bulge = 2, .line = 0.5, .gloss = 1});
                        if (l == Layer::Head && !d.up) {
                            const Point e = d.at(d.side ? -12 : 7, -67);
                            form(d.c, disc(e, 7.4), gold, {.bulge = 3, .gloss = 0.9});
                            d.c.p.fillPath(disc(e, 5.4), white);
                            d.c.p.fillPath(disc(e, 3.8), teal);
                            d.c.p.fillPath(disc(e, 2), ink);
                            d.c.p.fillPath(disc(e + Point(-1.4, -1.8), 1.2), white);
                        }
                        if (l == Layer::Front) inHand(d, 0, "5.ScarabRing", 0, 0.3, {0, -8});
                    }}},
        {"Guild master Roderic",
            {.skin = peach,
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
                            if (!d.up)
                                for (int chain = 0; chain < 4; ++chain)
                                    for (int i = -4; i <= 4; ++i)
                                        form(d.c,
                                            disc(d.at((d.side ? -4 : 0) + i * (d.side ? 1.7 : 2.9),
                                                     -48 + chain * 5 + (16 - i * i) * (0.25 + chain * 0.06)),
                                                1.9),
                                            chain % 2 ? steel : gold, {.bulge = 1, .line = 0.5, .contact = 0.2, .gloss = 0.8});
                        }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c, blob(d.at({{x - 18, -79}, {x, -76}, {x + 18, -79}, {x + 20, -90}, {x, -97}, {x - 20, -90}})),
                                mix(wine, ink, 0.2), {.bulge = 7});
                            form(d.c, limb(d.at({{x - 17, -80}, {x, -77}, {x + 17, -80}}), {4, 4, 4}), gold, {.bulge = 2, .gloss = 0.7});
                        }
                    },
                .stout = 1.18}},
        {"Contract keeper Ysolt",
            {.woman = true,
                .skin = fair,
                .hair = raven,
                .cloth = mix(slate, cream, 0.45),
                .trim = ink,
                .metal = steel,
                .leather = ink,
                .cut = Hair::Bob,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Head) spectacles(d, iron);
                        if (l != Layer::Front || d.up) return;
                        for (int hand : {0, 1}) {
                            const Point h = d.pose.hand[hand];
                            form(d.c, limb({h + Point(h.x() > 0 ? -1 : 1, -9), h}, {9.4, 8.6}), mix(ink, blue, 0.3), {.bulge = 4});
                            form(d.c, disc(h + Point(0, 1), 4.8), mix(ink, blue, 0.3), {.bulge = 4});
                        }   // ink to the elbows
                        const Point h = d.pose.hand[1];
                        form(d.c, limb({h + Point(0, -14), h + Point(2, 4), h + Point(-1, 22), h + Point(3, 32)}, {15, 15, 15, 13}), cream,
                            {.bulge = 3});
                        for (int i = 0; i < 8; ++i)
                            stroke(d.c, {h + Point(-5, -13. + i * 5), h + Point(6 - i % 3 * 2, -12.6 + i * 5)}, fade(ink, 0.7), 1);
                        const Point q = d.pose.hand[0];
                        form(d.c, tufts({q + Point(0, 2), q + Point(-8, -12), q + Point(-7, -27), q + Point(2, -21), q + Point(4, -8)}),
                            white, {.bulge = 4});
                    }}},
        {"Sera of the runes", {.woman = true,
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
                                          if (l == Layer::Head && !d.up)
                                              for (const Points& rune :
                                                  d.side ? std::vector<Points>{{{-7, -62}, {-4, -58}, {-7, -56}},
                                                               {{-2, -74}, {1, -71}, {-1, -67}}}
                                                         : std::vector<Points>{{{-13, -64}, {-11, -60}, {-13, -57}},
                                                               {{13, -64}, {11, -60}, {13, -57}}, {{-2, -78}, {0, -74}, {2, -78}}}) {
                                                  stroke(d.c, d.at(rune), fade(cyan, 0.4), 3.4);
                                                  stroke(d.c, d.at(rune), cyan, 1.5);
                                              }
                                          if (l == Layer::Body && !d.up)
                                              for (double y : {-44., -28., -14.}) {
                                                  const double x = d.side ? -5 : 0;
                                                  stroke(d.c, d.at({{x, y - 5}, {x, y + 4}}), cyan, 1.8);
                                                  stroke(d.c, d.at({{x - 4, y - 3}, {x, y}, {x + 4, y - 3}}), cyan, 1.8);
                                              }
                                          if (l == Layer::Front) inHand(d, 0, "3.CloudedEye", 0, 0.34, {0, -12});
                                      }}},
        {"Master-at-arms Corvin",
            {.skin = tan,
                .hair = grey,
                .cloth = mix(red, wine, 0.35),
                .trim = cream,
                .metal = iron,
                .leather = leather,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            for (double y : {-48., -41., -26.})
                                stroke(d.c, d.at({{d.side ? -8. : -11., y}, {d.side ? 7. : 11., y}}), fade(cream, 0.6), 1.3);
                        }
                        if (l == Layer::Head) {
                            moustache(d, mix(steel, white, 0.35));
                            if (!d.up) stroke(d.c, d.at({{d.side ? -8. : 4., -77}, {d.side ? -6. : 9., -59}}), fade(wine, 0.8), 1.6);
                            brows(d, mix(steel, white, 0.35), 4);
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            rod(d.c, h + Point(2, 9), h + Point(-7, -36), 6, plank);
                            rod(d.c, h + Point(-9, -6), h + Point(7, -9), 4.4, plank);
                            form(d.c, disc(h, 4.8), d.look.skin, {.bulge = 4});
                            inHand(d, 1, "1.BarrelLid", 0, 0.46);
                        }
                    },
                .stout = 1.16}},
        {"Lethe, who forgets",
            {.woman = true,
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
                        if (l == Layer::Head && !d.up)
                            for (int i = -2; i <= 2; ++i)
                                form(d.c, disc(d.at((d.side ? -3 : 0) + i * 6., -85 + i * i * 1.2), 4), i % 2 ? red : mix(red, rose, 0.5),
                                    {.bulge = 3, .line = 0.6});   // poppies
                        if (l == Layer::Front)
                            for (const auto& [x, y, r] : {std::tuple{-18., -3., 9.}, {-4., 0., 10.}, {10., -2., 9.}, {20., 0., 6.}})
                                form(d.c, disc({x + d.pose.bob * 2, y}, r, r * 0.6), mix(white, ice, 0.4),
                                    {.bulge = 4, .line = 0.4, .contact = 0});
                    }}},
        {"Shard merchant Quill",
            {.skin = peach,
                .hair = raven,
                .cloth = mix(ink, slate, 0.35),
                .trim = white,
                .metal = steel,
                .leather = mix(ink, leather, 0.4),
                .cut = Hair::Long,
                .hat = Hat::Brim,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body && !d.up)
                            for (int i = 0; i < 4; ++i)
                                form(d.c,
                                    poly({d.at(-8 + i * 5., -34), d.at(-6 + i * 5., -28), d.at(-8 + i * 5., -22), d.at(-10 + i * 5., -28)}),
                                    std::vector<QColor>{cyan, flame, purple, red}[size_t(i)], {.bulge = 2, .gloss = 1});
                        if (l == Layer::Front)
                            for (double s : d.side ? std::vector{1.} : std::vector{-1., 1.})
                                bird(d, d.at(d.side ? 6 : s * 21, -55), d.side ? 1 : -s, mix(ink, blue, 0.25), white, 1.15);
                    }}},
        {"Bertil, cook", {.skin = fair,
                             .hair = ginger,
                             .cloth = white,
                             .trim = red,
                             .metal = steel,
                             .leather = mix(leather, ink, 0.2),
                             .extra =
                                 [](Doll& d, Layer l) {
                                     if (l == Layer::Body) apron(d, white, -8);
                                     if (l == Layer::Head) {
                                         moustache(d, QColor(0xc9, 0x57, 0x2b));
                                         const double x = d.side ? 1 : 0;
                                         for (double bx : {-10., 10., 0.})
                                             form(d.c, disc(d.at(x + bx, -100), 10), white, {.bulge = 7, .line = 0.6});
                                         form(d.c, blob(d.at({{x - 16, -80}, {x, -77}, {x + 16, -80}, {x + 14, -93}, {x - 14, -93}})),
                                             white, {.bulge = 5});
                                     }
                                     if (l == Layer::Front && !d.up) {
                                         const Point h = d.pose.hand[0];
                                         rod(d.c, h + Point(2, 12), h + Point(-5, -26), 3.6, timber);
                                         form(d.c, disc(h + Point(-6, -30), 8, 6.6), timber, {.bulge = 5});
                                         d.c.p.fillPath(disc(h + Point(-6, -31.4), 5, 3), fade(ink, 0.5));
                                         form(d.c, disc(h, 4.8), d.look.skin, {.bulge = 4});
                                     }
                                 },
                             .stout = 1.28}},
        {"Alder, carpenter",
            {.skin = tan,
                .hair = chestnut,
                .cloth = mix(green, leaf, 0.35),
                .trim = ochre,
                .metal = steel,
                .leather = leather,
                .beard = chestnut,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) apron(d, ochre);
                        if (l == Layer::Head && !d.up) {
                            const double x = d.side ? -8 : 0;
                            for (int i = 0; i < 5; ++i)
                                d.c.p.strokePath(disc(d.at(x - 7 + i * 3.4, -52 + (i % 2) * 6), 2.8, 2.2), QPen(straw, 1.9));
                            bird(d, d.at(x + 1, -46), 1, ochre, cream, 0.7);
                        }   // a wren in the shavings
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            form(d.c, poly({h + Point(-3, -4), h + Point(3, -4), h + Point(-2, -36), h + Point(-14, -34)}), steel,
                                {.bulge = 3, .gloss = 0.7});
                            for (int i = 0; i < 7; ++i)
                                d.c.p.fillPath(poly({h + Point(-3.4 - i * 1.5, -6. - i * 4), h + Point(-7.4 - i * 1.5, -8. - i * 4),
                                                   h + Point(-5 - i * 1.5, -10. - i * 4)}),
                                    ink);
                            form(d.c, disc(h, 5), plank, {.bulge = 4});
                        }
                    },
                .stout = 1.1}},
        {"Runa, leatherworker",
            {.woman = true,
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
                            form(d.c, blob(d.at({{x - 15, -54}, {x - 4, -57}, {x + 15, -52}, {x + 12, -44}, {x, -47}, {x - 13, -42}})),
                                mix(ochre, cream, 0.35), {.bulge = 5, .grain = 0.2});
                            if (!d.up) stitches(d.c, d.at(-6, -30), d.at(6, -30), bone, 4);
                        }
                        if (l == Layer::Front) inHand(d, 0, "1.TannersKnife", d.side ? -130 : -106, 0.62);
                    }}},
        {"Frosthollow storekeeper",
            {.skin = peach,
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
                            for (double x : d.side ? std::vector{-11., -5.} : std::vector{-13., -5., 5., 13.})
                                form(d.c, limb({d.at(x, -80), d.at(x, -72)}, {3, 0.6}), ice, {.bulge = 1, .line = 0.6, .gloss = 0.9});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point m = (d.pose.hand[0] + d.pose.hand[1]) / 2 + Point(d.side ? -8 : 0, -3);
                            form(d.c, box(m.x() - 13, m.y() - 12, 26, 19, 2), mix(ice, steel, 0.3), {.bulge = 4, .gloss = 0.6});
                            stroke(d.c, {m + Point(-13, -3), m + Point(13, -3)}, white, 1.7);
                            for (int hand : {0, 1})
                                if (!d.side) form(d.c, disc(d.pose.hand[hand] * 0.86 + Point(0, -4), 5), d.look.leather, {.bulge = 4});
                        }
                    },
                .stout = 1.2}},
        {"Old Mother Rime", {.woman = true,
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
                                            apron(d, white, -8);
                                            collar(d, white, 14);
                                        }
                                        if (l == Layer::Head) {
                                            brows(d, cyan, 6);
                                            if (!d.up)
                                                form(d.c, limb({d.at(d.side ? -16 : 0, -63), d.at(d.side ? -16 : 0, -56)}, {3, 0.6}), ice,
                                                    {.bulge = 1, .line = 0.6, .gloss = 1});
                                        }
                                        if (l == Layer::Front) {
                                            inHand(d, 0, "2.ManaPotion", 0, 0.36, {0, -6});
                                            inHand(d, 1, "2.HealthPotion", -6, 0.32, {0, -5});
                                        }
                                    },
                                .stout = 1.12}},
        {"Torvald, armourer",
            {.skin = fair,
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
                            form(d.c, blob(d.at({{x - 18, -79}, {x, -76}, {x + 18, -79}, {x + 14, -95}, {x, -100}, {x - 14, -95}})), steel,
                                {.bulge = 8, .gloss = 0.7});
                            for (double s : d.side ? std::vector{1.} : std::vector{-1., 1.})
                                form(d.c, limb(d.at({{x + s * 14, -84}, {x + s * 25, -90}, {x + s * 25, -104}}), {8, 6, 1.4}), cream,
                                    {.bulge = 3});
                        }
                        if (l == Layer::Front && !d.up)
                            for (int hand : {0, 1}) {
                                const Point h = d.pose.hand[hand];
                                if (!hand) {
                                    rod(d.c, h + Point(1, 8), h + Point(-4, -22), 4.4, timber);
                                    form(d.c, box(h.x() - 14, h.y() - 34, 21, 13, 2), mix(ice, steel, 0.3), {.bulge = 4, .gloss = 0.8});
                                }
                                form(d.c, disc(h + Point(0, 1), 7, 6.4), red, {.bulge = 5});
                                form(d.c, limb({h + Point(-6, -6), h + Point(6, -6)}, {4, 4}), white, {.bulge = 2});
                            }   // he hammers in mittens
                    },
                .stout = 1.22}},
        {"Ice fishers' cook",
            {.woman = true,
                .skin = tan,
                .hair = raven,
                .cloth = mix(red, canyon, 0.4),
                .trim = white,
                .metal = steel,
                .leather = leather,
                .cut = Hair::Bob,
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Body) {
                            collar(d, white, 17);
                        }
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c, blob(d.at({{x - 17, -80}, {x + 17, -80}, {x + 16, -97}, {x - 16, -97}})), iron,
                                {.bulge = 7, .gloss = 0.7});
                            form(d.c, limb(d.at({{x - 19, -80}, {x + 19, -80}}), {5, 5}), iron, {.bulge = 3, .gloss = 0.7});
                            if (!d.side)
                                for (double s : {-1., 1.})
                                    form(d.c, limb(d.at({{s * 17, -88}, {s * 23, -87}}), {5, 4}), iron, {.bulge = 2});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            rod(d.c, h + Point(1, 10), h + Point(-3, -22), 2.8, timber);
                            d.c.p.save();
                            d.c.p.translate(h + Point(-4, -30));
                            d.c.p.rotate(-70);
                            d.c.p.scale(0.46, 0.46);
                            item("2.IceTrout").paint(d.c);
                            d.c.p.restore();
                            form(d.c, disc(h, 4.8), d.look.skin, {.bulge = 4});
                            for (double t : {-4., 0., 4.}) stroke(d.c, {d.pose.hand[1], d.pose.hand[1] + Point(t, -14)}, deepLeaf, 2);
                            form(d.c, disc(d.pose.hand[1], 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
                .stout = 1.12}},
        {"Tower quartermaster", {.skin = mix(fair, flagstone, 0.3),
                                    .hair = mix(flagstone, leather, 0.3),
                                    .cloth = mix(obsidian, slate, 0.3),
                                    .trim = brass,
                                    .metal = brass,
                                    .leather = leather,
                                    .cut = Hair::Short,
                                    .extra =
                                        [](Doll& d, Layer l) {
                                            if (l == Layer::Body && !d.up)
                                                for (int i = -2; i <= 2; ++i) {
                                                    const Point p = d.at((d.side ? -4 : 0) + i * (d.side ? 3 : 5), -31);
                                                    stroke(d.c, {p, p + Point(0, 9)}, contour(steel), 3.4);
                                                    stroke(d.c, {p, p + Point(0, 9)}, steel, 1.8);
                                                    form(d.c, disc(p + Point(0, 11), 2.6, 3.4), steel,
                                                        {.bulge = 2, .line = 0.6, .gloss = 0.9});
                                                }   // he counts them every night
                                            if (l == Layer::Head) spectacles(d, brass);
                                            if (l == Layer::Front && !d.up) {
                                                const Point h = d.pose.hand[0];
                                                form(d.c, disc(h + Point(-3, -3), 8, 3), brass, {.bulge = 2, .gloss = 0.7});
                                                form(d.c, box(h.x() - 6, h.y() - 17, 6, 14, 1), cream, {.bulge = 2});
                                                flameShape(d.c, h + Point(-3, -17), 7, 12, fire, 0);
                                            }
                                        },
                                    .stout = 0.9}},
        {"Sister Ember",
            {.woman = true,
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
                                blob(d.at(d.side
                                              ? Points{{-11, -86}, {0, -96}, {15, -91}, {20, -72}, {16, -48}, {4, -48}, {4, -64}, {-2, -79}}
                                          : d.up ? both({{0, -97}, {15, -90}, {19, -68}, {16, -44}, {0, -42}})
                                                 : both({{0, -97}, {15, -91}, {20, -70}, {16, -48}, {11, -50}, {14, -72}, {0, -83}}))),
                                mix(ink, wine, 0.2), {.bulge = 9});
                            if (!d.up)
                                form(d.c,
                                    limb(d.at(d.side ? Points{{-12, -82}, {-4, -84}, {2, -74}} : Points{{-15, -76}, {0, -85}, {15, -76}}),
                                        {4.6, 5, 4.6}),
                                    white, {.bulge = 2});
                        }
                        if (l == Layer::Front)
                            for (double s : d.side ? std::vector{-1., 0.8} : std::vector{-1., 0., 1.}) {
                                const Point p = d.at(s * 17, -99 + std::abs(s) * 9);
                                form(d.c, box(p.x() - 2.4, p.y() - 5, 4.8, 8, 1), cream, {.bulge = 2});
                                flameShape(d.c, p + Point(0, -5), 6.4, 11, fire, -s * 3);
                            }   // the candles bow
                    }}},
        {"Keeper of dry things",
            {.skin = tan,
                .hair = raven,
                .cloth = mix(teal, white, 0.3),
                .trim = white,
                .metal = pearl,
                .leather = mix(teal, ink, 0.3),
                .extra =
                    [](Doll& d, Layer l) {
                        if (l == Layer::Head) {
                            const double x = d.side ? 1 : 0;
                            form(d.c, blob(d.at({{x - 18, -79}, {x, -75}, {x + 18, -79}, {x + 13, -96}, {x - 2, -104}, {x - 14, -94}})),
                                white, {.bulge = 8});
                            form(d.c, limb(d.at({{x - 4, -100}, {x + 9, -96}, {x + 17, -82}}), {9, 9, 5}), white, {.bulge = 4});
                            moustache(d, ink);
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point m = d.pose.hand[1] + Point(d.side ? -8 : -4, -2);
                            for (int i = 0; i < 4; ++i)
                                form(d.c, box(m.x() - 12, m.y() - 4 - i * 6., 24, 6.4, 3),
                                    std::vector<QColor>{coral, white, mix(cyan, white, 0.4), flame}[size_t(i)], {.bulge = 3});
                            form(d.c, disc(m + Point(4, 2), 4.8), d.look.skin, {.bulge = 4});
                        }   // he will not lend them
                    }}},
        {"Coralie the brewer",
            {.woman = true,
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
                        if (l == Layer::Head && !d.up)
                            form(d.c,
                                tufts(d.at({{d.side ? -6. : 8., -86}, {d.side ? -1. : 13., -95}, {d.side ? 4. : 18., -87},
                                    {d.side ? 2. : 16., -80}, {d.side ? -4. : 10., -80}})),
                                flame, {.bulge = 3});
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0] + Point(d.side ? -4 : -2, 0);
                            form(d.c, limb({h + Point(2, -22), h + Point(0, -4), h + Point(-2, 12)}, {8, 10, 5}), mix(slate, blue, 0.4),
                                {.bulge = 5, .gloss = 0.7});
                            spike(d.c, h + Point(-2, 12), h + Point(-4, 31), 4, steel);
                            form(d.c,
                                tufts({h + Point(-3, -21), h + Point(-9, -33), h + Point(2, -27), h + Point(13, -33), h + Point(7, -21)}),
                                mix(slate, blue, 0.4), {.bulge = 3});
                            d.c.p.fillPath(disc(h + Point(-2, 7), 1.3), white);
                            form(d.c, disc(h + Point(2, 0), 4.8), d.look.skin, {.bulge = 4});
                            inHand(d, 1, "4.HealthPotion", 0, 0.34, {0, -5});
                        }
                    }}},
        {"Caravan master Dariq",
            {.skin = brown,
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
                                form(d.c, limb(d.at({{x, -52}, {x * 1.1, -30}, {x * 1.5, -7}}), {4, 4, 4}), cream, {.bulge = 2});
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
                .stout = 1.1}},
        {"Zahra the water seller",
            {.woman = true,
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
                                blob(d.at(d.side ? Points{{-13, -82}, {-6, -93}, {10, -93}, {19, -80}, {17, -60}, {8, -70}, {0, -80}}
                                                 : both({{0, -95}, {14, -91}, {19, -78}, {18, -64}, {12, -80}, {0, -83}}))),
                                mix(cyan, white, 0.35), {.bulge = 7});
                            form(d.c,
                                blob(d.at({{x - 9, -94}, {x + 9, -94}, {x + 15, -105}, {x + 10, -116}, {x - 10, -116}, {x - 15, -105}})),
                                canyon, {.bulge = 8, .gloss = 0.3});
                            stroke(d.c, d.at({{x - 14, -105}, {x, -102}, {x + 14, -105}}), cream, 2);
                            form(d.c, disc(d.at(x, -116), 8, 2.8), water, {.bulge = 2, .gloss = 1});
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0];
                            form(d.c, blob({h + Point(-8, -12), h + Point(4, -12), h + Point(2, -1), h + Point(-6, -1)}), gold,
                                {.bulge = 3, .gloss = 0.9});
                            form(d.c, disc(h + Point(-2, -12), 6, 2), water, {.bulge = 2, .gloss = 1});
                        }
                    }}},
        {"Old Farouk, weaponsmith", {.skin = brown,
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
                                            }}},
        {"Nour, who waited",
            {.woman = true,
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
                        if (l != (d.up ? Layer::Front : Layer::Behind)) return;   // the bags of people who went north
                        for (const auto& [x, y, r, colour] : {std::tuple{-20., -40., 11., leather}, {20., -38., 11., ochre},
                                 {-15., -58., 9., canyon}, {16., -57., 9., green}, {-23., -22., 9., slate}, {24., -21., 9., wine}}) {
                            const double px = d.side ? 14 + std::abs(x) * 0.3 : x;
                            form(d.c, disc(d.at(px, y), r, r * 0.95), colour, {.bulge = 7, .grain = 0.2});
                            form(d.c, limb(d.at({{px - 4, y - r}, {px + 4, y - r}}), {5, 5}), mix(colour, cream, 0.4), {.bulge = 2});
                        }
                    }}},
        {"Last cup Idris",
            {.skin = brown,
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
                            form(d.c, poly(d.at({{x - 12, -84}, {x + 12, -84}, {x + 9, -103}, {x - 9, -103}})), red, {.bulge = 6});
                            stroke(d.c, d.at({{x, -103}, {x + 12, -102}, {x + 15, -90}}), flame, 2);
                        }
                        if (l == Layer::Front && !d.up) {
                            const Point h = d.pose.hand[0] + Point(-3, -7);
                            form(d.c, disc(h, 14, 4), brass, {.bulge = 2, .gloss = 0.9});
                            form(d.c, blob({h + Point(-5, -11), h + Point(5, -11), h + Point(4, -2), h + Point(-4, -2)}), white,
                                {.bulge = 3});
                            for (double t : {-2., 3.})
                                stroke(d.c, {h + Point(t, -13), h + Point(t + 2, -18), h + Point(t, -23)}, fade(white, 0.85), 1.7);
                            form(d.c, disc(h + Point(2, 4), 4.8), d.look.skin, {.bulge = 4});
                        }
                    },
                .stout = 1.22}},
        // Not of the field maps: the castle and the dark dimension.
        {"CastleManager", {.skin = peach,
                              .hair = chestnut,
                              .cloth = mix(violet, blue, 0.4),
                              .trim = gold,
                              .metal = steel,
                              .leather = leather,
                              .dress = Dress::Plate,
                              .cape = mix(violet, ink, 0.2),
                              .extra =
                                  [](Doll& d, Layer l) {
                                      if (l == Layer::Head) {
                                          const double x = d.side ? 1 : 0;
                                          form(d.c,
                                              poly(d.at({{x - 16, -80}, {x - 18, -94}, {x - 8, -87}, {x, -97}, {x + 8, -87}, {x + 18, -94},
                                                  {x + 16, -80}, {x, -77}})),
                                              gold, {.bulge = 4, .gloss = 0.8});
                                          moustache(d, leather);
                                      }
                                      if (l == Layer::Front && !d.up) {
                                          const Point h = d.pose.hand[1];
                                          form(d.c, box(h.x() - 10, h.y() - 14, 22, 17, 1), cream, {.bulge = 2});
                                          for (double y : {-10., -6., -2.})
                                              stroke(d.c, {h + Point(-7, y), h + Point(8, y)}, fade(blue, 0.8), 1.1);
                                          form(d.c, disc(h, 4.8), d.look.metal, {.bulge = 4});
                                      }
                                  }}},
        {"CastleStorage", {.skin = brown,
                              .hair = grey,
                              .cloth = mix(slate, violet, 0.3),
                              .trim = brass,
                              .metal = brass,
                              .leather = leather,
                              .hat = Hat::Cap,
                              .extra =
                                  [](Doll& d, Layer l) {
                                      if (l == Layer::Body) apron(d, mix(slate, ink, 0.3));
                                      if (l == Layer::Front && !d.up) {
                                          const Point m = (d.pose.hand[0] + d.pose.hand[1]) / 2 + Point(d.side ? -8 : 0, 2);
                                          d.c.p.save();
                                          d.c.p.translate(m);
                                          d.c.p.scale(0.52, 0.48);
                                          item("3.LegendaryBox").paint(d.c);
                                          d.c.p.restore();
                                      }
                                  },
                              .stout = 1.1}},
        {"WingsCrafter", {.woman = true,
                             .skin = mix(fair, violet, 0.2),
                             .hair = white,
                             .cloth = mix(obsidian, purple, 0.3),
                             .trim = cyan,
                             .metal = steel,
                             .leather = obsidian,
                             .cut = Hair::Long,
                             .dress = Dress::Robe,
                             .extra =
                                 [](Doll& d, Layer l) {
                                     if (l == (d.up ? Layer::Front : Layer::Behind)) {
                                         d.c.p.save();
                                         d.c.p.translate(d.at(d.side ? 12 : 0, -50));
                                         d.c.p.scale(d.side ? 0.8 : 1.35, 1.3);
                                         item("GooseWings").paint(d.c);
                                         d.c.p.restore();
                                     }
                                     if (l == Layer::Front) inHand(d, 0, "Feather", 0, 0.5, {-3, -8});
                                 }}},
    };
    return all;
}

}   // namespace art
