/*
 * Checks the test aids that a world reads from a JSON file: dummies, rings of lines, a figure
 * moved by keys, orbits and marked paths. Start hands the file to the server's world or a
 * client's, and Save changes it while the world runs. The tests then look at the objects in that
 * world and at what the client's views hold.
 */
#include "entities/Monster.h"
#include "support/Characters.h"
#include "support/Folder.h"
#include "view/AidsView.h"
#include "view/WorldView.h"
#include "world/DrawnAids.h"
#include "world/TestAids.h"
#include "world/maps/Maps.h"
#include <gmock/gmock.h>

namespace {
struct Aids : testing::Test, CharacterWorld {
    void Start(World& in, const std::string& text) {
        // The world has to be in use while its maps are opened and its objects made.
        const World::Use use(in);
        in.Of<Maps>().Open(in);
        in.Create("Test aids", [&](Object& object) { object.Add<TestAids>(folder.Write("aids.json", text)); });
    }
    void Save(const std::string& text) {
        const auto file = folder.Write("aids.json", text);
        // Two writes may come so close together that the file's time does not change. The growing
        // number of seconds makes each save later than the one before, and the frames after it
        // give the aids time to notice.
        last_write_time(file, last_write_time(file) + std::chrono::seconds(++saves));
        Frames(40);
    }
    std::vector<Vector2> Markers() {
        std::vector<Vector2> all;
        for (const auto& each : client.world.Of<WorldView>().beings)
            if (each->look == "marks:WalkTo") all.push_back(each->place);
        return all;
    }
    Folder folder;
    int saves = 0;
    Client& client = Join();
    // Refers to the client's own list, so it comes after client and shows whatever the latest
    // frame left there.
    const std::vector<AidsView::Line>& lines = client.world.Of<AidsView>().lines;
};
}

TEST_F(Aids, EachProgramTakesItsOwnFromOneFile) {
    const std::string both = R"({"SpawnDummy": [{"_dummy": "StrawSergeant", "_spawnPoints": [{"x": 132, "y": 115}]}],
        "TestRadius": [{"x": 3, "place": {"x": 130, "y": 115}}], "TestAngle": {"keyTest": true}})";
    std::vector<std::string> said;
    const auto log = Log::Subscribe([&](const LogMessage& line) { said.push_back(line.text); });
    Frames(1);
    // Drops what was logged before the aids start, since the list is compared as a whole later on.
    said.clear();
    Start(world, both);
    Start(client.world, both);
    Frames(3);
    EXPECT_TRUE(world.Find<Monster>() && !client.world.Find<Monster>() && !world.Find<TestRadius>());
    // Three frames have run, so lines that were kept from frame to frame would be 192.
    ASSERT_EQ(lines.size(), 64u) << "of one frame";
    for (const auto& line : lines) EXPECT_NEAR(Distance(line.from, {130, 115}), 3, 0.001);
    EXPECT_EQ(lines.back().to, lines.front().from);
    client.world.Of<AidsView>().OnSpaceKey();
    Frames(1);
    EXPECT_THAT(said, testing::ElementsAre("space key was pressed"));
    Save("{}");
    EXPECT_TRUE(lines.empty());
}

TEST_F(Aids, KeysMoveOneAndAnotherSpiralsAroundIt) {
    Start(client.world, R"({"SimpleMovement": [{"name": "Puck", "place": {"x": 10, "y": 10}}],
        "TestAngle": {"orbits": [{"_target": "Puck"}, {"_target": "Nobody"}]}})");
    Frames(2);
    auto& keys = client.world.Of<WalkInput>();
    keys.up = keys.right = true;
    Frames(20);
    // The figure has to stand still from here on, because its place is the centre for all that is
    // measured below.
    keys = {};
    const Vector2 puck = client.world.Find<SimpleMovement>()->Position();
    // Twenty frames are one second at a speed of 5. Adding up both keys would give about 7.07.
    EXPECT_NEAR(Distance(puck, {10, 10}), 5, 0.01) << "no faster on a diagonal";
    EXPECT_FLOAT_EQ(puck.x, puck.y);

    const Object& orbit = client.world.Find<Orbit::TestAngle>()->Owner();
    const auto look = [&](int frames) {  // its radius, and the radians that it turns in a second
        Frames(frames - 1);
        const float before = orbit.rotation;
        Frames(1);
        EXPECT_FLOAT_EQ(orbit.rotation, Orbit::TestAngle::AngleBetweenVector2(puck, orbit.Position()));
        // The remainder brings the turn between -180 and 180, so passing from 359 to 1 counts as 2
        // degrees and not as -358. Then it becomes radians, times 20 frames a second.
        return std::pair{
            Distance(orbit.Position(), puck), std::remainder(orbit.rotation - before, 360) * M_PI / 180 * 20};
    };
    const auto [near, fast] = look(20);
    const auto [far, slow] = look(120);
    // The second look ends 120 frames after the first, which is 6 seconds, so the radius grows by
    // 1 a second.
    EXPECT_NEAR(far - near, 6, 0.01);
    EXPECT_NEAR(fast, near - 8, 0.1);
    EXPECT_NEAR(slow, -1, 0.01);
}

TEST(AidsAngles, AreSignedAndSlopesArePlain) {
    for (const auto& [to, degrees] :
        {std::pair{Vector2{2, 2}, 45.f}, {{1, 0}, -90.f}, {{0, 1}, 180.f}, {{0, 0}, -135.f}, {{1, 1}, 0.f}}) {
        EXPECT_FLOAT_EQ(Orbit::TestAngle::AngleBetweenVector2({1, 1}, to), degrees);
    }
    // A slope and not an angle: (0 - 1) / (3 - 1) = -0.5.
    EXPECT_EQ(Orbit::TestAngle::CalculateAngle({1, 1}, {3, 0}), -0.5f);
}

TEST_F(Aids, AClientMarksTheWayAndTheNextRunTakesTheMarksAway) {
    // Doubled braces come out as single ones for the JSON, and the one empty pair takes x: 136
    // makes 136.5, the middle of a cell.
    const auto way = [](int x) {
        return fmt::format(R"({{"PathfindingTest": {{"calculate": true, "place": {{"x": 130.5, "y": 115.5}},
            "destination": {{"x": {}.5, "y": 112.5}}}}}})",
            x);
    };
    Start(client.world, way(136));
    Frames(20);
    // This cell lies just before the destination and gets a mark in each of the 20 frames.
    EXPECT_THAT(Markers(), testing::Contains(Vector2{135.5f, 112.5f}).Times(20));
    Save(way(126));
    EXPECT_THAT(Markers(), testing::Contains(Vector2{127.5f, 113.5f}).Times(20));
    EXPECT_THAT(Markers(), testing::Not(testing::Contains(Vector2{135.5f, 112.5f})));
}
