/*
 * Turns the state that a client holds into pictures. UpdateClient copies health, state and facing
 * to the figure's look and rebuilds its lists of auras and effects from the buffs and debuffs. The
 * missile calls resolve object ids or take places, and pass one Effect through Fly to
 * GameAnimationController. Target outline and floating texts are set on request, after a
 * ClientOnly check.
 */
#include "engine/net/NetworkClient.h"
#include "entities/GameEntity.h"
#include "entities/TextPopup.h"
#include "view/Figure.h"
#include "view/GameAnimationController.h"
#include "view/Gestures.h"

// The client's side of GameEntity: what players see of every creature.

void GameEntity::UpdateClient(float) {
    Being& being = _figure->Look();
    // The exchange stores the new health and returns the old, so a fall from 80 to 60 jolts the
    // figure once: the next update compares 60 with 60. Healing causes no jolt.
    if (const float health = HpPercent(); health < std::exchange(being.health, health))
        Gestures::Make(_figure->Held(), Gestures::Jolt);
    being.fallen = IsDead();
    being.facing = State() == GameConstants::EntityStates::Moving ? DirectionType::None : LookDirection();
    being.auras.clear();
    being.effects.clear();
    const Ailments suffers = _buffs->Shown;
    // Both lists are already cleared here, so the signs of ended effects vanish even on this early
    // return.
    if (!suffers.kinds && _buffs->Current.empty()) return;

    const auto sign = [&](auto type) { being.effects.push_back(fmt::format("icons/buffs:{}", NameOf(type))); };
    for (const auto& [type, buff] : _buffs->Current)
        if (ContainsActiveBuff(type)) sign(type);
    for (const DebuffType type : AllOf<DebuffType>()) {
        if (type == DebuffType::None || !suffers.Has(type)) continue;
        sign(type);
        // Only these types have a picture of their own in the sheet "effects".
        if (type <= DebuffType::Dazzle) being.auras.push_back(fmt::format("effects:{}", NameOf(type)));
    }
}

namespace {
void Fly(ProjectileType type, Effect fromTo) {
    fromTo.look = fmt::format("projectiles:{}", NameOf(type));
    GameAnimationController::Run(std::move(fromTo));
}
}

// Null when this client finds no object with that id, so callers test the result and draw nothing.
GameEntity* GameEntity::ClientFind(int objectId) const {
    const NetworkObject* found = NetworkClient::Of(GetWorld()).Find(objectId);
    return found ? found->Get<GameEntity>() : nullptr;
}

void GameEntity::ObserversRpcPlayMeteoriteAnimation(ToAll, int targetObjectId) {
    ObserversRpcPlayProjectileAnimation(ToAll{}, ProjectileType::Meteorite, targetObjectId);
}
void GameEntity::ObserversRpcPlayProjectileAnimation(ToAll, ProjectileType type, int targetObjectId) {
    if (const GameEntity* target = ClientFind(targetObjectId))
        Fly(type, {.place = TargetPoint(), .on = target->_figure->Held(), .target = target->TargetPoint()});
}
// The target gives only the direction: the missile flies `range` units from this creature's own
// target point, whether that falls short of the target or beyond it. From (0, 0) towards (3, 4)
// with range 10 it ends at (6, 8).
void GameEntity::ObserversRpcPlayPierceProjectileWithTarget(
    ToAll, ProjectileType type, int targetObjectId, float range) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (target)
        Fly(type, {
                      .place = TargetPoint(),
                      .target = TargetPoint() + (target->TargetPoint() - TargetPoint()).Normalized() * range,
                  });
}
void GameEntity::ObserversRpcPlayProjectileAnimationWithStaticPosition(ToAll, ProjectileType type, NearPlace position) {
    Fly(type, {.place = TargetPoint(), .target = position});
}
void GameEntity::ObserversRpcPlayProjectileAnimWithStartPosAndTargetPos(
    ToAll, ProjectileType type, NearPlace start, NearPlace target) {
    Fly(type, {.place = start, .target = target});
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
void GameEntity::ClientShowFloatingMessageWithPosition(
    const std::string& message, FloatingValueType type, Vector2 position) {
    if (ClientOnly("ClientShowFloatingMessage") && _textPopup) _textPopup->Add(message, type, position);
}
