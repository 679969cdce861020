/*
 * Keeps the rules that depend on where a character stands and on passing time: when it can be
 * attacked, what a safe zone does, which services it may use and how its PvP status changes.
 * Entering and leaving zones sets _inSafeZone, which the attack check, the PvP commands and the
 * cooling of a murderer all read. The three update methods carry on states, PvP status and
 * recovery.
 */
#include "engine/net/NetworkTime.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/ProtectiveBubble.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PlayerParty.h"
#include "world/maps/NeutralNpc.h"

using namespace GameConstants;
using enum ::PvpStatus;

// The comparison is strict: a bubble that ends at 115 still protects at exactly 115.
bool Player::CanBeAttacked() const {
    return _protectiveBubbleTime < NetworkTime::Time() && !_inSafeZone && State() != EntityStates::Player::Teleporting;
}

void Player::ServerEnterSafeZone() {
    _inSafeZone = true;
    // Trials are handed over only by those who risked them with PvP on. The message is made first,
    // from the number before the transfer.
    if (IsPvpStatusOff() || _tempTrials <= 0) return;
    Get<PlayerChat>()->TargetMsgInfo(fmt::format("{} trials are safe now", _tempTrials));
    ServerTempTrialsTransfer();
}

void Player::ServerExitSafeZone() {
    if (!IsSpawned()) return;
    _inSafeZone = false;
    // Leaving a safe zone protects whatever the PvP status is, unlike Protect after a warp.
    _protectiveBubbleTime = NetworkTime::Time() + BubbleSeconds;
}

void Player::ServerTaunt(Player* caster, float duration) {
    if (!ServerOnly("ServerTaunt") || !caster) return;
    // The target is set before the debuff, because UpdateServer attacks Target() for as long as
    // Taunt is active.
    _target = caster;
    TargetRpcAddTauntTarget(caster->ObjectId());
    ServerAddDebuff(DebuffType::Taunt, 0, duration);
}

bool Player::MayUse(NeutralNpcType service) const {
    return !IsDead() && NeutralNpc::IsInInteractionRange(service, Position());
}
bool Player::MayUse(::ProfessionType craft) const {
    return !IsDead() && NeutralNpc::IsInInteractionRange(craft, Position());
}
bool Player::MayWorkOnEquipment() const { return !IsDead() && NeutralNpc::IsCraftingInInteractionRange(Position()); }

void Player::ServerCheckEnergy() {
    _health->ServerCheckEnergy();
    _mana->ServerCheckEnergy();
    _pp->ServerCheckEnergy();
}

// A walking character stays "MOVING"; the tick in which it stands still ends that.
std::string_view Player::UpdateServer() {
    // Teleporting goes on until something else ends it; meanwhile a taunt causes no attacks.
    if (State() == EntityStates::Player::Teleporting) return EntityStates::Player::Teleporting;
    if (ContainsActiveDebuff(DebuffType::Taunt) && Target() && IsTargetInTauntAttackRange(*Target()))
        ServerAttackTarget(Target());
    return State() == EntityStates::Moving ? EntityStates::Moving : EntityStates::Idle;
}

void Player::UpdateServerShort() {
    if (_pvpStatus != Pk) return;
    // In a safe zone each call takes one point, so 3 points need three calls, and the last one
    // turns Pk into On, never straight into Off. Outside, points stay. A murderer who has none
    // waits for _pkTimer instead, wherever he is.
    if (_pkPoints >= 1 && _inSafeZone && --_pkPoints == 0) _pvpStatus = On;
    else if (_pkPoints < 1 && _pkTimer <= NetworkTime::Time()) _pvpStatus = On;
}

void Player::UpdateServerLong() {
    if (const GameBuff* fish = TryGetActiveBuff(BuffType::CookedFish)) {
        _health->AddRecovery(fish->value, true);
        _mana->AddRecovery(CookedFishItem::GetManaRecovery(fish->value), true);
    }
    _health->ServerRecover();
    _mana->ServerRecover();
    _pp->ServerRecover();
    ServerValidatePremiumItems();
}

// Removes things that were lent for some days when their time is over, worn or carried.
void Player::ServerValidatePremiumItems() {
    _equipment->ServerValidatePremiumItems();
    // From the end, because a removal moves the later items down; going upwards would skip the one
    // after it. The index is signed so that the loop can end below 0, and an empty inventory
    // starts at -1.
    for (int i = static_cast<int>(_inventory.size()) - 1; i >= 0; --i)
        if (PlayerEquipment::IsExpired(_inventory[static_cast<std::size_t>(i)])) _inventory.RemoveAt(i);
}

// Only in a safe zone, and never as a way out of murder. A party is open to fights, or is not, as a whole: whoever
// differs leaves it.
void Player::CmdSetPvpOn(FromOwner) {
    if (!_inSafeZone || _pvpStatus != Off || _inPvpZone) return;
    _pvpStatus = On;
    PlayerParty::Of(*this).ServerLeaveParty("PvP is on");
}
void Player::CmdSetPvpOff(FromOwner) {
    // A murderer has the status Pk rather than On, so he is refused here until UpdateServerShort
    // has brought him back to On.
    if (!_inSafeZone || _pvpStatus != On || _inPvpZone) return;
    _pvpStatus = Off;
    PlayerParty::Of(*this).ServerLeaveParty("PvP is off");
}
