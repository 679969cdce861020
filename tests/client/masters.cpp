/*
 * Drives the administration panel by taps and typing, and checks on the server what comes of it.
 * The fixture connects a database and sets the rates that the panel shows first. The test grants
 * the permission on the server, then changes rates and speed and creates coins and equipment,
 * waiting each time for the result to come back.
 */
#include "client/PlayedWorld.h"
#include "client/screens/UIAdminPanel.h"
#include "support/TestDatabase.h"
#include "world/Rates.h"

namespace {
struct AtThePanel : PlayedWorld {
    AtThePanel() : PlayedWorld({130, 115}) {
        const World::Use use(world);
        MySqlDataContext::Initialize(database.settings);
        // The first rate is for experience and the second for drops.
        world.Of<Rates>().TakeUp(1.7f, 1);
    }
    TestDatabase database;
};
}

TEST_F(AtThePanel, GameMastersSteerTheServerAndMakeThings) {
    player.Tap("menu");
    ASSERT_TRUE(player.Until([&] { return player.Item("Options"); }));
    EXPECT_FALSE(player.Item("Administration"));
    player.Key(Qt::Key_Escape);
    // Without the permission the menu had no such entry, so the menu is closed and opened again
    // after the change.
    character->_permission = PermissionType::Admin;
    player.Tap("menu");
    player.Tap("Administration");
    auto& panel = window.screens.Get<UIAdminPanel>();
    ASSERT_TRUE(player.Until([&] { return panel.xpRate == "1.7"; }));

    // Saved as it is shown, it stays; a typed one reaches the server and comes back; a senseless one makes way.
    player.Tap("save experience");
    // Typing adds to what a field holds, so the field is emptied between the tap that focuses it
    // and the typing.
    const auto type = [&](const char* field, const char* text) {
        player.Tap(field);
        player.Item(field)->setProperty("text", "");
        player.Type(text);
    };
    type("drop rate", "2.5");
    player.Tap("save drops");
    ASSERT_TRUE(player.Until([&] { return panel.dropRate == "2.5"; }));
    // Saving the shown text "1.7" must give back exactly the same float.
    EXPECT_EQ(world.Of<Rates>().StoredExperience(), 1.7f);
    EXPECT_EQ(world.Of<Rates>().Drop(), 2.5f);
    // One is a number but negative, the other is no number; both have to give way to the last
    // valid rate.
    for (const char* senseless : {"-2", "many"}) {
        type("drop rate", senseless);
        player.Tap("save drops");
        ASSERT_TRUE(player.Until([&] { return player.Item("drop rate")->property("text") == "2.5"; }));
    }

    type("speed", "5");
    player.Tap("set speed");
    // Reads the speed under the world that the player belongs to, so it serves the server's
    // character and the client's copy alike.
    const auto speed = [](const Player& whose) {
        const World::Use use(whose.GetWorld());
        return whose.GetMovementSpeed();
    };
    ASSERT_TRUE(player.Until([&] { return speed(*character) >= 5; }));
    EXPECT_EQ(speed(*client.Copy<Player>(*character)), speed(*character));

    const auto choose = [&](const char* list, const char* text) {
        player.Tap(list);
        player.Tap(QString("choice ") + text);
    };
    choose("kind", "Coins");
    type("amount", "99");
    choose("kind", "LegendaryBox");
    EXPECT_EQ(panel.amount, "1");  // 99 coins are not 99 boxes
    choose("kind", "Coins");
    type("amount", "12000");
    player.Tap("add");
    ASSERT_TRUE(player.Until([&] { return character->Coins() == 12000 && panel.amount == "1"; }));
    choose("kind", "Equipment");
    choose("second choice", "ClassSigil");
    type("amount", "7");
    player.Tap("add");
    ASSERT_TRUE(player.Until([&] { return !character->InventoryItems().empty(); }));
    // For equipment, the number typed as the amount becomes the level.
    EXPECT_EQ(character->InventoryItems().back().level, 7);
    player.Picture("administration");
}
