// Classes, professions, rewards of contracts, and how a party shares its loot.
#include "signs/strokes.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace signs;

Sheet classIcons() {
    return sheetOf(
        {
            {"Knight", blue,
                [](Canvas& c) {
                    shieldOf(c, {4, 2}, 18, blue);
                    form(c, poly({{4, -8}, {9, 1}, {4, 10}, {-1, 1}}), gold, {.bulge = 3});
                    thing(c, "1.ShortSword", -45, 0.95, {-14, 15});
                }},
            {"Ranger", green,
                [](Canvas& c) {
                    thing(c, "1.ShortBow", -45, 0.95, {5, -5});
                    shaftOf(c, {-19, 19}, {14, -14}, plank, steel);
                }},
            {"Wizard", violet,
                [](Canvas& c) {
                    form(c, limb({{0, 4}, {1, -9}, {8, -20}, {18, -24}}, {31, 19, 10, 2.4}), violet, {.bulge = 8});
                    form(c, disc({0, 10}, 28, 8), violet, {.bulge = 6});
                    form(c, limb({{-14, 4}, {0, 7}, {14, 4}}, {5, 5, 5}), gold, {.bulge = 3});
                    star(c, {-1, -6}, 7, flame);
                }},
            {"Paladin", gold,
                [](Canvas& c) {
                    for (int i = 0; i < 10; ++i) {
                        const double t = i * M_PI / 5;
                        spike(c, {std::cos(t) * 12, std::sin(t) * 12}, {std::cos(t) * 28, std::sin(t) * 28}, 7, gold);
                    }
                    thing(c, "1.Mace", -45, 0.95, {-12, 12});
                }},
        },
        [](const Sign& s) { return bare(s); });
}

Sheet professionIcons() {  // named as the game asks for them
    return sheetOf(
        {
            {"fishing-pole", blue, [](Canvas& c) { thing(c, "1.HazelRod", 0, 0.8); }},
            {"mining", slate, [](Canvas& c) { thing(c, "1.IronPick", -45, 0.8); }},
            {"Woodcutting", deepLeaf,
                [](Canvas& c) {
                    thing(c, "1.WoodmansAxe", -45, 0.8, {0, 3});
                }},
            {"Skinning", ochre,
                [](Canvas& c) {
                    thing(c, "1.RabbitHide", 0, 0.7);
                    thing(c, "1.TannersKnife", -45, 0.62, {0, 2});
                }},
            {"Weaponsmithing", red,
                [](Canvas& c) {
                    thing(c, "1.ShortSword", -45, 0.72, {-13, 12});
                    c.p.save();
                    c.p.scale(-1, 1);
                    thing(c, "1.SmallAxe", -45, 0.72, {-12, 12});
                    c.p.restore();
                }},
            {"Armoring", slate, [](Canvas& c) { thing(c, "1.DentedBreastplate", 0, 0.74); }},
            {"Engineering", brass,
                [](Canvas& c) {
                    gear(c, {-6, 5}, 13, steel);
                    gear(c, {12, -10}, 9, gold);
                }},
            {"Arcana", violet,
                [](Canvas& c) {
                    thing(c, "2.FrostedBranch", -45, 0.6, {-3, 3});
                    star(c, {-10, -12}, 7, cyan, 4);
                    star(c, {13, 12}, 6, pink, 4);
                }},
            {"Jewelery", mix(purple, wine, 0.4), [](Canvas& c) { thing(c, "4.CoralRing", 0, 0.66); }},
            {"cooking", fire,
                [](Canvas& c) {
                    thing(c, "1.GrilledPerch", 0, 0.74, {0, -1});
                }},
            {"Smelting", canyon,
                [](Canvas& c) {
                    flameShape(c, {0, -2}, 26, 24, fire, 0);
                    thing(c, "1.CopperBar", 0, 0.66, {0, 9});
                }},
            {"Carpentry", timber, [](Canvas& c) { thing(c, "1.OakPlank", 0, 0.74); }},
            {"Leatherworking", mix(leather, canyon, 0.3), [](Canvas& c) { thing(c, "1.SoftLeather", 0, 0.74); }},
        },
        medal);
}

