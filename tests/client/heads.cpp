/*
 * Checks what the client draws over other characters' heads and what a tap on a figure does. The
 * fixture places a Wizard on the square; other players are spawned on the server around it, and
 * their look is read from the client's figures. Both sides count for a mark, as the hero's own pvp
 * choice changes the colour of others.
 */
#include "client/PlayedWorld.h"
#include "client/screens/market/MarketUIController.h"
#include "client/world/Sheets.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"

namespace {

struct Heads : PlayedWorld {
    Heads() : PlayedWorld(Square, ClassType::Wizard) {}
    // Needs the client to have a copy of the player already, so the tests wait for that first.
    const Being& Over(const Player& player) { return client.Copy<Player>(player)->Get<Figure>()->Look(); }
    // Static, because the constructor hands it to the base before the fixture's own members exist.
    static constexpr Vector2 Square{130.5f, 112.8f};
};

}  // namespace

TEST_F(Heads, WhoCanBeChallengedIsMarked) {
    Player &duellist = Spawn("Ada", Square + Vector2{1, 0}, nullptr, ClassType::Ranger),
           &peaceful = Spawn("Ben", Square - Vector2{1, 0});
    duellist._pvpStatus = PvpStatus::On;
    ASSERT_TRUE(player.Until(
        [&] { return client.Copy<Player>(duellist) && client.Copy<Player>(peaceful) && player.Item("pvp"); }));
    ASSERT_TRUE(player.Until([&] { return !Over(duellist).sign.empty(); }));
    EXPECT_EQ(Over(duellist).badge, "icons/classes:Ranger");
    EXPECT_EQ(Over(duellist).color, Color{}) << "she is no danger to those who don't fight";
    EXPECT_EQ(Over(peaceful).sign, "");
    player.Tap("pvp");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return Over(duellist).color == CustomColor::Orange; }));
    EXPECT_EQ(Over(peaceful).color, Color{});
    duellist._pvpStatus = PvpStatus::Pk;
    duellist.IncreaseMurderPoints();
    EXPECT_TRUE(player.Until([&] { return Over(duellist).color == CustomColor::Red && Over(duellist).sign.empty(); }));

    if (!qEnvironmentVariableIsSet("PICTURES")) return;
    const char* names[] = {
        "Ada", "Bertrandolin", "Cleo", "Dagobert", "Eowina", "Fenn", "Gerlinde", "Hob", "Isambard", "Jorunn"};
    for (int i = 0; i < 30; ++i) {
        // The letter keeps names unique, as the ten names are used three times. For i = 13 this
        // gives Dagobertb at column 91 % 30 = 1 and row 2, an offset of -5.6 and -1.4. As 7 and 30
        // share no factor, the columns don't repeat.
        Player& one = Spawn(names[i % 10] + std::string(1, static_cast<char>('a' + i / 10)),
            Square + Vector2{float(i * 7 % 30) * 0.4f - 6, float(i / 5) * 1.3f - 4}, nullptr, ClassType(i % 4), 20);
        one._skin = CharacterSkinType(i % 10);
        if (i % 3 == 0) one._pvpStatus = PvpStatus::On;
        if (i % 4 == 0) one.GetHealth()->SetCurrent(one.MaxHp() / 2);
    }
    player.Picture("crowd", 60);
}

TEST_F(Heads, ThoseWhoServeAnswer) {
    // Moves the client's hero one unit below the named being before tapping it, so that distance
    // is no obstacle. If nobody has that name, the previous message is returned.
    const auto tap = [&](const std::string& name) {
        const World::Use use(client.world);
        for (const auto& being : client.world.Of<WorldView>().beings)
            if (being->name == name) {
                client.Copy<Player>(*character)->Owner().SetPosition(being->place + Vector2{0, -1});
                client.world.Of<WorldView>().onTap({being->place, {being}});
            }
        return client.world.Of<GameMessageUIController>().last.text;
    };
    ASSERT_TRUE(player.Until([&] { return player.Item("pvp"); }));
    tap("Perla");
    EXPECT_TRUE(player.Until([&] { return window.screens.Get<MarketUIController>().IsOpen(); }));
    EXPECT_EQ(tap("Gatekeeper Aldous"),
        "Only its owners may enter now. Sieges: Thursday and Sunday, 22:00 UTC, through the portal beside me");
    EXPECT_FALSE(client.world.Of<UIController>().loading);
    player.Picture("gatekeeper");
}

TEST_F(Heads, AFriendBesideAPortalIsMeantWhenHeIsHit) {
    Player& ada = Spawn("Ada", Square + Vector2{2, 0});
    ASSERT_TRUE(player.Until([&] { return client.Copy<Player>(ada) && player.Item("pvp"); }));
    int entered = 0;
    // Its picture begins a little beside the finger, and it stands before her.
    const double edge = FindFrame("gates:DimensionPortal").second->box.left();
    const std::shared_ptr<Being> portal =
        client.world.Of<WorldView>().Add({.look = "gates:DimensionPortal", .serve = [&] { ++entered; }});
    // Taking off the picture's left edge puts that edge 2.1 from the square, just right of Ada at
    // 2. With an edge of -1 the portal's place would be 3.1. Jump moves its track there at once.
    portal->place = Square + Vector2{2.1f - static_cast<float>(edge), -0.1f};
    portal->track.Jump(portal->place);
    player.TouchFigure([&] { return client.Copy<Player>(ada)->Position(); });
    EXPECT_TRUE(player.Until([&] { return client.Copy<Player>(*character)->Target() == client.Copy<Player>(ada); }));
    EXPECT_EQ(entered, 0);
}
