#pragma once
#include "entities/GameEntity.h"
#include <set>

// Flies straight to a place on the server and meets each creature on its way once. What a hit does is up to whoever
// sent it, and so is what clients see of it.
class Missile : public Component {
public:
    struct Flight {
        Ref<GameEntity> caster;  // the missile goes when it leaves the world
        Vector2 target;
        std::function<void(GameEntity& met)> hit;
        float speed = 12, radius = 0.3f;  // units a second
        std::function<void(Vector2 place)> end = {};
        Ref<GameEntity> only = {};  // it is meant for this one: it passes the others and ends with it
    };
    static void Launch(Vector2 from, Flight flight);
    explicit Missile(Flight flight) : _flight(std::move(flight)), _aimed(_flight.only) {}
    void Awake() override { WantUpdates(); }
    void Update(float seconds) override;

private:
    void End();
    Flight _flight;
    bool _aimed;
    std::set<int> _met;  // object ids
};

// Flies around its caster and meets each creature as often as it comes by.
class CirclingMissile : public Component {
public:
    struct Flight {
        Ref<GameEntity> caster;
        std::function<void(GameEntity& met)> hit;
        float distance = 1, radius = 0.3f;       // from the caster; its own
        float angle = 0, speed = 4, rounds = 3;  // radians, where it starts; radians a second
    };
    static void Launch(Flight flight);
    explicit CirclingMissile(Flight flight) : _flight(std::move(flight)) {}
    void Awake() override { WantUpdates(); }
    void Update(float seconds) override;

private:
    Flight _flight;
    float _flown = 0;        // radians
    std::set<int> _touched;  // in the last frame; object ids
};
