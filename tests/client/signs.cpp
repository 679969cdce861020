/*
 * Checks whose words are shown over people and signposts when there is not room for all. The tests
 * place characters on the server, wait until the client's view has them, and read from each Being
 * how its words fare: named is 1 when they are fully shown and 0 when they are gone, brief tells
 * of a shortened board, and aside how far they were pushed from their owner. As this settles over
 * time, the states are awaited with Until.
 */
#include "client/InTown.h"
#include "social/party/PlayerParty.h"
#include "view/Figure.h"
#include "view/WorldView.h"
#include "world/maps/MapHelper.h"

namespace {

struct Signs : PlayedWorld {
    explicit Signs(Vector2 place = MapHelper::SpawnPoint) : PlayedWorld(place) {}
    WorldView& view = client.world.Of<WorldView>();
    // The person of that name, or the signpost with these words that is nearest to the square.
    const Being& Find(std::string_view words) const {
        // Whoever does not match counts as infinitely far, so the smallest distance belongs to a
        // match. Several signposts may bear the same words, and then the one nearest to the spawn
        // point is taken.
        return **std::ranges::min_element(view.beings, {}, [&](const auto& each) {
            const bool says = each->name == words || std::ranges::count(each->lines, words, &SignLine::words);
            return says ? Distance(each->place, MapHelper::SpawnPoint) : INFINITY;
        });
    }
    bool AllNamed(std::initializer_list<const char*> names) const {
        // Exactly 1 is asked for, so words that are still fading in or out do not count yet.
        return std::ranges::all_of(names, [&](const char* name) { return Find(name).named == 1; });
    }
    // The list of members is complete before anybody gets it, so all of them hold the same party.
    void Together(std::initializer_list<Player*> all) {
        GameParty party{1, 1, {}};
        for (const Player* each : all) party.members.push_back({each->Nickname(), each->ObjectId()});
        const World::Use use(world);
        for (const Player* each : all) PlayerParty::Of(*each).ServerSetParty(party);
    }
    // Words far from their owner would be taken for somebody else's.
    void ExpectNoneAside() const {
        // Only words that can be seen are measured, even faintly. Those with named at 0 may lie
        // anywhere.
        for (const auto& each : view.beings)
            if (each->named > 0) EXPECT_LE(each->aside.Length(), 0.51f) << each->name;
    }
};

struct BeforeTheGuildMaster : Signs {
    // One unit below the master's centre, so the hero stands in front of him.
    BeforeTheGuildMaster() : Signs(InTown::Person("GuildMasterNpc").centre + Vector2{0, -1}) {}
};

}  // namespace

TEST_F(Signs, ANewHeroReadsWhoServesAndWhereTheRoadsLead) {
    ASSERT_TRUE(player.Until([&] {
        return AllNamed({"Maerwyn", "Brannoch", "Contract keeper Ysolt", "Master-at-arms Corvin",
            "← Millers' Meadow, level 1", "↓ Orchard, level 1-2"});
    }));
    const Being& post = Find("← Millers' Meadow, level 1");
    EXPECT_NE(post.lines[0].color, post.lines[1].color) << "what is for higher levels is red";
    ExpectNoneAside();
    player.Picture("first-screen", 200);
}

