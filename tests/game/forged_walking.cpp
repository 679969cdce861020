#include "engine/net/PredictedMove.h"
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
    void Wish(uint32_t tick, MoveData wish, uint8_t copies) {
        std::vector<uint8_t> bytes;
        Writer to(bytes);
        to.Raw(uint32_t{0});
        to.Raw(tick);
        to.Raw(copies);
        for (int i = 0; i < copies; ++i) Encode(to, wish);
        rogue->Send(Delivery::Unreliable, bytes);
    }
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
    const float most = thief->GetMovementSpeed() * TickLength * (Turns + Late);
    uint32_t tick = 400;
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        Frames(12);  // until it stands
        const Vector2 before = thief->Position();
        for (int i = 0; i < Turns; ++i, ++tick) {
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

TEST_F(ForgedWalking, NoCallClaimsAPlaceOrMovesAnother) {
    Player& anna = Enter("Anna", {0, 3}).first;
    Frames(3);
    Call(*thief, Player::CallNumber::TargetRpcObjectWarped, Vector2{50, 50});
    Call(anna, Player::CallNumber::TargetRpcObjectWarped, Vector2{50, 50});
    Call(anna, Player::CallNumber::CmdUseWarp, WarpMapType::Frigidia);
    Call(*thief, Player::CallNumber::CmdSetMovementSpeed, 50.0f);
    const float speed = thief->GetMovementSpeed();
    Frames(3);
    EXPECT_EQ(thief->Position(), Vector2{});
    EXPECT_EQ(anna.Position(), (Vector2{0, 3}));
    EXPECT_EQ(thief->GetMovementSpeed(), speed);
}
