/*
 * Creates the monsters of one group from templates and replaces the dead. The constructor collects
 * the free cells and the numbers for the levels; if something is lacking, it leaves the group
 * without cells, so that later calls create nothing. A death only notes a time in _spawnTimes, and
 * the new monster waits until ServerCheckMonsters is called after that time. Animals share the
 * cells and numbers, but not this list.
 */
#include "world/spawning/MonsterSpawnPoint.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "entities/MonsterKinds.h"
#include "world/maps/SpawnCells.h"

MonsterSpawnPoint::MonsterSpawnPoint(
    World& world, std::string scene, const MonsterGroupPlacement& place, const BlockedCells& walls)
    : _world(world),
      _scene(std::move(scene)),
      _place(place),
      _monsterStats(MonsterKinds::StatsForLevels(
          place.minLevel, place.maxLevel, MonsterKinds::StatsIn("ScriptableMonsters/Normal"))),
      _possibleSpawns(SpawnCells(place.grounds, walls)) {
    // An empty list would pass all_of, and then there would be no kind to draw.
    const bool kinds =
        !place.monsterPrefabs.empty() && std::ranges::all_of(place.monsterPrefabs, [](const std::string& kind) {
            return Templates::Exists("Monster/" + kind);
        });
    if (kinds && CanSpawn()) return;
    Log::Error("{}: nothing can appear on the ground \"{}\": {}", _scene, place.name,
        !kinds                    ? "no such kind"
        : _possibleSpawns.empty() ? "no free cell"
                                  : "no numbers for its levels");
    _possibleSpawns.clear();
}

void MonsterSpawnPoint::SpawnMonsters() {
    for (int i = 0; i < _place.numberMonsters; ++i) SpawnMonster();
}

Monster& MonsterSpawnPoint::Make(const std::string& kind) {
    Object& made = Templates::Create(_world, "Monster/" + kind);
    made.scene = _scene;
    return *made.Get<Monster>();
}

Monster* MonsterSpawnPoint::SpawnMonster() {
    if (!CanSpawn()) return nullptr;
    Monster& monster = Make(*Random::Element(_place.monsterPrefabs));
    const Vector2 position = *Random::Element(_possibleSpawns);
    monster.ServerSetup(position, *Random::Element(_monsterStats), _place.aggressive);
    // Each death gets the same delay, so appending keeps the list sorted: with a delay of 30,
    // deaths at 100 and 104 give 130 and 134. The callback holds `this`, so the spawn point must
    // stay at its address.
    monster.DeadCallbackAction.Listen(
        &_ears, [this](GameEntity*) { _spawnTimes.push_back(NetworkTime::Time() + _place.respawnTime); });
    NetworkServer::Of(_world).Spawn(monster.Owner());
    return &monster;
}

Monster* MonsterSpawnPoint::SpawnAnimal(
    const std::string& kind, Tracked* owner, std::function<void(GameEntity*)> onDeath) {
    if (!CanSpawn()) return nullptr;
    Monster& monster = Make(kind);
    const Vector2 position = *Random::Element(_possibleSpawns);
    monster.ServerSetup(position, *Random::Element(_monsterStats), false);
    monster.DeadCallbackAction.Listen(owner, std::move(onDeath));
    NetworkServer::Of(_world).Spawn(monster.Owner());
    return &monster;
}

void MonsterSpawnPoint::ServerCheckMonsters() {
    if (_spawnTimes.empty() || _spawnTimes.front() > NetworkTime::Time()) return;
    _spawnTimes.erase(_spawnTimes.begin());
    SpawnMonster();
}
