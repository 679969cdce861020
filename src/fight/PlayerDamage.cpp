/*
 * Server-side fight events of a player: what a blow, a drain, a potion or death does to health,
 * mana and `_pp`, and which clients see the number for it. The damage methods change a pool or
 * note the combat, then hand the amount to one of the popup methods, which pass it on to
 * companions through Tell. Death and respawn are two steps: ServerOnDeath settles what the killer
 * and the victim pay, and ServerRespawn later resets the pools and the state, normally on the
 * owner's request through CmdRespawnMainTown.
 */
#include "engine/net/NetworkObject.h"
#include "engine/net/NetworkTime.h"
#include "entities/Monster.h"
#include "foundation/GameFormula.h"
#include "foundation/Rounding.h"
#include "growth/PlayerExperience.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

using namespace GameConstants;

// This method does not subtract from `_health` itself; it handles what goes with a blow: wear of
// the armor, the reaction to the attacker and the time of the last combat.
void Player::ServerOnDamage(GameEntity* attacker, FloatingValueType valueType, int damage) {
    if (!ServerOnly("ServerOnDamage")) return;
    _equipment->ServerDecreaseArmorDurability(static_cast<float>(damage));
    OnDamageReceivedAction(attacker);
    _lastCombat = GetWorld().Now();
    // A blow of 0 shows no number, but it has still passed through the steps above and counts as
    // combat.
    if (damage != 0)
        ServerShowPvpValuePopup(attacker ? attacker->Responsible() : nullptr, valueType, damage, ObjectId());
}

void Player::ServerOnManaDamage(GameEntity* attacker, int value) {
    if (!ServerOnly("ServerOnManaDamage")) return;
    _mana->Subtract(value);
    ServerShowPvpValuePopup(
        attacker ? attacker->Responsible() : nullptr, FloatingValueType::ManaDamage, value, ObjectId());
}

void Player::ServerDamagePreservation(GameEntity* attacker, int damage) {
    if (!ServerOnly("ServerDamagePreservation")) return;
    _pp->Subtract(damage);
    // Unlike mana damage, this number is shown to nobody, not even companions, unless a player is
    // responsible for the blow.
    if (Player* player = attacker ? attacker->Responsible() : nullptr)
        ServerShowPvpValuePopup(player, FloatingValueType::PreservationDamage, damage, ObjectId());
}

// A loss without an attacker: it goes straight to the pool, so it neither wears the armor nor
// renews `_lastCombat`.
void Player::ServerDevourHp(int value) {
    if (!ServerOnly("ServerDevourHp")) return;
    _health->Subtract(value);
    ServerShowValuePopup(FloatingValueType::Bleeding, value, ObjectId());
}

void Player::ServerInstantHealWithDelay(int value, float delay) {
    ActionWithDelay(
        [this, value] {
            _health->AddRecovery(value, true);
            // The popup shows the requested amount, not a measured gain.
            ServerShowValuePopup(FloatingValueType::Heal, value, ObjectId());
        },
        delay);
}
void Player::ServerHealWithDelay(int value, float delay) {
    ActionWithDelay(
        [this, value] {
            _health->AddRecovery(value, false);
            ServerShowValuePopup(FloatingValueType::Heal, value, ObjectId());
        },
        delay);
}
void Player::ServerInstantRecoverMana(int value, float delay) {
    After(delay, [this, value] {
        _mana->AddRecovery(value, true);
        ServerShowValuePopup(FloatingValueType::Mana, value, ObjectId());
    });
}
void Player::ServerDrinkPotion(const GameBuff& potion) {
    // Any type other than Potion counts as mana, so the caller has to sort out other buffs first.
    if (potion.type == BuffType::Potion) _health->AddRecovery(potion.value, true);
    else _mana->AddRecovery(potion.value, true);
}

