#include "world/paths/MapPathfindingSystem.h"
#include "engine/base/Log.h"

MapPathfindingSystem::MapPathfindingSystem(std::shared_ptr<const BlockedCells> obstacles) : finder_(std::move(obstacles)) {}

void MapPathfindingSystem::Awake() {
    Ref<MapPathfindingSystem>& place = GetWorld().Of<MapPathfindigSystems>()[Owner().scene];
    if (!place) place = this;
    if (!finder_.HasWalls()) Log::Error("MAP [{}] pathfinding loaded with NO obstacles", Owner().scene);
}

MapPathfindingSystem* MapPathfindingSystem::Of(const std::string& scene) {
    const auto& all = World::Current().Of<MapPathfindigSystems>();
    const auto found = all.find(scene);
    return found == all.end() ? nullptr : found->second.Get();
}

uint32_t MapPathfindingSystem::StartPath(Vector2 position, Vector2 destination, Callback callback) {
    if (++number_ == 0) ++number_;
    requests_.push_back({number_, position, destination, std::move(callback)});
    WantUpdates();
    return number_;
}

void MapPathfindingSystem::Update(float) {
    const uint64_t before = finder_.Visited();
    // A callback that asks anew waits for the next frame.
    for (std::size_t waiting = requests_.size(); waiting > 0 && finder_.Visited() - before < CellsInOneFrame; --waiting) {
        const PathfindingRequest request = std::move(requests_.front());
        requests_.pop_front();
        Answer(request);
    }
    if (requests_.empty()) WantUpdates(false);
}

void MapPathfindingSystem::Answer(const PathfindingRequest& request) {
    PathfindingResult answer{request.number, {}};
    Guarded("a path", [&] { answer.result = finder_.Find(request.from, request.to); });
    Guarded("who asked for a path", [&] { request.callback(answer); });
}
