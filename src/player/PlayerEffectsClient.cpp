#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerPredictionMoveController.h"
#include "skills/PlayerMasterySkill.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"

// What the server tells clients to show about a character. An id whose creature is not here any more shows nothing.

namespace {

struct Shot { std::string_view look, impact; };         // of the sheets "projectiles" and "effects"
Shot ShotOf(GameAnimationProjectileType type) {
    using enum GameAnimationProjectileType;
    switch (type) {
    case Arrow: return {"Arrow", "ArrowHit"};
    case Bolt: return {"Bolt", "ArrowHit"};
    case ArrowWithoutImpact: return {"Arrow", ""};
    case BoltWithoutImpact: return {"Bolt", ""};
    case EnergyBall: case LightningBolt: return {NameOf(type), "SpellImpact"};
    case Fireball: return {"Fireball", "Explosion_1"};
    case IceArrow: case IceBolt: case IceShard: case IceShardSmall: return {NameOf(type), "IceArrowImpact"};
    case PoisonArrow: case PoisonBolt: return {NameOf(type), "PoisonArrowImpact"};
    case Monster: return {"Rock", "Hit_2"};
    default: return {NameOf(type), "Hit_3"};
    }
}

Effect EffectOf(GameAnimationEffectType type, Vector2 place, float radius = 0) {
    Effect effect;
    effect.look = fmt::format("effects:{}", NameOf(type));
    effect.place = place;
    effect.radius = radius;
    return effect;
}

}  // namespace

void Player::ClientPlay(Effect effect) {
    effect.own = IsLocalPlayer();
    GetWorld().Of<WorldView>().effects.push_back(std::move(effect));
}

void Player::ClientPlayOn(GameAnimationEffectType type, const GameEntity* on, float angle) {
    if (!on) return;
    Effect effect = EffectOf(type, on->Position());
    effect.on = on->Get<Figure>()->Held();
    effect.angle = angle;
    ClientPlay(std::move(effect));
}

void Player::ClientShoot(GameAnimationProjectileType type, Vector2 from, const GameEntity* at, Vector2 to, float speed) {
    const Shot shot = ShotOf(type);
    Effect effect;
    effect.look = fmt::format("projectiles:{}", shot.look);
    if (!shot.impact.empty()) effect.impact = fmt::format("effects:{}", shot.impact);
    effect.place = from, effect.target = at ? at->TargetPoint() : to, effect.speed = speed;
    if (at) effect.on = at->Get<Figure>()->Held();
    ClientPlay(std::move(effect));
}

void Player::TargetRpcShowIntValueFloatingMessage(ToOwner, int damage, FloatingValueType type, int objectId) {
    AudioController::PlayValueSound(type, Position(), true);
    OrcShowIntValueFloatingMessage(ToAll{}, damage, type, objectId);
}
void Player::OrcShowIntValueFloatingMessage(ToAll, int damage, FloatingValueType type, int objectId) {
    if (const GameEntity* over = ClientFind(objectId)) ClientShowFloatingMessageWithPosition(std::to_string(damage), type, over->TargetPoint());
}
void Player::TargetRpcShowPopup(ToOwner, FloatingValueType type, int objectId) {
    AudioController::PlayValueSound(type, Position(), true);
    if (const GameEntity* over = objectId == ObjectId() ? this : ClientFind(objectId)) ClientShowFloatingMessageWithPosition("", type, over->TargetPoint());
}

void Player::TargetRpcObjectWarped(ToOwner, Vector2 position) {
    _moveController->ClientWarp(position);
    UIController::LoadingScreen(false);
    AudioController::PlaySound("warp");
}
void Player::TargetRpcObjectWarpedWihoutChangeScene(ToOwner, ::MapType mapType, Vector2 position) {
    _moveController->ClientWarp(position);
    UIController::LoadingScreen(false);
    UIController::ShowMapNameText(mapType);
    AudioController::PlaySound("warp");
    AudioController::PlayMapMusic(mapType);
}
void Player::TargetRpcLogoutTimer(ToOwner, int time) { GameMessageUIController::ShowMessage(fmt::format("Disconnect in {} seconds", time), 1.2f); }

