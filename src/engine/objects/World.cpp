/*
 * Makes a world the current one on its thread, creates its objects and drives their components
 * through each frame. Create() stores an object and wakes it; Each() then starts the waiting
 * components and walks _ticks or _updates, and RunActions() takes due actions from a heap.
 * Destroyed objects stay in memory until Clean() deletes them, so the loops test _destroyed, and
 * Clean() must not run inside such a walk.
 */
#include "engine/objects/World.h"
#include "engine/base/Fetch.h"
#include "engine/base/Log.h"
#include "engine/objects/Collider.h"
#include <algorithm>
#include <atomic>

namespace {
thread_local World* current = nullptr;
}

World::World(Role role, uint64_t seed) : _role(role), _random(seed) {}

World::~World() {
    // OnDestroy may ask for World::Current(), so this world has to be the current one until
    // Clean() has returned.
    const Use use(*this);
    for (std::size_t i = 0; i < _objects.size(); ++i)
        if (_objects[i]) _objects[i]->Destroy();
    Clean();
}

World& World::Current() {
    if (!current) throw std::logic_error("no world runs on this thread");
    return *current;
}
World* World::CurrentOrNone() { return current; }
// Uses can be nested, since each remembers the world before it, but they must end in reverse order
// and on the same thread.
World::Use::Use(World& world) : _before(std::exchange(current, &world)), _random(world._random) {}
World::Use::~Use() { current = _before; }

// Slot numbers are shared by all worlds of the process, which may run on several threads, hence
// the atomic. If two types got 0 and 1, a world that uses only the second has an empty _state[0].
std::size_t World::NextSlot() {
    static std::atomic<std::size_t> next{0};
    return next++;
}

Object& World::Create(std::string name, const std::function<void(Object&)>& fill, Object* parent) {
    uint32_t place = static_cast<uint32_t>(_objects.size());
    if (_free.empty()) {
        _objects.emplace_back();
    } else {
        place = _free.back();
        _free.pop_back();
    }
    _objects[place].reset(new Object(*this, std::move(name), parent));
    // The reference stays valid even if `fill` creates more objects and _objects grows, because
    // the vector holds only pointers.
    Object& object = *_objects[place];
    object._place = place;
    if (fill) fill(object);
    object.Wake();
    return object;
}

// A list may change while it is walked: a component that leaves is replaced by nullptr, and Clean closes these gaps.
void World::Enlist(Steps& list, int32_t Component::*place, Component& component, bool wanted) {
    if (wanted == (component.*place >= 0)) return;
    if (wanted) {
        component.*place = static_cast<int32_t>(list.size());
        list.push_back(&component);
    } else {
        // The others keep their places: when the second of three leaves, the third stays at 2, and
        // a running walk skips nobody.
        list[static_cast<std::size_t>(component.*place)] = nullptr;
        component.*place = -1;
    }
}

void World::Forget(Component& component) {
    Enlist(_updates, &Component::_update, component, false);
    Enlist(_ticks, &Component::_tick, component, false);
}

void World::StartWaiting() {
    for (std::size_t i = 0; i < _toStart.size(); ++i) {  // Start() may create more components
        Component* component = _toStart[i].Get();
        if (!component || component->_object->_destroyed) continue;
        component->_started = true;
        Guarded(component->_object->name, [&] { component->Start(); });
    }
    _toStart.clear();
}

// The memory that a component's step reads is fetched some steps ahead, in stages: each stage follows pointers that the
// one before it has fetched. `next(n)` is the component whose turn comes n steps later, or nullptr.
template <class Next> void World::FetchAhead(Next next) {
    if (const Component* component = next(12)) Fetch(component, 9);
    if (const Component* component = next(8)) {
        Fetch(&component->_object->_parent, 2);
        component->FetchParts();
    }
    if (const Component* component = next(4))
        for (const Component* listener : component->_object->_moveListeners) Fetch(listener, 3);
    if (const Component* component = next(2))
        for (const Component* listener : component->_object->_moveListeners) listener->FetchParts();
}

