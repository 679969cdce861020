// Flags, polished shoes, and a dance in which nobody may smile first.
#include "pieces.h"

const Score castle{
    {.mode = mixolydian, .beats = 4, .tempo = 84, .breath = .01, .space = {2.4, 1, 5000}}, [](Piece& p) {
        Player& recorder = p.player("recorder", ::recorder, {.octave = 5, .level = -5, .place = .25, .far = .35});
        Player& second = p.player("second recorder", ::recorder, {.octave = 5, .level = -8, .place = -.3, .far = .35});
        Player& flute = p.player("flute", ::flute, {.octave = 5, .level = -5, .place = .1, .far = .5});
        Player& lute = p.player("lute", ::lute, {.octave = 4, .level = -4, .place = -.45, .far = .25});
        Player& harp = p.player("harp", ::harp, {.octave = 4, .level = -6, .place = .45, .far = .35});
        Player& cellos = p.player("cellos", ::cellos, {.octave = 4, .level = -6, .place = .3, .far = .35});
        Player& strings = p.player("strings", ::strings, {.octave = 4, .level = -11, .place = 0, .far = .45});
        Player& bass = p.player("theorbo", theorbo, {.octave = 4, .level = -4, .place = 0, .far = .15});
        Player& drum = p.player("frame drum", frameDrum, {.octave = 2, .level = -6, .place = -.1, .far = .3});
        Player& bell = p.player("deep bell", deepBell, {.octave = 4, .level = -10, .place = .4, .far = .6});

        const std::string verse = "1:3 4/1:1 | 7:1 1:3 | 4 | 7:2 1:2 | 6 | 4 |", open = "7 | 5", close = "7 | 1";
        const std::string theme =
            broadMotif + "4:1.5 4:.5 6:1 1':1 | 7:1 4:1 5:2 | 1':1.5 1':.5 3':1 1':1 | 6:1.5 6:.5 1':1 6:1 |";
        const std::string below =
            "5,:2 1:1 1:1 | 7,:1 1:3 | 1:1.5 1:.5 4:1 4:1 | 4:1 2:1 3:2 | 6:1.5 6:.5 1':1 6:1 | 4:1.5 4:.5 6:1 4:1 |";
        const std::string bow = "4:1.5 4:.5 2:1 4:1 | 5:3 -:1", home = "7:1.5 7:.5 4:1 2:1 | 1:2 1:1 -:1";
        const std::string pavane = "1:2 5:1 5:1", proud = "1:2 5:1 5:1 | 1:1.5 5:.5 5:.5 5:.5 5:1";

        p.section("1 | 4/1 | 7 | 1");  // the guard is changed
        drum.loop(proud, .46);
        lute.weave("b24:2 3:1 4 | b24:2 34:2", .44);

        p.section(verse + open);  // the court enters, by rank
        recorder.sing(theme + bow, .54);
        lute.weave("b:1 3 24:1 3 | b:1 24:1 3:2", .42);
        drum.loop(pavane, .36);
        bass.weave("b:2 b:2", .42);

        p.section(verse + close);  // and again, in pairs
        recorder.sing(theme + home, .56);
        second.sing(below + "2:1.5 2:.5 2:1 7,:1 | 5,:2 5,:1 -:1", .5);
        harp.weave("b:1 2:.5 3 4:1 3 | b:1 2 34:2", .42);
        drum.loop(proud, .36);
        bass.weave("b:2 b:1 b", .44);

        p.section("4 | 1 | 7 | 4 | 4 | 1 | 2 | 5");  // the fool asks; the marshal answers
        lute.sing(
            "6:.5 5 4:1 6:1 1':1 | 5:1 3:2 -:1 | -:4 | - | 6:.5 7 1':1 6:1 4:1 | 5:.5 4 3:1 1:1 -:1 | -:4 | -", .64);
        second.sing("-:4 | - | 4:1.5 5:.5 4:1 2:1 | 4:2 6:1 -:1 | -:4 | - | 2:1 4:1 6:1 4:1 | 5:3 -:1", .58);
        harp.weave("b:2 24:1 3 | b:2 24:2", .38);
        bass.weave("b:2 b:2", .4);
        strings.weave("-:8 | 23:7 -:1", .36);

        // On the wall at night the armour is taken off.
        p.section("6 | 4 | 1/3 | 7 | 6 | 4 | 7 | 5s:2 5:2");
        cellos.sing("3:4 | 1:3 6,:1 | 5:2 3:2 | 4:2 2:2 | 3:3 1:1 | 6,:2 1:2 | 2:2 4:2 | 2:3 -:1", .54);
        flute.sing("-:4 | -:2 1':1 6:1 | -:4 | -:2 7:1 4:1 | -:4 | -:2 1':1 6:1 | 4:4 | 5:3 -:1", .44);
        harp.weave("b:1 2 3 4 | b:1 3 2:2", .38);
        strings.hold(.34, "24");

        p.section(verse + close);  // the feast: all flags, all shoes
        flute.sing(
            "1:1.5 3:.5 5:1 4:1 | 2:.5 1:.25 2:.25 3:2 5:1 | 4:1.5 5:.5 6:1 1':1 | 7:.5 1':.25 7:.25 4:1 5:2 |"
            "1':1 6:.5 1':.5 3':1 1':1 | 6:1 5:.5 6:.5 1':1 6:1 |" +
                home,
            .54);
        recorder.sing(below + "2:1.5 2:.5 2:1 7,:1 | 5,:2 5,:1 -:1", .52);
        cellos.sing("1:3 6,:1 | 5,:1 5,:3 | 6,:2 1:2 | 2:2 1:2 | 3:2 1:2 | 1:2 6,:2 | 2:2 7,:2 | 1:3 -:1", .5);
        lute.weave("b24:1 3:.5 2 34:1 2 | b24:1 3 34:2", .46);
        strings.hold(.36, "23");
        drum.loop("1:1 5:.5 5 1:1 5:1 | 1:1.5 5:.5 5:.5 5 5:1", .4);
        bass.weave("b:1 b b b", .46);

        p.section("1:3 4/1:1 | 7:1 1:3 | 7 | 1");  // the gate closes, exactly on time
        bell.sing(broadMotif, .42);
        drum.loop(proud, .32);
        lute.weave("b24:2 34:2 | b234:4", .4);
    }};
