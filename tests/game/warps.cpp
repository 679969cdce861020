/*
 * Checks two ways to travel by command, the paid warp and the way home for the dead, by asking
 * through Anna's client and reading her position on the server. Refused requests come first and
 * must leave the coins alone, so that the first success shows the exact price.
 */
#include "support/Characters.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

struct Warps : testing::Test, CharacterWorld {
    Warps() : use(world) { world.Of<Maps>().Open(world); }
    World::Use use;
};

TEST_F(Warps, CostCoinsAndALevelAndAreNotForTheHuntedOrTheDead) {
    const WarpMapInfo to = MapHelper::GetWarpMapInfo(WarpMapType::Frigidia);
    auto [anna, client] = Enter("Anna", {60, 130}, ClassType::Knight, to.warpMinLevel);
    const auto asks = [&, &anna = anna, &client = client](WarpMapType warp = WarpMapType::Frigidia) {
        // Back to the start each time, since after a warp that succeeded the next answer would be
        // true by itself.
        anna.Owner().SetPosition({60, 130});
        Frames(2);
        client.Copy<Player>(anna)->CmdUseWarp(warp);
        Frames(3);
        return anna.Position() == to.position;
    };
    anna._coins = to.warpCost - 1;
    EXPECT_FALSE(asks());
    anna._coins = to.warpCost + 5;
    anna.GetEntityLevel()->ServerSetLevel(to.warpMinLevel - 1);
    EXPECT_FALSE(asks());
    anna.GetEntityLevel()->ServerSetLevel(to.warpMinLevel);
    EXPECT_FALSE(asks(static_cast<WarpMapType>(250)));
    anna._pvpStatus = PvpStatus::On;
    EXPECT_FALSE(asks());
    anna._pvpStatus = PvpStatus::Off;
    anna.GetHealth()->SetCurrent(0);
    EXPECT_FALSE(asks());
    anna.GetHealth()->ServerReset();
    EXPECT_EQ(anna.Coins(), to.warpCost + 5);
    EXPECT_TRUE(asks());
    EXPECT_EQ(anna.Coins(), 5);
    EXPECT_EQ(anna.MapType(), to.mapType);
    // The 5 coins left do not pay for another warp; as VIP she then travels without paying.
    EXPECT_FALSE(asks());
    anna._vipEndDate = INT64_MAX;
    EXPECT_TRUE(asks());
    EXPECT_EQ(anna.Coins(), 5);
}

TEST_F(Warps, HomeIsForTheDeadAloneAndAFewSecondsLateForTheHunted) {
    constexpr Vector2 Field{60, 130};
    auto [anna, client] = Enter("Anna", Field);
    const auto asks = [&, &anna = anna, &client = client] {
        client.Copy<Player>(anna)->CmdRespawnMainTown();
        Frames(3);
        return anna.Position() != Field;
    };
    anna.GetHealth()->SetCurrent(1);
    EXPECT_FALSE(asks());
    anna._pvpStatus = PvpStatus::On;
    // Takes her last point of health while PvP is on. Dead, she is still refused at once, and let
    // go after 100 more frames.
    anna.ServerDoDamage(nullptr, {}, 1);
    EXPECT_FALSE(asks());
    Frames(5 * 20);
    EXPECT_TRUE(asks());
    EXPECT_EQ(anna.Hp(), anna.MaxHp());
}
