#pragma once
#include "entities/Monster.h"
#include "world/maps/MapContent.h"

// A group of monsters on its grounds. It keeps up their number: whoever dies comes back, at another
// place and as another one.
class MonsterSpawnPoint {
public:
    MonsterSpawnPoint(World& world, std::string scene, const MonsterGroupPlacement& place, const BlockedCells& walls);

    void SpawnMonsters();        // all of them, at the start
    void ServerCheckMonsters();  // brings back at most one whose time has come
    // An animal for a gathering ground, which hears of its death; none if there is no room.
    Monster* SpawnAnimal(const std::string& kind, Tracked* owner, std::function<void(GameEntity*)> onDeath);
    bool IgnoreAnimals() const { return _place.ignoreAnimals; }
    const std::string& Scene() const { return _scene; }
    std::size_t Alive() const {
        return static_cast<std::size_t>(std::max(_place.numberMonsters, 0)) - _spawnTimes.size();
    }

private:
    Monster* SpawnMonster();
    Monster& Make(const std::string& kind);
    bool CanSpawn() const { return !_possibleSpawns.empty() && !_monsterStats.empty(); }

    World& _world;
    std::string _scene;
    const MonsterGroupPlacement _place;
    std::vector<MonsterStatsModel> _monsterStats;  // one for each level
    std::vector<Vector2> _possibleSpawns;
    std::vector<double> _spawnTimes;  // when the dead come back, the oldest first
    Tracked _ears;
};
