#pragma once
#include "engine/objects/World.h"
#include "world/paths/PathFinder.h"
#include <deque>
#include <map>

struct PathfindingResult {
    uint32_t request = 0;         // the number that StartPath returned
    std::vector<Vector2> result;  // as PathFinder::Find returns it; empty: there is no way
};

// Finds paths for the monsters of one map, on the server. Requests wait in a queue, and each frame works on it for a
// few milliseconds at most, so many requests delay the monsters but not the server. Every request gets an answer, even
// if its search fails.
class MapPathfindingSystem : public Component {
public:
    using Callback = std::function<void(const PathfindingResult&)>;
    static constexpr uint64_t CellsInOneFrame = 25000;  // about 3 ms

    // `apart`: the distance between the copies of this map, for the dark dimension; 0: there are no copies. The paths
    // of all copies are searched on the first one.
    explicit MapPathfindingSystem(std::shared_ptr<const BlockedCells> obstacles, int apart = 0);
    void Awake() override;
    void Update(float seconds) override;

    // Calls `callback` in a later frame. Callers should compare the number with that of their last request, because
    // they may have asked again meanwhile.
    uint32_t StartPath(Vector2 position, Vector2 destination, Callback callback);

    // By the name of a map's scene; null: there is no such map.
    static MapPathfindingSystem* Of(const std::string& scene);

private:
    struct PathfindingRequest {
        uint32_t number;
        Vector2 from, to;
        Callback callback;
    };
    void Answer(const PathfindingRequest& request);

    const float _bottom, _apart;
    PathFinder _finder;
    std::deque<PathfindingRequest> _requests;
    uint32_t _number = 0;
};

struct MapPathfindigSystems : std::map<std::string, Ref<MapPathfindingSystem>> {};
