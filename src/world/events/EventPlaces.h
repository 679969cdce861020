#pragma once
#include "engine/base/Vector2.h"
#include "foundation/Tiers.h"
#include <optional>

class World;

// A random place on the tier's map where a dragon or a cave may appear: at an ore or a tree, but far from safe zones
// and from the hunting grounds of beginners. Empty: the world has no such map.
std::optional<Vector2> PlaceForEvent(World& world, TierType tier);
