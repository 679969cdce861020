#pragma once
#include "world/spawning/MonsterSpawnPoint.h"

// Creates the monsters of all maps and replaces the dead ones. One for each server world.
class MonsterSpawnPointsManager : public Component {
public:
    void Awake() override;
    const std::vector<std::unique_ptr<MonsterSpawnPoint>>& SpawnPoints() const { return _spawnPoints; }

private:
    Routine CheckMonsters();
    std::vector<std::unique_ptr<MonsterSpawnPoint>> _spawnPoints;
};

// A boss with a fixed place. It comes back 60 to 90 minutes after its death.
class MapBossSpawnPoint : public Component {
public:
    explicit MapBossSpawnPoint(const MapBossPlacement& place) : _place(place) {}
    void Start() override { SpawnBoss(); }

private:
    void SpawnBoss();
    Routine ComeBack();
    const MapBossPlacement _place;
};

// Creates all monsters, bosses and gathering spots. Call it on a server when its maps are open and its network has
// started.
void PopulateMaps(World& world);
