/*
 * Requests, allowances and recovery codes are tested with answers and times that the tests hand in
 * themselves, so nothing here waits for a clock. For the requests, Waiter stops inside its handler
 * until the test gives an answer, and its lists show what had begun and what was done by then. The
 * other two tests pass the time as a plain number along with each call that depends on it.
 */
#include "lobby/Allowances.h"
#include "lobby/LobbyRequests.h"
#include "lobby/RecoveryCodes.h"
#include "support/SmallWorld.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
struct Order {
    int32_t number = 0;
};
BOOST_DESCRIBE_STRUCT(Order, (), (number))

class Waiter : public Component {
public:
    void Awake() override { Get<LobbyRequests>()->Handle(*this, &Waiter::Take, false); }
    Routine Take(::Ref<Connection>, Order order) {
        begun.push_back(order.number);
        // The coroutine holds a copy of its own, since a later request can make the vector move
        // its elements while this one waits.
        const Later<bool> answer = answers.emplace_back();
        co_await answer;
        done.push_back(order.number);
    }
    std::vector<int> begun, done;
    std::vector<Later<bool>> answers;
};
}

TEST(LobbyRequests, RunOneAfterAnotherForEachConnection) {
    SmallWorld small;
    const World::Use use(small.world);
    Waiter* waiter = nullptr;
    small.world.Create("lobby", [&](Object& object) {
        object.Add<LobbyRequests>();
        waiter = &object.Add<Waiter>();
    });
    auto& first = small.Join();
    auto& second = small.Join();
    for (int number : {1, 2, 3}) first.Network().Send(Order{number});
    second.Network().Send(Order{11});
    second.Network().Send(Order{11});  // a player who has waited for too long asks again
    small.Frames(3);
    EXPECT_THAT(waiter->begun, UnorderedElementsAre(1, 11));

    // Either connection may come first, so the place of request 1 in begun picks its answer; both
    // lists grow together.
    waiter->answers[waiter->begun[0] == 1 ? 0 : 1].Give(true);
    small.Frames(2);
    EXPECT_THAT(waiter->done, ElementsAre(1));
    EXPECT_EQ(waiter->begun.back(), 2);

    waiter->answers[waiter->begun[0] == 1 ? 1 : 0].Give(true);
    small.Frames(3);
    EXPECT_THAT(waiter->done, ElementsAre(1, 11));
    EXPECT_THAT(waiter->begun, SizeIs(3)) << "what still ran is not done a second time";

    // A cut link: what runs runs to its end, what waits is forgotten.
    first.Network().Stop();
    small.Frames(3);
    waiter->answers.back().Give(true);
    small.Frames(3);
    EXPECT_THAT(waiter->done, ElementsAre(1, 11, 2));
    EXPECT_THAT(waiter->begun, SizeIs(3));
}

TEST(Allowances, FillUpAgainForEachByHimself) {
    Allowances guesses(20, 15);
    const std::string one = Household("2001:db8::1");
    // One customer.
    for (int i = 0; i < 20; ++i)
        EXPECT_TRUE(guesses.TryTake(Household("2001:db8:0:" + std::to_string(i) + "::7"), 100));
    // The twenty differ in the fourth group only and use up one allowance, which 2001:db8::1
    // shares; another third group is another household.
    EXPECT_FALSE(guesses.Has(one, 100));
    EXPECT_TRUE(guesses.Has(Household("2001:db8:1::1"), 100) && guesses.Has(Household("203.0.113.7"), 100));
    // One has come back by 116, and only one: after it nothing is left.
    EXPECT_TRUE(guesses.TryTake(one, 116));
    EXPECT_FALSE(guesses.Has(one, 116));
    EXPECT_EQ(Mailbox("Ann.Smith+one@Example.org"), Mailbox("ann.smith+two@example.org"));
    EXPECT_NE(Mailbox("ann@example.org"), Mailbox("ann@example.com"));
}

TEST(RecoveryCodes, AreWornOutByTimeAndByGuesses) {
    RecoveryCodes codes;
    EXPECT_TRUE(codes.MayMail(1, 5000));
    codes.Mailed(1, 5000);
    EXPECT_FALSE(codes.MayMail(1, 5059));
    EXPECT_TRUE(codes.MayMail(1, 5060));
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(codes.Try(1, 5100));
    EXPECT_FALSE(codes.Try(1, 5100));
    codes.Mailed(1, 5200);
    // A new mail brings new guesses, and its code still counts at exactly 1800 after the mailing.
    EXPECT_TRUE(codes.Try(1, 5200 + 1800));
    EXPECT_FALSE(codes.Try(1, 5200 + 1801));
    EXPECT_TRUE(codes.Try(2, 1800));  // from before the start
    EXPECT_FALSE(codes.Try(2, 1801));

    int warnings = 0;
    // A thousand wrong guesses spread over as many numbers warn once, while a single number warns
    // at its 200th.
    for (int i = 0; i < 1000; ++i) warnings += codes.CountWrong(90'000 + i);
    EXPECT_EQ(warnings, 1);
    for (int i = 0; i < 199; ++i) EXPECT_FALSE(codes.CountWrong(200'000));
    EXPECT_TRUE(codes.CountWrong(200'000));
}
