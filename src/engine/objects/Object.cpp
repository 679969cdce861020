/*
 * Builds objects from components and passes changes of place and state down the tree of children.
 * Work for later, such as starting, ending and delayed actions, is only put into the lists of the
 * world here.
 */
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include <algorithm>

namespace {
thread_local Object* building = nullptr;
}

// Keeps the former object, because the constructor of a component may itself add a component
// elsewhere. The destructor restores it, also when a constructor throws.
Object::Building::Building(Object& object) : before(std::exchange(building, &object)) {}
Object::Building::~Building() { building = before; }

Component::Component() : _object(building) {
    if (!_object) throw std::logic_error("a component is made by Object::Add alone");
}

Object::Object(World& world, std::string name, Object* parent) : name(std::move(name)), _world(world), _parent(parent) {
    if (!parent) return;
    parent->_children.push_back(this);
    _position = parent->_position;
    scene = parent->scene;
}

Object::~Object() = default;

void Object::Enter(std::unique_ptr<Component> component) {
    _components.push_back(std::move(component));
    Component& made = *_components.back();
    _world._toStart.push_back(&made);
    if (_awake) Guarded(name, [&] { made.Awake(); });
}

void Object::Wake() {
    _awake = true;
    for (std::size_t i = 0; i < _components.size(); ++i)
        if (_components[i]) Guarded(name, [&] { _components[i]->Awake(); });
}

void Object::SetPosition(Vector2 position) {
    // Children are shifted by the difference, not placed anew: if the parent goes from 1 to 3, a
    // child at 5 goes to 7.
    const Vector2 by = position - _position;
    _position = position;
    for (Component* listener : _moveListeners) listener->OnMoved();
    for (Object* child : _children) child->SetPosition(child->_position + by);
}

void Object::SetActive(bool active) {
    if (active == _active) return;
    // The effective state also depends on the parents. Under a parent that is off, switching this
    // object changes only its flag, and no component is told.
    const bool before = IsActive();
    _active = active;
    if (IsActive() != before) Switched(active);
}

void Object::Switched(bool on) {
    // Goes by index, since a component may add others while it is told, which can move the list's
    // storage.
    for (std::size_t i = 0; i < _components.size(); ++i) {
        if (!_components[i]) continue;
        Guarded(name, [&] { on ? _components[i]->OnEnable() : _components[i]->OnDisable(); });
    }
    // A child that is switched off itself was inactive before and stays so; its whole branch hears
    // nothing.
    for (std::size_t i = 0; i < _children.size(); ++i)
        if (_children[i]->_active) _children[i]->Switched(on);
}

void Object::Destroy() {
    // The flag keeps an object from being queued twice, for instance by its own call and then by
    // its parent's.
    if (std::exchange(_destroyed, true)) return;
    _world._destroyed.push_back(this);
    for (Object* child : _children) child->Destroy();
}

void Component::Destroy() { GetWorld()._ended.push_back(this); }
RoutineHandle Component::StartRoutine(Routine routine) { return GetWorld()._routines.Start(std::move(routine), this); }
void Component::WantUpdates(bool wanted) { GetWorld().Enlist(GetWorld()._updates, &Component::_update, *this, wanted); }
void Component::WantTicks(bool wanted) { GetWorld().Enlist(GetWorld()._ticks, &Component::_tick, *this, wanted); }
void Component::DropActions() { ++_actions; }

void Component::After(float seconds, std::function<void()> action) {
    World& world = GetWorld();
    // The order number tells apart actions due at the same time. The entry keeps the present value
    // of `_actions`, so a later DropActions makes it outdated without a search through the heap.
    world._actions.push_back({world._now + seconds, world._order++, this, _actions, std::move(action)});
    std::push_heap(world._actions.begin(), world._actions.end());
}
