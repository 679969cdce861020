#pragma once
#include "engine/objects/World.h"
#include "world/maps/MapContent.h"

// The maps of a world, a server's or a client's: world.Of<Maps>(). They lie apart in one plane.
class Maps {
public:
    // Raises the walls and makes what acts on a map by itself: passages, safe zones and, on the server, the monsters' ways.
    // Without maps of its own a world gets those of the content folder, which a process reads once.
    void Open(World& world, std::shared_ptr<const std::vector<MapContent>> maps = Content());
    static const std::shared_ptr<const std::vector<MapContent>>& Content();

    const std::vector<MapContent>& All() const { return *_maps; }
    const MapContent* Find(MapType map) const;          // none if this world has no such map
    const MapContent* At(Vector2 place) const;
    std::shared_ptr<const MapContent> Hold(const MapContent* map) const { return {_maps, map}; }    // for who outlives the world

private:
    std::shared_ptr<const std::vector<MapContent>> _maps = std::make_shared<std::vector<MapContent>>();
};
