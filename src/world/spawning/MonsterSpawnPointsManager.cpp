/*
 * Fills the maps of a server with bosses, groups of monsters and gathering spots. PopulateMaps
 * sets the order: the manager must have its groups before the gathering spots are made, because
 * each spot gets pointers to groups of its own map. One routine goes round the groups to replace
 * their dead, while each boss starts its own return when it dies.
 */
#include "world/spawning/MonsterSpawnPointsManager.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "entities/MonsterKinds.h"
#include "world/gathering/ResourceSpotMapManager.h"
#include "world/maps/Maps.h"

void MonsterSpawnPointsManager::Awake() {
    for (const MapContent& map : GetWorld().Of<Maps>().All())
        for (const MonsterGroupPlacement& group : map.monsters) {
            // Held by pointer, because the callbacks of its monsters keep the address of the point
            // while the vector grows.
            auto& point = _spawnPoints.emplace_back(
                std::make_unique<MonsterSpawnPoint>(GetWorld(), std::string(NameOf(map.map)), group, *map.blocked));
            Guarded(group.name, [&] { point->SpawnMonsters(); });
        }
    StartRoutine(CheckMonsters());
}

// Checks four groups in each frame, and begins again one second after the last group.
Routine MonsterSpawnPointsManager::CheckMonsters() {
    // A pass replaces at most one monster in a group, so five that died together come back over
    // five passes, at least a second apart.
    while (true) {
        co_await Seconds{1};
        for (std::size_t i = 0; i < _spawnPoints.size(); ++i) {
            Guarded("a group of monsters", [&] { _spawnPoints[i]->ServerCheckMonsters(); });
            if (i % 4 == 3) co_await NextFrame{};
        }
    }
}

void MapBossSpawnPoint::SpawnBoss() {
    // Both are checked before anything is created. If one is lacking, there is no boss that could
    // die, and so no later attempt.
    const ScriptableMonsterStats* stats = MonsterKinds::FindStats(_place.stats);
    if (!stats || !Templates::Exists("Monster/" + _place.bossPrefab))
        return Log::Error("{}: there is no boss \"{}\" with \"{}\"", _place.name, _place.bossPrefab, _place.stats);
    Object& made = Templates::Create(GetWorld(), "Monster/" + _place.bossPrefab);
    made.scene = Owner().scene;
    auto& boss = *made.Get<Monster>();
    boss.ServerSetupBoss(Position(), *stats, 3);
    boss.DeadCallbackAction.Listen(this, [this](GameEntity*) { StartRoutine(ComeBack()); });
    NetworkServer::Of(GetWorld()).Spawn(made);
}

Routine MapBossSpawnPoint::ComeBack() {
    const Seconds away{static_cast<float>(Random::Range(3600, 5400))};
    co_await away;
    SpawnBoss();
}

void PopulateMaps(World& world) {
    const World::Use use(world);
    for (const MapContent& map : world.Of<Maps>().All())
        for (const MapBossPlacement& boss : map.bosses)
            world.Create(boss.name, [&](Object& made) {
                made.scene = NameOf(map.map);
                made.SetPosition(boss.centre);
                made.Add<MapBossSpawnPoint>(boss);
            });
    const auto& points = world.Create("Monsters", [](Object& made) { made.Add<MonsterSpawnPointsManager>(); })
                             .Get<MonsterSpawnPointsManager>()
                             ->SpawnPoints();
    for (const MapContent& map : world.Of<Maps>().All())
        for (const GatheringPlacement& place : map.gathering) {
            // Borrowed from the manager, which goes on owning them. The list stays empty if the
            // map has no groups or all of them ignore animals.
            std::vector<MonsterSpawnPoint*> calm;
            for (const auto& point : points)
                if (point->Scene() == NameOf(map.map) && !point->IgnoreAnimals()) calm.push_back(point.get());
            world.Create("Gathering", [&](Object& made) {
                made.scene = NameOf(map.map);
                made.Add<ResourceSpotMapManager>(place, calm);
            });
        }
}
