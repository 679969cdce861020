#pragma once
#include "world/gathering/ResourceSpot.h"
#include "world/spawning/MonsterSpawnPoint.h"
#include <deque>

// Keeps up the number of ores, trees, shoals and animals of one map. Some time after one is used up, another appears at
// a different place.
class ResourceSpotMapManager : public Component {
public:
    ResourceSpotMapManager(const GatheringPlacement& place, std::vector<MonsterSpawnPoint*> animalSpawnPoints)
        : _place(place), _animalSpawnPoints(std::move(animalSpawnPoints)) {}
    void Awake() override;
    void Update(float) override;
    // A random one of the places for ore and wood, whether it is in use or not. Caves and dragons appear there. (0, 0):
    // the map has no such places.
    Vector2 GetRandomSpawnOreLogsSpawnPoint() const;

    struct Instances : std::map<TierType, Ref<ResourceSpotMapManager>> {};  // GetWorld().Of<Instances>()

private:
    struct Trade {
        std::vector<const ResourceSpotKind*> kinds;
        std::vector<Vector2>* free;            // free places; ore and wood share one list
        std::deque<double> timesToSpawn = {};  // in NetworkTime
    };
    void Prepare(const std::vector<std::string>& resources, int most, std::vector<Vector2>& free);
    void SpawnResource(Trade& trade);
    void SpawnAnimal(int index);

    const GatheringPlacement _place;
    std::vector<MonsterSpawnPoint*> _animalSpawnPoints;
    std::vector<Vector2> _oreLogs, _fish;  // free places
    std::vector<Trade> _trades;
    std::deque<std::pair<double, int>> _animalsToSpawn;  // when (NetworkTime), and in which group
    const ResourceSpotKind* _hide = nullptr;
};
