#pragma once
#include "engine/objects/Component.h"

struct Placement;

// An area where players can attack each other. Only the server uses it.
class PvpArea : public Component {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
};

// An area of a map where players can always attack each other. It has nothing to do with the red dragons, in spite of
// its name, which the maps use.
class RedDragonInvasionPvpZoneController : public PvpArea {
public:
    explicit RedDragonInvasionPvpZoneController(const Placement&) {}
};

// Touching it leads out of the cave. The player's own client shows the loading screen meanwhile.
class CaveExit : public Component {
public:
    explicit CaveExit(const Placement&) {}
    void OnTriggerEnter(Collider& other) override;
};
