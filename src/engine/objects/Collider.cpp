#include "engine/objects/Collider.h"
#include "engine/base/Log.h"

Collider::Collider(const Region& region, uint8_t layer, bool trigger, uint32_t notices) : shape_{this, region, layer, trigger, notices} {}

Region Collider::Here() const {
    return shape_.region.Moved(Position());
}

void Collider::Awake() {
    Space::Shape shape = shape_;
    shape.region = Here();
    shape.active = IsActive();
    id_ = GetWorld().Of<Space>().Add(shape);
    WantMoves();
}

void Collider::OnMoved() { GetWorld().Of<Space>().Move(id_, Here().Centre()); }
void Collider::OnEnable() { GetWorld().Of<Space>().SetActive(id_, true); }
void Collider::OnDisable() { GetWorld().Of<Space>().SetActive(id_, false); }
void Collider::OnDestroy() { GetWorld().Of<Space>().Remove(id_); }

Contacts::Contacts(World& world) : space_(world.Of<Space>()) {
    space_.onContact = [](const Space::Contact& contact) {
        Collider &one = *static_cast<Collider*>(contact.oneOwner), &other = *static_cast<Collider*>(contact.otherOwner);
        const auto tell = [&](const Collider& whose, Collider& met) {
            whose.Owner().EachComponent([&](Component& component) {
                Guarded(whose.Owner().name, [&] { contact.enters ? component.OnTriggerEnter(met) : component.OnTriggerExit(met); });
            });
        };
        tell(one, other);
        tell(other, one);
    };
}
