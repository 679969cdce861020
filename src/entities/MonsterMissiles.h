#pragma once
#include "entities/Monster.h"
#include <set>

// What a monster's special attacks leave in the world of the server.

// Flies straight to a place and hits everybody on the way, each once in a cast.
class MonsterMissile : public Component {
public:
    struct Flight {
        Ref<Monster> caster;
        const MonsterBehaviour* behaviour = nullptr;
        std::optional<DebuffType> debuff;
        Vector2 target;
        float speed = 12, radius = 0.3f;                // units a second
        std::shared_ptr<std::set<int>> hits = std::make_shared<std::set<int>>();    // object ids; shared by the missiles of a cast
    };
    explicit MonsterMissile(Flight flight) : _flight(std::move(flight)) {}
    void Awake() override { WantUpdates(); }
    void Update(float seconds) override;

private:
    Flight _flight;
};

// A storm that wanders slowly enough to be seen and left.
class NetworkTornadoProjectile : public NetworkBehaviour {
public:
    static constexpr auto Template = "Tornado";
};

// A circle on the ground that hurts one of those in it, twice a second.
class MonsterCircle : public Component {
public:
    MonsterCircle(Monster& caster, const MonsterBehaviour& behaviour);
    void Awake() override;

private:
    void Strike();
    const Ref<Monster> _caster;
    const MonsterBehaviour& _behaviour;
};
