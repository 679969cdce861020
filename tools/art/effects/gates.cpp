#include "effects/effects.h"
#include "effects/light.h"

#include <cmath>

namespace art {

using namespace pigment;
using namespace flash;

static Sprite gate(QColor stoneColour, QColor glow, double t, bool crystals) {
    const Point foot(80, 154);
    Canvas c(160, 170, foot, 3);
    const Path hole = disc({0, -66}, 38, 58);
    light(c, hole, mix(glow, ink, 0.55));
    c.p.save();
    c.p.setClipPath(hole);
    c.p.translate(0, -66);
    c.p.scale(1, 1.5);
    for (int i = 0; i < 5; ++i)
        arc(c, 38 - i * 7, 9, t * 360 / 5 * 2 + i * 75, 190, i % 2 ? mix(glow, white, 0.5) : glow, 0.9);
    light(c, disc({0, 0}, 7), white, 0.9);
    c.p.restore();
    for (int i = 0; i < 13; ++i) {
        const double a = M_PI * (0.8 + i * 1.3 / 12), b = a + 0.36;
        auto at = [&](double r, double angle) { return Point(std::cos(angle) * r, -66 + std::sin(angle) * r * 1.45); };
        form(c, poly({at(38, a), at(56, a), at(56, b), at(38, b)}), stoneColour,
            {.bulge = 6, .lift = i % 2 ? 0.05 : -0.03, .grain = 0.25});
    }
    for (double s : {-1., 1.}) {
        form(c, box(s * 40 - 17, -14, 34, 18, 3), stoneColour, {.bulge = 6, .grain = 0.25});
        if (crystals)
            form(c, poly({{s * 48 - 7, -12}, {s * 55, -44}, {s * 48 + 10, -12}}), glow, {.bulge = 4, .gloss = 1});
    }
    return {c.finish(2, 0.3, 1.25), foot * 1.25, 58};
}

// Gates turn: four frames each.
Sheet gates() {
    Sheet sheet{.pixels = 1.25, .rich = true};
    const std::tuple<const char*, QColor, QColor, bool> kinds[] = {
        {"DimensionPortal", mix(obsidian, slate, 0.2), purple, true},
        {"NextLevelPortal", mix(obsidian, ink, 0.2), pink, true},
        {"CastleFightPortal", flagstone, cyan, false},
        {"ExitPortal", stone, leaf, false},
    };
    for (const auto& [name, rim, glow, crystals] : kinds)
        for (int i = 0; i < 4; ++i)
            sheet.frames.push_back({QString("%1_%2").arg(name).arg(i), gate(rim, glow, i / 4., crystals)});
    return sheet;
}

}  // namespace art
