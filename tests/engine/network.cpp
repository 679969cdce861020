/*
 * Plays a server and its clients in one process, tick by tick, and compares the server's objects
 * with the clients' copies. Spawn builds a Figure with a Body, which notes what its hooks and
 * calls tell it, and a Walker, which moves by prediction; Frames lets the news travel, and Copy
 * finds the counterpart in a client's world. Changes on the server are made while a World::Use of
 * its world is alive. Some tests run only one side's frames to make the two drift apart.
 */
#include "engine/net/PredictedMove.h"
#include "support/SmallWorld.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
struct Greeting {
    std::string text;
};
BOOST_DESCRIBE_STRUCT(Greeting, (), (text))

class Body : public NetworkBehaviour {
public:
    // Called on a client's copy, it runs on the server, and only if the caller owns the object.
    void CmdAdd(FromOwner, int by) { number += by; }
    void CmdPoke(FromAnyone from) { poked = from.from->ClientId(); }
    void CmdFail(FromOwner) { throw std::runtime_error("ends this handler alone"); }
    void TargetWhisper(ToOwner, const std::string& text) { heard.push_back(text); }
    // Adds the number as the client knows it at that moment, which shows whether calls and changes
    // keep their order.
    void RpcShout(ToAll, const std::string& text) { heard.push_back(text + std::to_string(number)); }
    CALLS(Body, NetworkBehaviour, CmdAdd, CmdPoke, CmdFail, TargetWhisper, RpcShout)

    void OnNumber(int old, int now, bool) { heard.push_back(std::to_string(old) + ">" + std::to_string(now)); }
    void OnStartClient() override { heard.push_back("start"); }
    // Notes only the end of a batch of changes. marks is declared after items, so its size here
    // tells whether the rest of the update was already in place when the hook ran.
    void OnItems(const SyncChange<int, std::string>& change) {
        if (change.operation == SyncOperation::Complete)
            heard.push_back("items " + std::to_string(items.size()) + " marks " + std::to_string(marks.size()));
    }

    SyncValue<int, &Body::OnNumber> number{this};
    SyncValue<std::string> secret{this, SeenBy::Owner};
    SyncDictionary<int, std::string, &Body::OnItems> items{this, SeenBy::Owner};
    SyncList<int> marks{this};
    SyncValue<int> watchers{this};
    SyncValue<uint8_t> pulse{this, SeenBy::AllSoon};
    Body() { Network().pulse = &pulse; }
    // Changes a synchronised value while the set of observers is itself changing;
    // AValueMayChangeWithItsObservers depends on it.
    void OnObserversChanged() override { watchers = static_cast<int>(Network().Observers().size()); }
    std::vector<std::string> heard;
    uint32_t poked = 0;
};

class Walker : public PredictedMove {
public:
    MoveData BuildMoveData() override { return wish; }
    // Moves 3 units a second whatever the length of the wish. Client and server must get the same
    // result from the same inputs, so it uses nothing but the input, the position and the time
    // given.
    void Simulate(const MoveData& input, float seconds) override {
        Vector2 to = Position() + input.Direction().Normalized() * (3 * seconds);
        // Stops only those who come from the left: a step from 4.9 to 5.05 ends at 5.
        if (Position().x <= 5 && to.x > 5) to.x = 5;  // a wall
        Owner().SetPosition(to);
    }
    MoveData wish;
};

class Network : public Test, public SmallWorld {
protected:
    static void SetUpTestSuite() {
        // Once for the whole suite; Spawn creates its objects by this name.
        Templates::Register("Figure", [](Object& object) {
            object.Add<Body>();
            object.Add<Walker>();
        });
    }
    Body& Spawn(Vector2 place, Connection* owner = nullptr) {
        const World::Use use(world);
        Object& object = Templates::Create(world, "Figure");
        object.SetPosition(place);
        // Set before server.Spawn, so these values are part of what a client gets when the object
        // appears, ahead of OnStartClient.
        object.Get<Body>()->secret = "mine";
        object.Get<Body>()->items.Set(1, "sword");
        server.Spawn(object, owner);
        return *object.Get<Body>();
    }
};
}

