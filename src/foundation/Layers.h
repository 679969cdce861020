#pragma once
#include <cstdint>

// The layers of the world's space. Walls have the engine's own, 0.
namespace Layers {
enum : uint8_t {
    MoveBlock = 0,
    Player,
    Summon,
    EnemyNpc,
    SafeZone,
    Area,
    Loot,
    PointTarget,
    OreLogSpawnPoint,
    FishSpawnPoint,
    Projectile
};
}
