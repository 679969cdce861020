/*
 * Turns the server's calls about a character into sounds, popups, warps and animations on the
 * client. Many handlers fill an Effect and hand it to ClientPlay, which adds whether the character
 * is the local player and which skill was cast last. A cast must therefore be recorded by
 * ObserverRpcPlaySkillSound before its effects arrive. Some handlers call others with ToAll{} to
 * reuse their bodies, which then run right here. A normal blow goes past ClientPlay and picks its
 * look from the weapon.
 */
#include "entities/TextPopup.h"
#include "foundation/GameUtils.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerPredictionMoveController.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/GameAnimationController.h"
#include "view/GameMessageUIController.h"
#include "view/Gestures.h"
#include "view/Hints.h"
#include "view/UIController.h"

// Calls by which the server tells clients what to show of a character. If the client does not know the creature of an
// id (any more), it shows nothing.

namespace {
std::string Look(GameAnimationEffectType type) { return fmt::format("effects:{}", NameOf(type)); }
std::string Look(GameAnimationProjectileType type) { return fmt::format("projectiles:{}", NameOf(type)); }
// Gives an empty pointer for no entity; an entity that is passed must have a Figure. The weak
// pointer does not keep the creature alive, so it may vanish while an effect still refers to it.
std::weak_ptr<Being> Seen(const GameEntity* entity) {
    return entity ? entity->Get<Figure>()->Held() : std::weak_ptr<Being>();
}
// What the player suffers is red, also from other players: in a duel at arm's length the numbers of both stand
// together.
void ClientShowBlow(GameEntity* over, const std::string& text, FloatingValueType type, bool byPlayer) {
    using enum FloatingValueType;
    if (!over) return;
    const auto* sufferer = dynamic_cast<const Player*>(over);
    const bool own = sufferer && sufferer->IsLocalPlayer();
    // The first change cannot set off the second, as it turns Normal into Monster. Types other
    // than Normal and Critical pass unchanged.
    if (own && type == Normal) type = Monster;
    if (own && type == Critical) type = EnemyCritical;
    over->Get<TextPopup>()->Add(text, type, over->TargetPoint(), own || byPlayer);
}
constexpr double BlowsOfZeal = 0.6;  // seconds after casting Zeal in which a plain blow counts as one of its blows
}

// The skill that was cast last decides how effects look that several skills share.
void Player::ClientPlay(Effect effect) {
    // This can turn own on but not off, so a caller that has set it keeps it.
    effect.own |= IsLocalPlayer();
    GameAnimationController::Run(std::move(effect), Get<PlayerSkills>()->ClientSkill());
}
void Player::ClientPlayOn(GameAnimationEffectType type, const GameEntity* on, float angle) {
    // Null plays nothing, so callers may pass the result of ClientFind unchecked.
    if (on) ClientPlay({.look = Look(type), .place = on->Position(), .on = Seen(on), .angle = angle});
}

void Player::TargetRpcShowIntValueFloatingMessage(ToOwner, int damage, FloatingValueType type, int objectId) {
    // The sound belongs to this handler alone, so just the owner hears it, at his own position;
    // the handler for all shows the number without it.
    AudioController::PlayValueSound(type, Position(), true);
    OrcShowIntValueFloatingMessage(ToAll{}, damage, type, objectId);
}
void Player::OrcShowIntValueFloatingMessage(ToAll, int damage, FloatingValueType type, int objectId) {
    ClientShowBlow(ClientFind(objectId), std::to_string(damage), type, IsLocalPlayer());
}
void Player::TargetRpcShowPopup(ToOwner, FloatingValueType type, int objectId) {
    AudioController::PlayValueSound(type, Position(), true);
    // The player's own id is settled without a lookup. The text is empty, so the type alone
    // decides what the popup tells.
    ClientShowBlow(objectId == ObjectId() ? this : ClientFind(objectId), "", type, IsLocalPlayer());
}

