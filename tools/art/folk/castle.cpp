// The castle and the dark dimension.
#include "folk/dress.h"

#include <cmath>

namespace art {

using namespace pigment;

// Entries pair a name with a Look, and fields left out keep the defaults of Look. The extras paint
// on top of what those fields ask for, one layer at a time.
Folk castleFolk() {
    return {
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
                                          // Three points rise to -94, -97 and -94 with notches at
                                          // -87 between them, and the lower edge dips from -80 to
                                          // -77 in the middle. It is drawn from behind too.
                                          form(d.c,
                                              poly(d.at({{x - 16, -80}, {x - 18, -94}, {x - 8, -87}, {x, -97}, {x + 8, -87}, {x + 18, -94},
                                                  {x + 16, -80}, {x, -77}})),
                                              gold, {.bulge = 4, .gloss = 0.8});
                                          moustache(d, leather);
                                      }
                                      if (l == Layer::Front && !d.up) {
                                          const Point h = d.pose.hand[1];
                                          // The sheet covers -10 to 12 across and -14 to 3 down,
                                          // measured from the hand, so the written lines at -10,
                                          // -6 and -2 stay inside it when the hand moves.
                                          form(d.c, box(h.x() - 10, h.y() - 14, 22, 17, 1), cream, {.bulge = 2});
                                          for (double y : {-10., -6., -2.})
                                              stroke(d.c, {h + Point(-7, y), h + Point(8, y)}, fade(blue, 0.8), 1.1);
                                          // The fist comes after the sheet to grip it, and takes
                                          // the metal colour in place of skin to match the plate
                                          // dress.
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
                                          // Halfway between the hands, so the box follows both of
                                          // them: hands at -16 and 20 would put it at 2. Side view
                                          // shifts it 8 to the left, the way the figure faces.
                                          const Point m = (d.pose.hand[0] + d.pose.hand[1]) / 2 + Point(d.side ? -8 : 0, 2);
                                          d.c.p.save();
                                          // Translate before scale, or the distance to m would be
                                          // shrunk as well. The save and restore around them keep
                                          // the scale from reaching whatever is painted next.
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
                                     // The wings belong on the back. Seen from behind they must
                                     // cover the body, so they wait for the Front layer; otherwise
                                     // they go down in Behind and the body hides their roots.
                                     if (l == (d.up ? Layer::Front : Layer::Behind)) {
                                         d.c.p.save();
                                         // In side view the figure faces left, so its back lies to
                                         // the right and the wings move 12 that way. They are also
                                         // narrowed from 1.35 to 0.8, while the height stays 1.3.
                                         d.c.p.translate(d.at(d.side ? 12 : 0, -50));
                                         d.c.p.scale(d.side ? 0.8 : 1.35, 1.3);
                                         item("GooseWings").paint(d.c);
                                         d.c.p.restore();
                                     }
                                     // No test of d.up is needed, as inHand draws nothing from
                                     // behind.
                                     if (l == Layer::Front) inHand(d, 0, "Feather", 0, 0.5, {-3, -8});
                                 }}},
    };
}

}   // namespace art
