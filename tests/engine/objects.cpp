/*
 * Drives a World by hand, frame after frame, and checks when components are woken, updated and
 * ended, how delayed actions and routines wait, and what events and triggers tell. The components
 * write what happens to them into one shared list, which most tests compare with the words they
 * expect. A destroyed object stays until the world is cleaned, so a frame here is a step followed
 * by a clean. Contacts are told by the world's ticks, which the last test calls itself.
 */
#include "engine/objects/Collider.h"
#include "engine/objects/Event.h"
#include "engine/objects/SingletonBehaviour.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// At namespace scope because Add<Part>() hands the component nothing to write to. SetUp empties
// it, or the words of an earlier test would remain.
std::vector<std::string> heard;

struct Part : Component {
    void Awake() override {
        heard.push_back("awake");
        WantUpdates();
    }
    void Start() override { heard.push_back("start"); }
    void Update(float) override { heard.push_back("update"); }
    void OnDestroy() override { heard.push_back("destroy"); }
};

struct Manager : SingletonBehaviour<Manager> {
    void AwakeSingleton() override { ready = Instance() == this; }
    bool ready = false;
};

class Objects : public Test {
protected:
    void SetUp() override { heard.clear(); }
    void Frame(float seconds = 0.1f) {
        world.Step(seconds);
        world.Clean();
    }
    World world{World::Role::Server, 1};
    // Declared after world because it takes it: members are built in this order and destroyed in
    // reverse.
    World::Use use{world};
};
}

TEST_F(Objects, LiveInTheirOrderAndEndWithTheFrame) {
    Object& object = world.Create("thing", [](Object& made) { made.Add<Part>(); });
    // The leading colons are needed because testing has a Ref of its own. Unlike a plain
    // reference, this one can still be asked once the part is gone.
    const ::Ref<Part> part = object.Get<Part>();
    Frame();
    object.Destroy();
    EXPECT_TRUE(part);  // until the frame ends
    // The list below holds one update for two frames: a destroyed object is still there during
    // this step but is not updated again.
    Frame();
    EXPECT_FALSE(part);
    EXPECT_THAT(heard, ElementsAre("awake", "start", "update", "destroy"));
}

