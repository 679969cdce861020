// A map as one sees it: soils, raised walls, and what stands on them. Places are in units from its upper left corner, y down;
// the game's plane, which all maps share, has y up.
#pragma once
#include "client/world/Ground.h"
#include "world/maps/MapContent.h"

struct Thing {
    QPointF at;
    const Frame* frame;                     // on the sheet "scenery"
    bool flat;                              // one walks over it
};

class MapPicture {
public:
    explicit MapPicture(std::shared_ptr<const MapContent> map);         // any thread
    QPointF On(Vector2 place) const { return {place.x - content->left, top_ - place.y}; }
    Vector2 Place(QPointF on) const { return {static_cast<float>(on.x() + content->left), static_cast<float>(top_ - on.y())}; }
    // The soil around a whole cell, or nothing where two meet.
    std::string_view SoilAt(int x, int y) const;
    // What stands in a part of the map, from back to front.
    std::vector<const Thing*> Near(QRectF units) const;

    const std::shared_ptr<const MapContent> content;
    const Ground ground;

private:
    static Ground Lay(const MapContent& map);
    const double top_;
    std::vector<Thing> things_;
};
