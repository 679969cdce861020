// Where one gathers: ore, wood, hide and fish, each of five tiers. The kind is known by its shape,
// the tier by its colours.
#include "spots.h"

#include "items/items.h"

#include <cmath>

namespace art {

using namespace pigment;

namespace {

constexpr const char* Tiers[] = {"I", "II", "III", "IV", "V"};

Sprite finished(Canvas& c, Point foot, double shadow) { return {c.finish(1.8, 0.35, 1.25), foot * 1.25, shadow}; }

Sprite ore(int tier) {
    const QColor stones[] = {mix(flagstone, leaf, 0.25), mix(slate, ice, 0.3), mix(obsidian, flagstone, 0.5),
        mix(teal, slate, 0.45), mix(canyon, leather, 0.35)};
    const QColor veins[] = {canyon, mix(steel, white, 0.6), brass, coral, flame};
    const QColor rock = stones[tier], vein = veins[tier];
    const Point foot(56, 92);
    Canvas c(112, 108, foot);
    auto lump = [&](Point at, double w, double h, double lift) {
        form(c,
            poly({at + Point(-w, 0), at + Point(-w * 0.86, -h * 0.62), at + Point(-w * 0.25, -h),
                at + Point(w * 0.5, -h * 0.9), at + Point(w, -h * 0.35), at + Point(w * 0.8, h * 0.08)}),
            rock, {.bulge = 11, .lift = lift, .grain = 0.26});
    };
    lump({24, -4}, 21, 40, -0.08);
    lump({-14, -2}, 30, 62, 0);
    lump({16, 4}, 20, 26, 0.04);
    const Points nuggets[] = {{{-31, -22}, {-24, -34}, {-16, -26}, {-22, -16}},
        {{-12, -46}, {-2, -55}, {4, -43}, {-6, -37}}, {{-9, -19}, {1, -24}, {6, -12}, {-5, -8}},
        {{19, -30}, {28, -35}, {33, -25}, {24, -20}}, {{10, -11}, {19, -15}, {24, -5}, {14, -1}}};
    for (const Points& n : nuggets) {
        if (tier == 2) {
            gear(c, (n[0] + n[2]) / 2, 5.6, vein);
            continue;
        }
        form(c, poly(n), vein, {.bulge = 4, .lift = 0.08, .gloss = tier == 3 ? 0.4 : 0.9});
    }
    if (tier == 1) form(c, blob({{-30, -50}, {-16, -66}, {2, -61}, {-2, -52}, {-18, -53}}), snow, {.bulge = 5});
    if (tier == 3)
        for (const auto& [x, y] : {std::pair{-26., -74.}, {-12., -82.}, {2., -74.}})
            form(c, limb({{x * 0.7 - 2, -56}, {x, y}}, {7, 6}), coral, {.bulge = 3});
    if (tier == 4)
        for (const auto& [x, y] : {std::pair{-33., -50.}, {8., -62.}, {38., -40.}}) {
            Points s;
            for (int i = 0; i < 8; ++i) {
                const double t = i * M_PI / 4;
                s.push_back(Point(x, y) + Point(std::cos(t), std::sin(t)) * (i % 2 ? 2.2 : 9.));
            }
            c.p.fillPath(poly(s), white);
        }
    return finished(c, foot, 40);
}

Sprite felling(int tier, unsigned seed) {
    const double size = 0.86 + 0.05 * seed;
    if (tier == 0) return tree(seed % 2 ? leaf : mix(leaf, autumn, 0.3), 40 + seed, size);
    if (tier == 1) return fir(true, 40 + seed, size);
    Dice dice(60 + seed * 7 + unsigned(tier));
    const Point foot(96, 196);
    Canvas c(192, 214, foot);
    const QColor barks[] = {{}, {}, mix(wine, timber, 0.55), mix(flagstone, slate, 0.35), mix(canyon, flagstone, 0.4)};
    const QColor bark = barks[tier];
    const double lean = dice.in(-8, 8);
    for (double x : {-20., 18., -4.})
        form(c, limb({{0, -20}, {x * 0.6, -6}, {x, 2}}, {17, 11, 4}), bark, {.bulge = 6, .grain = 0.25});
    form(c, limb({{0, -2}, {lean * 0.5, -44}, {lean, -92}}, {25, 20, 15}), bark, {.bulge = 10, .grain = 0.28});
    const Points ends{{lean - 46, -118}, {lean + 44, -122}, {lean - 16, -150}, {lean + 22, -154}};
    for (const Point& end : ends)
        form(c, limb({{lean * 0.7, -72}, (Point(lean, -92) + end) / 2 + Point(0, 6), end}, {12, 9, 5}), bark,
            {.bulge = 5, .grain = 0.25});
    for (size_t i = 0; i < ends.size(); ++i) {
        const Point at = ends[i];
        if (tier == 2) {  // a yew: dark needles, red berries
            for (Point d : {Point(-14, 6), Point(14, 6), Point(0, -8)})
                leaves(c, at + d, 17, mix(pine, ink, 0.15), 0.04 + (i > 1 ? 0.05 : 0.), dice, 5);
            for (int k = 0; k < 4; ++k)
                form(c, disc(at + dice.disc(20), 2.9), red, {.bulge = 2, .line = 0.5, .gloss = 0.8});
        } else if (tier == 3) {  // drowned wood: kelp and barnacles instead of leaves
            for (int k = -1; k <= 1; ++k)
                form(c,
                    limb({at + Point(k * 9., -3), at + Point(k * 12., 18), at + Point(k * 9., 38 + dice.in(-6, 8))},
                        {8, 9, 2}),
                    k ? kelp : mix(kelp, leaf, 0.4), {.bulge = 4, .gloss = 0.3});
            form(c, disc(at + Point(0, -4), 5), pearl, {.bulge = 4});
            c.p.fillPath(disc(at + Point(0, -4), 1.8), ink);
        } else {  // turned to stone, with gems where the buds were
            for (int k = 0; k < 3; ++k) {
                const Point p = at + Point(std::cos(k * 2.1 + double(i)) * 15, std::sin(k * 2.1 + double(i)) * 11 - 4);
                form(c, poly({p + Point(-8, 2), p + Point(-2, -9), p + Point(8, -5), p + Point(7, 6)}),
                    mix(flagstone, canyon, 0.25), {.bulge = 4, .grain = 0.25});
            }
            gem(c, at, 4.6, std::vector<QColor>{flame, red, teal, violet}[i]);
        }
    }
    if (tier == 4)
        for (double y : {-26., -52.}) stroke(c, {{-8, y}, {0, y + 5}, {9, y - 1}}, fade(flame, 0.8), 2.6);
    return finished(c, foot, 52);
}

// A pale cut with an axe in it: the trees that can be felled are few, and must be told from afar.
void notch(Sprite& wood) {
    const Point foot(60, 90);
    Canvas c(130, 110, foot);
    form(c, poly({{13, -38}, {-9, -27}, {13, -16}}), mix(canyon, white, 0.62), {.bulge = 2, .lift = 0.1});
    c.p.save();
    c.p.translate(24, -38);
    c.p.rotate(-172);
    c.p.scale(0.78, 0.78);
    item("1.WoodmansAxe").paint(c);
    c.p.restore();
    QPainter(&wood.image).drawImage(wood.foot - foot * 1.25, c.finish(1.8, 0.35, 1.25));
}

Sprite pelt(int tier) {
    const char* const hides[] = {"1.RabbitHide", "2.WolfHide", "3.BatHide", "4.SharkHide", "5.DrakeHide"};
    const Point foot(44, 40);
    Canvas c(88, 72, foot);
    c.p.scale(1.15, 0.74);
    c.zoom = 1.1;
    item(hides[tier]).paint(c);
    c.zoom = 1;
    return finished(c, foot, 0);
}

// Rings on the water and a shadow under them; in the last frames it jumps.
Sprite shoal(int tier, int frame) {
    const char* const fish[] = {"1.Perch", "2.IceTrout", "3.MoatPike", "4.MoonTuna", "5.Sandfish"};
    const QColor pool = tier == 4 ? sand : mix(water, white, 0.5);
    const Point foot(56, 84);
    Canvas pond(112, 112, foot), c(112, 112, foot);
    for (int i = 0; i < 3; ++i) {
        const double r = 12 + std::fmod(i * 13. + frame * 6.5, 39);
        pond.p.strokePath(disc({0, 0}, r, r * 0.45), QPen(fade(pool, 1.05 - r / 50), 3));
    }
    if (frame < 3) {
        const double x = frame * 5.;
        form(pond, blob({{-15 + x, 1}, {-4 + x, -4}, {8 + x, 0}, {15 + x, -4}, {15 + x, 4}, {-4 + x, 5}}),
            tier == 4 ? canyon : mix(blue, ink, 0.35), {.bulge = 3, .lift = -0.1, .line = 0, .contact = 0});
    } else {
        c.p.save();
        c.p.translate(-10 + (frame - 3) * 10., -24 - 14 * std::abs(std::sin(frame * M_PI / 3)));
        c.p.rotate(-50 + (frame - 3) * 50.);
        c.p.scale(-0.72, 0.72);
        item(fish[tier]).paint(c);
        c.p.restore();
        // A crown of water where it left or meets the pond, and drops over it.
        const double x = (frame - 4) * 9, up = frame == 4 ? 0.6 : 1;
        auto at = [&](double right, double high) { return Point(x + right, -high * up); };
        form(c,
            tufts({at(-17, -2), at(-23, 13), at(-12, 7), at(-10, 20), at(-2, 8), at(5, 18), at(9, 7), at(22, 14),
                at(17, -2), at(0, -6)}),
            mix(pool, tier == 4 ? canyon : water, 0.25), {.bulge = 5, .line = 0.5, .gloss = tier == 4 ? 0. : 0.6});
        for (const Point& drop : {at(-28, 22), at(-17, 30), at(13, 28), at(27, 21)})
            form(c, disc(drop, 2.6), pool, {.bulge = 2, .line = 0.4, .contact = 0, .gloss = 0.6});
    }
    QImage image = pond.finish(0, 0, 1.25);
    QPainter(&image).drawImage(0, 0, c.finish(1.5, 0, 1.25));
    return {image, foot * 1.25, 0};
}

}  // namespace

Sheet spots() {
    Sheet sheet{.pixels = 1.25, .rich = true};
    for (int tier = 0; tier < 5; ++tier) {
        const QString name = Tiers[tier];
        sheet.frames.push_back({"Ore" + name, ore(tier)});
        for (unsigned i = 0; i < 3; ++i) {
            Sprite wood = felling(tier, i);
            if (tier < 2) {
                wood.image =
                    wood.image.scaled(wood.image.size() * 1.25, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
                wood.foot *= 1.25;
            }
            notch(wood);
            sheet.frames.push_back({QString("Tree%1_%2").arg(name).arg(i), wood});
        }
        sheet.frames.push_back({"Hide" + name, pelt(tier)});
        for (int i = 0; i < 6; ++i) sheet.frames.push_back({QString("Fish%1_%2").arg(name).arg(i), shoal(tier, i)});
    }
    return sheet;
}

}  // namespace art
