/*
 * Answers requests for paths on one map, spread over frames. StartPath only queues and asks for
 * updates; Update takes requests in order and stops the updates once the queue is empty.
 */
#include "world/paths/MapPathfindingSystem.h"
#include "engine/base/Log.h"

MapPathfindingSystem::MapPathfindingSystem(std::shared_ptr<const BlockedCells> obstacles, int apart)
    : _bottom(static_cast<float>(obstacles->Bottom())),
      _apart(static_cast<float>(apart)),
      _finder(std::move(obstacles)) {}

void MapPathfindingSystem::Awake() {
    Ref<MapPathfindingSystem>& place = GetWorld().Of<MapPathfindigSystems>()[Owner().scene];
    // The first system of a scene keeps the place that Of looks up; a later one does not displace
    // it.
    if (!place) place = this;
    if (!_finder.HasWalls()) Log::Error("MAP [{}] pathfinding loaded with NO obstacles", Owner().scene);
}

MapPathfindingSystem* MapPathfindingSystem::Of(const std::string& scene) {
    const auto& all = World::Current().Of<MapPathfindigSystems>();
    const auto found = all.find(scene);
    return found == all.end() ? nullptr : found->second.Get();
}

uint32_t MapPathfindingSystem::StartPath(Vector2 position, Vector2 destination, Callback callback) {
    // Skips 0 when the counter wraps round, so no request ever has that number.
    if (++_number == 0) ++_number;
    _requests.push_back({_number, position, destination, std::move(callback)});
    WantUpdates();
    return _number;
}

void MapPathfindingSystem::Update(float) {
    // The limit is checked between requests, so a single long search may exceed it; the rest wait.
    const uint64_t before = _finder.Visited();
    // A request that a callback makes waits for the next frame.
    for (std::size_t waiting = _requests.size(); waiting > 0 && _finder.Visited() - before < CellsInOneFrame;
         --waiting) {
        // Taken out of the queue first, because the callback may add requests while this one is
        // still in use.
        const PathfindingRequest request = std::move(_requests.front());
        _requests.pop_front();
        Answer(request);
    }
    if (_requests.empty()) WantUpdates(false);
}

void MapPathfindingSystem::Answer(const PathfindingRequest& request) {
    PathfindingResult answer{request.number, {}};
    // The start alone decides the copy, and both ends move down by the same amount: bottom 100,
    // distance 1000 and a start at y 2350 give 2000, which is added back to each point of the
    // path.
    const Vector2 up{0, _apart > 0 ? std::floor((request.from.y - _bottom) / _apart) * _apart : 0};
    Guarded("a path", [&] { answer.result = _finder.Find(request.from - up, request.to - up); });
    for (Vector2& each : answer.result) each = each + up;
    Guarded("who asked for a path", [&] { request.callback(answer); });
}
