#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/Tiers.h"
#include "world/instances/PvpArea.h"
#include "world/maps/Placements.h"

class CaveEntrance;
class ResourceSpot;

// A cave that opens now and then, on the server: somewhere in its tier's map an entrance appears, and behind it lie a
// guardian and what it guards. It closes when what the guardian leaves is used up, and opens again some time later.
// Nobody is driven out.
class CaveInstance : public PvpArea {
public:
    explicit CaveInstance(const CavePlacement& place) : _place(place) {}
    void Awake() override;
    TierType Tier() const { return _place.tier; }
    Vector2 SpawnPoint() const { return _place.spawnPoint; }
    bool IsOpen() const { return !ToRespawn; }
    void CheckTime();  // once a second

    bool ToRespawn = true;
    double NextSpawnTime = 0;  // a reading of NetworkTime

private:
    void StartIsntance();
    void Close();
    const CavePlacement& _place;  // the maps outlive it
    std::vector<Ref<ResourceSpot>> _spawnedRespources;
    Ref<CaveEntrance> _caveEntrance;
    Ref<Component> _last;  // the guardian, then what it left: the cave is open as long as there is one
};

// Opens the caves of all maps. One for a server's world.
class CavesController : public SingletonBehaviour<CavesController> {
public:
    void AwakeSingleton() override;
    const std::vector<Ref<CaveInstance>>& Caves() const { return _caves; }

private:
    Routine CheckTime();
    std::vector<Ref<CaveInstance>> _caves;
};