TEST_F(Network, ClientsSeeValuesTheOwnerMoreAndLateComersAll) {
    Client& first = Join();
    Body& body = Spawn({}, &Last());
    Frames(2);
    Body& own = *first.Copy<Body>(body);
    // number still has its default, so its hook has nothing to tell.
    EXPECT_THAT(own.heard, ElementsAre("items 1 marks 0", "start"));
    EXPECT_EQ(own.secret.Get(), "mine");
    {
        const World::Use use(world);
        // Two assignments in one tick reach the client as one change, 0>8. In marks, 4 and 5 are
        // added and the first is removed, which leaves 5.
        body.number = 7;
        body.number = 8;
        body.items.Set(2, "bow");
        body.marks.Add(4);
        body.marks.Add(5);
        body.marks.RemoveAt(0);
    }
    own.heard.clear();
    Frames(2);
    EXPECT_THAT(own.heard, ElementsAre("0>8", "items 2 marks 1"));
    EXPECT_THAT(own.marks.All(), ElementsAre(5));

    // Joins after all the changes and must get the present state, but without what only the owner
    // may see: secret and items stay empty.
    Client& second = Join();
    Spawn({1, 1}, &Last());
    Frames(2);
    const Body& other = *second.Copy<Body>(body);
    EXPECT_EQ(other.number, 8);
    EXPECT_EQ(other.secret.Get(), "");
    EXPECT_TRUE(other.items.empty());
    EXPECT_FALSE(other.IsOwner());
}

TEST_F(Network, CallsArriveInOrderFromThoseWhoMayMakeThem) {
    Client& first = Join();
    Body& body = Spawn({}, &Last());
    Client& second = Join();
    Spawn({1, 1}, &Last());
    Frames(2);
    Body &own = *first.Copy<Body>(body), &seen = *second.Copy<Body>(body);
    // The exception must not keep the next call from running. The 100 comes from a client that
    // does not own the body and is dropped, so number ends at 5 and not 105.
    own.CmdFail();
    own.CmdAdd(5);
    seen.CmdAdd(100);
    seen.CmdPoke();
    Frames(2);
    EXPECT_EQ(body.number, 5);
    EXPECT_EQ(body.poked, Last().ClientId());
    own.heard.clear();
    seen.heard.clear();
    {
        const World::Use use(world);
        // Each call must find the value it had when the call was made: a change made before it
        // arrives before it, and 6>7, made after "b", follows "b6".
        body.RpcShout(std::string("a"));
        body.number = 6;
        body.RpcShout(std::string("b"));
        body.number = 7;
        body.TargetWhisper(std::string("own"));
        // An explicit target takes the place of the owner, here the connection that joined last.
        body.TargetWhisper(To{&Last()}, std::string("other"));
    }
    Frames(2);
    EXPECT_THAT(own.heard, ElementsAre("a5", "5>6", "b6", "6>7", "own"));
    EXPECT_THAT(seen.heard, ElementsAre("a5", "5>6", "b6", "6>7", "other"));

    {
        const World::Use use(world);
        body.Owner().SetPosition({300, 0});
    }
    // Only the server runs, so it has taken the second client off the observers while that client
    // still holds its copy and can call through it.
    for (int i = 0; i < 8; ++i) server.Frame();
    body.poked = 0;
    seen.CmdPoke();
    Frames(2);
    EXPECT_EQ(body.poked, 0u) << "out of its sight";
}

TEST_F(Network, StrangersAreDisconnectedAndKnownOnesHeard) {
    authenticate = false;
    std::string heard;
    server.RegisterHandler<Greeting>([&](Connection&, const Greeting& greeting) { heard = greeting.text; });
    Client& client = Join();
    // Sent before the client is authenticated: the handler must not run, and the connection ends.
    client.Network().Send(Greeting{"too early"});
    Frames(4);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(client.Network().State(), ClientState::Stopped);
    authenticate = true;
    Client& known = Join();
    known.Network().Send(Greeting{"hello"});
    Frames(2);
    EXPECT_EQ(heard, "hello");
}

