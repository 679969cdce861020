/*
 * Keeps a level in a synced value, whose setter obeys the ServerOnly check.
 */
#pragma once
#include "engine/net/Synced.h"

class EntityLevel : public NetworkBehaviour {
public:
    int Current() const { return Level; }
    void ServerSetLevel(int level) {
        if (ServerOnly("ServerSetLevel")) Level = level;
    }
    SyncValue<int> Level{this};
};