TEST_F(Signs, WhoStandsBeforeASignpostReadsItAndFromAfarNamesComeFirst) {
    const Being& post = Find("↓ Orchard, level 1-2");
    // Below, beside and above the post, each nearer than the two units that are awaited next.
    for (const Vector2 off : {Vector2{0, -1}, Vector2{0.8f, 0}, Vector2{0, 1.5f}}) {
        character->Owner().SetPosition(post.place + off);
        // The client must have the new place first. Otherwise the words shown for the place before
        // would pass for an answer.
        ASSERT_TRUE(player.Until([&] { return view.own && Distance(view.own->place, post.place) < 2; }));
        EXPECT_TRUE(player.Until([&] { return post.named == 1; })) << off.x << ", " << off.y;
    }
    Player& other = Spawn("Ada", post.place + Vector2{0, 0.5f});
    // The reader is now six units off while Ada stands right at the post, so the two sets of words
    // want the same room and hers must win.
    character->Owner().SetPosition(post.place + Vector2{6, 0});
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(other) && AllNamed({"Ada"}); }));
    EXPECT_TRUE(player.Until([&] { return post.named == 0; }));
    // With Ada three units below there is room for both, and the post has to come back without her
    // name being lost.
    other.Owner().SetPosition(post.place - Vector2{0, 3});
    EXPECT_TRUE(player.Until([&] { return post.named == 1 && AllNamed({"Ada"}); }));
    ExpectNoneAside();
}

TEST_F(Signs, TenOnTheSquareHaveTheirNamesAndThePartyFirst) {
    const char* names[] = {"Ada", "Bertrandolin", "Cleo", "Dagobert", "Eowina", "Fenn", "Gerlinde", "Hob", "Isambard"};
    std::vector<Player*> all;
    // Three rows of three around the square: i = 4 gives 1 * 2.2 - 2.4 = -0.2 across and 1 * 1.4 -
    // 1.9 = -0.5 up. With the player's own character that makes ten.
    for (int i = 0; i < 9; ++i)
        all.push_back(
            &Spawn(names[i], MapHelper::SpawnPoint + Vector2{float(i % 3) * 2.2f - 2.4f, float(i / 3) * 1.4f - 1.9f},
                nullptr, ClassType(i % 4), 20));
    // Two on one spot: there is only room for the name of one.
    Player &stranger = Spawn("Wanderer", MapHelper::SpawnPoint + Vector2{7, 0}),
           &friendly = Spawn("Companion", MapHelper::SpawnPoint + Vector2{7, 0.05f});
    // Of the two on one spot only the companion is in the party, so his is the name that has to
    // stay.
    Together({character, &friendly});
    // The stranger's copy is awaited as well. Without it the companion would have no rival for the
    // room.
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(stranger) && AllNamed({"Maerwyn", "Companion"}); }));
    const auto shown = [&] {
        return std::ranges::count_if(names, [&](const char* name) { return Find(name).named == 1; });
    };
    // One of the nine may go without a name in such a crowd.
    EXPECT_TRUE(player.Until([&] { return shown() >= 8; })) << shown();
    ExpectNoneAside();
    player.Picture("ten-on-the-square", 200);
}

TEST_F(BeforeTheGuildMaster, ThreeHeroesHaveTheirNamesAndHisBoardGetsShorterBeforeItGoes) {
    const Being& master = Find("Guild master Roderic");
    ASSERT_TRUE(player.Until([&] { return AllNamed({"Maerwyn", "Guild master Roderic"}); }));
    // As long as only the hero is near, the board has all its lines.
    EXPECT_FALSE(master.brief);
    const Vector2 before = character->Position();
    Spawn("Ada", before + Vector2{-1.2f, 0});
    Spawn("Ben", before + Vector2{1.2f, 0.1f});
    EXPECT_TRUE(player.Until([&] { return view.beings.size() > 2 && AllNamed({"Maerwyn", "Ada", "Ben"}); }));
    // Two neighbours beside the hero take nothing from the master yet.
    EXPECT_EQ(master.named, 1);
    ExpectNoneAside();
    player.Picture("before-the-guild-master", 200);
    // Their names leave room for one line.
    Spawn("Cleo", master.place + Vector2{-1.7f, 0.3f});
    Spawn("Dan", master.place + Vector2{1.7f, 0.3f});
    // With two more at his sides the board has to give up lines and not vanish: it is brief, yet
    // still fully shown.
    EXPECT_TRUE(player.Until([&] { return master.brief && AllNamed({"Cleo", "Dan", "Guild master Roderic"}); }));
    player.Picture("behind-the-guild-master", 60);
}
