#pragma once
#include "engine/objects/World.h"
#include "world/maps/MapContent.h"

// The maps of a server's or client's world: world.Of<Maps>(). All maps lie in one plane, far apart.
class Maps {
public:
    // Sets up the walls, the passages and the safe zones, and on the server the search for paths. Without `maps` the
    // world gets those of the content folder, which a process reads only once.
    void Open(World& world, std::shared_ptr<const std::vector<MapContent>> maps = Content());
    static const std::shared_ptr<const std::vector<MapContent>>& Content();
    static void OpenPaths(World& world, const MapContent& map);  // the search for paths on one map

    const std::vector<MapContent>& All() const { return *_maps; }
    const MapContent* Find(MapType map) const;  // null: this world has no such map
    const MapContent* At(Vector2 place) const;  // works in all copies of the dark dimension
    // The map that a client shows at a place. It may be kept longer than the world. A copy of the dark dimension is
    // moved to where that copy lies.
    std::shared_ptr<const MapContent> Seen(Vector2 place) const;

    // Farther north, coordinates are no longer exact enough.
    static int MostCopies(const DarkDimensionPlacement& layout) { return 99'998 / layout.offset; }

private:
    std::shared_ptr<const std::vector<MapContent>> _maps = std::make_shared<std::vector<MapContent>>();
    mutable std::shared_ptr<const MapContent> _copy;  // the copy of the last call of Seen
};
