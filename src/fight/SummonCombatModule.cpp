/*
 * Supplies a summon's damage range, raised by an active PowerUp, and runs CheckPreservation before
 * the base class deals the damage.
 */
#include "entities/Summon.h"
#include "fight/BaseCombatModule.h"

std::pair<int, int> SummonCombatModule::GetBaseDamage(const GameEntity& attacker, const GameEntity*, GameSkill) const {
    // The cast is unchecked, so this module must be used for attackers that are a Summon.
    const Summon& summon = static_cast<const Summon&>(attacker);
    const GameBuff* power = summon.TryGetActiveBuff(BuffType::PowerUp);
    const int bonus = power ? power->value : 0;
    return {summon.MinDamage() + bonus, summon.MaxDamage() + bonus};
}

void SummonCombatModule::DoDamage(
    GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const {
    CheckPreservation(attacker, defender, damage);
    BaseCombatModule::DoDamage(attacker, defender, valueType, damage);
}