void Player::ServerOnDeath(GameEntity* killer) {
    ServerSetState(EntityStates::Dead);
    // The victim's own status, read before the consequences below; it decides on the dropped
    // items.
    const bool pvp = IsPvpStatusOn() || IsPk();
    // Responsible() is the owner if a summon killed, so that murder by a summon has the same consequences.
    if (Player* player = killer ? killer->Responsible() : nullptr) {
        player->ServerIncrementPlayerKill();
        // Murder needs both sides: the victim has PvP off and the killer is a PK. Other kills by
        // players only raise the kill count.
        if (IsPvpStatusOff() && player->IsPk()) player->IncreaseMurderPoints();
    } else if (dynamic_cast<Monster*>(killer)) {  // being killed by a statue of the castle costs nothing
        // A twentieth of the coins, rounded down: 1019 coins cost 50, and 19 coins cost nothing. A
        // death without any killer skips this branch too, because the cast of null gives null.
        ServerRemoveCoins(RoundFloorToLong(static_cast<float>(Coins()) * 0.05f));
        // The experience between the start and the end of the current level, of which a tenth is
        // lost. At level 10 that is 19000 - 14580 = 4420, so 442 are removed.
        const int64_t level =
            GameFormula::ExperienceToLevel(CurrentLevel()) - GameFormula::ExperienceToLevel(CurrentLevel() - 1);
        _experience->Remove(RoundFloorToLong(static_cast<float>(level) * 0.1f));
    }
    // Depends on the victim's status alone, so it also applies when a monster or nobody killed
    // him.
    if (pvp) ServerDropItemsOnDeath(killer);
    _instanceDungeonId = 0;
    _buffs->ServerClearDebuffs();
}

// Counts down from 5 seconds after `_deadTime`, to the nearest second, and turns negative later.
// With 0.4 seconds left it gives 0, which already ends the wait in CmdRespawnMainTown.
int Player::TimeToRespawn() const { return RoundToInt(_deadTime + 5 - NetworkTime::Time()); }

void Player::ServerRespawn() {
    // The equipment hears of the death here, at the respawn, and not in ServerOnDeath.
    _equipment->ServerOnDeath();
    _health->ServerReset();
    _mana->ServerReset();
    _pp->ServerReset();
    _state = StateName{EntityStates::Idle};
    _map = ::MapType::Loren;
}

// Ignored for living characters. Characters with PvP off do not have to wait.
void Player::CmdRespawnMainTown(FromOwner) {
    if (State() != EntityStates::Dead || (TimeToRespawn() >= 1 && !IsPvpStatusOff())) return;
    ServerStopDisconnect();
    ServerRespawn();
    ServerMapTransition(::MapType::None, ::MapType::Loren);
}

namespace {
// Calls come from the character whose blow it was, so that companions can tell its numbers from their own; a companion
// who does not see that character gets them from his own. Fallen companions get none.
template <class Call> void Tell(Player& striker, const Call& call) {
    const auto& observers = striker.Network().Observers();
    for (Player* each : striker.Companions(striker.Position())) {
        // The test for the striker himself comes first, so that one who has just died still gets
        // his own numbers.
        if (each != &striker && each->IsDead()) continue;
        Connection* link = each->OwnerConnection();
        call(std::ranges::find(observers, link) == observers.end() ? *each : striker, To{link});
    }
}
}

void Player::ServerShowValuePopup(FloatingValueType type, int value, int target) {
    // Heal does not go through Tell, so the choice of receivers there does not apply to it.
    if (type == FloatingValueType::Heal) return OrcShowIntValueFloatingMessage(value, type, target);
    Tell(*this, [&](Player& from, To to) { from.TargetRpcShowIntValueFloatingMessage(to, value, type, target); });
}
// Runs on the character who was hit, so it is the victim whom Tell gets as `striker` and whose
// companions are told. The attacker gets a call of his own; with null, just the companions hear of
// it.
void Player::ServerShowPvpValuePopup(Player* attacker, FloatingValueType type, int value, int target) {
    Tell(*this, [&](Player& from, To to) { from.TargetRpcShowIntValueFloatingMessage(to, value, type, target); });
    if (attacker) attacker->TargetRpcShowIntValueFloatingMessage(value, type, target);
}
void Player::ServerShowPopup(FloatingValueType type, int target) {
    Tell(*this, [&](Player& from, To to) { from.TargetRpcShowPopup(to, type, target); });
}
