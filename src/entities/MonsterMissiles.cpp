#include "entities/MonsterMissiles.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/MonsterBehaviour.h"
#include "view/Figure.h"

void RegisterTornadoTemplate() {
    Templates::Register(NetworkTornadoProjectile::Template, [](Object& object) {
        object.Add<NetworkTornadoProjectile>();
        if (object.GetWorld().IsClient()) object.Add<Figure>("projectiles:FireTornado").Look().tapped = false;
    });
}

void MonsterMissile::Update(float seconds) {
    const Vector2 from = Position(), way = _flight.target - from;
    const float left = way.Length(), step = std::min(left, _flight.speed * seconds);
    Monster* caster = _flight.caster.Get();
    if (!caster || left < 0.1f) return Owner().Destroy();
    const Vector2 by = way * (step / left);
    Owner().SetPosition(from + by);
    for (const Space::Hit& hit : GetWorld().Of<Space>().Overlap(Region::Circle(from, _flight.radius).Swept(by), caster->GetTargetsLayerMask())) {
        auto* entity = static_cast<Collider*>(hit.owner)->Get<GameEntity>();
        if (entity && _flight.hits->insert(entity->ObjectId()).second)
            CombatModule::MonsterAttacker(*caster, *entity, _flight.behaviour->_damageType, _flight.behaviour->damageModifier, _flight.debuff, false);
    }
}

MonsterCircle::MonsterCircle(Monster& caster, const MonsterBehaviour& behaviour) : _caster(&caster), _behaviour(behaviour) {}

void MonsterCircle::Awake() {
    After(_behaviour.lenghtInSeconds, [this] { Owner().Destroy(); });
    After(0.5f, [this] { Strike(); });
}

void MonsterCircle::Strike() {
    if (!_caster || _caster->IsDead()) return Owner().Destroy();
    for (GameEntity* entity : _caster->GetTargets(Position(), _behaviour.Radius(), 0))
        CombatModule::MonsterAttacker(*_caster, *entity, _behaviour._damageType, _behaviour.damageModifier, _behaviour.Debuff(), false);
    After(0.5f, [this] { Strike(); });
}
