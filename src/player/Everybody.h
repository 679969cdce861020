#pragma once
#include "player/Player.h"

// On the server: tells all who are in the world.
inline void ToEverybody(World& world, const auto& tell) {
    for (const auto& [name, player] : world.Of<ServerOnlinePlayers>())
        if (player && player->IsSpawned()) tell(*player);
}
