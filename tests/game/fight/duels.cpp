/*
 * Plays duels between two characters over the whole path: a command leaves a client's copy of its
 * player, the server decides, and the other client shows the outcome. The fixture puts both in the
 * town, where a duel can be agreed on or called off; Go takes them to the meadow, where blows
 * count once the protection after leaving has run out. The tests build on this order and on the
 * health that earlier steps left behind.
 */
#include "support/Characters.h"
#include "view/Figure.h"
#include "world/maps/Maps.h"
#include <gtest/gtest.h>

// Two players with their clients, in the town and on a meadow.
struct Duels : testing::Test, CharacterWorld {
    Duels() : use(world) {
        // The maps must be open before the players join, on the server here and for each client in
        // Join.
        world.Of<Maps>().Open(world);
        std::tie(anna, annas) = Join("Anna", Town);
        std::tie(ben, bens) = Join("Ben", Town + Vector2{1, 0});
        Frames(3);
    }
    std::pair<Player*, Client*> Join(const std::string& name, Vector2 place) {
        auto [player, client] = Enter(name, place, ClassType::Knight, 60);
        client.world.Of<Maps>().Open(client.world);
        return {&player, &client};
    }
    // Ben stays one step beside Anna, within reach, and a few frames let the server notice the new
    // surroundings.
    void Go(Vector2 place) {
        anna->Owner().SetPosition(place);
        ben->Owner().SetPosition(place + Vector2{1, 0});
        Frames(4);
    }
    // Attacks until Ben has lost health or the ticks are over. It does not heal him first: if he
    // is already wounded, it returns true without a single attack.
    bool Hurts(int ticks = 600) {
        for (int tick = 0; tick < ticks && ben->Hp() == ben->MaxHp(); ++tick) {
            annas->Copy<Player>(*anna)->CmdAttackTarget(ben->ObjectId());
            Frames(1);
        }
        return ben->Hp() < ben->MaxHp();
    }
    // Anna as Ben's client draws her. The colour depends on who is looking, so her own client
    // would not do.
    const Being& Anna() { return bens->Copy<Player>(*anna)->Get<Figure>()->Look(); }
    static constexpr Vector2 Town{130.5f, 112.8f}, Meadow{60, 130};
    World::Use use;
    Player *anna = nullptr, *ben = nullptr;
    Client *annas = nullptr, *bens = nullptr;
};

TEST_F(Duels, AreFoughtByThoseWhoAgreedAndOutsideOfTheTown) {
    ASSERT_TRUE(anna->InSafeSonze() && ben->InSafeSonze());
    annas->Copy<Player>(*anna)->CmdSetPvpOn();
    Frames(3);
    EXPECT_EQ(Anna().sign, "marks:Pvp");
    // The sign shows that she is willing, but the colour changes only when Ben has agreed as well.
    EXPECT_EQ(Anna().color, Color{});
    bens->Copy<Player>(*ben)->CmdSetPvpOn();
    Frames(3);
    EXPECT_EQ(Anna().color, CustomColor::Orange);
    EXPECT_FALSE(Hurts()) << "the town is safe";
    Go(Meadow);
    EXPECT_NE(std::ranges::find(Anna().auras, "effects:ProtectiveBubble"), Anna().auras.end());
    annas->Copy<Player>(*anna)->CmdSetPvpOff();
    Frames(3);
    EXPECT_TRUE(anna->IsPvpStatusOn()) << "only the town gives peace";
    EXPECT_FALSE(Hurts(100)) << "a bubble protects him";
    // With the frames spent since Go this makes about 300, after which the bubble is gone.
    Frames(200);
    // Now the attacker is the one in the safe zone, while the victim stands in the open.
    anna->_inSafeZone = true;
    EXPECT_FALSE(Hurts(60)) << "nor out of the town";
    anna->_inSafeZone = false;
    EXPECT_TRUE(Hurts());
    Go(Town);
    bens->Copy<Player>(*ben)->CmdSetPvpOff();
    Frames(3);
    EXPECT_TRUE(ben->IsPvpStatusOff());
}

TEST_F(Duels, EndWithTheirWoundsInTheTown) {
    Go(Meadow);
    ben->ServerAddDamageDot(anna, DebuffType::Poison, 100, 60);
    Frames(40);
    ASSERT_LT(ben->Hp(), ben->MaxHp());
    Go(Town);
    // Read after the frames of Go, so poison that worked on the way does not count against the
    // town.
    const int left = ben->Hp();
    Frames(60);
    EXPECT_GE(ben->Hp(), left);
    EXPECT_FALSE(ben->GetBuffs()->HasDot(DebuffType::Poison));
}

TEST_F(Duels, AreNoMurder) {
    annas->Copy<Player>(*anna)->CmdSetPvpOn();
    Frames(3);
    Go(Meadow);
    Frames(310);
    bens->Copy<Player>(*ben)->CmdSetPvpOn();  // heard only in the town
    EXPECT_FALSE(Hurts()) << "he did not agree";
    // Asks through Anna's client and reports whether the server made her a murderer.
    const auto murder = [&] {
        annas->Copy<Player>(*anna)->CmdPlayerKillAction(ben->ObjectId());
        Frames(3);
        return anna->IsPk();
    };
    // The protection includes this very level.
    ben->GetEntityLevel()->ServerSetLevel(GameConstants::PlayerKillProtectionLevel);
    EXPECT_FALSE(murder()) << "a beginner";
    ben->GetEntityLevel()->ServerSetLevel(60);
    anna->GetHealth()->SetCurrent(0);
    EXPECT_FALSE(murder()) << "a dead hand";
    anna->GetHealth()->ServerReset();
    EXPECT_TRUE(annas->Copy<Player>(*anna)->CanPlayerKillAction(annas->Copy<Player>(*ben)));
    EXPECT_TRUE(murder());
    EXPECT_EQ(Anna().color, CustomColor::Red);
    EXPECT_TRUE(Hurts());
    ben->GetEntityLevel()->ServerSetLevel(GameConstants::PlayerKillProtectionLevel);
    // Hurts needs a Ben at full health, and the level comes first because it may change what full
    // means.
    ben->GetHealth()->ServerReset();
    EXPECT_FALSE(Hurts(100)) << "a beginner is safe from murderers, too";
    Go(Town);
    annas->Copy<Player>(*anna)->CmdSetPvpOff();
    Frames(3);
    EXPECT_TRUE(anna->IsPk()) << "no way out of murder";
}