TEST_F(Network, AHandlerMayStopItsClient) {
    Client& client = Join();
    std::vector<std::string> heard;
    client.Network().RegisterHandler<Greeting>([&](const Greeting& greeting) {
        heard.push_back(greeting.text);
        client.Network().Stop();
    });
    // Both messages are waiting when the client runs its single frame. The first handler stops it,
    // so the second must not be handled any more.
    for (const char* text : {"go", "too late"}) {
        server.Send(Last(), Greeting{text});
        server.Frame();
    }
    client.Network().Frame(TickLength);
    EXPECT_THAT(heard, ElementsAre("go"));
    EXPECT_EQ(client.Network().State(), ClientState::Stopped);
}

// A client's clock follows the server's, also after one that stood still or went by leaps.
TEST_F(Network, ClocksFollowAServerThatStoodStill) {
    Client& client = Join();
    Spawn({}, &Last());
    const auto ahead = [&] { return client.world.Of<NetworkTime>().time - world.Of<NetworkTime>().time; };
    Frames(20);
    EXPECT_NEAR(ahead(), 0, 0.11);
    // The client runs 60 ticks alone and gets 3 s ahead, a tick being 0.05 s. The 50 common ticks
    // must bring it back to within about two ticks.
    for (int i = 0; i < 60; ++i) client.Network().Frame(TickLength);
    EXPECT_NEAR(ahead(), 3, 0.11);
    Frames(50);
    EXPECT_NEAR(ahead(), 0, 0.11);
}

TEST_F(Network, AValueMayChangeWithItsObservers) {
    Client &one = Join(), &two = Join();
    const auto links = server.Connections();
    Body& own = Spawn({}, links[0]);
    Spawn({1, 0}, links[1]);
    Frames(8);
    // Each client owns a figure close to the other's, so the body has two observers. The count,
    // set in the hook, must reach the one that was there before as well as the newcomer.
    EXPECT_TRUE(one.Copy<Body>(own)->watchers == 2 && two.Copy<Body>(own)->watchers == 2);
}

TEST_F(Network, ObjectsAppearAndGoWithTheDistance) {
    Client& client = Join();
    Body& own = Spawn({}, &Last());
    // Seen from the client's figure at 0, 21 is near enough to appear and 27 is not.
    Body& other = Spawn({21, 0});
    Body& far = Spawn({27, 0});
    Frames(6);
    EXPECT_TRUE(client.Copy<Body>(other));
    EXPECT_FALSE(client.Copy<Body>(far));
    EXPECT_EQ(other.Network().Observers().size(), 1u);
    const auto moveTo = [&](Vector2 place) {
        const World::Use use(world);
        other.Owner().SetPosition(place);
        Frames(8);
    };
    moveTo({25, 0});
    EXPECT_TRUE(client.Copy<Body>(other));  // goes beyond 26 only
    EXPECT_EQ(client.Copy<Body>(other)->Position(), (Vector2{25, 0}));
    moveTo({300, 7});
    EXPECT_FALSE(client.Copy<Body>(other));
    EXPECT_TRUE(other.Network().Observers().empty());
    // Coming back makes a new copy, which must start at the present place and not at the one where
    // the old copy vanished.
    moveTo({3.25f, 0.5f});
    EXPECT_EQ(client.Copy<Body>(other)->Position(), (Vector2{3.25f, 0.5f}));
    // Taken now, because the object is gone by the time the client is asked for it.
    const int id = other.ObjectId();
    {
        const World::Use use(world);
        other.RpcShout(std::string("last words"));
        other.Owner().Destroy();
    }
    Frames(3);
    EXPECT_FALSE(client.Network().Find(id));
    EXPECT_TRUE(client.Copy<Body>(own));
}

