#pragma once
#include "lobby/Lobby.h"

// Takes a character out of the world. The exit in the game's menu, the lobby's log-out, a lost connection and the end
// of the server all use it. It may be started at any moment, also twice, and always ends with the character saved, its
// account free to log in again and its object gone.
//
//   in the world  --Start-->  counting down  --30 s-->  being saved  -->  gone
//                 <--Stop---
//
// In a safe zone, and after Now(), there is no countdown.
class Leaving {
public:
    explicit Leaving(World& world) : _world(world) {}
    static Leaving& Current() { return World::Current().Of<Leaving>(); }

    void Start(uint32_t client);
    void Stop(uint32_t client);  // the player did something; without a connection the countdown goes on
    void Now(uint32_t client);

private:
    Routine CountDown(uint32_t client);
    Routine Go(uint32_t client);
    Routine Finish(uint32_t client, std::string name, Later<bool> saved);

    World& _world;
};