TEST_F(Objects, SwitchedOffTheyRest) {
    Object& parent = world.Create("parent");
    world.Create(
        "child", [](Object& made) { made.Add<Part>(); }, &parent);
    Frame();
    parent.SetActive(false);
    heard.clear();
    Frame();
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(Objects, SecondSingleInstanceEndsItselfAndTheFirstStays) {
    Manager& first = world.Create("first").Add<Manager>();
    const ::Ref<Manager> second = &world.Create("second").Add<Manager>();
    Frame();
    EXPECT_TRUE(first.ready);
    EXPECT_EQ(Manager::Instance(), &first);
    EXPECT_FALSE(second);
    first.Destroy();
    Frame();
    EXPECT_EQ(Manager::Instance(), nullptr);
    World other(World::Role::Client);
    World::Use there(other);
    const Manager* another = &other.Create("other").Add<Manager>();
    EXPECT_EQ(another, Manager::Instance());
}

TEST_F(Objects, DelayedActionsRunLaterInOrderOfTimeAndCanBeDropped) {
    Part& part = world.Create("thing").Add<Part>();
    Frame();
    heard.clear();
    // With frames of 0.1 s a delay of 0.15 s ends in the second one. The action that throws is due
    // there a little earlier, so its exception must not hold up those behind it.
    part.After(0.15f, [] { heard.push_back("second"); });
    part.After(0, [&] {
        heard.push_back("first");
        // An action added while actions run waits for the next frame, even with a delay of 0.
        part.After(0, [] { heard.push_back("next frame"); });
    });
    Frame();
    EXPECT_THAT(heard, ElementsAre("update", "first"));
    part.After(0, [] { throw std::runtime_error("ends alone"); });
    Frame();
    EXPECT_THAT(heard, ElementsAre("update", "first", "update", "next frame", "second"));
    part.After(0, [] { heard.push_back("never"); });
    part.DropActions();
    Frame();
    EXPECT_THAT(heard, Not(Contains("never")));
}

namespace {
// The routine keeps its own copy of answer but only a reference to steps, so the caller's counter
// has to outlive it.
Routine Count(int& steps, Later<int> answer) {
    ++steps;
    co_await NextFrame();
    ++steps;
    co_await Seconds(0.25f);
    steps += co_await answer;
    throw std::runtime_error("ends alone");
}
}

TEST_F(Objects, RoutinesWaitForFramesTimeAndAnswers) {
    Part& part = world.Create("thing").Add<Part>();
    int steps = 0;
    const Later<int> answer;
    const RoutineHandle routine = part.StartRoutine(Count(steps, answer));
    EXPECT_EQ(steps, 1);
    Frame();
    EXPECT_EQ(steps, 2);
    for (int i = 0; i < 4; ++i) Frame();
    // Four frames make 0.4 s, which is past the wait of 0.25 s, so the routine now stands at the
    // answer. Give resumes it at once, without a frame: 2 + 10 = 12.
    answer.Give(10);
    EXPECT_EQ(steps, 12);
    EXPECT_FALSE(routine.Running());
}

TEST_F(Objects, RoutinesEndWithTheirObjectTheWorldsDoNot) {
    Object& object = world.Create("thing");
    int owned = 0, free = 0;
    const Later<int> first, second;
    object.Add<Part>().StartRoutine(Count(owned, first));
    world.GetRoutines().Start(Count(free, second), nullptr);
    object.Destroy();
    world.Clean();
    for (int i = 0; i < 5; ++i) Frame();
    // The routine of the destroyed object stopped at its first wait, with 1 step, and its answer
    // must find nobody to resume.
    first.Give(10);
    second.Give(10);
    EXPECT_EQ(owned, 1);
    EXPECT_EQ(free, 12);
}

TEST_F(Objects, EventsSurviveWhatTheirListenersDo) {
    Event<int> event;
    Object& listener = world.Create("listener");
    int sum = 0;
    event.Listen(&listener, [&](int value) {
        sum += value;
        event.Drop(&listener);
    });
    event.Listen(&listener, [&](int) { throw std::runtime_error("ends alone"); });
    event(5);
    event(5);
    EXPECT_EQ(sum, 5);
}

namespace {
struct Ears : Component {
    void OnTriggerEnter(Collider& other) override { heard.push_back("enter " + other.Owner().name); }
    void OnTriggerExit(Collider& other) override { heard.push_back("exit " + other.Owner().name); }
};
}

TEST_F(Objects, TriggersHearOfWhoComesAndGoes) {
    const auto area = [&](const char* name, Vector2 place) {
        Object& made = world.Create(name, [](Object& object) {
            object.Add<Ears>();
            object.Add<Collider>(Region::Circle({}, 2), 5, true);
        });
        made.SetPosition(place);
    };
    area("town", {0, 0});
    area("field", {10, 0});
    Object& walker = world.Create("walker", [](Object& object) {
        object.Add<Ears>();
        object.Add<Collider>(Region::Circle({}, 0.3f), 2);
    });
    const auto tick = [&] {
        heard.clear();
        world.Ticks(0.05f);
        world.Clean();
    };
    tick();
    EXPECT_THAT(heard, UnorderedElementsAre("enter town", "enter walker"));
    walker.SetPosition({10, 0});
    tick();
    // Walker and town each hear the other leave before walker and field hear each other come, so
    // there are two of both.
    EXPECT_THAT(heard, ElementsAre(StartsWith("exit"), StartsWith("exit"), StartsWith("enter"), StartsWith("enter")));
    walker.Destroy();
    world.Clean();
    EXPECT_THAT(heard, Contains("exit walker"));
}
