/*
 * Keeps one shape in the world's Space in step with its object's place and state, and passes the
 * contacts found there on to components. Awake gets the id that the later calls use.
 */
#include "engine/objects/Collider.h"
#include "engine/base/Log.h"

Collider::Collider(const Region& region, uint8_t layer, bool trigger, uint32_t notices)
    : _shape{.owner = this, .layer = layer, .trigger = trigger, .notices = notices, .region = region} {}

void Collider::Awake() {
    Space::Shape shape = _shape;
    // Only the copy is moved. `_shape` stays relative to the object, so that OnMoved can add the
    // new position to the same centre.
    shape.region.MoveTo(shape.region.Centre() + Position());
    shape.active = IsActive();
    _id = GetWorld().Of<Space>().Add(shape);
    WantMoves();
}

void Collider::OnMoved() { GetWorld().Of<Space>().Move(_id, _shape.region.Centre() + Position()); }
void Collider::FetchParts() const { GetWorld().Of<Space>().FetchShape(_id); }
void Collider::OnEnable() { GetWorld().Of<Space>().SetActive(_id, true); }
void Collider::OnDisable() { GetWorld().Of<Space>().SetActive(_id, false); }
void Collider::OnDestroy() { GetWorld().Of<Space>().Remove(_id); }

Contacts::Contacts(World& world) : _space(world.Of<Space>()) {
    _space.onContact = [](const Space::Contact& contact) {
        Collider &one = *static_cast<Collider*>(contact.oneOwner), &other = *static_cast<Collider*>(contact.otherOwner);
        const auto tell = [&](const Collider& whose, Collider& met) {
            // All components of the object hear of it, not just the collider. Each call is guarded
            // by itself, so an error in one does not silence the next.
            whose.Owner().EachComponent([&](Component& component) {
                Guarded(whose.Owner().name,
                    [&] { contact.enters ? component.OnTriggerEnter(met) : component.OnTriggerExit(met); });
            });
        };
        tell(one, other);
        tell(other, one);
    };
}
