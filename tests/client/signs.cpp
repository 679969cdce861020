#include "client/PlayedWorld.h"
#include "view/WorldView.h"
#include "world/maps/MapHelper.h"

struct Signs : PlayedWorld {
    Signs() : PlayedWorld(MapHelper::SpawnPoint) {}
    WorldView& view = client.world.Of<WorldView>();
    // The person of that name, or the signpost with these words that is nearest to the square.
    const Being& Find(std::string_view words) const {
        return **std::ranges::min_element(view.beings, {}, [&](const auto& each) {
            const bool says = each->name == words || std::ranges::count(each->lines, words, &SignLine::words);
            return says ? Distance(each->place, MapHelper::SpawnPoint) : INFINITY;
        });
    }
};

TEST_F(Signs, WhoServesHasANameOnThePhonesFirstScreen) {
    ASSERT_TRUE(player.Until([&] { return Find("Perla").aside.Length() > 0.5f; })) << "she stands below the small map";
    for (const char* name : {"Brannoch", "Contract keeper Ysolt", "Master-at-arms Corvin", "Perla"})
        ASSERT_TRUE(player.Until([&] { return Find(name).name == name && Find(name).named == 1; })) << name;
}

TEST_F(Signs, TheirWordsMoveAsideForTheHeroAndNamesGiveWayToThem) {
    ASSERT_TRUE(player.Until([&] { return view.own && view.own->named == 1; }));
    const Being& post = Find("← Millers' Meadow, level 1");
    ASSERT_GT(post.lines.size(), 1u);
    EXPECT_NE(post.lines[0].color, post.lines[1].color) << "what is for higher levels is red";
    character->Owner().SetPosition(post.place + Vector2{0.8f, 0});
    EXPECT_TRUE(player.Until([&] { return view.own->named == 0; })) << "his name would stand on the words";
    EXPECT_EQ(post.named, 1);
    character->Owner().SetPosition(post.place + Vector2{0, 2});
    EXPECT_TRUE(player.Until([&] { return post.aside.Length() > 1; })) << "he stands where they stood";
    EXPECT_EQ(post.named, 1);
}
