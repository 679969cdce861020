/*
 * Thirty requests in a row for the top players must fill the character's list once, while the
 * answer with the own placement still arrives.
 */
#include "LobbyWorld.h"
#include "player/Player.h"
#include <gtest/gtest.h>

// Each answer costs a slow query for the character's own rank.
TEST(TopLists, AreReadOnceHoweverOftenACharacterAsks) {
    LobbyWorld game(ServerCreatePlayer);
    game.Ready();
    LobbyWorld::Player& ann = game.Enter("Ann_1");
    ann.Send(CharacterSelectMessage{"Ann_1"});
    ASSERT_TRUE(game.Until([&] { return ann.client.Network().Character() != nullptr; }));
    Player& player = *game.world.Find<Player>();
    Tracked ears;
    int read = 0;
    // One character plays, so one reading adds one entry, and the additions count the readings.
    player._topLevels.OnChange.Listen(
        &ears, [&](const auto& change) { read += change.operation == SyncOperation::Add; });
    for (int i = 0; i < 30; ++i) ann.client.Copy<Player>(player)->CmdLoadTopPlayers();
    ASSERT_TRUE(game.Until([&] { return player._topPlacement == 1; }));
    MySqlDataContext::Instance().Finish();
    game.Frames(3);
    EXPECT_EQ(read, 1);
}