template <void (Component::*Deed)(float)> void World::Each(const Steps& list, float seconds) {
    StartWaiting();
    for (std::size_t i = 0; i < list.size(); ++i) {
        FetchAhead([&](std::size_t by) { return i + by < list.size() ? list[i + by] : nullptr; });
        Component* component = list[i];
        if (!component || component->_object->_destroyed || !component->IsActive()) continue;
        Guarded(component->_object->name, [&] { (component->*Deed)(seconds); });
    }
}

void World::Ticks(float length) {
    Each<&Component::Tick>(_ticks, length);
    Of<Contacts>().Step();
}

void World::Step(float seconds) {
    _frameTime = seconds;
    // The clock moves first, so that actions and routines are measured against the new time. An
    // action that an Update adds and that is already due still runs in this frame.
    _now += seconds;
    Each<&Component::Update>(_updates, seconds);
    RunActions();
    _routines.Resume(_now);
}

void World::RunActions() {
    const uint64_t before = _order;  // what an action adds waits for the next frame, whatever its delay
    std::vector<Action> due, later;
    // Action::operator< is reversed, so the front of the heap has the smallest `due`; at equal
    // times the smaller `order` goes first.
    while (!_actions.empty() && _actions.front().due <= _now) {
        std::pop_heap(_actions.begin(), _actions.end());
        (_actions.back().order < before ? due : later).push_back(std::move(_actions.back()));
        _actions.pop_back();
    }
    for (std::size_t i = 0; i < due.size(); ++i) {
        FetchAhead([&](std::size_t by) { return i + by < due.size() ? due[i + by].owner.Get() : nullptr; });
        Action& action = due[i];
        Component* owner = action.owner.Get();
        // `number` must equal the owner's _actions, so a change of that value cancels the pending
        // actions that carry the old one.
        if (owner && action.number == owner->_actions && !owner->_object->_destroyed)
            Guarded(owner->_object->name, action.run);
    }
    for (Action& action : later) {
        _actions.push_back(std::move(action));
        std::push_heap(_actions.begin(), _actions.end());
    }
}

void World::Clean() {
    for (std::size_t i = 0; i < _ended.size(); ++i) {  // OnDestroy may end more components
        Component* component = _ended[i].Get();
        if (!component) continue;
        Object& object = *component->_object;
        Guarded(object.name, [&] { component->OnDestroy(); });
        // The lists hold raw pointers to the component, which have to go before erase_if deletes
        // it.
        Forget(*component);
        object._moveListeners.erase(
            std::ranges::remove(object._moveListeners, component).begin(), object._moveListeners.end());
        std::erase_if(object._components, [&](const auto& each) { return each.get() == component; });
    }
    _ended.clear();

    // The OnDestroy calls for these objects come before the first of them is deleted, so that they
    // can still reach each other.
    for (std::size_t i = 0; i < _destroyed.size(); ++i) {
        Object* object = _destroyed[i].Get();
        if (!object) continue;
        for (std::size_t k = 0; k < object->_components.size(); ++k) {
            Component& component = *object->_components[k];
            Guarded(object->name, [&] { component.OnDestroy(); });
            Forget(component);
        }
    }
    for (std::size_t i = 0; i < _destroyed.size(); ++i) {
        Object* object = _destroyed[i].Get();
        if (!object) continue;
        if (object->_parent) std::erase(object->_parent->_children, object);
        for (Object* child : object->_children) child->_parent = nullptr;
        // Copied because the object is gone after reset(), and only then may its place be used
        // again.
        const uint32_t place = object->_place;
        _objects[place].reset();
        _free.push_back(place);
    }
    _destroyed.clear();

    // Moves the remaining entries together, keeps their order and corrects their places: if the
    // second of three has left, the third goes from 2 to 1.
    const auto close = [](Steps& list, int32_t Component::*place) {
        std::size_t to = 0;
        for (Component* component : list) {
            if (!component) continue;
            component->*place = static_cast<int32_t>(to);
            list[to++] = component;
        }
        list.resize(to);
    };
    close(_updates, &Component::_update);
    close(_ticks, &Component::_tick);
}
