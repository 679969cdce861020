/*
 * Plays a server and distant clients over a link with delay, jitter and loss, and checks that what
 * a person does on his own screen still counts. Most tests put input and Client calls into the
 * client's world, let pictures pass, and read the result from the server's player or from what the
 * client drew and played. Pictures drives the time and repeats a deed after each picture; Blows
 * counts attacks on top of it. The server's world stays in use, except in blocks that take the
 * client's with a World::Use of their own.
 */
#include "entities/Monster.h"
#include "foundation/UtcTicks.h"
#include "items/drops/Loot.h"
#include "player/PlayerGathering.h"
#include "player/ServerDate.h"
#include "skills/Cast.h"
#include "social/guild/GuildHelper.h"
#include "support/Armed.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "world/gathering/ResourceSpot.h"
#include <gmock/gmock.h>

using namespace testing;

// What a person at home does counts, however far the server is: each test is played at three round trips, with 60
// pictures a second.
namespace {
struct FromAfar : TestWithParam<double>, CharacterWorld {
    FromAfar() : use(world) { PlayFromAfar({.roundTrip = GetParam(), .jitter = 0.015, .loss = 0.01}); }

    std::pair<Player&, Client&> Enter(const std::string& name, Vector2 place) {
        // The method of the base is wrapped to wait until the client has its own character,
        // because the tests take the client's copy at once.
        auto [player, client] = CharacterWorld::Enter(name, place, ClassType::Knight, 60);
        while (!client.Network().Character()) Frames(1);
        Frames(40);
        return {player, client};
    }
    Monster& Make(Vector2 place) {
        Object& made = Templates::Create(world, "Monster/SulkingMushroom", place);
        Monster& monster = *made.Get<Monster>();
        monster.ServerSetup(place, {1, 1'000'000, 0, 0, 0, 0, 0, 1}, false);
        server.Spawn(made);
        return monster;
    }
    static void Walk(Client& client, Vector2 way) { client.world.Of<WalkInput>().joystick = way; }
    void Pictures(double seconds, const std::function<void()>& each) {
        for (int i = 0; i < seconds * 60; ++i) {
            Picture();
            each();
        }
    }
    // The blows that somebody strikes while the game goes on.
    int Blows(
        const Player& by, double seconds, const std::function<void()>& each = [] {}) {
        int blows = 0;
        // A blow sets _nextAttackTime anew, so a change from one picture to the next counts as one
        // blow. The lambda keeps the last value in next, which is why it is mutable.
        Pictures(seconds, [&, next = by._nextAttackTime.Get()]() mutable {
            blows += std::exchange(next, by._nextAttackTime.Get()) != by._nextAttackTime;
            each();
        });
        return blows;
    }

    World::Use use;
};
INSTANTIATE_TEST_SUITE_P(RoundTrips, FromAfar, Values(0.04, 0.12, 0.25),
    [](const auto& each) { return fmt::format("{:.0f}ms", each.param * 1000); });
}

TEST_P(FromAfar, ATapOnTheRunCounts) {
    constexpr int Bags = 100;
    auto [anna, client] = Enter("Anna", {0, 0});
    Player& own = *client.Copy<Player>(anna);
    Walk(client, {1, 0});
    int taken = 0;
    for (int i = 0; i < Bags; ++i) {
        // Eight units ahead of the runner and up to 2 to the side, since i % 5 * 0.5 goes from 0
        // to 2.
        Object& bag = Templates::Create(world, Loot::Template, {std::round(anna.Position().x) + 8, i % 5 * 0.5f});
        bag.Get<Loot>()->Setup({}, {GameItemFactory::CreateCoins(1)});
        server.Spawn(bag);
        const ::Ref<Object> lies = &bag;
        const auto seen = [&] {
            const World::Use its(client.world);
            return own.ClientLootNear(GameConstants::InteractionRange);
        };
        while (seen().empty()) Picture();
        const int64_t before = anna.Coins();
        {
            const World::Use its(client.world);
            own.PickUp();
        }
        // More than two of the longest round trips of 0.25 seconds, so that the answer has time to
        // come before the coins are compared.
        Pictures(0.6, [] {});
        taken += anna.Coins() > before;
        if (lies) lies->Destroy();
        Frames(10);
    }
    EXPECT_GE(taken, Bags - 3);
}

