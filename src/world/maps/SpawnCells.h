#pragma once
#include "engine/space/BlockedCells.h"
#include "world/maps/Placements.h"

// The whole units where monsters of a group may appear: inside its grounds, seen from their middle, with room to stand.
// Each once, in the order of the grounds.
std::vector<Vector2> SpawnCells(const std::vector<Placement>& grounds, const BlockedCells& walls);
