#pragma once
#include "engine/base/Random.h"
#include "engine/objects/Component.h"
#include <memory>

// One running game: a server's or a client's. A process can hold several worlds (a test has a server and two clients),
// so whatever would be a static variable elsewhere lives in a world. World::Current() is the world whose loop runs now.
class World {
public:
    enum class Role { Server, Client };
    explicit World(Role role, uint64_t seed = Random::FreshSeed());
    ~World();
    World(const World&) = delete;

    static World& Current();
    static World* CurrentOrNone();
    class Use {  // makes a world the current one while it exists
    public:
        explicit Use(World& world);
        ~Use();
        Use(const Use&) = delete;

    private:
        World* _before;
        Random::Use _random;
    };

    bool IsServer() const { return _role == Role::Server; }
    bool IsClient() const { return _role == Role::Client; }

    // Makes an object. `fill` adds its components, and then they wake.
    Object& Create(std::string name, const std::function<void(Object&)>& fill = {}, Object* parent = nullptr);
    const std::vector<std::unique_ptr<Object>>& Objects() const { return _objects; }
    // The first component of that type in the world, also of an inactive object. It searches all objects: for the
    // start, not for each frame.
    template <class T> T* Find() const {
        for (const auto& each : _objects)
            if (each && !each->IsDestroyed())
                if (T* found = each->Get<T>()) return found;
        return nullptr;
    }

    // What exists once in a world, made at its first use: GetWorld().Of<OnlinePlayers>(). It outlives the objects. Its
    // constructor may take the world.
    template <class T> T& Of() {
        const std::size_t slot = SlotOf<T>();
        if (slot >= _state.size()) _state.resize(slot + 1);
        if (!_state[slot]) {
            if constexpr (std::is_constructible_v<T, World&>) _state[slot] = std::make_shared<T>(*this);
            else _state[slot] = std::make_shared<T>();
        }
        return *static_cast<T*>(_state[slot].get());
    }

    // The parts of a frame. The network layer calls Ticks() after it has received, then Step() and Clean().
    void Ticks(float length);  // one network tick: moves objects, then reports contacts with triggers
    void Step(float seconds);  // updates, delayed actions, routines
    void Clean();              // deletes what was destroyed in this frame

    double Now() const { return _now; }  // seconds of frame time since the start
    float FrameTime() const { return _frameTime; }
    Routines& GetRoutines() { return _routines; }

private:
    friend Object;
    friend Component;
    template <class T> static std::size_t SlotOf() {
        static const std::size_t slot = NextSlot();
        return slot;
    }
    static std::size_t NextSlot();
    using Steps = std::vector<Component*>;
    void Enlist(Steps& list, int32_t Component::*place, Component& component, bool wanted);
    template <void (Component::*Deed)(float)> void Each(const Steps& list, float seconds);  // Tick or Update of all
    void Forget(Component& component);
    void StartWaiting();

    struct Action {
        double due;
        uint64_t order;
        Ref<Component> owner;
        uint32_t number;
        std::function<void()> run;
        bool operator<(const Action& other) const { return due != other.due ? due > other.due : order > other.order; }
    };
    void RunActions();
    template <class Next> static void FetchAhead(Next next);

    const Role _role;
    Random _random;
    std::vector<std::shared_ptr<void>> _state;
    Routines _routines;
    std::vector<std::unique_ptr<Object>> _objects;
    std::vector<uint32_t> _free;
    std::vector<Ref<Object>> _destroyed;
    std::vector<Ref<Component>> _ended, _toStart;
    Steps _updates, _ticks;
    std::vector<Action> _actions;  // a heap; the front is the next one due
    uint64_t _order = 0;
    double _now = 0;
    float _frameTime = 0;
};
