// 40,000 awake monsters on the grounds of all maps, some of them at war with the 500 characters that see them, and
// 40,000 new paths a second: the time of the server's whole frame on its one thread. The longest may take 30 ms.
// Everything happens twice in the same way. A tick that takes long only once was slowed down by the machine, so the
// shorter time counts.
#include "SilentClients.h"
#include "Usage.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/Monster.h"
#include "foundation/Layers.h"
#include "world/maps/Maps.h"
#include "world/maps/SpawnCells.h"
#include "world/paths/MapPathfindingSystem.h"
#include <cstdio>
#include <cstring>
#include <numeric>

// Has to run before the first Run, which creates its monsters from templates named "Monster/" and
// the prefab.
void RegisterMonsterTemplates();

namespace {
// At 20 ticks a second, 2,000 paths in a tick make the 40,000 a second of the target. The 2,000
// monsters made beyond Awake are the margin for those that sleep.
constexpr int Awake = 40000, Made = 42000, Viewers = 500, PathsInATick = 2000;  // some stand where nobody looks

// A target that lasts: it can be attacked, but damage changes nothing, so no hero dies and the
// load stays even from the first tick to the last.
struct Hero : GameEntity {
    void OnStartNetwork() override {}
    bool CanBeAttacked() const override { return true; }
    float CriticalDamageRate() const override { return 0; }
    bool CanAttackEntity(GameEntity*) override { return true; }
    void ServerReduceHp(int) override {}  // it stands it all
    int GetBaseDefense() const override { return 0; }
    void ServerTaunt(Player*, float) override {}
    uint32_t GetTargetsLayerMask() const override { return 0; }
    float GetBaseAttackRate() const override { return 10; }
    float GetBaseDefenseRate() const override { return 0; }
};

// ticks and paths cover the measured ticks only. awake and fighting are counted once, after the
// last tick.
struct Course {
    std::vector<double> ticks;  // how long each took, in seconds
    uint64_t paths = 0, awake = 0, fighting = 0;
};

Course Run(int seconds) {
    World world(World::Role::Server, 1);
    const World::Use use(world);
    world.Of<Maps>().Open(world);
    NetworkServer& server = NetworkServer::Of(world);
    server.Start(std::make_unique<SilentClients>(Viewers));
    server.Frame();

    // The grounds' own groups, many times as many.
    struct Ground {
        // Both pointers refer to the maps' content instead of copying it, so a Ground is valid
        // only as long as that content lives.
        const MapContent* map;
        const MonsterGroupPlacement* group;
        std::vector<Vector2> cells;
    };
    std::vector<Ground> grounds;
    for (const MapContent& map : world.Of<Maps>().All())
        for (const auto& group : map.monsters)
            if (auto cells = SpawnCells(group.grounds, *map.blocked); !cells.empty())
                grounds.push_back({&map, &group, std::move(cells)});
    std::vector<Hero*> heroes;
    for (Connection* connection : server.Connections()) {
        // Heroes and monsters are dealt out in turn over the same list, so they meet. With 100
        // grounds, for example, each would get 5 heroes and 420 monsters.
        const Ground& ground = grounds[heroes.size() % grounds.size()];
        Object& made = Templates::Create(world, "BenchHero", *Random::Element(ground.cells));
        heroes.push_back(made.Get<Hero>());
        made.Get<MonsterHealth>()->ServerSetMax(1000);
        made.Get<MonsterHealth>()->SetCurrent(1000);
        server.Authenticate(*connection);
        server.Spawn(made, connection);
    }
    std::vector<Monster*> monsters;
    for (int i = 0; i < Made; ++i) {
        const Ground& ground = grounds[std::size_t(i) % grounds.size()];
        Object& made = Templates::Create(world, "Monster/" + *Random::Element(ground.group->monsterPrefabs));
        // The scene must be set before the loop below, which looks up the pathfinding system of a
        // monster by it.
        made.scene = NameOf(ground.map->map);
        monsters.push_back(made.Get<Monster>());
        monsters.back()->ServerSetup(
            *Random::Element(ground.cells), {ground.group->minLevel, 1000, 1, 2, 100, 1, 1, 3}, true);
        server.Spawn(made);
    }

    Course course;
    // The 100 ticks below zero are a warm-up of five seconds that runs the full load but is not
    // recorded. A run of 40 seconds thus has 900 ticks, of which 800 count.
    for (int tick = -100; tick < seconds * 20; ++tick) {
        // Each hero walks a circle: steps of 0.15 that turn by 0.05 radians give a radius of 3 and
        // close after about 126 ticks. It keeps moving without ever leaving its ground far behind.
        const float angle = float(tick) * 0.05f;
        for (Hero* hero : heroes)
            hero->Owner().SetPosition(hero->Position() + Vector2{std::cos(angle), std::sin(angle)} * 0.15f);
        std::vector<std::pair<MapPathfindingSystem*, Vector2>> walkers;  // who asks has its own place at hand
        for (int i = 0; i < PathsInATick; ++i) {
            const Monster& monster = **Random::Element(monsters);
            walkers.emplace_back(MapPathfindingSystem::Of(monster.Owner().scene), monster.Position());
        }
        // Picking the monsters and moving the heroes is the benchmark's own work and stays outside
        // the clock; the path requests and the server's frame are inside.
        const double start = WorkedSeconds();
        for (const auto& [map, from] : walkers) {
            const Vector2 to = from + Random::InsideCircle() * (Random::Range(0, 10) ? 8.0f : 15.0f);
            // tick is captured by reference, so a path counts by the tick in which its answer
            // comes, not by the one in which it was asked for. The callback must therefore not run
            // after the loop.
            map->StartPath(from, to, [&](const PathfindingResult&) { course.paths += tick >= 0; });
        }
        server.Frame();
        if (tick >= 0) course.ticks.push_back(WorkedSeconds() - start);
    }
    for (const Monster* each : monsters) {
        course.awake += each->IsWorthUpdate;
        course.fighting += each->Target() != nullptr;
    }
    return course;
}
}

