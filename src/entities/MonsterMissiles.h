#pragma once
#include "entities/Monster.h"

// Objects that special attacks of monsters create.

// A storm that moves across the ground so slowly that players can step out of its way. Its Missile component does the
// damage.
class NetworkTornadoProjectile : public NetworkBehaviour {
public:
    static constexpr auto Template = "Tornado";
};

// A circle on the ground that hurts one creature inside it, twice a second.
class MonsterCircle : public Component {
public:
    MonsterCircle(Monster& caster, const MonsterBehaviour& behaviour);
    void Awake() override;

private:
    void Strike();
    const Ref<Monster> _caster;
    const MonsterBehaviour& _behaviour;
};
