#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/Tiers.h"
#include "world/instances/PvpArea.h"
#include "world/maps/Placements.h"

class CaveEntrance;
class ResourceSpot;

// A cave that opens from time to time, on the server. An entrance appears somewhere on its tier's map; inside are a
// guardian and the ore, trees or fish that it guards. The cave closes when the resource that the guardian leaves behind
// is used up, and opens again later. Players who are inside when it closes may stay.
class CaveInstance : public PvpArea {
public:
    explicit CaveInstance(const CavePlacement& place) : _place(place) {}
    void Awake() override;
    TierType Tier() const { return _place.tier; }
    Vector2 SpawnPoint() const { return _place.spawnPoint; }
    bool IsOpen() const { return !ToRespawn; }
    void CheckTime();  // called once a second: opens or closes the cave

    bool ToRespawn = true;
    double NextSpawnTime = 0;  // in NetworkTime

private:
    void StartIsntance();
    void Close();
    const CavePlacement& _place;  // the maps live longer than this object
    std::vector<Ref<ResourceSpot>> _spawnedRespources;
    Ref<CaveEntrance> _caveEntrance;
    Ref<Component> _last;  // the guardian, then the resource it left; the cave is open while this exists
};

// Makes and runs the caves of all maps. One for each server world.
class CavesController : public SingletonBehaviour<CavesController> {
public:
    void AwakeSingleton() override;
    const std::vector<Ref<CaveInstance>>& Caves() const { return _caves; }

private:
    Routine CheckTime();
    std::vector<Ref<CaveInstance>> _caves;
};
