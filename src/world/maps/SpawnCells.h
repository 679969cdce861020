#pragma once
#include "engine/space/BlockedCells.h"
#include "world/maps/Placements.h"

// The places (whole units) where monsters of a group may appear: inside the grounds, with a clear line to the middle of
// the ground, and with enough room to stand. No place comes twice.
std::vector<Vector2> SpawnCells(const std::vector<Placement>& grounds, const BlockedCells& walls);
