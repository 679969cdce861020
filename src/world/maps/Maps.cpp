#include "world/maps/Maps.h"
#include "engine/space/Space.h"
#include "world/paths/MapPathfindingSystem.h"
#include <algorithm>

void Maps::Open(World& world, std::shared_ptr<const std::vector<MapContent>> maps) {
    maps_ = std::move(maps);
    const World::Use use(world);
    // All walls stand before the first component of a map wakes.
    for (const MapContent& map : *maps_) world.Of<Space>().AddWalls(map.blocked);
    for (const MapContent& map : *maps_) {
        const std::string scene(NameOf(map.map));
        if (world.IsServer())
            world.Create("Paths", [&](Object& made) {
                made.scene = scene;
                made.Add<MapPathfindingSystem>(map.blocked);
            });
    }
}

const MapContent* Maps::Find(MapType map) const {
    const auto found = std::find_if(maps_->begin(), maps_->end(), [&](const MapContent& each) { return each.map == map; });
    return found == maps_->end() ? nullptr : &*found;
}

const MapContent* Maps::At(Vector2 place) const {
    const auto found = std::find_if(maps_->begin(), maps_->end(), [&](const MapContent& each) { return each.blocked->Holds(place); });
    return found == maps_->end() ? nullptr : &*found;
}
