#pragma once
#include "engine/objects/Object.h"

class Collider;

// A part of an object with a behaviour of its own. It costs nothing until it asks for steps.
class Component : public Tracked {
public:
    Component();  // only by Object::Add
    ~Component() override = default;

    Object& Owner() const { return *_object; }
    World& GetWorld() const { return _object->GetWorld(); }
    bool IsActive() const { return _object->IsActive(); }
    Vector2 Position() const { return _object->Position(); }
    template <class T> T* Get() const { return _object->Get<T>(); }
    void Destroy();  // this one alone, at the end of the frame

    // Once, when the whole object is there; then, before the first frame, the start; at the end, the destruction.
    virtual void Awake() {}
    virtual void Start() {}
    virtual void OnDestroy() {}
    virtual void OnEnable() {}  // the object was switched on or off, itself or by a parent
    virtual void OnDisable() {}
    virtual void Update([[maybe_unused]] float seconds) {}  // each frame, after WantUpdates()
    virtual void Tick([[maybe_unused]] float seconds) {}    // each network tick, after WantTicks()
    virtual void OnMoved() {}                               // the object has a new place, after WantMoves()
    // Fetch() for what a coming step reads beside the component itself.
    virtual void FetchParts() const {}
    // Of another object that a collider of this one met.
    virtual void OnTriggerEnter([[maybe_unused]] Collider& other) {}
    virtual void OnTriggerExit([[maybe_unused]] Collider& other) {}

    RoutineHandle StartRoutine(Routine routine);
    // Runs in a later frame, in that order of time, even with a delay of 0; ends with the component or DropActions.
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
    int32_t _update = -1, _tick = -1;  // places in the world's lists
    uint32_t _actions = 0;             // delayed actions of an older number are dropped
    bool _started = false;
};
