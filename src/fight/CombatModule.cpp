/*
 * Starts the attacks of players, summons and monsters and hands each to the module for its kind.
 * The attack's data is packed into a CombatInfo, which a delayed blow carries by copy until it
 * lands. Delayed blows are tested again with Lands at that moment, because either side may have
 * died or left on the way. DamageRange uses the player's module without an attack, just to show
 * numbers.
 */
#include "fight/CombatModule.h"
#include "entities/Monster.h"
#include "entities/Summon.h"
#include "fight/BaseCombatModule.h"
#include "foundation/Rounding.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/ScriptableSkill.h"

namespace {
const PlayerCombatModule playerModule;
const MonsterCombatModule monsterModule;
const SummonCombatModule summonModule;

// The defender may have reached a safe zone while the blow or missile was on its way: then it does not land.
bool Lands(const CombatInfo& info) { return info.IsValid() && info.defender->CanBeAttacked(); }

// In seconds. Clients draw missiles with the same speed.
float FlightTime(const GameEntity& attacker, const GameEntity& victim, bool flies) {
    return flies ? Distance(attacker.Position(), victim.Position()) / GameConstants::RangeProjectileSpeed : 0;
}
}

// A factor of 0 or less counts as 1. Invisibility is read here, when the attack begins, so an
// attacker who becomes visible while his missile flies still does double damage.
CombatInfo::CombatInfo(GameEntity& attacker, GameEntity& defender, DamageType damageType, float damageFactor,
    std::optional<DebuffType> debuffType)
    : attacker(&attacker),
      defender(&defender),
      damageType(damageType),
      damageFactor(damageFactor > 0 ? damageFactor : 1),
      debuffType(debuffType),
      isInvisibilityDamage(attacker.IsInvisible()) {}

// A player's attack lands in a later frame, if attacker and defender are still there. A summon's attack lands at once.
void CombatModule::NormalAttack(GameEntity& attacker, GameEntity& defender, DamageType damageType) {
    auto* player = dynamic_cast<Player*>(&attacker);
    if (dynamic_cast<Summon*>(&attacker) && !defender.IsDead())
        summonModule.CombatAttack({attacker, defender, damageType});
    if (!player || player->IsDead() || defender.IsDead()) return;
    // These three happen when the attack begins, so they take effect even if the blow later fails
    // to land.
    player->ServerOffProtectiveBubble();
    player->SetAttackCooldownTime(1);
    player->ObserversRpcPlayAttackAnimation(defender.ObjectId());
    const GameItem& weapon = player->Equipment().Weapon();
    const CombatInfo info(attacker, defender, damageType);
    player->ActionWithDelay(
        [info] {
            if (Lands(info)) playerModule.CombatAttack(info);
        },
        FlightTime(attacker, defender, weapon.IsStaff() || weapon.IsBowOrCrossbow()));
}

CombatAttackResponse CombatModule::SkillAttack(Player& attacker, GameEntity& defender, GameSkill skill,
    float damageFactor, float bonusCriticalDamageRate, bool fromHiding) {
    if (attacker.IsDead() || !attacker.CanAttackEntity(&defender)) return {};
    attacker.ServerOffProtectiveBubble();
    CombatInfo info(attacker, defender, ScriptableSkill::Find(skill.skillType)->DamageType, damageFactor);
    info.skill = skill;
    info.bonusCriticalDamageRate = bonusCriticalDamageRate;
    // Both must hold: the attacker is invisible now and was so at the cast. Hiding while the
    // missile is on its way gains nothing.
    info.isInvisibilityDamage &= fromHiding;
    return playerModule.CombatAttack(info);
}

void CombatModule::MonsterAttacker(Monster& monster, GameEntity& defender, DamageType damageType, float damageFactor,
    std::optional<DebuffType> debuffType, bool isRangedAttack) {
    if (dynamic_cast<Monster*>(&defender)) return;  // monsters never hurt each other
    const CombatInfo info(monster, defender, damageType, damageFactor, debuffType);
    const auto strike = [info] {
        if (Lands(info)) monsterModule.CombatAttack(info);
    };
    const float delay = FlightTime(monster, defender, isRangedAttack);
    // Without a flight the blow lands within this call, whereas a player's normal attack goes
    // through ActionWithDelay even then.
    if (delay > 0) monster.ActionWithDelay(strike, delay);
    else strike();
}

std::pair<int, int> CombatModule::DamageRange(const Player& player, GameSkill skill) {
    const auto [least, most] = playerModule.GetBaseDamage(player, nullptr, skill);
    // A power of 0 or less is taken as 1, so that the range does not shrink to nothing. With a
    // power of 1.5, a range of 10 to 20 is shown as 15 to 30.
    const float power = playerModule.GetSkillPower(player, skill), factor = power > 0 ? power : 1;
    return {RoundFloorToInt(factor * static_cast<float>(least)), RoundFloorToInt(factor * static_cast<float>(most))};
}