TEST_P(FromAfar, ARushEndsOneUnitBeforeItsTargetAndIsSeenAsARun) {
    auto [anna, client] = Enter("Anna", {0, 0});
    Player& own = *client.Copy<Player>(anna);
    // A reference, so that each later reading gives the place drawn in the newest picture.
    const auto& drawn = own.Get<Figure>()->Look().place;
    std::vector<float> ends, steps;
    for (int i = 0; i < 40; ++i) {
        Arm(anna, Skills::Rush);
        const auto turned = [](int degrees) {
            const float angle = static_cast<float>(degrees) * 0.01745f;
            return Vector2{std::cos(angle), std::sin(angle)};
        };
        // Direction and distance vary with the round: round 3 puts the target at 231 degrees, 2.5
        // + 3 * 0.6 = 4.3 units away.
        const Vector2 place = anna.Position() + turned(i * 77) * (2.5f + static_cast<float>(i % 5) * 0.6f);
        Monster& target = Make(place);
        // The monster is put back after each picture; if it walked, its distance from her at the
        // end would say nothing.
        const auto stays = [&] { target.Owner().SetPosition(place); };
        Pictures(1, stays);
        Walk(client, turned(i * 31));
        Pictures(0.3 + i % 7 * 0.05, stays);
        {
            const World::Use its(client.world);
            own.ClientSetTarget(client.Copy<Monster>(target));
            own.Get<PlayerSkills>()->ClientUseSkill(0);
            // The target is let go at once: the rush has to keep the one it was asked for.
            own.ClientRemoveSelectedTarget();
        }
        // Odd rounds let go of the stick, even ones go on pushing it during the rush.
        if (i % 2) Walk(client, {});
        Vector2 before = drawn;
        float end = 0, step = 0;
        Pictures(1.5, [&] {
            stays();
            // Kept once, at the first picture after which the target is dazzled. If that never
            // happens, end stays 0 and fails the check for 1.
            if (end == 0 && target.ContainsActiveDebuff(DebuffType::Dazzle)) end = Distance(anna.Position(), place);
            step = std::max(step, Distance(std::exchange(before, drawn), drawn));
        });
        ends.push_back(end);
        steps.push_back(step);
        Walk(client, {});
        Pictures(0.5, stays);
        EXPECT_LT(Distance(own.Position(), anna.Position()), 0.02f);
        target.Owner().Destroy();
    }
    EXPECT_THAT(ends, Each(FloatNear(1, 0.05f)));
    // From one picture to the next. A rush goes 0.2 units; who hears of it late, because a datagram was lost, runs
    // after it.
    EXPECT_THAT(steps, Each(Lt(0.6f)));
}

TEST_P(FromAfar, ASwordReachesWhoRunsAway) {
    auto [anna, hers] = Enter("Anna", {0, 0});
    auto [bert, his] = Enter("Bert", {1, 0});
    for (Player* each : {&anna, &bert}) each->_pvpStatus = PvpStatus::On;
    Arm(anna, Skills::Rush);
    Frames(20);
    Player &own = *hers.Copy<Player>(anna), &prey = *hers.Copy<Player>(bert);
    {
        const World::Use its(hers.world);
        own.ClientSetTarget(&prey);
        own.ClientAttack();
    }
    Walk(his, {1, 0});
    const int blows = Blows(anna, 20, [&, &bert = bert, &hers = hers] {
        // She steers by the places on her own screen, where Bert is seen late, and stands once he
        // is within one unit.
        const Vector2 way = prey.Position() - own.Position();
        Walk(hers, way.Length() > 1 ? way : Vector2{});
        // Without this he might die before the 20 seconds are over.
        bert.GetHealth()->ServerReset();
    });
    EXPECT_GE(blows, 9);
    EXPECT_GT(bert.Position().x, 50);
}

TEST_P(FromAfar, LagSlowsNoAttack) {
    auto [anna, client] = Enter("Anna", {0, 0});
    Arm(anna, Skills::Rush);
    Monster& dummy = Make({1, 0});
    Frames(20);
    {
        const World::Use its(client.world);
        Player& own = *client.Copy<Player>(anna);
        own.ClientSetTarget(client.Copy<Monster>(dummy));
        own.ClientAttack();
    }
    constexpr double Long = 60;
    // With a cooldown of 1.5 seconds, 60 seconds hold 40 blows; 0.96 of them is 38.4, so at least
    // 39 would be asked for.
    EXPECT_GE(Blows(anna, Long), 0.96 * Long / anna.CalculateAttackCooldown());
}