void Player::TargetRpcObjectWarped(ToOwner, Vector2 position) {
    // The character is moved before the loading screen goes, so that the old place does not show.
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
    // Both maps use the same key, so they count as one place for the hint.
    if (mapType == ::MapType::DarkDimension || mapType == ::MapType::Cave)
        HintOnce("KnowsDepths", "Who falls here loses all that he carries. The way out stands beside you");
}
void Player::TargetRpcLogoutTimer(ToOwner, int time) {
    GameMessageUIController::ShowMessage(
        fmt::format("Disconnect in {} seconds", time), "To stay in the world, walk", 1.2f);
}

// ---- Skills. For each cast the server calls ObserverRpcPlaySkillSound first. With the skill of another class it only
// borrows the sound, and nothing was cast.
void Player::ObserverRpcPlaySkillSound(ToAll, SkillType skillType) {
    AudioController::PlaySkillSound(skillType, Position(), IsLocalPlayer());
    const ScriptableSkill* skill = ScriptableSkill::Find(skillType);
    if (!skill || skill->ClassType != ClassTypeValue()) return;
    // Records the skill that ClientPlay reads for the effects that follow. The return above keeps
    // a borrowed sound from replacing the skill that was really cast last.
    Get<PlayerSkills>()->ClientCast(skillType);
    _figure->Look().Strike();
    GameAnimationController::RunCast(skillType, {.place = Position(), .on = _figure->Held(), .own = IsLocalPlayer()});
}
void Player::ObserversRpcRunSkillAnimation(ToAll, SkillType skillType, NearPlace target) {
    GameAnimationController::RunSkill(skillType, {.place = Position(), .target = target, .own = IsLocalPlayer()});
}
void Player::ObserversRpcRunSkillAnimationWithStartPosition(
    ToAll, SkillType skillType, NearPlace startPosition, NearPlace target) {
    GameAnimationController::RunSkill(skillType, {.place = startPosition, .target = target, .own = IsLocalPlayer()});
}

void Player::OrcPlayProjectileAnimation(ToAll, GameAnimationProjectileType type, int targetObjectId) {
    OrcPlayProjectileAnimationWithCustomStartPosition(ToAll{}, type, targetObjectId, NearPlace(TargetPoint()));
}
void Player::OrcAegisOfMenhirAnimation(ToAll, NearPlace startPosition, int targetObjectId) {
    OrcPlayProjectileAnimationWithCustomStartPosition(
        ToAll{}, GameAnimationProjectileType::AegisOfMenhir, targetObjectId, startPosition);
}
void Player::OrcPlayProjectileAnimationWithCustomStartPosition(
    ToAll, GameAnimationProjectileType type, int targetObjectId, NearPlace startPos) {
    // Passes both the creature and its target point: the point is fixed now, while the creature
    // may still move or vanish.
    if (const GameEntity* target = ClientFind(targetObjectId))
        ClientPlay({.look = Look(type), .place = startPos, .on = Seen(target), .target = target->TargetPoint()});
}
void Player::OrcPlayProjectileAnimationWithStaticPosition(ToAll, GameAnimationProjectileType type, NearPlace position) {
    ClientPlay({.look = Look(type), .place = TargetPoint(), .target = position});
}
void Player::ObserversRpcPlayStarfall(ToAll, int targetObjectId) {
    // No place is given here, unlike for the other projectiles, so that field keeps its default.
    if (const GameEntity* target = ClientFind(targetObjectId))
        ClientPlay({.look = "projectiles:Starfall", .on = Seen(target), .target = target->TargetPoint()});
}
void Player::ObserverRpcHolyBurtsAnimation(ToAll, int targetObjectId) {
    if (const GameEntity* target = ClientFind(targetObjectId))
        ClientPlay({
            .look = "projectiles:HolyBurst",
            .place = TargetPoint(),
            .on = Seen(target),
            .target = target->TargetPoint(),
        });
}
void Player::ObserverRpcSacredFlameAnimation(ToAll, NearPlace position) {
    ClientPlay({.look = "projectiles:SacredFlame", .place = TargetPoint(), .target = position});
}
void Player::ObserverRpcRunSprinningSacredFlame(ToAll, float radius) {
    // Two flames on opposite sides. Here target holds an offset from the character and not a place
    // on the map: radius 3 gives (-3, 0) and (3, 0).
    for (const float side : {-radius, radius})
        ClientPlay({.look = "CirclingFlame", .place = Position(), .on = Seen(this), .target = {side, 0}});
}