void Player::OrcPlayProjectileAnimation(ToAll, GameAnimationProjectileType type, int targetObjectId) {
    if (const GameEntity* target = ClientFind(targetObjectId)) ClientShoot(type, TargetPoint(), target);
}
void Player::OrcAegisOfMenhirAnimation(ToAll, Vector2 startPosition, int targetObjectId) {
    if (const GameEntity* target = ClientFind(targetObjectId)) ClientShoot(GameAnimationProjectileType::AegisOfMenhir, startPosition, target, {}, 10);
}
void Player::OrcPlayProjectileAnimationWithCustomStartPosition(ToAll, GameAnimationProjectileType type, int targetObjectId, Vector2 startPos) {
    if (const GameEntity* target = ClientFind(targetObjectId)) ClientShoot(type, startPos, target);
}
void Player::OrcPlayProjectileAnimationWithStaticPosition(ToAll, GameAnimationProjectileType type, Vector2 position) { ClientShoot(type, TargetPoint(), nullptr, position); }

void Player::OrcPlayAnimationOnTarget(ToAll, GameAnimationEffectType type, int targetObjectId) { ClientPlayOn(type, ClientFind(targetObjectId)); }
void Player::OrcPlayFollowAnimation(ToAll, GameAnimationEffectType type, int objectId) { ClientPlayOn(type, ClientFind(objectId)); }
void Player::OrcRunAnimationWithRotationAngle(ToAll, GameAnimationEffectType type, int targetObjectId) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    const Vector2 way = target->Position() - Position();
    ClientPlayOn(type, target, way.Length() < 0.00001f ? 0 : std::atan2(way.y, way.x) * 180 / static_cast<float>(M_PI));
}
void Player::OrcPlayAnimation(ToAll, GameAnimationEffectType type, Vector2 position) { ClientPlay(EffectOf(type, position)); }
void Player::OrcPlayAnimationWithCustomRadius(ToAll, GameAnimationEffectType type, Vector2 position, float radius) { ClientPlay(EffectOf(type, position, radius)); }
void Player::OrcPlayStormAnimation(ToAll, const std::vector<Vector2>& positions) {
    AudioController::PlaySkillSound(SkillType::Storm, Position(), IsLocalPlayer());
    for (const Vector2 place : positions) ClientPlay(EffectOf(GameAnimationEffectType::Storm, place));
}
void Player::OrcRunIceArrowMastryImpactAnimation(ToAll, Vector2 position, float radius) { ClientPlay(EffectOf(GameAnimationEffectType::IceArrowMasteryImpact, position, radius)); }
void Player::OrcRunFireblowAnimation(ToAll, Vector2 position, float radius) { ClientPlay(EffectOf(GameAnimationEffectType::Fireblow, position, radius)); }
void Player::OrcRunIceNovaAnimation(ToAll, Vector2 position, float radius) { ClientPlay(EffectOf(GameAnimationEffectType::IceNova, position, radius)); }
void Player::OrcInfernoAnimation(ToAll, uint8_t radius) {
    for (int degrees = 0; degrees < 360; degrees += 30) ClientPlay(EffectOf(GameAnimationEffectType::Inferno, GameUtils::PositionInCircumference(Position(), radius, static_cast<float>(degrees))));
}
void Player::OrcShockwaveAnimationAnimation(ToAll) { ClientPlay(EffectOf(GameAnimationEffectType::ShockWaveStaff, Position(), 2)); }
void Player::OrcRunSprinningSlashAnimation(ToAll, float radius) { ClientPlay(EffectOf(GameAnimationEffectType::SpinningSlash, TargetPoint(), radius)); }

void Player::OrcRunRushHitAnimation(ToAll, Vector2 position) { ClientPlay({.look = "effects:WarCryRing", .place = position, .radius = 1.5f}); }
void Player::ObserverRpcRunWarcryAnimation(ToAll, Vector2 position, uint16_t skillLevel) {
    ClientPlay({.look = "effects:WarCryRing", .place = position, .radius = 5 + 0.3f * static_cast<float>(std::clamp<int>(skillLevel, 1, 6) - 1)});
}

