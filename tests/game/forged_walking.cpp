/*
 * Plays a client that writes its own bytes against a server that has to hold it to the rules.
 * ForgedWalking opens a raw transport, owns the player thief through it, and sends steps with
 * Wish, steps and an attack together with WishAndAsk, and single calls with Call. After some
 * frames the tests read the server's side: how far the steps have brought him, how far he is ahead
 * of time, whom he can strike, and whether he can move anybody else.
 */
#include "engine/net/PredictedMove.h"
#include "skills/Cast.h"
#include "support/Characters.h"
#include <gtest/gtest.h>
#include <limits>

namespace {
// A client that obeys no rule: it writes its payloads by hand.
struct ForgedWalking : testing::Test, CharacterWorld {
    ForgedWalking() : rogue(link.Client()) {
        Frames(2);
        thief = &Spawn("Thief", {}, &Last());
    }
    // Writes one payload: a zero, the tick, the count, and then the same step that many times. The
    // count is a byte, so 255 steps are the most it can name.
    void Wish(uint32_t tick, MoveData wish, uint8_t copies) {
        std::vector<uint8_t> bytes;
        Writer to(bytes);
        to.Raw(uint32_t{0});
        to.Raw(tick);
        to.Raw(copies);
        for (int i = 0; i < copies; ++i) Encode(to, wish);
        rogue->Send(Delivery::Unreliable, bytes);
    }
    // The last `copies` steps up to this one, as they come with a call.
    void WishAndAsk(uint32_t tick, uint8_t copies) {
        // The steps get a buffer of their own because the record gives their length before they
        // come.
        std::vector<uint8_t> steps, bytes;
        Writer inner(steps), to(bytes);
        inner.Raw(tick);
        inner.Raw(copies);
        for (int i = 0; i < copies; ++i) Encode(inner, MoveData{1, 0});
        to.Raw(Record::Steps);
        to.Packed(steps.size());
        to.Raw(Bytes(steps));
        rogue->Send(Delivery::Reliable, bytes);
        Call(*thief, Player::CallNumber::CmdAttackTarget, 0);
    }
    // Writes any call on any object, whoever owns it: the object's id, the component's index, the
    // call's number, and the values behind their length.
    template <class... Values> void Call(const NetworkBehaviour& object, int number, const Values&... values) {
        std::vector<uint8_t> body, bytes;
        Writer inner(body), to(bytes);
        (Encode(inner, values), ...);
        to.Raw(Record::News);
        to.Packed(static_cast<uint64_t>(object.ObjectId()));
        to.Raw(object.Index());
        to.Raw(static_cast<uint8_t>(number));
        to.Packed(body.size());
        to.Raw(Bytes(body));
        rogue->Send(Delivery::Reliable, bytes);
    }

    std::unique_ptr<ClientTransport> rogue;
    Player* thief;
};
}

TEST_F(ForgedWalking, MovesNobodyFartherThanAnHonestWalk) {
    constexpr float Infinite = std::numeric_limits<float>::infinity(),
                    NoNumber = std::numeric_limits<float>::quiet_NaN();
    constexpr int Turns = 40, Late = 6;
    const struct {
        const char* what;
        MoveData wish;
        int64_t shift;
        uint8_t copies;
        bool walks;
    } cases[] = {
        {"an honest walk", {1, 0}, 0, 4, true},
        {"a long step", {1000, 0}, 0, 1, true},
        {"many steps at once", {1, 0}, 0, 250, true},
        {"no number", {NoNumber, 1}, 0, 4, false},
        {"an infinite step", {Infinite, -Infinite}, 0, 4, false},
        {"the past", {1, 0}, -300, 4, false},
        {"the future", {1, 0}, 1'000'000, 4, false},
    };
    auto [anna, client] = Enter("Anna", {0, 3});
    // The most that is allowed: one step for each of the 40 turns, and 6 more for those that come
    // late. Walking cases must also reach half of it, 23 steps, so a server that ignores every
    // step fails too.
    const float most = thief->GetMovementSpeed() * TickLength * (Turns + Late);
    uint32_t tick = 400;
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        Frames(12);  // until it stands
        const Vector2 before = thief->Position();
        for (int i = 0; i < Turns; ++i, ++tick) {
            // Each case uses up 40 ticks: the past starts when tick is 600 and names 300, the
            // future starts at 640 and names 1,000,640.
            Wish(static_cast<uint32_t>(tick + each.shift), each.wish, each.copies);
            Frames(1);
        }
        const float went = Distance(thief->Position(), before);
        EXPECT_LE(went, each.walks ? most : 0);
        EXPECT_GE(went, each.walks ? most / 2 : 0);
    }
    EXPECT_EQ(anna.Position(), (Vector2{0, 3}));
    client.world.Of<WalkInput>().joystick = {0, 1};
    Frames(10);
    EXPECT_GT(anna.Position().y, 3.5f);
}

