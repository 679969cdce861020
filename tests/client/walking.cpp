/*
 * Runs a server with small walking figures and looks at them through real client windows: how a
 * thumb's walk reaches another client, how time is told on a slow device, whom a tap finds, and
 * how mountains are painted. A Walker turns the stick's direction into input and the input into
 * steps, and Figure shows it. Join has to come before a window is made, because it opens the
 * client's map and gives the client its figure.
 */
#include "client/Taps.h"
#include "client/Window.h"
#include "client/screens/WalkStick.h"
#include "client/world/MapPicture.h"
#include "engine/net/PredictedMove.h"
#include "engine/space/Space.h"
#include "support/SmallWorld.h"
#include "view/Figure.h"
#include "view/WalkInput.h"
#include "world/maps/Maps.h"
#include <QThread>
#include <gtest/gtest.h>

namespace {

// Every walker begins here, and the tests measure places from it.
constexpr Vector2 Start{130.5f, 120.8f};

// The least that walks: by its owner's stick and keys, as fast as a character.
class Walker : public PredictedMove {
    void OnStartClient() override {
        if (IsOwner()) Get<Figure>()->SetOwn();
    }
    // Only the direction goes into the input, no place and no speed, so a step follows from the
    // input, the seconds and where the figure stands.
    MoveData BuildMoveData() override {
        const Vector2 way = GetWorld().Of<WalkInput>().Direction();
        return {way.x, way.y};
    }
    void Simulate(const MoveData& input, float seconds) override {
        // A full push covers 3.6 in a second, so half a second asks for 1.8. The step goes through
        // Space, which has the last word on where it ends.
        Owner().SetPosition(GetWorld().Of<Space>().Walk(Position(), input.Direction() * (3.6f * seconds), 0.3f));
    }
};

struct Walking : testing::Test {
    Walking() {
        // The fixture is made anew for each test, but the template may be registered only once per
        // process. The static runs the registration the first time, and the comma makes its value
        // true.
        static const bool once = (Templates::Register("Walker",
                                      [](Object& object) {
                                          object.Add<Walker>();
                                          object.Add<Figure>("people/male_1");
                                      }),
            true);
        EXPECT_TRUE(once);
        server.world.Of<Maps>().Open(server.world);
    }
    SmallWorld::Client& Join() {
        auto& client = server.Join();
        client.world.Of<Maps>().Open(client.world);
        const World::Use use(server.world);
        Object& figure = Templates::Create(server.world, "Walker");
        figure.SetPosition(Start);
        // The figure is placed before it is spawned, so clients first see it at Start. It belongs
        // to the client that joined last, so nobody else may join in between.
        server.server.Spawn(figure, &server.Last());
        server.Frames(3);
        return client;
    }
    SmallWorld server;
};

}  // namespace

TEST_F(Walking, AnotherClientSeesTheWalkOfAThumb) {
    SmallWorld::Client &mine = Join(), &other = Join();
    Window window(mine.world, {1280, 720});
    Taps player(window);
    window.onFrame = [&](float) { server.Frames(1); };
    window.screens.Get<WalkStick>().SetOpen(true);
    const auto& own = mine.world.Of<WorldView>().own;
    auto& seen = other.world.Of<WorldView>();
    // The other client sees two walkers with the same look. Leaving out its own finds the one that
    // belongs to mine.
    const auto found = std::ranges::find_if(
        seen.beings, [&](const auto& each) { return each != seen.own && each->look == "people/male_1"; });
    ASSERT_NE(found, seen.beings.end());
    // Kept as a copy, because the iterator need not survive frames that change the list of beings.
    const auto figure = *found;

    player.Press(1, "joystick");
    player.Move(1, {60, 0});
    ASSERT_TRUE(player.Until([&] { return own->place.x > Start.x + 1; }));
    player.Move(1, {-120, 0});
    ASSERT_TRUE(player.Until([&] { return own->place.x < Start.x - 1; }));
    player.Lift(1);
    ASSERT_TRUE(player.Until([&] { return mine.world.Of<WalkInput>().joystick == Vector2{}; }));
    server.Frames(10);
    // The other client has no window to move its figures along, so the track is stepped by hand:
    // 40 steps of 0.05 are 2 seconds, time enough to arrive where the walk ended.
    for (int i = 0; i < 40; ++i) figure->track.Step(1e9, 0.05f);
    EXPECT_NEAR(figure->track.Place().x, own->place.x, 0.05);
}