// Two who are warped in one tick never lose sight of each other, and the way there is told in a datagram that may come
// late.
TEST_F(Network, WhoIsWarpedTogetherWithOneselfIsSeenWhereHeIs) {
    Client& client = Join();
    Body &own = Spawn({}, &Last()), &other = Spawn({1, 0});
    Frames(8);
    const auto go = [&](Body& who, Vector2 way) {
        const World::Use use(world);
        who.Owner().SetPosition(who.Position() + way);
    };
    for (const Vector2 way : {Vector2{300, 0}, Vector2{-7, 55}, Vector2{-90, -130}}) {
        for (Body* each : {&own, &other}) go(*each, way);
        // Only the tick of the warp gets the long delay: 0.4 s one way, 8 ticks, against one tick
        // for those after it. So news of later steps overtakes news of the warp, and the check
        // waits until i is above 10.
        client.world.Of<LinkTroubles>() = {.roundTrip = 0.8};
        Frames(1);
        client.world.Of<LinkTroubles>() = {.roundTrip = 0.1};
        for (int i = 0; i < 40; ++i) {
            go(other, {0.2f, 0});  // it never rests
            Frames(1);
            if (i > 10) ASSERT_LT(Distance(client.Copy<Body>(other)->Position(), other.Position()), 1) << i;
        }
        // Forty steps of 0.2 have carried it 8 units away. Without this the three rounds would add
        // up to 24 and bring it to the edge of sight.
        go(other, own.Position() - other.Position());
        Frames(10);
    }
}

// Also where objects came and went between, and where an object has more values than one byte names.
TEST_F(Network, InACrowdEachNewsReachesItsObject) {
    struct Ledger : NetworkBehaviour {
        // A SyncValue needs its owner when it is made, which an array cannot pass on; the
        // optionals let the constructor fill them one by one.
        std::array<std::optional<SyncValue<int>>, 140> lines;
        Ledger() {
            for (auto& line : lines) line.emplace(this);
        }
    };
    Templates::Register("Ledger", [](Object& object) { object.Add<Ledger>(); });
    Client& client = Join();
    std::vector<Body*> crowd{&Spawn({}, &Last())};
    for (int i = 0; i < 40; ++i) crowd.push_back(&Spawn({static_cast<float>(i) / 10, 1}));
    Frames(3);
    const World::Use use(world);
    Object& ledger = Templates::Create(world, "Ledger", {1, 2});
    server.Spawn(ledger);
    // The higher index goes first, since erasing 7 would shift 30.
    for (const int gone : {30, 7}) {
        crowd[static_cast<std::size_t>(gone)]->Owner().Destroy();
        crowd.erase(crowd.begin() + gone);
    }
    for (int round = 1; round < 6; ++round) {
        for (std::size_t i = static_cast<std::size_t>(round); i < crowd.size(); i += 5) {
            crowd[i]->number = round;
            // No client owns these figures, so this change has no receiver but sits among others
            // that do.
            crowd[i]->secret = "for nobody here";
        }
        // Some change in nothing else.
        for (std::size_t i = 0; i < crowd.size(); i += 2)
            crowd[i]->pulse = static_cast<uint8_t>(round % 3 * 31 + round % 2);
        *ledger.Get<Ledger>()->lines[static_cast<std::size_t>(round) * 27] = round;
        Frames(1);
        // A newcomer each round, so objects appear between updates of those already known. It is
        // added at the end and leaves the other indices alone.
        crowd.push_back(&Spawn({0, 3}));
    }
    Frames(4);
    for (Body* each : crowd) {
        EXPECT_EQ(client.Copy<Body>(*each)->number.Get(), each->number.Get());
        EXPECT_EQ(client.Copy<Body>(*each)->pulse.Get(), each->pulse.Get());
    }
    for (std::size_t i = 0; i < 140; ++i)
        EXPECT_EQ(client.Copy<Ledger>(*ledger.Get<Ledger>())->lines[i]->Get(),
            i && i % 27 == 0 ? static_cast<int>(i / 27) : 0);
}

