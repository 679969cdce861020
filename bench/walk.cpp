// Steps of walking characters a second on one core, along the walls of all maps: the server takes 80,000
// when 4,000 walk. They must cost it at most a hundredth of a core's time; lines of sight and trigger
// contacts are shown beside it.
#include "engine/base/Random.h"
#include "engine/objects/World.h"
#include "engine/space/Space.h"
#include "world/maps/Maps.h"
#include <chrono>
#include <cstdio>

namespace {
// Puts 4,000 walkers on free cells of five maps and moves them for 1,000 ticks, with one clock for
// the walking and another for moving their shapes and finding contacts. A million lines of sight
// from where they ended are timed last. Only the cost of walking decides the exit code.
template <class Work> double Timed(Work work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}
}

int main() {
    World world(World::Role::Server, 1);
    const World::Use use(world);
    world.Of<Maps>().Open(world);
    Space& space = world.Of<Space>();

    constexpr int People = 4000, Ticks = 1000;
    struct Walker {
        Vector2 place, step;
        Space::Id id;
    };
    std::vector<Walker> walkers;
    while (int(walkers.size()) < People) {
        // The maps take turns by the number of walkers placed. A blocked cell leaves that number
        // as it was, so the same map is tried again and each of the five gets 800.
        const MapContent& map = world.Of<Maps>().All()[walkers.size() % 5];
        const Vector2 place{float(map.left + Random::Range(0, map.width)) + 0.5f,
            float(map.bottom + Random::Range(0, map.height)) + 0.5f};
        if (!space.Blocked(place))
            walkers.push_back({place, Random::InsideCircle().Normalized() * 0.165f,
                space.Add({.region = Region::Circle(place, 0.3f)})});
    }
    space.Step();
    int turned = 0;
    double walking = 0, contacts = 0;
    for (int tick = 0; tick < Ticks; ++tick) {
        walking += Timed([&] {
            for (Walker& each : walkers) {
                const Vector2 before = each.place;
                each.place = space.Walk(before, each.step, 0.3f);
                // A full step is 0.165 long, about 0.027 squared. Whoever got less than about 0.03
                // units ahead is stuck and turns left by 90 degrees, from (1, 0) to (0, 1);
                // whoever still slides along a wall keeps its direction.
                if (SquareDistance(before, each.place) < 0.001f) {
                    each.step = Vector2{-each.step.y, each.step.x};
                    ++turned;
                }
            }
        });
        contacts += Timed([&] {
            for (const Walker& each : walkers) space.Move(each.id, each.place);
            space.Step();
        });
    }
    int clear = 0;
    const double lines = Timed([&] {
        for (int i = 0; i < 1000000; ++i)
            clear += space.LineClear(walkers[std::size_t(i % People)].place,
                walkers[std::size_t(i % People)].place + Vector2{float(i % 17 - 8), float(i % 13 - 6)});
    });
    const double steps = double(People) * Ticks;
    std::printf(
        "%d walkers, %d times against a wall; a step %.0f ns, moving its shape and looking for contacts %.0f ns, a "
        "line of sight %.0f ns\n",
        People, turned, walking / steps * 1e9, contacts / steps * 1e9, lines * 1000);
    // Seconds for one step, times 80,000 steps, as a percentage: 125 ns a step make exactly 1 %.
    const double share = walking / steps * 80000 * 100;
    std::printf("walk: %.2f %% of a core for 80,000 steps a second, target 1\n", share);
    return share > 1;
}
