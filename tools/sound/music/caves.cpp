// Drops fall into water that nobody has seen, and the dark says everything once more.
#include "pieces.h"

const Score caves{
    {.mode = dorian, .beats = 4, .tempo = 54, .breath = .04, .space = {5, 1.35, 4200}}, [](Piece& p) {
        Player& song = p.player("theorbo", theorbo, {.octave = 4, .level = -1, .place = -.2, .far = .35});
        Player& bass = p.player("second theorbo", theorbo, {.octave = 4, .level = -5, .place = 0, .far = .3});
        Player& glass = p.player("glass", ::glass, {.octave = 5, .level = -4, .place = .5, .far = .7});
        Player& drops = p.player("drops", musicBox, {.octave = 6, .level = -8, .place = -.5, .far = .7});
        Player& more = p.player("more drops", musicBox, {.octave = 5, .level = -8, .place = .6, .far = .7});
        Player& recorder = p.player("recorder", ::recorder, {.octave = 4, .level = -4, .place = .3, .far = .75});
        Player& choir = p.player("deep choir", deepChoir, {.octave = 4, .level = -11, .place = 0, .far = .6});
        Player& harp = p.player("harp", ::harp, {.octave = 4, .level = -5, .place = -.4, .far = .5});
        Player& wind = p.player("wind", ::wind, {.octave = 4, .level = -11, .place = 0, .far = .5});

        const std::string one = "1 | 1 | 1 | 1", four = "4 | 4 | 4 | 4", three = "3 | 3 | 3 | 3",
                          seven = "7 | 7 | 7 | 7";

        p.section(one);  // first one hears only oneself, then the water
        drops.sing("-:1 5:2.5 5:.5 | -:2 1:2 | -:.5 3:1.5 5:2 | -:3 1:1", .36);
        more.sing("-:4 | -:3 5:1 | -:4 | -:1.5 1:2.5", .34);
        wind.sing("1:9 5:7", .5);

        p.section(one + " | " + four);  // a string is plucked; the wall answers a bar later
        song.sing(broadMotif + "-:4 | -:2 5:1 3:1 | 4:2 6:1 5:1 | 4:1 1:3 | -:4 | -:2 1:1 2:1", .6);
        glass.sing("-:4 |" + broadMotif + "-:4 | - | 4:2 6:1 5:1 | 4:1 1:3 | -:4", .34);
        bass.weave("b:8", .42);
        drops.sing("-:4 | -:3.5 5:.5 | -:4 | -:1 1:3 | -:4 | - | -:2.5 6:1.5 | -:4", .32);

        p.section(seven + " | " + one);  // from another cave, somebody else
        recorder.sing("2:2 4:1 5:1 | 4:3 2:1 | -:4 | -:2 4:1 2:1 | 1:2 5:1 4:1 | 2:1 3:3 | 5:2 3:2 | 1:3 -:1", .54);
        harp.weave("b:1.5 2:.5 3:1 4:1 | -:4", .4);
        bass.weave("b:8", .42);
        more.sing("-:4 | -:3 4:1 | -:1 2:3 | -:4 | -:4 | -:3 5:1 | -:4 | -:2 1:2", .32);
        wind.sing("-:12 1:12 -:8", .5);

        p.section(three + " | " + four);  // a light is held up: the hall is full of stars
        harp.weave("b:.5 1 2 3 4 3 2 1 | b:1 3 4:2", .42);
        choir.weave("b23:15 -:1", .4);
        glass.sing("5:2 7:1 5:1 | 3:4 | -:4 | -:2 5:1 3:1 | 4:2 1':1 6:1 | 4:4 | -:4 | -:2 6:1 4:1", .38);
        song.sing("-:4 | - | 3:2 5:1 7:1 | 5:3 -:1 | -:4 | - | 4:2 6:1 1':1 | 6:3 -:1", .56);
        bass.weave("b:8", .42);

        p.section(one + " | " + one);  // it goes out. The call goes on, from wall to wall
        song.sing(broadMotif + "-:4 | -:4 | 5:2 3:2 | 1:3 -:1", .54);
        recorder.sing("-:4 | - |" + broadMotif + "-:4 | -", .42);
        glass.sing("-:4 | - | -:4 | - |" + broadMotif + "-:4 | -", .34);
        choir.weave("b2:15 -:1", .34);
        bass.weave("b:8", .4);
        drops.sing("-:4 | -:3 5:1 | -:4 | -:2.5 1:1.5 | -:4 | -:1 5:3 | -:3 3:1 | -:1.5 5:2.5", .34);
        wind.sing("-:14 1:10 5:8", .5);
    }};
