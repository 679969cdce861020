// Noon has no shadow. The road is a rhythm, and the rest is heat.
#include "pieces.h"

const Score canyon{
    {.mode = desert, .beats = 4, .tempo = 88, .breath = .02, .space = {1.7, 1, 5500}}, [](Piece& p) {
        Player& recorder = p.player("recorder", ::recorder, {.octave = 5, .level = -4, .place = -.2, .far = .35});
        Player& reed = p.player("flute", ::flute, {.octave = 4, .level = -2, .place = .2, .far = .5});
        Player& lute = p.player("lute", ::lute, {.octave = 4, .level = -5, .place = -.4, .far = .2});
        Player& song = p.player("second lute", ::lute, {.octave = 5, .level = -3, .place = .4, .far = .25});
        Player& cellos = p.player("cellos", ::cellos, {.octave = 4, .level = -7, .place = .3, .far = .4});
        Player& strings = p.player("strings", ::strings, {.octave = 4, .level = -13, .place = 0, .far = .5});
        Player& bass = p.player("theorbo", theorbo, {.octave = 4, .level = -4, .place = 0, .far = .15});
        Player& drum = p.player("frame drum", frameDrum, {.octave = 2, .level = -5, .place = .1, .far = .2});
        Player& wind = p.player("wind", ::wind, {.octave = 5, .level = -15, .place = 0, .far = .4});

        const std::string verse = "1:3 4/1:1 | 2:1 1:3 | 2 | 1 | 7 | 2 |", open = "7 | 2:1 1:3", close = "2 | 1";
        const std::string theme =
            broadMotif + "4:1 6:.5 5:.5 4:2 | 5:.5 4:.5 3:3 | 7:1.5 1':.5 2':2 | 1':.5 7:.5 6:1 4:2 |";
        const std::string on = "4:1.5 3:.5 2:1 4:1 | 2:1 5:2 -:1", home = "6:.5 5:.5 4:1 3:.5 2:1.5 | 1:3 -:1";
        // Hoofs.
        const std::string walk = "1:.5 5:1 5:.5 1:1 5:1", halt = "1:.5 5:1 5:.5 1:1 5:.5 5:.5 | 1:1 5:1 1:2";
        const std::string sway = "b:1 3:.5 2 4 3 2:1 | b:1 3:.5 2 4:2";

        p.section("1 | 2 | 1 | 2:1 1:3");  // the bells of a caravan, or the air itself
        drum.loop(walk, .4);
        lute.weave("b:1 3:.5 2 4:2 | b:1 2:3", .42);
        wind.sing("1:10 5:6", .45);

        p.section(verse + open);  // the driver sings so that the animals keep awake
        recorder.sing(theme + on, .54);
        lute.weave(sway, .42);
        drum.loop(walk, .36);
        bass.weave("b:3 b:1", .42);

        p.section(verse + close);  // the lute has heard it better
        song.sing(
            "1:1 1:.5 3:.5 5:1 4:1 | 2:.5 1:.25 2:.25 3:3 | 4:.5 5:.5 6:.5 5:.5 4:2 | 5:.25 6:.25 5:.25 4:.25 3:3 |"
            "7:1 7:.5 1':.5 2':2 | 1':.5 7:.5 6:.5 5:.5 4:2 |" +
                home,
            .62);
        cellos.sing("-:4 | -:1 1:3 | 2:2 4:2 | 3:3 -:1 | 4:3 2:1 | 4:4 | 2:2 6,:2 | 1:3 -:1", .46);
        drum.loop(halt, .36);
        bass.weave("b:1.5 b:.5 b:2", .44);

        p.section("4 | 1 | 4 | 1 | 7 | 2 | 7 | 1");  // at the well: news for water
        recorder.sing(
            "1':.75 2':.25 1':1 7:.5 6:.5 4:1 | 5:3 -:1 | -:4 | - | 2':1 1':.5 7:.5 4:2 "
            "| 6:.75 7:.25 6:1 4:2 | -:4 | -",
            .54);
        song.sing("-:4 | - | 4:.5 5 6 5 4:2 | 3:.5 4 3 2 1:2 | -:4 | - | 4:.5 3 2:1 4:.5 3 2:1 | 3:1 1:2 -:1", .6);
        lute.weave("b:.5 2 3 2 b:1 4:1 | b:.5 2 3 2 4:2", .42);
        bass.weave("b:4", .42);
        strings.hold(.34, "23");

        p.section("1 | 2 | 1 | 2 | 7 | 2 | 7 | 1");  // a lake, with trees. It is not there
        reed.sing("1:2 5:2 | 4:4 | 3:1 5:3 | 4:2 2:2 | 4:3 2:1 | 4:1 6:3 | 4:1 2:3 | 1:3 -:1", .54);
        strings.hold(.36, "124");
        lute.weave("-:2 4:1 3:1 | -:4", .34);
        wind.sing("1:16 5:16", .5);

        p.section(verse + close);  // evening: the camp, and everybody knows the song
        recorder.sing(theme + home, .56);
        cellos.sing("1:3 1:1 | 2:1 1:3 | 2:4 | 3:2 1:2 | 4:2 2:2 | 4:4 | 2:2 6,:2 | 1:3 -:1", .48);
        lute.weave("b:.5 2 3 4 3 2 3 2 | b:1 2:.5 3 4:1 3", .44);
        song.sing("-:4 | -:2 3:.5 2 1:1 | -:4 | -:2 5:.5 4 3:1 | -:4 | -:2 6:.5 5 4:1 | -:4 | -:1 5:.5 4 3:1 1:1", .5);
        drum.loop("1:.5 5 5 5 1:1 5:.5 5 | 1:.5 5:1 5:.5 1:1 5:1", .38);
        bass.weave("b:1.5 b:.5 b:2", .46);

        p.section("1:3 4/1:1 | 2:1 1:3 | 1 | 2:1 1:3");  // the fire sinks; the road is still there
        song.sing(broadMotif + "-:4 | -", .48);
        lute.weave("b:1 3:.5 2 4:2 | b:4", .38);
        drum.loop("1:1.5 5:.5 1:2", .3);
        wind.sing("-:4 1:12", .5);
    }};
