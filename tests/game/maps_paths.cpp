/*
 * Tests the search for ways over blocked cells. PathFinder is held against drawn examples and
 * then, on random cells, against Shortest, a slow search with the same costs of 10 for a straight
 * step and 14 for a diagonal one. The last test floods MapPathfindingSystem with requests, which
 * it answers through callbacks while the world steps.
 */
#include "engine/base/Random.h"
#include "support/DrawnCells.h"
#include "world/paths/MapPathfindingSystem.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// The length of a way by the plainest search there is, over the same cells; -1 if there is none.
int Shortest(const BlockedCells& cells, Vector2 from, Vector2 to, int reach) {
    // The square has the start at (reach, reach), and left and bottom are the world cell of index
    // 0. The target has to be nearer than reach, or end would point outside the square or into a
    // wrong row.
    const int width = 2 * reach, left = int(std::floor(from.x)) - reach, bottom = int(std::floor(from.y)) - reach;
    std::vector<int> best(std::size_t(width * width), 1 << 30);
    // The start is not tested for a wall, so a way may lead out of one.
    best[std::size_t(reach + reach * width)] = 0;
    // Passes over the whole square repeat until one of them improves nothing; exchange clears the
    // flag as it reads it.
    for (bool better = true; std::exchange(better, false);)
        for (int i = 0; i < width * width; ++i)
            for (int k = 0; k < 9; ++k) {
                // k runs over the 3 by 3 cells around i: 4 is the cell itself, odd numbers are
                // straight steps and the other even ones diagonal. So k = 5 gives one to the right
                // at cost 10.
                const int x = i % width + k % 3 - 1, y = i / width + k / 3 - 1;
                if (best[std::size_t(i)] == 1 << 30 || x < 0 || y < 0 || x >= width || y >= width ||
                    cells.Blocked(left + x, bottom + y)) {
                    continue;
                }
                const int cost = best[std::size_t(i)] + (k % 2 ? 10 : 14);
                if (k != 4 && cost < best[std::size_t(x + y * width)]) {
                    best[std::size_t(x + y * width)] = cost;
                    better = true;
                }
            }
    const int end = int(std::floor(to.x)) - left + (int(std::floor(to.y)) - bottom) * width;
    return best[std::size_t(end)] == 1 << 30 ? -1 : best[std::size_t(end)];
}
}

TEST(Paths, LeadAroundWallsFromTheEnd) {
    PathFinder finder(DrawnCells({
        "..........",
        ".....#....",
        ".....#....",
        ".###.#.##.",
        ".#.#..#...",
        ".###......",
    }));
    using Way = std::vector<Vector2>;
    // The top row of the drawing is y = 5. A way lists the cells between both ends, beginning
    // beside the target, and neither end is in it.
    const struct {
        Vector2 from, to;
        Way way;
    } cases[] = {
        {{4.2f, 3.7f}, {6.9f, 3.1f}, {{6.5f, 2.5f}, {5.5f, 1.5f}, {4.5f, 2.5f}}},
        {{0.5f, 5.5f}, {2.5f, 5.5f}, {{1.5f, 5.5f}}},
        {{0.5f, 5.5f}, {1.5f, 4.5f}, {}},              // next to each other
        {{0.1f, 5.1f}, {0.9f, 5.9f}, {}},              // one cell
        {{0.5f, 5.5f}, {2.5f, 2.5f}, {}},              // a wall
        {{0.5f, 5.5f}, {2.5f, 1.5f}, {}},              // walled in
        {{5.5f, 2.5f}, {7.5f, 1.5f}, {{6.5f, 2.5f}}},  // out of a wall, and across between two
        {{0.5f, 0.5f}, {900, 0.5f}, {}},
        {{0.5f, 0.5f}, {NAN, 0.5f}, {}},
    };
    // Neighbours, a blocked target and one out of reach give the same empty way, so the result
    // alone does not tell them apart.
    for (const auto& each : cases)
        EXPECT_EQ(finder.Find(each.from, each.to), each.way) << each.to.x << "," << each.to.y;
}

TEST(Paths, AreTheShortest) {
    // A fixed seed brings the same walls and ends in each run.
    Random chance(3);
    const Random::Use use(chance);
    for (int round = 0; round < 30; ++round) {
        auto cells = std::make_shared<BlockedCells>(-20, -20, 40, 40);
        for (int i = 0; i < 700; ++i) cells->Set(Random::Range(-20, 20), Random::Range(-20, 20));
        PathFinder finder(cells);
        for (int i = 0; i < 10; ++i) {
            const Vector2 from = Random::InsideCircle() * 15, to = from + Random::InsideCircle() * 6;
            const std::vector<Vector2> way = finder.Find(from, to);
            const int best = Shortest(*cells, from, to, int(Distance(from, to)) + 8);
            // The walk begins at the target, because the way is listed from there.
            Vector2 at{std::floor(to.x) + 0.5f, std::floor(to.y) + 0.5f};
            int cost = 0;
            const auto go = [&](Vector2 next) {
                EXPECT_LT(SquareDistance(at, next), 2.1f);
                // Cut to whole numbers, the steps cost 10 and 14 as in Shortest, so the sums can
                // be compared exactly.
                cost += int(Distance(at, next) * 10);
                at = next;
            };
            for (const Vector2 cell : way) {
                EXPECT_FALSE(cells->Blocked(cell));
                go(cell);
            }
            // Up to 14 the ends are one cell or neighbours, and -1 means no way; above that the
            // last step to the start is still to be added.
            if (best > 14) {
                go({std::floor(from.x) + 0.5f, std::floor(from.y) + 0.5f});
                EXPECT_EQ(cost, best);
            } else {
                EXPECT_TRUE(way.empty());
            }
        }
    }
}

TEST(Paths, EveryRequestIsAnsweredAndARushWaits) {
    World world(World::Role::Server, 1);
    const World::Use use(world);
    auto cells = std::make_shared<BlockedCells>(0, 0, 60, 60);
    // The wall leaves one gap at y = 0, so that each search has to make a long detour.
    for (int y = 1; y < 60; ++y) cells->Set(30, y);
    world.Create("paths", [&](Object& made) {
        made.scene = "Loren";
        made.Add<MapPathfindingSystem>(cells);
    });
    MapPathfindingSystem* system = MapPathfindingSystem::Of("Loren");
    ASSERT_TRUE(system);
    EXPECT_FALSE(MapPathfindingSystem::Of("Tarkan"));

    std::vector<uint32_t> asked, answered;
    for (int i = 0; i < 1000; ++i)
        asked.push_back(system->StartPath({25.5f, 20.5f}, {35.5f, 20.5f}, [&](const PathfindingResult& answer) {
            answered.push_back(answer.request);
            // The number is noted before the throw, so the failed callback counts as answered, and
            // the others must still get their turn.
            if (answered.size() == 1) throw std::runtime_error("the first that asked fails");
        }));
    world.Step(0.05f);
    EXPECT_THAT(answered.size(), AllOf(Gt(10u), Lt(900u)));
    for (int i = 0; i < 100; ++i) world.Step(0.05f);
    // Equal lists mean that each request was answered once and in the order of asking.
    EXPECT_EQ(answered, asked);
}
