#pragma once
#include "engine/objects/World.h"

constexpr float TickLength = 0.05f;  // seconds; the server runs one tick a frame

// The common clock of server and clients, in seconds; 0 before the network is up. A client's follows the ticks that it
// gets from the server.
class NetworkTime {
public:
    static double Time() {
        World* world = World::CurrentOrNone();
        return world ? world->Of<NetworkTime>().time : 0;
    }
    double time = 0;
};