Sheet contractIcons() {
    return sheetOf(
        {
            {"Weapon", {},
                [](Canvas& c) {
                    thing(c, "3.WardensOath", -45, 0.8, {-12, 12});
                    c.p.save();
                    c.p.scale(-1, 1);
                    thing(c, "1.SmallAxe", -45, 0.85, {-12, 12});
                    c.p.restore();
                }},
            {"Offhand", {},
                [](Canvas& c) {
                    thing(c, "1.BarrelLid", 0, 0.72, {-6, 5});
                    thing(c, "1.CellarKey", -45, 0.62, {10, -10});
                }},
            {"ClothArmor", {}, [](Canvas& c) { thing(c, "4.CourtRobe", 0, 0.82); }},
            {"HeavyArmor", {}, [](Canvas& c) { thing(c, "1.DentedBreastplate", 0, 0.9); }},
            {"LeatherArmor", {}, [](Canvas& c) { thing(c, "1.RabbitVest", 0, 0.86); }},
            {"Jewelery", {},
                [](Canvas& c) {
                    thing(c, "4.TearNecklace", 0, 0.8, {-5, 0});
                    thing(c, "3.SignetRing", 0, 0.5, {16, 14});
                }},
            {"Jewel", {}, [](Canvas& c) { thing(c, "MagicJewel", 0, 0.9); }},
            {"BarMaterial", {}, [](Canvas& c) { thing(c, "1.CopperBar", 0, 0.95); }},
            {"PlankMaterial", {}, [](Canvas& c) { thing(c, "1.OakPlank", 0, 0.92); }},
            {"LeatherMaterial", {}, [](Canvas& c) { thing(c, "1.SoftLeather", 0, 0.92); }},
            {"Coins", {}, [](Canvas& c) { thing(c, "Coins", 0, 0.88); }},
        },
        [](const Sign& s) { return bare(s); });
}

Sheet shareIcons() {  // how a party shares its loot
    return sheetOf(
        {
            {"Free", {},
                [](Canvas& c) {
                    thing(c, "Coins", 0, 0.62, {0, -8});
                    for (double s : {-1., 1.})
                        form(c, blob({{s * 3, 22}, {s * 8, 8}, {s * 22, 2}, {s * 25, 9}, {s * 16, 22}}), peach,
                            {.bulge = 6});
                }},
            {"Random", {},
                [](Canvas& c) {
                    form(c, poly({{0, -23}, {21, -12}, {21, 12}, {0, 24}, {-21, 12}, {-21, -12}}), white, {.bulge = 5});
                    c.p.fillPath(poly({{0, 0}, {21, -12}, {21, 12}, {0, 24}}), fade(slate, 0.4));
                    c.p.fillPath(poly({{0, 0}, {-21, -12}, {-21, 12}, {0, 24}}), fade(slate, 0.18));
                    for (Point p :
                        {Point(0, -12), Point(-14, -2), Point(-7, 13), Point(10, 9), Point(10, -1), Point(10, 19)}) {
                        c.p.fillPath(disc(p, 2.8), red);
                    }
                }},
            {"Sequence", {},
                [](Canvas& c) {
                    for (int i = 0; i < 3; ++i) {
                        c.p.save();
                        c.p.rotate(i * 120);
                        swish(c, 23, 7, -70, 88, gold);
                        form(c, poly({{4, 14}, {4, 27}, {-8, 20}}), gold, {.bulge = 3});
                        c.p.restore();
                    }
                    thing(c, "Coins", 0, 0.36);
                }},
        },
        [](const Sign& s) { return bare(s); });
}

}  // namespace art
