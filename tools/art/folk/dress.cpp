/*
 * Draws the clothing and props that the extras share, and gathers the separate lists of folk into
 * one. The helpers paint straight onto the doll's canvas, so the order of calls decides what
 * covers what. Face pieces and held items vanish when d.up is set, while the apron turns into its
 * ties and the collar stays. In side view features move to negative x, because the figure faces
 * left.
 */
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

void apron(Doll& d, QColor colour, double hem) {
    if (d.up) {
        form(d.c, limb(d.at({{-10, -35}, {0, -33}, {10, -35}}), {3, 3, 3}), colour, {.bulge = 2});
        for (double s : {-1., 1.}) form(d.c, limb(d.at({{0, -33}, {s * 4, -25}}), {3, 2}), colour, {.bulge = 2});
        return;
    }
    // From the front the width follows the wearer: stout 1.1 with hem -14 puts the lower corners
    // at -13.2 and 13.2. In side view a fixed 0.6 applies and stout is ignored.
    const double x = d.side ? -4 : 0, w = d.side ? 0.6 : d.look.stout;
    form(d.c,
        blob(d.at({{x - 7 * w, -52}, {x + 7 * w, -52}, {x + 10 * w, -36}, {x + 12 * w, hem}, {x, hem + 3},
            {x - 12 * w, hem}, {x - 10 * w, -36}})),
        colour, {.bulge = 6});
}

void spectacles(Doll& d, QColor rim, QColor lens) {
    if (d.up) return;
    for (double x : d.side ? std::vector{-10.} : std::vector{-7., 7.}) {
        d.c.p.fillPath(disc(d.at(x, -67.5), d.side ? 4.2 : 5.6, 5.8), fade(lens, 0.5));
        // The dark stroke of 3 goes under the rim of 1.7, which leaves 0.65 showing on either side
        // as an outline.
        d.c.p.strokePath(disc(d.at(x, -67.5), d.side ? 4.2 : 5.6, 5.8), QPen(contour(rim), 3));
        d.c.p.strokePath(disc(d.at(x, -67.5), d.side ? 4.2 : 5.6, 5.8), QPen(rim, 1.7));
    }
    stroke(d.c, d.side ? d.at({{-6, -68}, {6, -70}}) : d.at({{-2, -68}, {2, -68}}), rim, 1.7);
}

void brows(Doll& d, QColor colour, double wide) {
    if (!d.up)
        for (double x : d.side ? std::vector{-10.} : std::vector{-7., 7.})
            form(d.c, limb(d.at({{x - 5, -74}, {x, -76.5}, {x + 5, -74}}), {2, wide, 2}), colour,
                {.bulge = 2, .line = 0.6});
}

void moustache(Doll& d, QColor colour) {
    if (d.up) return;
    const double x = d.side ? -12 : 0;
    form(d.c, limb(d.at({{x - 9, -57}, {x - 4, -61}, {x, -60}, {x + 4, -61}, {x + 9, -57}}), {1, 5, 4, 5, 1}), colour,
        {.bulge = 3, .line = 0.6});
}

void inHand(Doll& d, int hand, const char* asset, double degrees, double zoom, Point by) {
    if (d.up) return;
    d.c.p.save();
    // The offset by is added before the rotation and scale, so it is in doll units whatever the
    // zoom.
    d.c.p.translate(d.pose.hand[hand] + Point(0, d.pose.bob * 0.6) + by);
    d.c.p.rotate(degrees);
    d.c.p.scale(zoom, zoom);
    d.c.zoom = zoom;
    item(asset).paint(d.c);
    // The painter's restore does not cover c.zoom, so it is reset by hand. It goes to 1 and not to
    // an earlier value, so call this with the zoom at 1.
    d.c.zoom = 1;
    d.c.p.restore();
    form(d.c, disc(d.pose.hand[hand] + Point(0, d.pose.bob * 0.6 + 1), 4.6), d.look.skin, {.bulge = 4, .contact = 0.3});
}

void collar(Doll& d, QColor fur, double w) {
    // Seven tufts reach from -w to w, or 0.62 of that from the side. The outermost sit 2.4 lower
    // than the middle one.
    for (int i = -3; i <= 3; ++i)
        form(d.c, disc(d.at(i * (d.side ? 0.62 : 1) * w / 3, -52.5 + std::abs(i) * 0.8), 5.8, 5.2), fur,
            {.bulge = 4, .line = 0.6, .contact = 0.3, .grain = 0.15});
}

const std::vector<std::pair<QString, Look>>& folk() {
    // Built on the first call and kept for the life of the program, so the returned reference
    // stays valid. The order of the list below is the order of the result.
    static const Folk all = [] {
        Folk list;
        for (auto more : {lorenMarket, lorenGuild, frigidiaFolk, towerFolk, atlantisFolk, tarkanFolk, castleFolk})
            for (auto& one : more()) list.push_back(std::move(one));
        return list;
    }();
    return all;
}

}  // namespace art
