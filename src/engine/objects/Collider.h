#pragma once
#include "engine/objects/World.h"
#include "engine/space/Space.h"

// Gives its object a shape in the world's space, which goes where the object goes. The components of both objects hear
// of contacts with triggers.
class Collider : public Component {
public:
    // The region lies around the object's place.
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

// Hands the space's contacts to the components. One for each world; a step follows each tick.
class Contacts {
public:
    explicit Contacts(World& world);
    void Step() { _space.Step(); }

private:
    Space& _space;
};
