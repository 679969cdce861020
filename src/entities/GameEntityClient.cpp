#include "engine/net/NetworkClient.h"
#include "entities/GameEntity.h"
#include "entities/TextPopup.h"
#include "view/Figure.h"

// What clients show of every creature.

void GameEntity::UpdateClient(float) {
    Being& being = _figure->Look();
    being.health = HpPercent();
    being.fallen = IsDead();
    being.facing = State() == GameConstants::EntityStates::Moving ? DirectionType::None : LookDirection();
    if (being.auras.empty() && _buffs->DotTypes.empty() && _buffs->Debuffs.empty()) return;
    being.auras.clear();
    for (const DebuffType type : _buffs->DotTypes) being.auras.push_back(fmt::format("effects:{}", NameOf(type)));
    for (const DebuffType type : {DebuffType::Dazzle, DebuffType::Slow})
        if (ContainsActiveDebuff(type)) being.auras.push_back(fmt::format("effects:{}", NameOf(type)));
}

namespace {
std::string PictureOf(ProjectileType type) { return fmt::format("projectiles:{}", NameOf(type)); }
}

void GameEntity::ClientFly(ProjectileType type, Vector2 from, const GameEntity* at, Vector2 to, float speed) {
    Effect effect;
    effect.look = PictureOf(type);
    effect.place = from;
    effect.target = to;
    effect.speed = speed;
    if (at) effect.on = at->_figure->Held();
    GetWorld().Of<WorldView>().effects.push_back(std::move(effect));
}

const GameEntity* GameEntity::ClientFind(int objectId) const {
    const NetworkObject* found = NetworkClient::Of(GetWorld()).Find(objectId);
    return found ? found->Get<GameEntity>() : nullptr;
}

void GameEntity::ObserversRpcPlayMeteoriteAnimation(ToAll, int targetObjectId) {
    if (const GameEntity* target = ClientFind(targetObjectId))
        ClientFly(ProjectileType::Meteorite, target->TargetPoint() + Vector2{Random::Range(-1.1f, 1.1f), 2.5f}, target, {}, 8);
}
void GameEntity::ObserversRpcPlayProjectileAnimation(ToAll, ProjectileType type, int targetObjectId) {
    if (const GameEntity* target = ClientFind(targetObjectId)) ClientFly(type, TargetPoint(), target, {}, 12);
}
void GameEntity::ObserversRpcPlayPierceProjectileWithTarget(ToAll, ProjectileType type, int targetObjectId, float range) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (target) ClientFly(type, TargetPoint(), nullptr, TargetPoint() + (target->TargetPoint() - TargetPoint()).Normalized() * range, 12);
}
void GameEntity::ObserversRpcPlayProjectileAnimationWithStaticPosition(ToAll, ProjectileType type, Vector2 position) {
    ClientFly(type, TargetPoint(), nullptr, position, 12);
}
void GameEntity::ObserversRpcPlayProjectileAnimWithStartPosAndTargetPos(ToAll, ProjectileType type, Vector2 start, Vector2 target) {
    ClientFly(type, start, nullptr, target, 12);
}

void GameEntity::ClientTargetOn() {
    if (!ClientOnly("ClientTargetOn")) return;
    _figure->Look().outline = Color{1, 0.82f, 0.29f};
    _isTargetOn = true;
}
void GameEntity::ClientTargetOff() {
    if (!ClientOnly("ClientTargetOff")) return;
    _figure->Look().outline.reset();
    _isTargetOn = false;
}

void GameEntity::ClientShowFloatingMessage(const std::string& message, FloatingValueType type) {
    ClientShowFloatingMessageWithPosition(message, type, EntityPosition());
}
void GameEntity::ClientShowFloatingMessageWithPosition(const std::string& message, FloatingValueType type, Vector2 position) {
    if (ClientOnly("ClientShowFloatingMessage") && _textPopup) _textPopup->Add(message, type, position);
}
