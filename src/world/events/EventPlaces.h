#pragma once
#include "engine/base/Vector2.h"
#include "foundation/Tiers.h"
#include <optional>

class World;

// Where something great may appear on the tier's map: beside an ore or a tree, far from safe zones and from the grounds
// of beginners. None: the world has no such map.
std::optional<Vector2> PlaceForEvent(World& world, TierType tier);
