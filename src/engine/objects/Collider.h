#pragma once
#include "engine/objects/World.h"
#include "engine/space/Space.h"

// Gives its object a shape in the world's Space, which moves with the object. When a shape meets a trigger, the
// components of both objects hear of it (OnTriggerEnter, OnTriggerExit).
class Collider : public Component {
public:
    // The region is relative to the object's place.
    Collider(const Region& region, uint8_t layer, bool trigger = false, uint32_t notices = Space::All);
    void Awake() override;
    void OnMoved() override;
    void FetchParts() const override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

    uint8_t Layer() const { return _shape.layer; }
    Space::Id Id() const { return _id; }

private:
    Space::Id _id = 0;
    Space::Shape _shape;
};

// Tells components of the contacts that the Space finds. Each world has one; it runs after each tick.
class Contacts {
public:
    explicit Contacts(World& world);
    void Step() { _space.Step(); }

private:
    Space& _space;
};
