#pragma once
#include "engine/base/Vector2.h"
#include "foundation/Tiers.h"
#include "model/MapType.h"
#include <map>
#include <optional>
#include <string>

struct MapModel {
    MapType mapType{};
    std::optional<TierType> tier;
    std::string mapName;
};

struct WarpMapInfo {
    MapType mapType{};  // where the character is placed
    std::string displayName;
    int warpMinLevel = 0, warpCost = 0;  // coins
    Vector2 position;
};

// The catalogue of maps: names, destinations of the warp window, and where each passage sets a body down.
struct MapHelper {
    static constexpr Vector2 SpawnPoint{130, 115};  // of new characters, and of those whose map is gone

    static std::string GetSceneMapName(MapType mapType);  // "ERROR" for a map without a name
    static MapModel GetMapDetails(MapType map);           // empty for a map without a name
    static const std::map<WarpMapType, WarpMapInfo>& WarpMaps();
    static WarpMapInfo GetWarpMapInfo(WarpMapType warpMaptype);  // all zero for one without a row
    // Where one arrives; fails for maps without a passage. From None: a call or a respawn.
    static Vector2 GetWarpPosition(MapType from, MapType to);
    // Floors of the tower lie on one map.
    static MapType RealMap(MapType mapType) {
        return mapType >= MapType::RuinedTower2 && mapType <= MapType::RuinedTower7 ? MapType::RuinedTower : mapType;
    }
    // Whether the current world has it; the castle always counts.
    static bool MapExists(MapType mapType);
};

// Where the castle's defenders arrive: none until a world has a castle, and whoever runs that keeps it right.
struct CastleArrival {
    std::optional<Vector2> defendersSpawnPoint;
};
