// Streets under water: light sways over the roofs, and the bells still know their hour.
#include "pieces.h"

const Score ruins{
    {.mode = lydian, .beats = 3, .tempo = 60, .breath = .05, .space = {4.2, 1.3, 4200}}, [](Piece& p) {
        Player& glass = p.player("glass", ::glass, {.octave = 5, .level = -3, .place = .35, .far = .55});
        Player& flute = p.player("flute", ::flute, {.octave = 4, .level = -3, .place = -.2, .far = .6});
        Player& high = p.player("choir", choir, {.octave = 4, .level = -7, .place = .1, .far = .65});
        Player& low = p.player("deep choir", deepChoir, {.octave = 4, .level = -11, .place = 0, .far = .55});
        Player& harp = p.player("harp", ::harp, {.octave = 4, .level = -5, .place = -.4, .far = .45});
        Player& second = p.player("second harp", ::harp, {.octave = 5, .level = -8, .place = .5, .far = .55});
        Player& cellos = p.player("cellos", ::cellos, {.octave = 4, .level = -6, .place = .25, .far = .5});
        Player& box = p.player("music box", musicBox, {.octave = 5, .level = -8, .place = .5, .far = .6});
        Player& bass = p.player("theorbo", theorbo, {.octave = 4, .level = -6, .place = 0, .far = .35});

        const std::string verse = "1:2 2/1:1 | 2/1:1 1:2 | 6 | 2 | 3 | 6 |", open = "2 | 5", close = "2/1 | 1";
        const std::string theme = motif + "1':1 3':1 6:1 | 6:1 4:2 | 3:1 5:1 7:1 | 6:3 |";
        const std::string drift = "4:1.5 6:.5 4:1 | 2:2 -:1", home = "4:1 2:2 | 1:2 -:1";
        const std::string wave = "b:.5 1 2 3 4:1 | 3:.5 2 1:2", swell = ":5 -:1";

        p.section("1 | 2/1 | 1 | 2/1");  // down, where the noise ends
        harp.weave(wave, .42);
        glass.sing("-:3 | -:1 6:2 | -:3 | -:2 4:1", .36);

        p.section(verse + open);  // a voice from a window
        flute.sing(theme + drift, .54);
        harp.weave(wave, .42);
        low.weave("b2" + swell, .36);

        p.section(verse + close);  // and from the one across the street
        high.sing(theme + home, .5);
        flute.sing("-:3 | - | -:1 3:1 1:1 | 2:3 | -:3 | -:1 3:1 1:1 | 2:3 | 3:2 -:1", .44);
        second.weave("-:1 4:.5 3 2:1 | -:1 3:.5 4 2:1", .36);
        bass.weave("b:3", .42);

        p.section("6 | 3 | 2 | 6 | 6 | 3 | 2 | 5");  // fish go in at the school and come out at the bank
        harp.weave("b:.5 1 3 2 4 3 | b 2 1 3 4:1", .44);
        box.sing("3:.5 4:.5 3:1 1':1 | 7:1 5:2 | -:3 | - | 3:.5 4:.5 3:1 1':1 | 7:1 5:2 | -:3 | -", .42);
        cellos.sing("-:3 | - | 4:1 6:1 4:1 | 3:3 | -:3 | - | 4:1 6:1 4:1 | 5:2 -:1", .52);
        bass.weave("b:3", .4);

        p.section("1 | 2/1 | 1 | 2/1 | 3 | 6 | 2/1 | 2/1");  // the great hall: nobody, and all of them
        low.weave("b13" + swell, .44);
        high.sing("1:3 | 6:3 | 5:3 | 4:2 -:1 | 3:3 | 6:3 | 4:3 | 2:2 -:1", .46);
        glass.sing("-:3 | - | -:2 3:1 | -:3 | - | -:1 3:1 1:1 | -:3 | -", .36);

        p.section(verse + close);  // the tide turns; everything sings at once, softly
        flute.sing(theme + home, .54);
        cellos.sing("3:2 2:1 | 2:1 1:2 | 3:2 1:1 | 2:3 | 5,:2 7,:1 | 1:2 3:1 | 2:3 | 1:2 -:1", .46);
        high.weave("24" + swell, .34);
        harp.weave(wave, .44);
        second.weave("-:2 4:.5 3 | -:1 4:2", .34);
        bass.weave("b:3", .44);

        p.section("1:2 2/1:1 | 2/1:1 1:2 | 1 | 2/1");  // up again, and the light closes behind one
        glass.sing(motif + "-:3 | -", .42);
        harp.weave("b:1 2 3 | 4:3", .36);
        low.weave("b1" + swell, .32);
    }};
