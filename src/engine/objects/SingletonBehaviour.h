#pragma once
#include "engine/objects/World.h"
#include <boost/core/demangle.hpp>
#include <stdexcept>

// A component of which a world holds exactly one: class GuildSystem : public SingletonBehaviour<GuildSystem>.
// The first to wake is Instance(); a second one ends itself and fails. Set-up goes into AwakeSingleton, which
// runs with Instance() set.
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
    struct Slot {  // empties itself when the component ends
        Ref<T> holder;
    };
};
