// A stair without an end: each flight begins higher, and the steps stay as heavy.
#include "pieces.h"

const Score tower{
    {.mode = aeolian, .beats = 4, .tempo = 70, .breath = .025, .space = {3.6, 1.2, 3600}}, [](Piece& p) {
        Player& cellos = p.player("cellos", ::cellos, {.octave = 4, .level = -4, .place = .2, .far = .4});
        Player& second = p.player("second cellos", ::cellos, {.octave = 4, .level = -8, .place = -.35, .far = .45});
        Player& strings = p.player("strings", ::strings, {.octave = 5, .level = -8, .place = -.1, .far = .55});
        Player& recorder = p.player("recorder", ::recorder, {.octave = 5, .level = -6, .place = -.3, .far = .6});
        Player& choir = p.player("deep choir", deepChoir, {.octave = 4, .level = -11, .place = 0, .far = .6});
        Player& lute = p.player("lute", ::lute, {.octave = 4, .level = -6, .place = -.4, .far = .35});
        Player& bass = p.player("theorbo", theorbo, {.octave = 4, .level = -3, .place = 0, .far = .25});
        Player& bell = p.player("deep bell", deepBell, {.octave = 4, .level = -7, .place = .45, .far = .6});
        Player& drum = p.player("frame drum", frameDrum, {.octave = 2, .level = -6, .place = -.1, .far = .45});

        const std::string verse = "1 | 7:1 6:3 | 7 | 6:1 1:3 | 6 | 7 |", open = "6:2 7:2 | 5", close = "6:2 7:2 | 1";
        const std::string theme = broadMotif + "2:1 4:1 7:2 | 6:1 5:3 | 1':2 7:.5 1':.5 6:1 | 7:2 4:2 |";
        const std::string down = "3:2 2:2 | 2:1 5,:2 -:1", home = "3:2 2:1 7,:1 | 1:3 -:1";
        const std::string steps = "b:1 2 b 3 | b:1 2 1:2", boots = "1:2 1:1 5:1 | 1:2 5:2";

        p.section("1 | 6 | 7 | 1");  // below: somebody has gone up before
        bass.weave(steps, .5);
        drum.loop(boots, .42);
        bell.sing("-:4 | - | - | -:2 5:2", .34);

        p.section(verse + open);  // the first flight
        cellos.sing(theme + down, .55);
        bass.weave("b:1 1 b 2 | b:1 2 1:2", .45);
        drum.loop(boots, .36);

        p.section(verse + close);  // the second: an echo, or a voice
        cellos.sing(theme + home, .58);
        recorder.sing("-:4 | -:1 5:1 3:2 | -:4 | -:1 1':1 7:.5 5:1.5 | -:4 | -:2 5:1 4:1 | 3:2 4:2 | 5:3 -:1", .44);
        choir.weave("b2:7 -:1", .38);
        bass.weave("b:2 b:1 b", .46);
        drum.loop(boots, .38);

        p.section("3 | 7 | 4 | 1 | 3 | 7 | 6 | 5");  // a window: far below, the sun on the fields
        recorder.sing("5:1.5 4:.5 3:1 5:1 | 4:1 2:3 | -:4 | - | 5:2 7:1 5:1 | 4:1 2':3 | -:4 | -", .52);
        second.sing("-:4 | - | 4:1.5 3:.5 2:.5 1:1.5 | 4:1 3:3 | -:4 | - | 3:1.5 4:.5 6:2 | 5:3 -:1", .56);
        lute.weave("b:.5 2 3 4 3 2 3 2 | b:1 2:.5 3 4:2", .44);
        bass.weave("b:4", .4);

        p.section("4 | 1/3 | 6 | 5");  // a landing, to get one's breath
        choir.sing("1:4 | 5:4 | 3:4 | 2:3 -:1", .5);
        bell.sing("-:4 | -:3 3:1 | -:4 | -:2 5:2", .34);
        lute.weave("b:2 4:2 | b:4", .36);

        p.section(verse + close);  // the last flight, and nobody turns round
        strings.sing(theme + home, .58);
        cellos.sing("1:2 3:1 1:1 | 7,:1 1:3 | 7,:2 4:1 2:1 | 1:1 3:3 | 1:2 3:2 | 2:2 7,:2 | 1:2 7,:2 | 5,:3 -:1", .52);
        choir.weave("b23:7 -:1", .36);
        lute.weave("1:1 3:.5 2 4:1 3", .42);
        bass.weave("b:1 b b:.5 b b:1", .48);
        drum.loop("1:1 5:.5 5 1:1 5:1 | 1:1 5:1 1:1.5 1:.5", .42);

        p.section("1 | 7:1 6:3 | 7 | 1");  // a door. It was open all the time
        bell.sing(broadMotif, .42);
        bass.weave("b:2 b:2 | b:4", .42);
        drum.loop("1:2 1:2 | 1:4", .32);
        choir.weave("b3:7 -:1", .3);
    }};
