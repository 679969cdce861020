#pragma once
#include "engine/objects/World.h"
#include "world/maps/MapContent.h"

// The maps of a world, a server's or a client's: world.Of<Maps>(). They lie apart in one plane.
class Maps {
public:
    // Raises the walls and makes what acts on a map by itself: passages, safe zones and, on the server, the monsters'
    // ways. Without maps of its own a world gets those of the content folder, which a process reads once.
    void Open(World& world, std::shared_ptr<const std::vector<MapContent>> maps = Content());
    static const std::shared_ptr<const std::vector<MapContent>>& Content();

    const std::vector<MapContent>& All() const { return *_maps; }
    const MapContent* Find(MapType map) const;  // none if this world has no such map
    const MapContent* At(Vector2 place) const;  // also for a place in a copy of the dark dimension
    // What a client shows there, for who outlives the world. The dark dimension's copies are moved to where they lie.
    std::shared_ptr<const MapContent> Seen(Vector2 place) const;

    // Farther north places are no longer exact.
    static int MostCopies(const DarkDimensionPlacement& layout) { return 99'998 / layout.offset; }

private:
    std::shared_ptr<const std::vector<MapContent>> _maps = std::make_shared<std::vector<MapContent>>();
    mutable std::shared_ptr<const MapContent> _copy;  // the last one that was seen
};
