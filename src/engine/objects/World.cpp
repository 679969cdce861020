#include "engine/objects/World.h"
#include "engine/base/Log.h"
#include "engine/objects/Collider.h"
#include <algorithm>
#include <atomic>

namespace {
thread_local World* current = nullptr;
}

World::World(Role role, uint64_t seed) : role_(role), random_(seed) {}

World::~World() {
    const Use use(*this);
    for (std::size_t i = 0; i < objects_.size(); ++i)
        if (objects_[i]) objects_[i]->Destroy();
    Clean();
}

World& World::Current() {
    if (!current) throw std::logic_error("no world runs on this thread");
    return *current;
}
World* World::CurrentOrNone() { return current; }
World::Use::Use(World& world) : before_(std::exchange(current, &world)), random_(world.random_) {}
World::Use::~Use() { current = before_; }

std::size_t World::NextSlot() {
    static std::atomic<std::size_t> next{0};
    return next++;
}

Object& World::Create(std::string name, const std::function<void(Object&)>& fill, Object* parent) {
    uint32_t place = static_cast<uint32_t>(objects_.size());
    if (free_.empty()) {
        objects_.emplace_back();
    } else {
        place = free_.back();
        free_.pop_back();
    }
    objects_[place].reset(new Object(*this, std::move(name), parent));
    Object& object = *objects_[place];
    object.place_ = place;
    if (fill) fill(object);
    object.Wake();
    return object;
}

// A list may grow and shrink while it is walked: leaving puts a gap in place of the component, Clean closes the gaps.
void World::Enlist(Steps& list, int32_t Component::* place, Component& component, bool wanted) {
    if (wanted == (component.*place >= 0)) return;
    if (wanted) {
        component.*place = static_cast<int32_t>(list.size());
        list.push_back(&component);
    } else {
        list[static_cast<std::size_t>(component.*place)] = nullptr;
        component.*place = -1;
    }
}

void World::Forget(Component& component) {
    Enlist(updates_, &Component::update_, component, false);
    Enlist(ticks_, &Component::tick_, component, false);
}

void World::StartWaiting() {
    for (std::size_t i = 0; i < toStart_.size(); ++i) {             // a start may make more
        Component* component = toStart_[i].Get();
        if (!component || component->object_->destroyed_) continue;
        component->started_ = true;
        Guarded(component->object_->name, [&] { component->Start(); });
    }
    toStart_.clear();
}

void World::Ticks(float length) {
    StartWaiting();
    for (std::size_t i = 0; i < ticks_.size(); ++i) {
        Component* component = ticks_[i];
        if (!component || component->object_->destroyed_ || !component->IsActive()) continue;
        Guarded(component->object_->name, [&] { component->Tick(length); });
    }
    Of<Contacts>().Step();
}

void World::Step(float seconds) {
    frameTime_ = seconds;
    now_ += seconds;
    StartWaiting();
    for (std::size_t i = 0; i < updates_.size(); ++i) {
        Component* component = updates_[i];
        if (!component || component->object_->destroyed_ || !component->IsActive()) continue;
        Guarded(component->object_->name, [&] { component->Update(seconds); });
    }
    RunActions();
    routines_.Resume(now_);
}

void World::RunActions() {
    const uint64_t before = order_;                     // what actions add waits for the next frame, whatever its delay
    std::vector<Action> due, later;
    while (!actions_.empty() && actions_.front().due <= now_) {
        std::pop_heap(actions_.begin(), actions_.end());
        (actions_.back().order < before ? due : later).push_back(std::move(actions_.back()));
        actions_.pop_back();
    }
    for (Action& action : due) {
        Component* owner = action.owner.Get();
        if (owner && action.number == owner->actions_ && !owner->object_->destroyed_) Guarded(owner->object_->name, action.run);
    }
    for (Action& action : later) {
        actions_.push_back(std::move(action));
        std::push_heap(actions_.begin(), actions_.end());
    }
}

void World::Clean() {
    for (std::size_t i = 0; i < ended_.size(); ++i) {               // an ending component may end others
        Component* component = ended_[i].Get();
        if (!component) continue;
        Object& object = *component->object_;
        Guarded(object.name, [&] { component->OnDestroy(); });
        Forget(*component);
        std::erase(object.moveListeners_, component);
        std::erase_if(object.components_, [&](const auto& each) { return each.get() == component; });
    }
    ended_.clear();

    for (std::size_t i = 0; i < destroyed_.size(); ++i) {
        Object* object = destroyed_[i].Get();
        if (!object) continue;
        for (std::size_t k = 0; k < object->components_.size(); ++k) {
            Component& component = *object->components_[k];
            Guarded(object->name, [&] { component.OnDestroy(); });
            Forget(component);
        }
    }
    for (std::size_t i = 0; i < destroyed_.size(); ++i) {
        Object* object = destroyed_[i].Get();
        if (!object) continue;
        if (object->parent_) std::erase(object->parent_->children_, object);
        for (Object* child : object->children_) child->parent_ = nullptr;
        const uint32_t place = object->place_;
        objects_[place].reset();
        free_.push_back(place);
    }
    destroyed_.clear();

    const auto close = [](Steps& list, int32_t Component::* place) {
        std::size_t to = 0;
        for (Component* component : list) {
            if (!component) continue;
            component->*place = static_cast<int32_t>(to);
            list[to++] = component;
        }
        list.resize(to);
    };
    close(updates_, &Component::update_);
    close(ticks_, &Component::tick_);
}
