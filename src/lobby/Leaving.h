#pragma once
#include "lobby/Lobby.h"

// The way of a character out of the world: one for the game's exit, the lobby's log-out, a lost link, a timed
// shutdown and a quit. It may be entered at any moment and again, and always ends with the character saved, its
// account free and its object gone.
//
//   in the world  --Start-->  counting down  --30 s-->  being saved  -->  gone
//                 <--Stop---
//
// In a safe zone, and with Now, there is no countdown.
class Leaving {
public:
    explicit Leaving(World& world) : _world(world) {}
    static Leaving& Current() { return World::Current().Of<Leaving>(); }

    void Start(uint32_t client);
    void Stop(uint32_t client);  // the player did something; a character without a link goes all the same
    void Now(uint32_t client);

private:
    Routine CountDown(uint32_t client);
    Routine Go(uint32_t client);
    Routine Finish(uint32_t client, std::string name, Later<bool> saved);

    World& _world;
};
