#pragma once
#include "entities/GameEntity.h"

class Monster;

DESCRIBED_ENUM(DamageType, uint8_t, Physical, Magic, Holy)  // decides which of the defender's defences counts

struct CombatAttackResponse {
    bool IsHitted = false;
    int Damage = 0;
};

// The data of one attack. It can land later than it begins, and attacker or defender may be gone by then.
struct CombatInfo {
    Ref<GameEntity> attacker, defender;
    GameSkill skill = {};  // None for a normal attack with the weapon
    DamageType damageType = DamageType::Physical;
    float damageFactor = 1;
    std::optional<DebuffType> debuffType = {};  // damage over time that a monster's hit can cause
    float bonusCriticalDamageRate = 0;
    bool isInvisibilityDamage = false;  // an attack from invisibility does double damage

    CombatInfo(GameEntity& attacker, GameEntity& defender, DamageType damageType, float damageFactor = 1,
        std::optional<DebuffType> debuffType = {});
    bool IsValid() const { return defender && !defender->IsDead() && attacker && !attacker->IsDead(); }
};

// The functions with which the server carries out attacks. All damage of attacks is calculated behind them.
namespace CombatModule {
void NormalAttack(GameEntity& attacker, GameEntity& defender, DamageType damageType);
// Lands at once: a skill calls it when its missile arrives. Does nothing if the attacker may not attack the defender.
// `fromHiding`: the attacker was invisible already when the skill was cast.
CombatAttackResponse SkillAttack(Player& attacker, GameEntity& defender, GameSkill skill, float damageFactor,
    float bonusCriticalDamageRate, bool fromHiding);
void MonsterAttacker(Monster& monster, GameEntity& defender, DamageType damageType, float damageFactor,
    std::optional<DebuffType> debuffType, bool isRangedAttack);
// Least and greatest damage of a normal attack or a skill, without a defender's defence. Shown on the owner's screens.
std::pair<int, int> DamageRange(const Player& player, GameSkill skill = {});
}