// And only of the last value, which always arrives, also where who is near changes meanwhile.
TEST_F(Network, InACrowdTheFarHearLaterOfWhatMayWait) {
    Client& client = Join();
    Body& own = Spawn({}, &Last());
    std::vector<Body*> crowd;
    for (int i = 0; i < 300; ++i) crowd.push_back(&Spawn({static_cast<float>(i) * 0.06f, 1}));
    Frames(60);
    int near = 0, far = 0;
    // The figures stand 0.06 apart, so the first is about 1 unit away and the last about 18.
    client.Copy<Body>(*crowd.front())->pulse.OnChange.Listen(client.Copy<Body>(own), [&](auto...) { ++near; });
    client.Copy<Body>(*crowd.back())->pulse.OnChange.Listen(client.Copy<Body>(own), [&](auto...) { ++far; });
    const auto change = [&](int round, std::size_t every) {
        const World::Use use(world);
        // Touches each figure whose index equals round modulo every. With 1 that is the whole
        // crowd; with 7 a figure has its turn every seventh round. The value differs from round to
        // round, so each one is a real change.
        for (std::size_t i = static_cast<std::size_t>(round) % every; i < crowd.size(); i += every)
            crowd[i]->pulse = static_cast<uint8_t>(round % 63 + 1);
    };
    for (int round = 0; round < 40; ++round) {
        change(round, 1);
        Frames(1);
    }
    // Of 40 changes in 40 ticks the nearest figure's are all heard and the farthest's only about
    // every sixth to eighth.
    EXPECT_EQ(near, 40);
    EXPECT_THAT(far, AllOf(Ge(5), Le(7)));
    for (int round = 0; round < 90; ++round) {
        change(round, 7);
        const World::Use use(world);
        // Walks along the whole crowd while it changes, from 0 to 17.8, so those who were far
        // become near and the other way round. No last value may be lost over that.
        own.Owner().SetPosition({static_cast<float>(round) * 0.2f, 0});
        Frames(1);
    }
    Frames(8);
    for (Body* each : crowd) EXPECT_EQ(client.Copy<Body>(*each)->pulse.Get(), each->pulse.Get());
}

TEST_F(Network, ACharacterCanOutliveItsLink) {
    Join();
    // Both belong to the same connection, but only stays is released in the callback. When the
    // link ends, goes is destroyed with its owner and its Ref becomes empty.
    const ::Ref<Body> stays = &Spawn({}, &Last()), goes = &Spawn({1, 0}, &Last());
    server.OnConnection.Listen(stays.Get(), [&](Connection*, bool came) {
        if (!came) server.RemoveOwnership(stays->Owner());
    });
    clients.front().Network().Stop();
    Frames(4);
    ASSERT_TRUE(stays);
    EXPECT_TRUE(stays->IsSpawned());
    EXPECT_FALSE(stays->OwnerConnection());
    EXPECT_FALSE(goes);
}

TEST_F(Network, WalkAgreesInSpiteOfLagLossAndAWall) {
    Client& client = Join();
    Body& body = Spawn({}, &Last());
    Frames(2);
    // A reference, so that the loss can be switched off below while the delay stays.
    auto& troubles = client.world.Of<LinkTroubles>() = {.roundTrip = 0.2, .jitter = 0.05, .loss = 0.2};
    Walker& own = *client.Copy<Walker>(body);
    std::mt19937 chance(7);
    for (int i = 0; i < 120; ++i) {
        // A new direction every half second. x is -0.8, 0.2 or 1.2, on average to the right, so
        // the walk is driven against the wall at 5.
        own.wish = {static_cast<float>(chance() % 3) - 0.8f, static_cast<float>(chance() % 3) - 1.0f};
        Frames(10);
    }
    own.wish = {};
    Frames(20);
    // With nothing lost any more the last corrections arrive, and the two positions must then be
    // equal to the bit, not just close.
    troubles.loss = 0;
    Frames(20);
    EXPECT_EQ(own.Position(), body.Position());
    EXPECT_GT(Distance(own.Position(), {}), 0.5f);
}

