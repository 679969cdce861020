// A map as one sees it: soils, raised walls, and what stands on them. Places are in units from its upper left corner, y
// down; the game's plane, which all maps share, has y up.
#pragma once
#include "client/world/Ground.h"
#include "client/world/Mood.h"
#include "world/maps/MapContent.h"

struct Thing {
    QPointF at;
    const Sheet* sheet;
    const Frame* frame;
    bool flat;             // one walks over it
    uint32_t glow;         // the colour of its light, 0xRRGGBB; 0: none
    const Breath* breath;  // what it sends out, or nothing
    int frames = 1;        // more: it moves, and they follow the first
};

class MapPicture {
public:
    explicit MapPicture(std::shared_ptr<const MapContent> map);  // any thread
    QPointF On(Vector2 place) const { return {place.x - content->left, _top - place.y}; }
    Vector2 Place(QPointF on) const {
        return {static_cast<float>(on.x() + content->left), static_cast<float>(_top - on.y())};
    }
    // The soil around a whole cell, or nothing where two meet.
    std::string_view SoilAt(int x, int y) const;  // nor on a raised wall
    // What stands in a part of the map, from back to front.
    std::vector<const Thing*> Near(QRectF units) const;

    const std::shared_ptr<const MapContent> content;
    const Ground ground;
    const Mood& mood;

private:
    static Ground Lay(const MapContent& map);
    const double _top;
    std::vector<Thing> _things;
};