TEST_F(Walking, OnASlowDeviceTimeGoesNoFaster) {
    Window window(Join().world, {320, 180});
    Taps player(window);
    double told = 0;
    int frames = 0;
    QElapsedTimer clock;
    window.onFrame = [&](float seconds) {
        // The first frames include the start of the window, so both the clock and the sum begin at
        // the third.
        if (++frames == 3) {
            clock.start();
            told = 0;
        } else {
            told += static_cast<double>(seconds);
        }
        QThread::msleep(130);
    };
    ASSERT_TRUE(player.Until([&] { return frames >= 20; }));
    const double passed = static_cast<double>(clock.elapsed()) / 1000;
    // Twenty frames tell 17 spans of at least 0.13 seconds, about 2.2, while the clock has also
    // seen the last sleep, about 2.3. The margin has to cover that one frame.
    EXPECT_NEAR(told, passed, 0.3);
}

TEST_F(Walking, ATapNamesWhoIsUnderTheFingerFrontMostFirst) {
    SmallWorld::Client& mine = Join();
    Window window(mine.world, {1280, 720});
    Taps player(window);
    window.onFrame = [&](float) { server.Frames(1); };
    auto& view = mine.world.Of<WorldView>();
    const auto behind = view.Add({.look = "monsters/GreyWolf", .name = "behind"}),
               before = view.Add({.look = "people/male_2", .name = "before"});
    // Same x, but 0.3 further up the map, so the wolf stands behind and both lie under one finger.
    behind->track.Jump(Start + Vector2{3, 0.3f});
    before->track.Jump(Start + Vector2{3, 0});
    std::vector<Tap> taps;
    // Declared after taps, so it is destroyed before the vector that the listener writes to.
    Tracked ears;
    view.onTap.Listen(&ears, [&](const Tap& tap) { taps.push_back(tap); });
    ASSERT_TRUE(player.Until([&] { return window.item.Ready() && window.item.Stage().InView() >= 3; }));

    player.TouchBeside({3, 0.3f});
    player.TouchBeside({-5, -2});
    ASSERT_EQ(taps.size(), 2u) << "one for each touch";
    ASSERT_EQ(taps[0].under.size(), 2u);
    EXPECT_EQ(taps[0].under[0], before);
    EXPECT_EQ(taps[0].under[1], behind);
    EXPECT_TRUE(taps[1].under.empty());
    EXPECT_NEAR(taps[1].place.x, Start.x - 5, 0.1);
}

TEST(MapPictures, MountainsShowTheirSideToWhoStandsBelow) {
    auto flat = std::make_shared<MapContent>(*std::ranges::find(*Maps::Content(), MapType::Loren, &MapContent::map));
    // Copied before the walls of flat are cleared below, so this one keeps its mountains.
    const auto high = std::make_shared<const MapContent>(*flat);
    const auto isRock = [&](size_t cell) { return high->kinds->all[high->walls[cell]].name == "rock"; };
    const auto wide = static_cast<size_t>(high->width);
    // Starts in the fifth row so that looking two rows up stays inside the map. The search ends
    // with a failure before foot gets within two rows of the end, which keeps the look below
    // inside as well.
    size_t foot = 4 * wide + 2;  // the middle of a straight foot, with open ground below
    const auto fits = [&] {
        for (size_t cell : {foot - 1, foot, foot + 1})
            if (!isRock(cell) || !isRock(cell - wide) || !isRock(cell - 2 * wide) || high->walls[cell + wide])
                return false;
        return true;
    };
    while (!fits()) ASSERT_LT(++foot + 2 * wide, high->walls.size());
    std::ranges::fill(flat->walls, uint8_t{0});
    // A cell is 64 pixels wide and high: in a map 100 wide, foot 705 is column 5, row 7, so the
    // square begins at 320, 448.
    const QRect cell(static_cast<int>(foot % wide) * 64, static_cast<int>(foot / wide) * 64, 64, 64);
    EXPECT_NE(MapPicture(high).ground.Paint(cell), MapPicture(flat).ground.Paint(cell));
}
