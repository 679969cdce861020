#pragma once
#include "engine/objects/World.h"
#include <boost/core/demangle.hpp>
#include <stdexcept>

// A component that exists only once in a world: class GuildSystem : public SingletonBehaviour<GuildSystem>. The first
// one that wakes becomes Instance(); a second one destroys itself and throws. A derived class sets itself up in
// AwakeSingleton, when Instance() already works.
template <class T> class SingletonBehaviour : public Component {
public:
    static T* Instance() {
        World* world = World::CurrentOrNone();
        return world ? world->Of<Slot>().holder.Get() : nullptr;
    }
    virtual void AwakeSingleton() {}

    void Awake() final {
        Ref<T>& holder = GetWorld().template Of<Slot>().holder;
        if (holder && holder.Get() != this) {
            Destroy();
            const std::string name = boost::core::demangle(typeid(T).name());
            throw std::runtime_error("An instance of [" + name + " - " + name + "] this singleton already exists.");
        }
        holder = static_cast<T*>(this);
        AwakeSingleton();
    }

private:
    struct Slot {  // the reference is empty once the component has ended
        Ref<T> holder;
    };
};
