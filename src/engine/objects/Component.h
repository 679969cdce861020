#pragma once
#include "engine/objects/Object.h"

class Collider;

// A part of an object, with a behaviour of its own. It costs nothing in a frame unless it asks for updates or ticks.
class Component : public Tracked {
public:
    Component();  // components are made by Object::Add alone
    ~Component() override = default;

    Object& Owner() const { return *_object; }
    World& GetWorld() const { return _object->GetWorld(); }
    bool IsActive() const { return _object->IsActive(); }
    Vector2 Position() const { return _object->Position(); }
    template <class T> T* Get() const { return _object->Get<T>(); }
    void Destroy();  // ends this component at the end of the frame; its object stays

    // Each is called once: Awake when the object has all its components, Start before its first frame, OnDestroy at its
    // end.
    virtual void Awake() {}
    virtual void Start() {}
    virtual void OnDestroy() {}
    virtual void OnEnable() {}  // the object was switched on or off, itself or by a parent
    virtual void OnDisable() {}
    virtual void Update([[maybe_unused]] float seconds) {}  // each frame, after WantUpdates()
    virtual void Tick([[maybe_unused]] float seconds) {}    // each network tick, after WantTicks()
    virtual void OnMoved() {}                               // the object has a new place, after WantMoves()
    // Calls Fetch() for memory that the next step of this component reads, apart from the component itself.
    virtual void FetchParts() const {}
    // A collider of this object has met, or left, `other`, which belongs to another object.
    virtual void OnTriggerEnter([[maybe_unused]] Collider& other) {}
    virtual void OnTriggerExit([[maybe_unused]] Collider& other) {}

    RoutineHandle StartRoutine(Routine routine);
    // Runs the action after so many seconds, in a later frame even with a delay of 0. Actions run in the order in which
    // they are due. They are dropped when the component ends, and by DropActions.
    void After(float seconds, std::function<void()> action);
    void DropActions();

protected:
    void WantUpdates(bool wanted = true);
    void WantTicks(bool wanted = true);
    void WantMoves() { _object->_moveListeners.push_back(this); }

private:
    friend Object;
    friend World;
    Object* _object;
    int32_t _update = -1, _tick = -1;  // its index in the world's lists of updates and ticks; -1: in none
    uint32_t _actions = 0;             // changes with DropActions; delayed actions with another number are dropped
    bool _started = false;
};
