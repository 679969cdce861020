#pragma once
#include "engine/base/Vector2.h"
#include "foundation/Direction.h"
#include "foundation/Tiers.h"
#include "model/CharacterTypes.h"
#include "model/MapType.h"
#include "model/NeutralNpcType.h"
#include <map>
#include <string>
#include <vector>

// What a map file places, and where. A record has the fields of the component that it makes; a designer sees them as properties
// of the object, whose class is the component. Places are in units, in the plane of all maps.
struct Placement {
    std::string name;
    Vector2 centre, size;                               // a point has no size
    bool circle = false;                                // round, as wide as its size
};

struct WarpPlacement : Placement {                      // WarpController
    int32_t minLevelRequired = 1;
    MapType from{}, to{};
};
BOOST_DESCRIBE_STRUCT(WarpPlacement, (), (minLevelRequired, from, to))

struct PvpWarpPlacement : Placement {                   // PvpWarpController
    int32_t minLevelRequired = 1;
    Vector2 position;
    MapType to{};
};
BOOST_DESCRIBE_STRUCT(PvpWarpPlacement, (), (minLevelRequired, position, to))

struct SafeZonePlacement : Placement {                  // SafeZoneCircle
    MapType mapType{};
};
BOOST_DESCRIBE_STRUCT(SafeZonePlacement, (), (mapType))

struct NeutralNpcPlacement : Placement {                // its name is the one of the person
    std::string component;                              // the class: Marketer, ProfessionNpc, ...
    DirectionType facing = DirectionType::Bottom;
    NeutralNpcType npcType{};
    ProfessionType professionType = ProfessionType::None;   // of a ProfessionNpc
    MapType from{}, to{};                               // of a WarpNpc
};
BOOST_DESCRIBE_STRUCT(NeutralNpcPlacement, (), (facing, npcType, professionType, from, to))

struct MonsterGroupPlacement : Placement {              // MonsterSpawnPoint
    std::vector<std::string> monsterPrefabs;
    int32_t minLevel = 1, maxLevel = 1, numberMonsters = 300, respawnTime = 10;     // seconds
    bool aggressive = false, ignoreAnimals = false;
    std::vector<Placement> grounds;                 // MonsterCircleSpawnPoint, MonsterSquareSpawnPoint
};
BOOST_DESCRIBE_STRUCT(MonsterGroupPlacement, (), (monsterPrefabs, minLevel, maxLevel, numberMonsters, respawnTime, aggressive, ignoreAnimals))

struct MapBossPlacement : Placement {                   // MapBossSpawnPoint
    std::string bossPrefab, stats;
};
BOOST_DESCRIBE_STRUCT(MapBossPlacement, (), (bossPrefab, stats))

struct CavePlacement : Placement {                      // CaveInstance
    TierType tier{};
    MapType mapType{};
    std::map<ProfessionType, std::string> monsters, resources;
    std::string monsterStats;
    Placement exit;                                     // CaveExit
    Vector2 spawnPoint, monsterSpawnPoint;
    std::vector<Vector2> resourceSpawnPoints;
};
BOOST_DESCRIBE_STRUCT(CavePlacement, (), (tier, mapType, monsters, resources, monsterStats))

struct GatheringPlacement : Placement {                 // ResourceSpotMapManager
    TierType mapTier{};
    std::vector<std::string> mapOreResources, mapLogResources, mapFishResources;
    int32_t oreMaxCount = 3, logMaxCount = 3, fishesMaxCount = 3, animalsMaxCount = 3;
    std::string animalsPrefab;
    std::vector<Vector2> oreLogsPossibleSpawns, fishPossibleSpawns;     // from the marked cells
};
BOOST_DESCRIBE_STRUCT(GatheringPlacement, (), (mapTier, mapOreResources, mapLogResources, mapFishResources, oreMaxCount, logMaxCount,
                                              fishesMaxCount, animalsMaxCount, animalsPrefab))
