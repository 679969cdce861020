#include "client/Taps.h"
#include "client/Window.h"
#include "client/screens/hud/BarsController.h"
#include "client/screens/hud/HudReadouts.h"
#include "client/screens/hud/MenuUIButtons.h"
#include "client/screens/hud/UIDeadPanel.h"
#include "support/Characters.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

// A character in Loren, its client's window, and a server that goes one tick with each frame.
struct Hud : testing::Test, CharacterWorld {
    Hud() {
        world.Of<Maps>().Open(world);
        window.onFrame = [this](float) { Frames(1); };
        client.world.Of<Maps>().Open(client.world);
        character = &Spawn("Maerwyn", {130.5f, 120.8f}, &Last());
    }
    SmallWorld::Client& client = Join();
    Player* character = nullptr;
    Window window{client.world, {1600, 720}};
    Taps player{window};
};

TEST_F(Hud, ShowsWhoOneIsAndWhere) {
    auto& bars = window.screens.Get<BarsController>();
    ASSERT_TRUE(player.Until([&] { return player.Item("health") && bars.health > 0; }));
    EXPECT_EQ(bars.health, character->Hp());
    EXPECT_EQ(bars.mostHealth, character->MaxHp());
    EXPECT_EQ(bars.level, 1);
    EXPECT_EQ(bars.portrait, "portraits:female_1_head");
    EXPECT_EQ(window.screens.Get<HudReadouts>().coordinates, "130/120");
    player.Picture("hud");
}

TEST_F(Hud, TheDeadChooseTheirWayBack) {
    auto& panel = window.screens.Get<UIDeadPanel>();
    ASSERT_TRUE(player.Until([&] { return player.Item("health"); }));
    {
        const World::Use use(world);
        character->GetHealth()->SetCurrent(0);
        character->ServerOnDeath(nullptr);
    }
    ASSERT_TRUE(player.Until([&] { return panel.dead; }));
    player.Picture("dead");
    player.Tap("respawn");
    EXPECT_TRUE(player.Until([&] { return !panel.dead; }));
    EXPECT_FALSE(character->IsDead());
}

TEST_F(Hud, PvpIsAskedForFirst) {
    auto& buttons = window.screens.Get<MenuUIButtons>();
    ASSERT_TRUE(player.Until([&] { return buttons.pvpShown; })) << "the town is safe";
    player.Tap("pvp");
    player.Picture("question");
    player.Tap("yes");
    ASSERT_TRUE(player.Until([&] { return buttons.isPvpOn; }));
    player.Tap("pvp");
    EXPECT_TRUE(player.Until([&] { return !buttons.isPvpOn; }));
}