void Player::OrcPlayAnimationOnTarget(ToAll, GameAnimationEffectType type, int targetObjectId) {
    ClientPlayOn(type, ClientFind(targetObjectId));
}
void Player::OrcPlayFollowAnimation(ToAll, GameAnimationEffectType type, int objectId) {
    ClientPlayOn(type, ClientFind(objectId));
}
void Player::OrcRunAnimationWithRotationAngle(ToAll, GameAnimationEffectType type, int targetObjectId) {
    const GameEntity* target = ClientFind(targetObjectId);
    if (!target) return;
    const Vector2 way = target->Position() - Position();
    // The angle is in degrees from the x axis to the target: straight along positive y gives 90,
    // along negative x 180. On the same spot there is no direction to take, so it is 0.
    ClientPlayOn(type, target, way.Length() < 0.00001f ? 0 : std::atan2(way.y, way.x) * 180 / static_cast<float>(M_PI));
}
void Player::OrcPlayAnimation(ToAll, GameAnimationEffectType type, NearPlace position) {
    OrcPlayAnimationWithCustomRadius(ToAll{}, type, position, 0.0f);
}
void Player::OrcPlayAnimationWithCustomRadius(ToAll, GameAnimationEffectType type, NearPlace position, float radius) {
    ClientPlay({.look = Look(type), .place = position, .radius = radius});
}
void Player::OrcPlayStormAnimation(ToAll, const std::vector<NearPlace>& positions) {
    // Each position gets its own effect, and an empty list shows nothing.
    for (const NearPlace place : positions) OrcPlayAnimation(ToAll{}, GameAnimationEffectType::Storm, place);
}
void Player::OrcRunIceArrowMastryImpactAnimation(ToAll, NearPlace position, float radius) {
    OrcPlayAnimationWithCustomRadius(ToAll{}, GameAnimationEffectType::IceArrowMasteryImpact, position, radius);
}
void Player::OrcRunFireblowAnimation(ToAll, NearPlace position, float radius) {
    OrcPlayAnimationWithCustomRadius(ToAll{}, GameAnimationEffectType::Fireblow, position, radius);
}
void Player::OrcRunIceNovaAnimation(ToAll, NearPlace position, float radius) {
    OrcPlayAnimationWithCustomRadius(ToAll{}, GameAnimationEffectType::IceNova, position, radius);
}
void Player::OrcRunSprinningSlashAnimation(ToAll, float radius) {
    OrcPlayAnimationWithCustomRadius(ToAll{}, GameAnimationEffectType::SpinningSlash, NearPlace(TargetPoint()), radius);
}
void Player::OrcInfernoAnimation(ToAll, uint8_t radius) {
    // Two rings round the character, 14 flames at the full radius and 7 at half of it: radius 4
    // gives rings at 4 and 2. The steps are 360 / 14, about 25.7 degrees, and 360 / 7, about 51.4;
    // float division keeps the fractions, so the flames stand evenly round the whole circle.
    for (const auto& [share, flames] : {std::pair{1.0f, 14}, {0.5f, 7}})
        for (int i = 0; i < flames; ++i)
            OrcPlayAnimation(ToAll{}, GameAnimationEffectType::Inferno,
                NearPlace(GameUtils::PositionInCircumference(Position(), static_cast<float>(radius) * share,
                    360.0f * static_cast<float>(i) / static_cast<float>(flames))));
}
void Player::OrcShockwaveAnimationAnimation(ToAll) {
    // The call carries no radius, so it is fixed here at 2, as it is at 1.5 for RushHit below.
    OrcPlayAnimationWithCustomRadius(ToAll{}, GameAnimationEffectType::ShockWaveStaff, NearPlace(Position()), 2.0f);
}
void Player::OrcRunRushHitAnimation(ToAll, NearPlace position) {
    ClientPlay({.look = "RushHit", .place = position, .radius = 1.5f});
}
void Player::ObserverRpcRunWarcryAnimation(ToAll, NearPlace position, uint16_t skillLevel) {
    // The radius grows from 5 at level 1 to 6.5 at level 6: level 3 gives 5 + 0.3 * 2 = 5.6. The
    // clamp keeps level 0 at 5 and levels above 6 at 6.5.
    ClientPlay({
        .look = "effects:WarCryRing",
        .place = position,
        .radius = 5 + 0.3f * static_cast<float>(std::clamp<int>(skillLevel, 1, 6) - 1),
    });
}
void Player::OrcRunMightySlash(ToAll, NearPlace position, float angle, float radius) {
    ClientPlay(
        {.look = Look(GameAnimationEffectType::MightySlash), .place = position, .angle = angle, .radius = radius});
}
void Player::OrcPlayFireballMasteryAnimation(ToAll, NearPlace position) {
    // The radius is not sent but read from the character's mastery as this client knows it.
    // Without a bonus nothing is shown.
    if (const auto radius = _masterySkills->TryGetBonus(MasterySkillType::FireballMastery))
        OrcPlayAnimationWithCustomRadius(ToAll{}, GameAnimationEffectType::Explosion_1, position, *radius);
}

