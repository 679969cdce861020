// A road, and morning: somebody shoulders a pack, and the others wait at the gate.
#include "pieces.h"

const Score title{
    {.mode = mixolydian, .beats = 4, .tempo = 72, .breath = .045, .space = {3.2, 1.2, 5000}}, [](Piece& p) {
        Player& flute = p.player("flute", ::flute, {.octave = 5, .level = -5, .place = .15, .far = .45});
        Player& high = p.player("strings above", ::strings, {.octave = 5, .level = -8, .place = -.1, .far = .5});
        Player& strings = p.player("strings", ::strings, {.octave = 4, .level = -12, .place = 0, .far = .5});
        Player& cellos = p.player("cellos", ::cellos, {.octave = 4, .level = -6, .place = .3, .far = .35});
        Player& choir = p.player("choir", ::choir, {.octave = 4, .level = -9, .place = 0, .far = .6});
        Player& harp = p.player("harp", ::harp, {.octave = 4, .level = -5, .place = -.45, .far = .35});
        Player& bass = p.player("theorbo", theorbo, {.octave = 4, .level = -5, .place = 0, .far = .2});
        Player& bell = p.player("deep bell", deepBell, {.octave = 4, .level = -9, .place = .4, .far = .6});
        Player& drum = p.player("frame drum", frameDrum, {.octave = 2, .level = -7, .place = 0, .far = .45});

        const std::string verse = "1:3 4/1:1 | 7:1 1:3 | 4 | 7:2 5:2 | 6 | 7 |", open = "4 | 5", close = "7 | 1";
        const std::string theme = broadMotif + "4:1 6:1 1':2 | 2':1 1':.5 7:.5 5:2 | 1':2 2':1 3':1 | 2':1 7:3 |";
        const std::string far = "6:1 5:1 4:1 6:1 | 5:3 -:1", home = "7:1.5 5:.5 4:1 2:1 | 1:3 -:1";
        const std::string stride = "b:1 2:.5 3 4:1 3:.5 2 | b:1 2:.5 3 4:2";

        p.section("1 | 7/1 | 4/1 | 1");  // the light comes over the hill
        harp.weave(stride, .42);
        strings.weave("-:4 | - | 23:8", .3);

        p.section(verse + open);  // the first step is alone
        flute.sing(theme + far, .52);
        harp.weave(stride, .44);
        bass.weave("b:4", .4);

        p.section(verse + close);  // the second is not
        cellos.sing(theme + home, .56);
        flute.sing("-:4 | - | -:2 6:1 5:1 | 4:2 2:2 | -:4 | -:2 4:1 5:1 | 4:2 2:2 | 3:3 -:1", .42);
        harp.weave("b:1 2:.5 3 4:2 | b:1 3:.5 4 3:2", .42);
        strings.hold(.36, "24");
        bass.weave("b:3 b:1", .42);

        p.section("6 | 4 | 1/3 | 5 | 6 | 7 | 4 | 5s:2 5:2");  // where to? wherever the road goes
        cellos.sing("6,:1.5 1:.5 3:2 | 4:1.5 2:.5 1:2 | -:4 | - | 6,:1.5 1:.5 3:2 | 5:1 4:1 2:2", .54);
        flute.sing("-:4 | - | 5:1 3:1 1':2 | 7:1.5 6:.5 5:2 | -:4 | - | 6:1 1':3 | 2':2 7:2", .54);
        harp.weave("b:.5 1 2 3 4:2 | b:.5 1 2 3 4 3 2:1", .42);
        strings.hold(.34, "23");
        bass.weave("b:4", .42);

        // Looking back once: the whole valley sings the call.
        p.section("4 | 1/3 | 2 | 1 | 4 | 5 | 7 | 1");
        choir.sing("1:4 | 5:4 | 4:4 | 3:3 -:1 | 1':4 | 7:4 | 4:2 2:2 | 1:3 -:1", .5);
        harp.weave("b:2 24:2 | b:2 3:1 4", .38);
        flute.sing("-:4 | - | - | -:1 5:.5 6:.5 5:2 | -:4 | - | - | -:1 5:.5 4:.5 3:2", .4);

        p.section(verse + close);  // all together now
        flute.sing("5:3 6:1 | 4:1 5:3 | 6:1 1':1 4':2 | 4':2 2':2 | 3':3 1':1 | 2':2 4':2 | 2':2 7:2 | 1':3 -:1", .46);
        high.sing(theme + home, .52);
        cellos.sing("3:3 1:1 | 2:1 5,:3 | 6,:2 1:2 | 2:2 7,:2 | 3:2 1:2 | 4:2 2:2 | 4:2 2:2 | 3:3 -:1", .48);
        choir.weave("23:4", .34);
        harp.weave("b:.5 1 2 3 4 3 2 1 | b:.5 1 2 3 4:2", .44);
        bass.weave("b:3 b:1", .46);
        drum.loop("1:3 1:1 | 1:2 5:1 5:1", .38);

        p.section("1:3 4/1:1 | 7:1 1:3 | 4/1 | 1");  // and the gate stands open
        bell.sing(broadMotif, .4);
        harp.weave("b:1 2:.5 3 4:2 | b:1 3 4:2", .38);
        strings.hold(.28, "24");
    }};
