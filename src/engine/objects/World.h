#pragma once
#include "engine/base/Random.h"
#include "engine/objects/Component.h"
#include <memory>

// One running game: a server's or a client's. A process can hold several (a test has a server and two clients), so whatever
// would be static elsewhere lives in a world: World::Current() is the one whose loop runs now.
class World {
public:
    enum class Role { Server, Client };
    explicit World(Role role, uint64_t seed = std::random_device{}());
    ~World();
    World(const World&) = delete;

    static World& Current();
    static World* CurrentOrNone();
    class Use {                                         // makes a world the current one for a while
    public:
        explicit Use(World& world);
        ~Use();
        Use(const Use&) = delete;
    private:
        World* before_;
        Random::Use random_;
    };

    bool IsServer() const { return role_ == Role::Server; }
    bool IsClient() const { return role_ == Role::Client; }

    // Makes an object; its components wake when `fill` has run.
    Object& Create(std::string name, const std::function<void(Object&)>& fill = {}, Object* parent = nullptr);
    const std::vector<std::unique_ptr<Object>>& Objects() const { return objects_; }
    template <class T> T* Find() const {                // inactive ones too; for start-up, not for hot paths
        for (const auto& each : objects_)
            if (each && !each->IsDestroyed())
                if (T* found = each->Get<T>()) return found;
        return nullptr;
    }

    // State of a feature that exists once in a world, made at its first use: GetWorld().Of<OnlinePlayers>(). It outlives the
    // objects, and is made with the world where its constructor wants it.
    template <class T> T& Of() {
        const std::size_t slot = SlotOf<T>();
        if (slot >= state_.size()) state_.resize(slot + 1);
        if (!state_[slot]) {
            if constexpr (std::is_constructible_v<T, World&>) state_[slot] = std::make_shared<T>(*this);
            else state_[slot] = std::make_shared<T>();
        }
        return *static_cast<T*>(state_[slot].get());
    }

    // One frame: network ticks are run by the network layer, which calls Ticks() between receiving and the steps.
    void Ticks(float length);                           // one network tick: moves, then trigger contacts
    void Step(float seconds);                           // frame steps, delayed actions, routines
    void Clean();                                       // what was destroyed in this frame goes

    double Now() const { return now_; }                 // seconds of frame time since the start
    float FrameTime() const { return frameTime_; }
    Routines& GetRoutines() { return routines_; }

private:
    friend Object;
    friend Component;
    template <class T> static std::size_t SlotOf() {
        static const std::size_t slot = NextSlot();
        return slot;
    }
    static std::size_t NextSlot();
    using Steps = std::vector<Component*>;
    void Enlist(Steps& list, int32_t Component::* place, Component& component, bool wanted);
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

    const Role role_;
    Random random_;
    std::vector<std::shared_ptr<void>> state_;
    Routines routines_;
    std::vector<std::unique_ptr<Object>> objects_;
    std::vector<uint32_t> free_;
    std::vector<Ref<Object>> destroyed_;
    std::vector<Ref<Component>> ended_, toStart_;
    Steps updates_, ticks_;
    std::vector<Action> actions_;                       // a heap, the next one first
    uint64_t order_ = 0;
    double now_ = 0;
    float frameTime_ = 0;
};
