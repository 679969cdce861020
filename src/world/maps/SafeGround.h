#pragma once
#include "engine/space/BlockedCells.h"

struct MapContent;

// The map's walls, and as further walls the grounds of monsters that are too strong for a player of this level. The
// hunt in which `aim` lies stays open.
BlockedCells SafeGround(const MapContent& map, Vector2 aim, int level);
