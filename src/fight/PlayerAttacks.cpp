#include "engine/net/NetworkServer.h"
#include "engine/net/NetworkTime.h"
#include "entities/Monster.h"
#include "fight/CombatModule.h"
#include "fight/Opponents.h"
#include "foundation/GameUtils.h"
#include "foundation/Rounding.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerFeature.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "world/castle/CastleObjects.h"

using namespace GameConstants;
using enum ::PvpStatus;

bool Player::GetCanPerformAttack() const {
    return _nextAttackTime <= NetworkTime::Time() && !IsDead() && State() != EntityStates::Player::Teleporting;
}
// Clients know positions only to a hundredth of a unit. They allow that much more, or a monster that has stopped at the
// very end of the range would seem too far. The server allows it twice, or it would silently refuse what they ask.
bool Player::IsTargetInRange(const GameEntity* target, float range) const {
    if (!target) return false;
    return GetWorld().IsServer() ? NetworkServer::Of(GetWorld()).WasNear(target->Network(), Position(), range + 0.02f)
                                 : Distance(Position(), target->EntityPosition()) <= range + 0.01f;
}
bool Player::IsTargetInAttackRange(const GameEntity* target) const {
    return IsTargetInRange(target, _equipment->GetWeaponAttackRange());
}
bool Player::IsTargetInTauntAttackRange(const GameEntity& target) const {
    return Distance(Position(), target.EntityPosition()) <= NormalWeaponRange;  // both sides walk him by this
}

// Murderers cannot attack beginners who have PvP off. In turn, these cannot attack murderers.
static bool IsProtected(const Player& player) {
    return player.IsPvpStatusOff() && player.CurrentLevel() <= PlayerKillProtectionLevel;
}

// Players who have not both switched PvP on fight only where both stand in a PvP zone. Otherwise one could shoot out of
// it at somebody who cannot strike back.
bool AreOpponents(const Player& one, const Player& other) {
    if (one.IsFriend(other) || one.InSafeSonze() || other.InSafeSonze()) return false;
    if (one.IsPk() || other.IsPk()) return !IsProtected(one) && !IsProtected(other);
    return (one.PvpStatus() == On && other.PvpStatus() == On) || (one.InPvpZone() && other.InPvpZone());
}

// Clients call this too, to choose a target.
bool Player::CanAttackEntity(GameEntity* target) {
    return State() != EntityStates::Player::Teleporting && !IsStunned() && IsEnemy(target);
}

bool Player::IsEnemy(GameEntity* target, bool alsoBehindWalls) {
    if (!target || target == this || !target->IsSpawned() || target->IsDead() || !target->CanBeAttacked()) return false;
    const auto* monster = dynamic_cast<Monster*>(target);
    if (_inSafeZone && !(monster && monster->IsDummy())) return false;
    if (const Player* player = target->Responsible()) {  // a summon can be attacked when its owner can
        if (!AreOpponents(*this, *player)) return false;
    } else if (dynamic_cast<CastleObjectEntity*>(target) && _guild->_isCastleOwner) {
        return false;
    }
    return alsoBehindWalls || IsLineClear(target->EntityPosition());  // last, because it takes longest
}

// For those who are at peace. Whoever can simply be attacked, such as a murderer, is no victim.
bool Player::CanPlayerKillAction(GameEntity* target) {
    const auto* player = dynamic_cast<Player*>(target);
    return player && !IsFriend(*player) && IsPvpStatusOn() && player->CanBeAttacked() && player->IsPvpStatusOff() &&
           !_inSafeZone && !player->InSafeSonze() && player->CurrentLevel() > PlayerKillProtectionLevel;
}

void Player::CmdAttackTarget(FromOwner, int objectId) {
    const NetworkObject* found = NetworkServer::Of(GetWorld()).Find(objectId);
    if (found) ServerAttackTarget(found->Get<GameEntity>());
}

void Player::CmdPlayerKillAction(FromOwner, int objectId) {
    const NetworkObject* found = NetworkServer::Of(GetWorld()).Find(objectId);
    auto* target = found ? found->Get<Player>() : nullptr;
    if (IsDead() || !CanPlayerKillAction(target)) return;
    // Somebody with PvP off can murder out of a PvP zone. His party is not open to fights, as he is from now on.
    if (_pvpStatus == Off) PlayerParty::Of(*this).ServerLeaveParty("PvP is on");
    _pvpStatus = Pk;
    ServerAttackTarget(target);
}

void Player::ServerAttackTarget(GameEntity* target) {
    if (IsDead()) return;
    ServerStopDisconnect();  // even if the attack is refused below
    if (!GetCanPerformAttack() || !CanAttackEntity(target) || !IsTargetInAttackRange(target)) return;
    _target = target;
    ServerSetLookDirection(target);
    CombatModule::NormalAttack(
        *this, *target, _equipment->Weapon().IsStaff() ? DamageType::Magic : DamageType::Physical);
    Features(&PlayerFeature::ServerStrikes, *target);
    _buffs->ServerRemoveBuff(BuffType::Invisibility);
    ServerSpendOnAttack();
    if (IsPk() && _pkPoints <= 0) _pkTimer = NetworkTime::Time() + 60;
}

void Player::ServerSpendOnAttack() {
    _equipment->ServerDecreaseAmmunitionDurability();
    _equipment->ServerDecreasePetDurability();
    if (IsInfinityArrowActive()) _mana->Subtract(InfinityArrowManaCost());
}

void Player::ServerPostKillEntity(int monsterLevel) {
    if (!ServerOnly("ServerPostKillEntity")) return;
    const auto recover = [&](Energy& pool, PerkType perk) {
        const int value = RoundFloorToInt(Perk(perk) / 100 * static_cast<float>(pool.Max()));
        if (value > 0) pool.AddRecovery(value, false);
    };
    recover(*_health, PerkType::HpPerKill);
    recover(*_mana, PerkType::ManaPerKill);
    if (_pkPoints < 1) return;
    _pkPoints = std::max(_pkPoints - monsterLevel / 2, 0);
    if (_pkPoints == 0) _pvpStatus = On;
}
