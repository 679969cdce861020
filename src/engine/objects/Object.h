#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"
#include <functional>
#include <memory>
#include <string>
#include <vector>

class Component;
class NetworkObject;
class World;

// A thing in a world: a place, a name and what its components make of it.
class Object final : public Tracked {
public:
    ~Object() override;

    template <class T, class... Arguments> T& Add(Arguments&&... arguments) {
        const Building building(*this);
        auto made = std::make_unique<T>(std::forward<Arguments>(arguments)...);
        T& component = *made;
        Enter(std::move(made));
        return component;
    }
    // The first component of that type or derived from it; none if there is none.
    template <class T> T* Get() const {
        for (const auto& each : components_)
            if (each)
                if (T* found = dynamic_cast<T*>(each.get())) return found;
        return nullptr;
    }

    template <class Do> void EachComponent(Do&& todo) const {
        for (std::size_t i = 0; i < components_.size(); ++i)
            if (components_[i]) todo(*components_[i]);
    }

    World& GetWorld() const { return world_; }

    bool IsActive() const { return active_ && (!parent_ || parent_->IsActive()); }
    void SetActive(bool active);

    Vector2 Position() const { return position_; }
    void SetPosition(Vector2 position);                 // children keep their distance

    void Destroy();                                     // with its children, at the end of the frame
    bool IsDestroyed() const { return destroyed_; }

    std::string name, tag, scene;
    float rotation = 0, scale = 1;                      // degrees about the axis that looks at the viewer
    NetworkObject* network = nullptr;                   // set when it has networked components

private:
    friend World;
    friend Component;
    struct Building {                                   // tells a component, while it is made, whose it is
        explicit Building(Object& object);
        ~Building();
        Object* before;
    };
    Object(World& world, std::string name, Object* parent);
    void Enter(std::unique_ptr<Component> component);
    void Wake();
    void Switched(bool on);

    World& world_;
    Object* parent_;
    std::vector<Object*> children_;
    std::vector<std::unique_ptr<Component>> components_;
    std::vector<Component*> moveListeners_;
    Vector2 position_;
    uint32_t place_ = 0;                                // in the world's list
    bool active_ = true, awake_ = false, destroyed_ = false;
};
