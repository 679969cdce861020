#pragma once
#include "entities/Monster.h"
#include "world/maps/MapContent.h"

// A group of monsters with its hunting grounds. It keeps their number up: for each dead monster another one appears
// after some time, at a random place of the grounds and of a random kind.
class MonsterSpawnPoint {
public:
    MonsterSpawnPoint(World& world, std::string scene, const MonsterGroupPlacement& place, const BlockedCells& walls);

    void SpawnMonsters();        // creates the whole group, at the start
    void ServerCheckMonsters();  // replaces at most one dead monster whose time has come
    // Creates an animal for ResourceSpotMapManager, which listens for its death. Null: there is no room.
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
    std::vector<MonsterStatsModel> _monsterStats;  // one entry for each level
    std::vector<Vector2> _possibleSpawns;
    std::vector<double> _spawnTimes;  // when the next monsters appear, in NetworkTime; the earliest first
    Tracked _ears;
};
