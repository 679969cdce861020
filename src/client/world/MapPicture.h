// What one sees of a map: its ground and its scenery. Places here are in units from the map's upper left corner, with y
// down. Places in the game (Vector2) lie on one plane that all maps share, with y up; On and Place convert them.
#pragma once
#include "client/world/Ground.h"
#include "client/world/Mood.h"
#include "world/maps/MapContent.h"

struct Thing {
    QPointF at;
    const Sheet* sheet;
    const Frame* frame;
    bool flat;             // figures walk over it
    uint32_t glow;         // the colour of the light that it gives, 0xRRGGBB; 0: none
    const Breath* breath;  // the smoke, leaves or sparks that it sends out, or null
    int frames = 1;        // more than 1: it is animated, and the other frames follow `frame`
};

class MapPicture {
public:
    explicit MapPicture(std::shared_ptr<const MapContent> map);  // can be called by any thread
    QPointF On(Vector2 place) const { return {place.x - content->left, _top - place.y}; }
    Vector2 Place(QPointF on) const {
        return {static_cast<float>(on.x() + content->left), static_cast<float>(_top - on.y())};
    }
    // The soil of a cell; empty where another soil begins beside it, and on mountains and walls.
    std::string_view SoilAt(int x, int y) const;
    // The scenery in a part of the map, from back to front.
    std::vector<const Thing*> Near(QRectF units) const;

    const std::shared_ptr<const MapContent> content;
    const Ground ground;
    const Mood& mood;

private:
    static Ground Lay(const MapContent& map);
    const double _top;
    std::vector<Thing> _things;
};
