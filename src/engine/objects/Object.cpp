#include "engine/objects/World.h"
#include "engine/base/Log.h"
#include <algorithm>

namespace {
thread_local Object* building = nullptr;
}

Object::Building::Building(Object& object) : before(std::exchange(building, &object)) {}
Object::Building::~Building() { building = before; }

Component::Component() : object_(building) {
    if (!object_) throw std::logic_error("a component is made by Object::Add alone");
}

Object::Object(World& world, std::string name, Object* parent) : name(std::move(name)), world_(world), parent_(parent) {
    if (!parent) return;
    parent->children_.push_back(this);
    position_ = parent->position_;
    scene = parent->scene;
}

Object::~Object() = default;

void Object::Enter(std::unique_ptr<Component> component) {
    components_.push_back(std::move(component));
    Component& made = *components_.back();
    world_.toStart_.push_back(&made);
    if (awake_) Guarded(name, [&] { made.Awake(); });
}

void Object::Wake() {
    awake_ = true;
    for (std::size_t i = 0; i < components_.size(); ++i)
        if (components_[i]) Guarded(name, [&] { components_[i]->Awake(); });
}

void Object::SetPosition(Vector2 position) {
    const Vector2 by = position - position_;
    position_ = position;
    for (Component* listener : moveListeners_) listener->OnMoved();
    for (Object* child : children_) child->SetPosition(child->position_ + by);
}

void Object::SetActive(bool active) {
    if (active == active_) return;
    const bool before = IsActive();
    active_ = active;
    if (IsActive() != before) Switched(active);
}

void Object::Switched(bool on) {
    for (std::size_t i = 0; i < components_.size(); ++i) {
        if (!components_[i]) continue;
        Guarded(name, [&] { on ? components_[i]->OnEnable() : components_[i]->OnDisable(); });
    }
    for (std::size_t i = 0; i < children_.size(); ++i)
        if (children_[i]->active_) children_[i]->Switched(on);
}

void Object::Destroy() {
    if (std::exchange(destroyed_, true)) return;
    world_.destroyed_.push_back(this);
    for (Object* child : children_) child->Destroy();
}

void Component::Destroy() { GetWorld().ended_.push_back(this); }
RoutineHandle Component::StartRoutine(Routine routine) { return GetWorld().routines_.Start(std::move(routine), this); }
void Component::WantUpdates(bool wanted) { GetWorld().Enlist(GetWorld().updates_, &Component::update_, *this, wanted); }
void Component::WantTicks(bool wanted) { GetWorld().Enlist(GetWorld().ticks_, &Component::tick_, *this, wanted); }
void Component::DropActions() { ++actions_; }

void Component::After(float seconds, std::function<void()> action) {
    World& world = GetWorld();
    world.actions_.push_back({world.now_ + seconds, world.order_++, this, actions_, std::move(action)});
    std::push_heap(world.actions_.begin(), world.actions_.end());
}