TEST_F(Network, WhoRestsHearsAllOnceASecondAndIsBackAtOnce) {
    Client& client = Join();
    Body& body = Spawn({}, &Last());
    Body& other = Spawn({1, 0});
    Frames(10);
    Body &own = *client.Copy<Body>(body), &seen = *client.Copy<Body>(other);
    client.Network().rests = true;
    Frames(20);
    int spoken = 0, told = 0;
    seen.heard.clear();
    // 100 ticks are 5 s, so a client that rests is spoken to in 5 or 6 of them. spoken counts
    // ticks in which the server has just sent something, told those in which calls arrived.
    for (int i = 0; i < 100; ++i) {
        {
            const World::Use use(world);
            other.RpcShout(std::string("a"));
        }
        const std::size_t before = seen.heard.size();
        Frames(1);
        spoken += server.Silence(Last()) < 1.5 * TickLength;
        told += seen.heard.size() > before;
    }
    EXPECT_THAT(spoken, AllOf(Ge(5), Le(6)));
    EXPECT_THAT(told, AllOf(Ge(5), Le(6)));
    // Calls are gathered and not dropped: of 100 only those of the last second, up to 20, may
    // still be waiting.
    EXPECT_THAT(seen.heard.size(), AllOf(Ge(80u), Le(119u))) << "all of it";

    client.Copy<Walker>(body)->wish = {-1, 0};  // one who walks speaks as always
    Frames(20);
    EXPECT_LT(body.Position().x, -2);
    client.Copy<Walker>(body)->wish = {};
    Frames(20);
    {
        const World::Use use(world);
        other.number = 3;
    }
    client.Network().rests = false;
    // Three ticks are far less than the second a resting client may have to wait, so the value
    // must come because the rest ended.
    Frames(3);
    EXPECT_EQ(seen.number, 3);

    client.Network().rests = true;
    Frames(30);
    own.heard.clear();
    {
        const World::Use use(world);
        body.TargetWhisper(std::string("last words"));
        server.Disconnect(Last());
    }
    std::string last;
    // Looks at what was heard in the very moment the state changes: the whisper, sent in the same
    // tick as the disconnect, must come first even though the client was resting.
    client.Network().OnState.Listen(&own, [&](ClientState) { last = own.heard.empty() ? "" : own.heard.back(); });
    Frames(3);
    EXPECT_EQ(last, "last words");
}

TEST_F(Network, WishesAreHeardAsSoonAsBeforeOnceTheServerStoodStill) {
    Client& client = Join();
    Body& body = Spawn({}, &Last());
    // The comma runs the 60 frames before the copy is looked up; until then the client may not
    // have one.
    Walker& own = *client.Copy<Walker>((Frames(60), body));
    own.wish = {-1, 0};
    const int before = client.Network().RoundTrip();
    // Seven client ticks without the server leave seven inputs waiting. Worked off at one per
    // tick, that queue would never shrink, and each later wish would come 0.35 s late.
    for (int i = 0; i < 7; ++i) client.Network().Frame(TickLength);
    Frames(100);
    EXPECT_LE(client.Network().RoundTrip(), before + 60);
    own.wish = {};
    Frames(10);
    EXPECT_EQ(own.Position(), body.Position());
}

TEST_F(Network, ForgedInputsNeverMakeMoreStepsThanTicks) {
    Client& client = Join();
    Body& body = Spawn({}, &Last());
    Frames(10);
    Walker& own = *client.Copy<Walker>(body);
    own.wish = {-1, 0};
    for (int i = 0; i < 200; ++i) {  // five ticks of the client in one of the server's
        for (int k = 0; k < 5; ++k) client.Network().Frame(TickLength);
        server.Frame();
    }
    // The client makes 1000 ticks to the server's 200. At 0.15 units a step, 206 steps allow 30.9
    // units, six of them to spare; counting all inputs would give about 150.
    EXPECT_GE(body.Position().x, -3 * TickLength * (200 + 6));
    // A direction that is not a number must not get into the position, where it would stay for
    // good.
    own.wish = {std::nanf(""), 1};
    Frames(10);
    EXPECT_TRUE(body.Position().Finite());
}
