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
    MapType mapType{};  // the map that the character is moved to
    std::string displayName;
    int warpMinLevel = 0, warpCost = 0;  // coins
    Vector2 position;
};

// The names of all maps, the destinations of the travel window, and where each passage leads.
struct MapHelper {
    static constexpr Vector2 SpawnPoint{130, 115};  // for new characters, and for those whose map no longer exists

    static std::string GetSceneMapName(MapType mapType);  // "ERROR" for a map without a name
    static MapModel GetMapDetails(MapType map);           // empty for a map without a name
    static const std::map<WarpMapType, WarpMapInfo>& WarpMaps();
    static WarpMapInfo GetWarpMapInfo(WarpMapType warpMaptype);  // all zero for one without a row
    // Where one arrives on the way between two maps; throws if there is no such way. `from` is None for everybody who
    // does not come on foot: by the gatekeeper, or after death.
    static Vector2 GetWarpPosition(MapType from, MapType to);
    // The floors of the tower lie on one map.
    static MapType RealMap(MapType mapType) {
        return mapType >= MapType::RuinedTower2 && mapType <= MapType::RuinedTower7 ? MapType::RuinedTower : mapType;
    }
    // Whether the current world has this map. The castle always counts as there.
    static bool MapExists(MapType mapType);
};

// Where the owners of the castle arrive. CastleController keeps it up to date; empty: this world has no castle.
struct CastleArrival {
    std::optional<Vector2> defendersSpawnPoint;
};
