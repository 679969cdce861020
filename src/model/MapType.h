#pragma once
#include "engine/base/Enums.h"

// The scene file of a map is named like its member here.
DESCRIBED_ENUM(MapType, uint8_t, None, Loren, Frigidia, RuinedTower = 5, RuinedTower2, RuinedTower3, RuinedTower4,
    RuinedTower5, RuinedTower6, RuinedTower7, Atlantis = 14, DarkDimension, Tarkan, Cave, Castle)
DESCRIBED_ENUM(WarpMapType, uint8_t, Loren, Frigidia, Frigidia2, Frigidia3, Frigidia4, RuinedTower, RuinedTower2,
    RuinedTower3, RuinedTower4, RuinedTower5, RuinedTower6, RuinedTower7, Atlantis, Atlantis2, Atlantis3, Tarkan,
    Tarkan2, Castle)
