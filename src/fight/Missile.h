#pragma once
#include "entities/GameEntity.h"
#include <set>

// A missile on the server. It flies in a straight line and calls `hit` once for each creature that it touches. It sends
// nothing to clients: the code that launches it also tells clients what to draw.
class Missile : public Component {
public:
    struct Flight {
        Ref<GameEntity> caster;  // the missile ends when the caster leaves the world
        Vector2 target;
        std::function<void(GameEntity& met)> hit;
        float speed = 12, radius = 0.3f;  // speed in units a second
        std::function<void(Vector2 place)> end = {};
        Ref<GameEntity> only = {};  // if set, the missile hits only this creature, and ends there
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

// A missile that circles around its caster. It calls `hit` each time that it comes to a creature.
class CirclingMissile : public Component {
public:
    struct Flight {
        Ref<GameEntity> caster;
        std::function<void(GameEntity& met)> hit;
        float distance = 1, radius = 0.3f;       // distance from the caster, radius of the missile
        float angle = 0, speed = 4, rounds = 3;  // start angle in radians; radians a second
    };
    static void Launch(Flight flight);
    explicit CirclingMissile(Flight flight) : _flight(std::move(flight)) {}
    void Awake() override { WantUpdates(); }
    void Update(float seconds) override;

private:
    Flight _flight;
    float _flown = 0;        // radians
    std::set<int> _touched;  // object ids of the creatures that it touched in the last frame
};
