#include "entities/MonsterKinds.h"
#include "entities/MonsterMissiles.h"
#include "entities/MonsterWithBehaviour.h"
#include "support/Characters.h"
#include "view/Figure.h"
#include <gtest/gtest.h>

struct Bosses : testing::Test, CharacterWorld {
    Bosses() : use(world) {}
    Monster& Make(const std::string& kind) {
        Object& made = Templates::Create(world, "Monster/" + kind);
        Monster& boss = *made.Get<Monster>();
        boss.ServerSetup({10, 10}, {5, 1000, 10, 20, 100000, 0, 0, 1}, false);
        server.Spawn(made);
        Frames(3);
        return boss;
    }
    template <class Condition> bool Within(float seconds, Condition holds) {
        for (float passed = 0; passed < seconds && !holds(); passed += TickLength) Frames(1);
        return holds();
    }
    World::Use use;
};

TEST_F(Bosses, AnnounceEachAttackAndHitWhoStays) {
    auto [anna, client] = Enter("Anna", {12, 10}, ClassType::Knight, 200);
    for (const MonsterKind& kind : MonsterKinds::All())
        for (std::size_t i = 0; i < kind._behaviours.size(); ++i) {
            const MonsterBehaviour& attack = *kind._behaviours[i];
            SCOPED_TRACE(kind._name + ": " + attack.behaviourMame);
            Monster& boss = Make(kind.asset);
            client.world.Of<WorldView>().markers.clear(), client.world.Of<WorldView>().effects.clear();
            anna.GetHealth()->ServerReset();
            attack.use(boss, attack, static_cast<uint8_t>(i));
            Frames(3);
            const bool storm = attack.maxProjectiles > 0 && attack.range == 0;        // it is slow enough to be seen
            EXPECT_EQ(client.world.Of<WorldView>().markers.empty(), storm);
            EXPECT_EQ(anna.Hp(), anna.MaxHp());
            EXPECT_TRUE(Within(attack.castingTime + 6, [&] { return anna.Hp() < anna.MaxHp(); }));
            EXPECT_EQ(client.world.Of<WorldView>().effects.empty(), storm);
            if (storm) EXPECT_TRUE(client.world.Find<NetworkTornadoProjectile>());
            boss.Owner().Destroy();
            Frames(400);                                // what it left is over
        }
}

TEST_F(Bosses, StandStillWhileTheyCastAndAStunEndsIt) {
    auto [anna, client] = Enter("Anna", {12, 10}, ClassType::Knight, 200);
    Monster& boss = Make("MillpondGoose");
    boss.ServerSetTarget(&anna);
    const Being& seen = client.Copy<Monster>(boss)->Get<Figure>()->Look();
    ASSERT_TRUE(Within(60, [&] { return !seen.casting.empty(); })) << "one attack in ten is a special one";
    EXPECT_GT(seen.castLeft, 0.5f);
    const Vector2 place = boss.Position();
    anna.Owner().SetPosition({18, 10});
    Frames(10);
    EXPECT_EQ(boss.Position(), place);
    boss.ServerAddDebuff(DebuffType::Dazzle, 0, 0.5f);
    EXPECT_TRUE(Within(1, [&] { return seen.casting.empty(); }));
    EXPECT_TRUE(Within(3, [&] { return !(boss.Position() == place); })) << "it goes on afterwards";
}

TEST_F(Bosses, CallForHelpFourTimes) {
    auto [anna, client] = Enter("Anna", {12, 10}, ClassType::Knight, 200);
    Monster& boss = Make("OldBramble");
    const auto monsters = [&] {
        return std::ranges::count_if(world.Objects(), [](const auto& each) { return each && !each->IsDestroyed() && each->template Get<Monster>(); });
    };
    boss.ServerDoDamage(&anna, FloatingValueType::Normal, 100);
    EXPECT_EQ(monsters(), 1);
    for (int stage = 1; stage <= 6; ++stage) {
        boss.ServerDoDamage(&anna, FloatingValueType::Normal, stage == 1 ? 850 : 1);
        EXPECT_EQ(monsters(), 1 + 3 * std::min(stage, 4)) << "one stage with each blow";
    }
}
