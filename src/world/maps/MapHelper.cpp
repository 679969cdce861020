/*
 * Answers questions about maps from fixed tables: their names and tiers, where one arrives from
 * another map, and the destinations of a paid or chosen warp.  Two answers depend on the current
 * world as well: the arrival in the castle and whether a map is loaded. A failed search ends
 * differently from case to case: details and warp infos come back empty, a scene name becomes
 * "ERROR", and a missing arrival throws.
 */
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <stdexcept>

using enum MapType;

namespace {
// Searched by map type, so the order is free, but the first row of a type wins. The dark dimension
// and the castle have no tier of their own here.
const MapModel Names[] = {
    {Loren, TierType::I, "Loren"},
    {Frigidia, TierType::II, "Frigidia"},
    {RuinedTower, TierType::III, "Ruined Tower"},
    {Atlantis, TierType::IV, "Atlantis"},
    {Tarkan, TierType::V, "Tarkan"},
    {DarkDimension, {}, "Dark Dimension"},
    {Castle, {}, "Land of Trials 3"},
    {RuinedTower2, TierType::III, "Ruined Tower 2"},
    {RuinedTower3, TierType::III, "Ruined Tower 3"},
    {RuinedTower4, TierType::III, "Ruined Tower 4"},
    {RuinedTower5, TierType::III, "Ruined Tower 5"},
    {RuinedTower6, TierType::III, "Ruined Tower 6"},
    {RuinedTower7, TierType::III, "Ruined Tower 7"},
};

// The key is the pair of origin and destination, so each direction needs its own entry: Loren to
// Frigidia ends at (37, -322), the way back at (28, 250). None as origin serves arrivals that come
// from no map.
const std::map<std::pair<MapType, MapType>, Vector2> Arrivals = {
    {{None, Loren}, {130, 115}},
    {{None, Frigidia}, {35, -269}},
    {{None, Atlantis}, {14, 784}},
    {{Loren, Frigidia}, {37, -322}},
    {{Loren, Atlantis}, {14, 784}},
    {{Frigidia, Loren}, {28, 250}},
    {{Frigidia, RuinedTower}, {7, 328}},
    {{RuinedTower, Frigidia}, {27.5f, -98}},
    {{RuinedTower, RuinedTower2}, {247, 275.5f}},
    {{RuinedTower2, RuinedTower}, {3, 360}},
    {{RuinedTower2, RuinedTower3}, {253, 401}},
    {{RuinedTower3, RuinedTower2}, {173, 359}},
    {{RuinedTower3, RuinedTower4}, {128, 393}},
    {{RuinedTower4, RuinedTower3}, {170, 440}},
    {{RuinedTower4, RuinedTower5}, {60, 392}},
    {{RuinedTower5, RuinedTower4}, {88, 437}},
    {{RuinedTower5, RuinedTower6}, {6, 518}},
    {{RuinedTower6, RuinedTower5}, {7, 392}},
    {{RuinedTower6, RuinedTower7}, {88, 520}},
    {{RuinedTower7, RuinedTower6}, {57, 471}},
    {{Atlantis, Loren}, {242.5f, 18}},
    {{Atlantis, Tarkan}, {74, 864}},
    {{Tarkan, Atlantis}, {236.5f, 787.5f}},
    {{Castle, Loren}, {130, 115}},
};
}

MapModel MapHelper::GetMapDetails(MapType map) {
    for (const MapModel& row : Names)
        if (row.mapType == map) return row;
    // The empty name of this row is what GetSceneMapName recognises an unknown map by.
    return {};
}

std::string MapHelper::GetSceneMapName(MapType mapType) {
    const MapModel row = GetMapDetails(mapType);
    return row.mapName.empty() ? "ERROR" : row.mapName;
}

const std::map<WarpMapType, WarpMapInfo>& MapHelper::WarpMaps() {
    using To = WarpMapType;
    // Built at the first call and kept. The key is not the map: Frigidia2 to Frigidia4 all lead to
    // the map Frigidia, at different points. To is needed because both enums have names such as
    // Loren, and the bare ones are those of MapType.
    static const std::map<WarpMapType, WarpMapInfo> rows = {
        {To::Loren, {Loren, "Loren", 10, 2000, {130, 115}}},
        {To::Frigidia, {Frigidia, "Frigidia", 20, 2000, {35, -269}}},
        {To::Frigidia2, {Frigidia, "Frigidia 2", 20, 2500, {25, -99}}},
        {To::Frigidia3, {Frigidia, "Frigidia 3", 20, 3000, {220, -296}}},
        {To::Frigidia4, {Frigidia, "Frigidia 4", 20, 3500, {178, -141}}},
        {To::RuinedTower, {RuinedTower, "Ruined Tower", 50, 3500, {7, 328}}},
        {To::RuinedTower2, {RuinedTower, "Ruined Tower 2", 50, 4000, {247, 276}}},
        {To::RuinedTower3, {RuinedTower, "Ruined Tower 3", 50, 4500, {253, 401}}},
        {To::RuinedTower4, {RuinedTower, "Ruined Tower 4", 60, 5000, {128, 393}}},
        {To::RuinedTower5, {RuinedTower, "Ruined Tower 5", 60, 5500, {60, 392}}},
        {To::RuinedTower6, {RuinedTower, "Ruined Tower 6", 70, 6000, {6, 518}}},
        {To::RuinedTower7, {RuinedTower, "Ruined Tower 7", 70, 6500, {88, 520}}},
        {To::Atlantis, {Atlantis, "Atlantis", 100, 6500, {18, 777}}},
        {To::Atlantis2, {Atlantis, "Atlantis 1", 100, 7000, {50, 575}}},
        {To::Atlantis3, {Atlantis, "Atlantis 2", 100, 7500, {157, 738}}},
        {To::Tarkan, {Tarkan, "Tarkan", 140, 9000, {64, 857}}},
        {To::Tarkan2, {Tarkan, "Tarkan 2", 140, 9500, {185, 985}}},
    };
    return rows;
}

WarpMapInfo MapHelper::GetWarpMapInfo(WarpMapType warpMaptype) {
    const auto found = WarpMaps().find(warpMaptype);
    return found == WarpMaps().end() ? WarpMapInfo{} : found->second;
}

Vector2 MapHelper::GetWarpPosition(MapType from, MapType to) {
    // The point set in the world goes first. Without one the search goes on in the table, which
    // has no entry from None to Castle, so it throws.
    if (from == None && to == Castle)
        if (const auto& point = World::Current().Of<CastleArrival>().defendersSpawnPoint) return *point;
    const auto found = Arrivals.find({from, to});
    // The text of the error names the origin only, not the destination.
    if (found == Arrivals.end()) throw std::logic_error(TextOf(from));
    return found->second;
}

bool MapHelper::MapExists(MapType mapType) {
    // The castle counts as existing without a look at the loaded maps; the others are searched
    // under what RealMap makes of them.
    return mapType == Castle || World::Current().Of<Maps>().Find(RealMap(mapType));
}
