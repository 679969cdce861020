#pragma once
#include "engine/space/BlockedCells.h"
#include "world/maps/Placements.h"
#include <filesystem>
#include <memory>

// Kinds of tiles and of scenery, shared by all maps. Their numbers stand in the grids and in SceneryPlacement; 0 is none.
struct MapKinds {
    struct Kind { std::string name; int blocksWide = 0, blocksDeep = 0; };
    std::vector<Kind> all;
};

struct SceneryPlacement {
    uint16_t kind;
    Vector2 foot;                                       // the middle of its lower edge
};

// A map as its file describes it: the ground, the walls, and all that stands there. Server and client read the same.
struct MapContent {
    MapType map{};
    int left = 0, bottom = 0, width = 0, height = 0;
    std::shared_ptr<const MapKinds> kinds;
    // Rows from north to south, as one draws them. A soil covers the upper left corner of its cell.
    std::vector<uint8_t> soils, walls;
    std::shared_ptr<const BlockedCells> blocked;        // by walls and by what stands there
    std::vector<SceneryPlacement> scenery;              // from north to south

    std::vector<Placement> places;                      // only names
    std::vector<Placement> signs;                       // their names are what one reads
    std::vector<WarpPlacement> warps;
    std::vector<PvpWarpPlacement> pvpWarps;
    std::vector<SafeZonePlacement> safeZones;
    std::vector<Placement> pvpZones;                    // RedDragonInvasionPvpZoneController
    std::vector<Placement> castlePortals;               // CastleFightPortal
    std::vector<NeutralNpcPlacement> characters;
    std::vector<MonsterGroupPlacement> monsters;
    std::vector<MapBossPlacement> bosses;
    std::vector<CavePlacement> caves;
    std::vector<GatheringPlacement> gathering;
};

// Reads maps made by tools/world or drawn in Tiled. An error names the file, the object and the field.
MapContent ReadMap(const std::filesystem::path& file);
// All maps of a folder, side by side, in the order of MapType.
std::vector<MapContent> ReadMaps(const std::filesystem::path& folder);
