#pragma once
#include "entities/GameEntity.h"

class Monster;

DESCRIBED_ENUM(DamageType, uint8_t, Physical, Magic, Holy)  // chooses the defence it meets

struct CombatAttackResponse {
    bool IsHitted = false;
    int Damage = 0;
};

// One attack, copied: it may land later, when attacker or defender are gone.
struct CombatInfo {
    Ref<GameEntity> attacker, defender;
    GameSkill skill = {};  // that strikes; none: a plain blow
    DamageType damageType = DamageType::Physical;
    float damageFactor = 1;
    std::optional<DebuffType> debuffType = {};  // damage over time that a monster's hit may bring
    float bonusCriticalDamageRate = 0;
    bool isInvisibilityDamage = false;  // from hiding: doubled

    CombatInfo(GameEntity& attacker, GameEntity& defender, DamageType damageType, float damageFactor = 1,
        std::optional<DebuffType> debuffType = {});
    bool IsValid() const { return defender && !defender->IsDead() && attacker && !attacker->IsDead(); }
};

// The server's front door for damage: nobody else computes it.
namespace CombatModule {
void NormalAttack(GameEntity& attacker, GameEntity& defender, DamageType damageType);
// A skill's hit, at once: its missiles have flown already. Nothing if the attacker may not strike that one.
CombatAttackResponse SkillAttack(
    Player& attacker, GameEntity& defender, GameSkill skill, float damageFactor = 1, float bonusCriticalDamageRate = 0);
void MonsterAttacker(Monster& monster, GameEntity& defender, DamageType damageType, float damageFactor,
    std::optional<DebuffType> debuffType, bool isRangedAttack);
// The character's damage range without a target, of a plain blow or a skill, for its owner's screens.
std::pair<int, int> DamageRange(const Player& player, GameSkill skill = {});
}
