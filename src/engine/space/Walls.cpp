/*
 * Answers questions about walls by passing them to the map that holds the starting point; where no
 * map lies, nothing is blocked.
 */
#include "engine/space/Space.h"
#include <algorithm>

void Space::AddWalls(std::shared_ptr<const BlockedCells> cells) { _walls.push_back(std::move(cells)); }

const BlockedCells* Space::MapAt(Vector2 point) const {
    for (const auto& map : _walls)
        if (map->Holds(point)) return map.get();
    return nullptr;
}

bool Space::Blocked(Vector2 point) const {
    const BlockedCells* map = MapAt(point);
    return map && map->Blocked(point);
}

bool Space::LineClear(Vector2 from, Vector2 to) const {
    const BlockedCells* map = MapAt(from);
    if (map && map->Holds(to)) return map->LineClear(from, to);
    // The two ends do not lie on one map, so each map has to find its own walls out of the way. An
    // end that is not finite counts as not clear.
    return from.Finite() && to.Finite() &&
           std::all_of(_walls.begin(), _walls.end(), [&](const auto& each) { return each->LineClear(from, to); });
}

Vector2 Space::Walk(Vector2 from, Vector2 step, float radius) const {
    if (!from.Finite() || !step.Finite()) return from;
    const BlockedCells* map = MapAt(from);
    return map ? map->Walk(from, step, radius) : from + step;
}

Vector2 Space::NearestFree(Vector2 point) const {
    const BlockedCells* map = MapAt(point);
    return map ? map->NearestFree(point) : point;
}
