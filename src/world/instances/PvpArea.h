#pragma once
#include "engine/objects/Component.h"

struct Placement;

// On the server: whoever is inside is open to all other players.
class PvpArea : public Component {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
};

// An open fight on a map, whatever its name says.
class RedDragonInvasionPvpZoneController : public PvpArea {
public:
    explicit RedDragonInvasionPvpZoneController(const Placement&) {}
};

// Whoever touches it leaves the cave; that one's own client draws the curtain.
class CaveExit : public Component {
public:
    explicit CaveExit(const Placement&) {}
    void OnTriggerEnter(Collider& other) override;
};