TEST_P(FromAfar, EachStrokeAtATreeIsHeardOnce) {
    auto [anna, client] = Enter("Anna", {0, 0});
    anna.ServerLoadProfessions({});
    ResourceSpot& tree = ResourceSpot::Spawn(world, *ResourceSpotKind::Find("TreeI"), {}, {1, 0});
    Frames(20);
    std::vector<double> heard;
    // Declared after heard, so it is destroyed first, before the list that the listener writes to.
    Tracked ears;
    client.world.Of<AudioController>().OnSound.Listen(&ears, [&, &client = client](const AudioController::Clip& clip) {
        if (clip.name == "felling") heard.push_back(client.world.Now());
    });
    {
        const World::Use its(client.world);
        client.Copy<Player>(anna)->Get<PlayerGathering>()->ClientGathering(ProfessionType::Woodcutting);
    }
    // The tree is filled again after each picture, or it might run empty within the 30 seconds.
    Pictures(30, [&] { tree.ServerRefill(); });
    EXPECT_GT(heard.size(), 20u);
    anna.GetHealth()->SetCurrent(0);
    Frames(20);
    const std::size_t before = heard.size();
    Frames(100);
    EXPECT_EQ(heard.size(), before) << "the dead rest";
    // A stroke heard at home and once more when the server's word comes would give two sounds
    // about a round trip apart, which is 0.25 seconds at the longest.
    for (std::size_t i = 1; i < heard.size(); ++i) EXPECT_GT(heard[i] - heard[i - 1], 0.5);
}

// Whoever loses his link at the wrong moment.
TEST_P(FromAfar, ARushWithoutStepsArrivesAndOneThatIsWarpedAwayStrikesNobody) {
    auto [anna, client] = Enter("Anna", {0, 0});
    for (const bool warped : {false, true}) {
        SCOPED_TRACE(warped);
        Arm(anna, Skills::Rush);
        Monster& dummy = Make(anna.Position() + Vector2{6, 0});
        anna.Get<PlayerSkills>()->_equipedSkills.Set(0, {SkillType::Rush});
        const Vector2 to = dummy.Position() - Vector2{1, 0}, away = anna.Position() + Vector2{0, 40};
        Frames(20);
        // From here no datagram gets through, so the server has to finish the rush without the
        // client's steps.
        client.world.Of<LinkTroubles>().loss = 1;
        Skills::Rush.Apply({anna, Skills::Rush, 1, &dummy});
        // One frame lets the rush begin, so that the warp comes in the middle of it.
        server.Frame();
        if (warped) anna.ServerInnerWarp(away);
        for (int i = 0; i < 20; ++i) server.Frame();
        EXPECT_EQ(dummy.ContainsActiveDebuff(DebuffType::Dazzle), !warped);
        EXPECT_LT(Distance(anna.Position(), warped ? away : to), 0.01f);
        client.world.Of<LinkTroubles>().loss = 0;
        Frames(40);
        EXPECT_LT(Distance(client.Copy<Player>(anna)->Position(), anna.Position()), 0.02f);
        dummy.Owner().Destroy();
    }
}

TEST_P(FromAfar, AWrongClockAtHomeKeepsNobodyFromNewContracts) {
    constexpr int64_t Minute = 60 * UtcTicks::PerSecond;
    Client& client = Join();
    Player& anna = Spawn("Anna", {}, &Last());
    anna.Get<ServerDate>()->_start += 180 * Minute;  // as if the client's machine were three hours late
    Frames(40);
    const World::Use its(client.world);
    // The server's time, three hours ahead of the clock at home. What lies 50 minutes back by it
    // leaves about 10 minutes, and 0.6 around 9.5 accepts both 9 and 10. A difference left in the
    // sum would put it off by 180.
    const int64_t now = UtcTicks::Now() + 180 * Minute;
    EXPECT_NEAR(GuildHelper::TicksToNewContracts(now - 50 * Minute) / Minute, 9.5, 0.6);
}
