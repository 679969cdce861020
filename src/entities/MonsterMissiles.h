#pragma once
#include "entities/Monster.h"

// What a monster's special attacks leave in the world of the server.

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
