#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"
#include <boost/container/small_vector.hpp>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class Component;
class NetworkObject;
class World;

// A thing in a world: it has a place and a name, and its components make it something.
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
    // The first component of that type or of one derived from it; nullptr if there is none.
    template <class T> T* Get() const {
        for (const auto& each : _components)
            if (each)
                if (T* found = dynamic_cast<T*>(each.get())) return found;
        return nullptr;
    }

    template <class Do> void EachComponent(Do&& todo) const {
        for (std::size_t i = 0; i < _components.size(); ++i)
            if (_components[i]) todo(*_components[i]);
    }

    World& GetWorld() const { return _world; }

    bool IsActive() const { return _active && (!_parent || _parent->IsActive()); }
    void SetActive(bool active);

    Vector2 Position() const { return _position; }
    void SetPosition(Vector2 position);  // its children move with it

    void Destroy();  // destroys its children too, at the end of the frame
    bool IsDestroyed() const { return _destroyed; }

    std::string name, tag, scene;
    float rotation = 0, scale = 1;     // degrees; on the screen it turns anticlockwise
    NetworkObject* network = nullptr;  // set when it has networked components

private:
    friend World;
    friend Component;
    struct Building {  // tells a component, while it is constructed, to which object it belongs
        explicit Building(Object& object);
        ~Building();
        Object* before;
    };
    Object(World& world, std::string name, Object* parent);
    void Enter(std::unique_ptr<Component> component);
    void Wake();
    void Switched(bool on);

    World& _world;
    Object* _parent;
    std::vector<Object*> _children;
    std::vector<std::unique_ptr<Component>> _components;
    boost::container::small_vector<Component*, 3> _moveListeners;
    Vector2 _position;
    uint32_t _place = 0;  // its index in the world's list of objects
    bool _active = true, _awake = false, _destroyed = false;
};
