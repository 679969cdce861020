/*
 * Adapts the shared combat steps for attackers that are monsters. Apart from the base damage,
 * which comes straight from the monster, the overrides call the base class and change what goes
 * in, what comes out or what follows. Attackers are cast to Monster without a check, so this
 * module must only be given monsters. Defenders may be of other kinds and are tested where it
 * matters.
 */
#include "entities/Monster.h"
#include "fight/BaseCombatModule.h"
#include "foundation/Rounding.h"
#include "player/Player.h"

namespace {
const Monster& M(const GameEntity& entity) { return static_cast<const Monster&>(entity); }
}

std::pair<int, int> MonsterCombatModule::GetBaseDamage(const GameEntity& attacker, const GameEntity*, GameSkill) const {
    return {M(attacker).MinimalDamage(), M(attacker).MaximumDamage()};
}

// Defence counts fully against monsters up to level 5, less against higher ones, and half from level 26 on.
int MonsterCombatModule::GetDefense(
    const GameEntity& attacker, const GameEntity& defender, DamageType damageType) const {
    // Integer division makes steps of five levels: level 12 gives 11 / 5 = 2, so a factor of 0.8.
    const int steps = std::clamp((attacker.CurrentLevel() - 1) / 5, 0, 5);
    constexpr float Factors[] = {1.0f, 0.9f, 0.8f, 0.7f, 0.6f, 0.5f};
    return RoundFloorToInt(
        Factors[steps] * static_cast<float>(BaseCombatModule::GetDefense(attacker, defender, damageType)));
}

float MonsterCombatModule::GetEntityMinimalDamage(const GameEntity& attacker, const GameEntity& defender) const {
    const float least = BaseCombatModule::GetEntityMinimalDamage(attacker, defender);
    if (!dynamic_cast<const Player*>(&defender)) return least;
    // The factors multiply, so an elite boss has eight times the least damage against players.
    return least * (M(attacker).IsElite() ? 2 : 1) * (M(attacker).IsBoss() ? 4 : 1);
}

void MonsterCombatModule::DoDamage(
    GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const {
    const bool plain = valueType == FloatingValueType::Normal && dynamic_cast<Player*>(&defender);
    BaseCombatModule::DoDamage(attacker, defender, plain ? FloatingValueType::Monster : valueType, damage);
}

void MonsterCombatModule::AfterDamage(const CombatInfo& info, float defense, float damage) const {
    BaseCombatModule::AfterDamage(info, defense, damage);
    // Health is read after the base class has run. A dead victim gets no damage over time.
    if (info.defender->Hp() <= 0) {
        auto& monster = static_cast<Monster&>(*info.attacker);
        if (monster.Target() == info.defender.Get()) monster.OnServerTargetDead();  // a special attack hits others, too
        return;
    }
    if (info.debuffType && Roll(0.1f))
        info.defender->ServerAddDamageDot(info.attacker.Get(), *info.debuffType, RoundFloorToInt(damage), 0);
}
