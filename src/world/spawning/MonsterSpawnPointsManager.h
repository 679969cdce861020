#pragma once
#include "world/spawning/MonsterSpawnPoint.h"

// Fills the maps with monsters and keeps them full. One for a server's world.
class MonsterSpawnPointsManager : public Component {
public:
    void Awake() override;
    const std::vector<std::unique_ptr<MonsterSpawnPoint>>& SpawnPoints() const { return _spawnPoints; }

private:
    Routine CheckMonsters();
    std::vector<std::unique_ptr<MonsterSpawnPoint>> _spawnPoints;
};

// One boss at its place. It comes back 60 to 90 minutes after each death.
class MapBossSpawnPoint : public Component {
public:
    explicit MapBossSpawnPoint(const MapBossPlacement& place) : _place(place) {}
    void Start() override { SpawnBoss(); }

private:
    void SpawnBoss();
    Routine ComeBack();
    const MapBossPlacement _place;
};

// On a server whose maps are open and whose network has started.
void PopulateMaps(World& world);
