/*
 * Sets up the tornado's template and runs the circle's damage. A circle lives on two timers that
 * start in Awake: one destroys it after the length of its attack, the other calls Strike, which
 * sets itself up again after each blow.
 */
#include "entities/MonsterMissiles.h"
#include "engine/net/Templates.h"
#include "entities/MonsterBehaviour.h"
#include "view/Figure.h"

void RegisterTornadoTemplate() {
    Templates::Register(NetworkTornadoProjectile::Template, [](Object& object) {
        object.Add<NetworkTornadoProjectile>();
        if (object.GetWorld().IsClient()) object.Add<Figure>("projectiles:FireTornado").Look().tapped = false;
    });
}

MonsterCircle::MonsterCircle(Monster& caster, const MonsterBehaviour& behaviour)
    : _caster(&caster), _behaviour(behaviour) {}

void MonsterCircle::Awake() {
    After(_behaviour.lenghtInSeconds, [this] { Owner().Destroy(); });
    After(0.5f, [this] { Strike(); });
}

void MonsterCircle::Strike() {
    // The caster can die or vanish between two blows. The circle then goes at once, and no further
    // blow is scheduled.
    if (!_caster || _caster->IsDead()) return Owner().Destroy();
    for (GameEntity* entity : _caster->GetTargets(Position(), _behaviour.Radius(), 0))
        CombatModule::MonsterAttacker(
            *_caster, *entity, _behaviour._damageType, _behaviour.damageModifier, _behaviour.Debuff(), false);
    After(0.5f, [this] { Strike(); });
}