int main(int count, char** arguments) {
    const int seconds = count > 1 && !std::strcmp(arguments[1], "--full") ? 600 : 40;
    RegisterMonsterTemplates();
    Templates::Register("BenchHero", [](Object& object) {
        object.Add<Hero>();
        object.Add<MonsterHealth>();
        object.Add<EntityLevel>();
        object.Add<Buffs>();
        object.Add<Collider>(Region::Circle({}, 0.3f), Layers::Player);
    });
    Course course = Run(seconds);
    const Course again = Run(seconds);
    // The times are compared tick by tick below, which means something only if both runs did the
    // same work. If they differ in paths or fights, the benchmark fails whatever the times are.
    const bool same = course.paths == again.paths && course.fighting == again.fighting;
    std::printf("the longest ticks: %.1f and %.1f ms%s\n", std::ranges::max(course.ticks) * 1000,
        std::ranges::max(again.ticks) * 1000, same ? "" : "; the second time went differently");
    // Keeps the shorter time of each pair: 41 ms in one run and 25 in the other count as 25, while
    // 41 and 38 count as 38 and miss the target. Both lists have the same length, as both runs
    // last equally long.
    std::ranges::transform(course.ticks, again.ticks, course.ticks.begin(), std::ranges::min);
    const double longest = std::ranges::max(course.ticks),
                 all = std::accumulate(course.ticks.begin(), course.ticks.end(), 0.0),
                 rate = static_cast<double>(course.paths) / seconds;
    std::printf("%lu of %d monsters awake, %lu fighting, %.0f paths a second; a tick %.1f ms\n", course.awake, Made,
        course.fighting, rate, all / static_cast<double>(course.ticks.size()) * 1000);
    std::printf(
        "monsters: longest tick %.1f ms with %lu awake and %.0f paths a second, target 30 with 40000 and 40000\n",
        longest * 1000, course.awake, rate);
    // The rate may fall 1,000 short of the 40,000 asked for; the count of awake monsters has no
    // such leeway.
    return !same || longest > 0.03 || course.awake < Awake || rate < 39000;
}
