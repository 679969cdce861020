#pragma once
#include "engine/objects/World.h"
#include "world/paths/PathFinder.h"
#include <deque>
#include <map>

struct PathfindingResult {
    uint32_t request = 0;         // the number that StartPath gave
    std::vector<Vector2> result;  // as PathFinder::Find gives it; empty: there is no way to go
};

// Finds the ways of one map's monsters, on the server. Requests wait in a queue; each frame works through as much
// of it as takes a few milliseconds, so a rush makes monsters wait and not the world. Every request is answered,
// even if its search fails.
class MapPathfindingSystem : public Component {
public:
    using Callback = std::function<void(const PathfindingResult&)>;
    static constexpr uint64_t CellsInOneFrame = 25000;  // about 3 ms

    // `apart`: the map is copied again and again, so far to the north. The ways of all copies are found on the one.
    explicit MapPathfindingSystem(std::shared_ptr<const BlockedCells> obstacles, int apart = 0);
    void Awake() override;
    void Update(float seconds) override;

    // Answers in a later frame. Compare the number: what was asked may have changed meanwhile.
    uint32_t StartPath(Vector2 position, Vector2 destination, Callback callback);

    // By the name of a map's scene; none if it has no such map.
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
