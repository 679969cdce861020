/*
 * Kills a game server after each life, for 20 to 200 lives, until over 100 saves were seen; an
 * empty text means that life passed.
 */
#include "support/CrashGame.h"
#include <gmock/gmock.h>

// bench/run crash does it 200 times.
TEST(Crash, NothingIsLostOrDoubledWhenTheServerIsKilled) {
    CrashGame game(std::random_device{}());
    for (int life = 0; life < 20 || (game.Saves() <= 100 && life < 200); ++life)
        ASSERT_EQ(game.LiveAndDie(150), "") << "life " << life;
    EXPECT_GT(game.Saves(), 100);
}