// Most skills say by other calls what is seen of them.
void Player::ObserversRpcRunSkillAnimation(ToAll, SkillType skillType, Vector2 target) {
    ObserversRpcRunSkillAnimationWithStartPosition(ToAll{}, skillType, skillType == SkillType::Penetration ? TargetPoint() : Position(), target);
}
void Player::ObserversRpcRunSkillAnimationWithStartPosition(ToAll, SkillType skillType, Vector2 startPosition, Vector2 target) {
    _figure->Look().Strike();
    if (skillType == SkillType::Penetration) ClientThrow("IceArrow", startPosition, nullptr, target, 12, 1.5f);
    if (skillType == SkillType::FireTornado) ClientThrow("FireTornado", startPosition, nullptr, target, 5, 1);
    if (skillType == SkillType::ShockWave) ClientPlay(EffectOf(GameAnimationEffectType::ShockWaveStaff, target));
}

void Player::OrcRunMightySlash(ToAll, Vector2 position, float angle, float radius) {
    _figure->Look().Strike();
    Effect effect = EffectOf(GameAnimationEffectType::MightySlash, position, radius);
    effect.angle = angle;
    ClientPlay(std::move(effect));
}
void Player::ObserverRpcPlaySkillSound(ToAll, SkillType skillType) { AudioController::PlaySkillSound(skillType, Position(), IsLocalPlayer()); }
void Player::OrcPlayerLevelUp(ToAll) {
    Effect effect;
    effect.look = "effects:LevelUp";
    effect.on = _figure->Held();
    effect.seconds = 1.2f;
    ClientPlay(std::move(effect));
    AudioController::PlaySoundAt("level-up", Position(), IsLocalPlayer());
    ClientShowFloatingMessageWithPosition("", FloatingValueType::LevelUp, TargetPoint());
}

// A normal blow: what one holds decides how it looks.
void Player::ObserversRpcPlayAttackAnimation(ToAll, int targetObjectId) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    _figure->Look().Strike();
    using enum GameAnimationEffectType;
    switch (_equipment->WeaponPresentItem().WeaponType()) {
    case WeaponType::Sword: return ClientPlayOn(Slash, target);
    case WeaponType::Axe: return ClientPlayOn(Cut, target);
    case WeaponType::Spear: return ClientPlayOn(Pierce, target);
    case WeaponType::Mace: return ClientPlayOn(Smash, target);
    case WeaponType::Bow: return ClientShoot(GameAnimationProjectileType::Arrow, TargetPoint(), target);
    case WeaponType::Crossbow: return ClientShoot(GameAnimationProjectileType::Bolt, TargetPoint(), target);
    case WeaponType::Staff: return ClientShoot(GameAnimationProjectileType::EnergyBall, TargetPoint(), target);
    default: return ClientPlayOn(Hit_1, target);
    }
}

// Blows from the sky and of holy fire, which have pictures of their own.
void Player::ClientThrow(std::string_view look, Vector2 from, const GameEntity* at, Vector2 to, float speed, float size) {
    Effect effect;
    effect.look = fmt::format("projectiles:{}", look);
    effect.place = from, effect.target = at ? at->TargetPoint() : to, effect.speed = speed, effect.size = size;
    if (at) effect.on = at->Get<Figure>()->Held();
    ClientPlay(std::move(effect));
}
void Player::ObserversRpcPlayStarfall(ToAll, int targetObjectId) {
    if (const GameEntity* target = ClientFind(targetObjectId))
        ClientThrow("Starfall", target->TargetPoint() + Vector2{Random::Range(-1.1f, 1.1f), 2.5f}, target, {}, 10, 2);
}
void Player::ObserverRpcHolyBurtsAnimation(ToAll, int targetObjectId) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    _figure->Look().Strike();
    ClientThrow("HolyBurst", TargetPoint(), target, {}, 10, 1);
}
void Player::ObserverRpcSacredFlameAnimation(ToAll, Vector2 position) {
    _figure->Look().Strike();
    ClientThrow("SacredFlame", Position(), nullptr, position, 8, 0.6f);
}
void Player::ObserverRpcRunSprinningSacredFlame(ToAll, float radius) {
    _figure->Look().Strike();
    AudioController::PlaySkillSound(SkillType::SacredFlame, Position(), IsLocalPlayer());
    for (const float side : {-radius, radius}) ClientThrow("SacredFlame", TargetPoint() + Vector2{side, 0}, nullptr, TargetPoint() - Vector2{side, 0}, 8, 1);
}
void Player::OrcPlayFireballMasteryAnimation(ToAll, Vector2 position) {
    if (const auto radius = _masterySkills->TryGetBonus(MasterySkillType::FireballMastery)) ClientPlay(EffectOf(GameAnimationEffectType::Explosion_1, position, *radius));
}