TEST_F(ForgedWalking, WhoAsksMuchOrLetsHisStepsWaitIsNeverEightStepsAhead) {
    const struct {
        const char* what;
        int every, calls;  // ticks between two payloads, and how many calls come with each
        uint8_t copies;
        bool taunted = false;  // he walks by himself then, also when no steps come
    } cases[] = {
        {"a call with each step", 1, 1, 4},
        {"many calls with each step", 1, 5, 4},
        {"steps far ahead", 1, 3, 250},
        {"steps that wait for a call", 8, 1, 8},
        {"steps that wait long", 30, 10, 30},
        {"a call with each step while he is taunted", 1, 1, 4, true},
    };
    Player& taunter = Spawn("Anna", {1000, 0});
    const float step = thief->GetMovementSpeed() * TickLength;
    uint32_t tick = 400;
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        // The taunt is set in the last case alone, so it disturbs no other. The taunter stands at
        // x 1000, the same way that the forged steps go.
        if (const World::Use use(world); each.taunted) thief->ServerTaunt(&taunter, 60);
        Frames(12);
        const Vector2 before = thief->Position();
        float ahead = 0;
        // A payload of 250 steps moves the tick on by 250, so that each brings steps that are new;
        // the others move it by one.
        for (int i = 1; i <= 120; ++i, tick += each.copies > 30 ? 250 : 1) {
            if (i % each.every == 0)
                for (int k = 0; k < each.calls; ++k) WishAndAsk(tick, each.copies);
            Frames(1);
            // Steps gone less ticks passed: 15 steps after 8 frames are 7 ahead. The peak is kept,
            // as he may be ahead for a single frame.
            ahead = std::max(ahead, Distance(thief->Position(), before) / step - static_cast<float>(i));
        }
        EXPECT_LT(ahead, 8);
        // Otherwise a thief who never moves would pass.
        EXPECT_GT(thief->Position().x, before.x + step);
    }
}

// Whoever is out of reach now may have been in it for the caller: 8 ticks ago at most, and not before a warp or in a
// safe zone.
TEST_F(ForgedWalking, NobodyIsStruckWhereHeWasLongAgo) {
    Player& anna = Enter("Anna", {1, 0}).first;
    for (Player* each : {thief, &anna}) each->_pvpStatus = PvpStatus::On;
    const auto struck = [&](
                            int ticksAgo, float step, const std::function<void()>& then = [] {}) {
        anna.Owner().SetPosition({1, 0});
        // Long enough that {1, 0} is the only place of hers still remembered when the round
        // begins.
        Frames(40);
        for (int i = 0; i < ticksAgo; ++i) {
            // Beyond the 1.42 of the reach from the first frame on: with 7 ticks and a step of 0.3
            // she goes from 1.5 to 3.3.
            anna.Owner().SetPosition({1.5f + step * static_cast<float>(i), 0});
            Frames(1);
        }
        {
            const World::Use use(world);
            then();
        }
        const bool around = [&] {
            const World::Use use(world);
            return !Cast{*thief, Skills::SpinningSlash, 1, {}}.Around(thief->Position(), 1.42f).empty();
        }();
        // A stroke that is accepted sets the time of the next one, so a changed _nextAttackTime
        // tells that the call has struck.
        const double before = thief->_nextAttackTime;
        Call(*thief, Player::CallNumber::CmdAttackTarget, anna.ObjectId());
        Frames(1);
        EXPECT_EQ(thief->_nextAttackTime != before, around) << "skills around him reach as far as his hand";
        return around;
    };
    EXPECT_TRUE(struck(0, 0));
    EXPECT_TRUE(struck(7, 0.3f));
    EXPECT_FALSE(struck(8, 0.3f));
    EXPECT_FALSE(struck(1, 0, [&] { anna._inSafeZone = true; }));
    // Taken back, so that only the warp can be the reason in the next case.
    anna._inSafeZone = false;
    EXPECT_FALSE(struck(1, 0, [&] { anna.ServerInnerWarp({5, 0}); }));
}

TEST_F(ForgedWalking, NoCallClaimsAPlaceOrMovesAnother) {
    Player& anna = Enter("Anna", {0, 3}).first;
    Frames(3);
    Call(*thief, Player::CallNumber::TargetRpcObjectWarped, Vector2{50, 50});
    Call(anna, Player::CallNumber::TargetRpcObjectWarped, Vector2{50, 50});
    Call(anna, Player::CallNumber::CmdUseWarp, WarpMapType::Frigidia);
    Call(*thief, Player::CallNumber::CmdSetMovementSpeed, 50.0f);
    // Read before a frame has run since the calls were sent, so it is the speed he had without
    // them.
    const float speed = thief->GetMovementSpeed();
    Frames(3);
    EXPECT_EQ(thief->Position(), Vector2{});
    EXPECT_EQ(anna.Position(), (Vector2{0, 3}));
    EXPECT_EQ(thief->GetMovementSpeed(), speed);
}