void Player::OrcPlayerLevelUp(ToAll) {
    ClientPlay({.look = "effects:LevelUp", .place = Position(), .on = _figure->Held()});
    ClientShowFloatingMessageWithPosition("", FloatingValueType::LevelUp, TargetPoint());
}

// A normal blow: the weapon decides how it looks.
void Player::ObserversRpcPlayAttackAnimation(ToAll, int targetObjectId) {
    const GameEntity* target = ClientFind(targetObjectId);
    // Without the target there is no direction for the lunge, so the figure does not strike
    // either.
    if (!target) return;
    _figure->Look().Strike();
    Gestures::Make(_figure->Held(), Gestures::Lunge, target->Position() - Position());
    // Bows, crossbows and staffs choose a projectile, the other listed weapons an effect on the
    // spot. Types that are not listed fall to the default.
    const auto look = [&] {
        switch (_equipment->WeaponPresentItem().WeaponType()) {
        case WeaponType::Sword: return "effects:Slash";
        case WeaponType::Axe: return "effects:Cut";
        case WeaponType::Spear: return "effects:Pierce";
        case WeaponType::Mace: return "effects:Smash";
        case WeaponType::Bow: return "projectiles:Arrow";
        case WeaponType::Crossbow: return "projectiles:Bolt";
        case WeaponType::Staff: return "projectiles:EnergyBall";
        default: return "effects:Hit_1";
        }
    };
    // The time since the cast decides, not the blow itself: 0.5 seconds after Zeal a blow looks
    // like Zeal whatever the weapon, after 0.7 seconds the weapon decides again.
    const bool zeal = Get<PlayerSkills>()->ClientSkill(BlowsOfZeal) == SkillType::Zeal;
    // Calls Run directly and without the last skill, so that an earlier cast is not handed on with
    // a plain blow. As ClientPlay is passed by, own must be set here.
    GameAnimationController::Run({
        .look = zeal ? "Zeal" : look(),
        .place = TargetPoint(),
        .on = Seen(target),
        .target = target->TargetPoint(),
        .own = IsLocalPlayer(),
    });
}
