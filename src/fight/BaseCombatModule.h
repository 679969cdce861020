/*
 * Lays down an attack as a fixed sequence with replaceable steps. CombatAttack is not virtual and
 * calls the protected virtual methods in its own order, so a subclass can change a step but not
 * the sequence. Steps that only add or multiply have neutral defaults, 0 or 1, and GetBaseDamage
 * is the one step that each subclass must supply.
 */
#pragma once
#include "fight/CombatModule.h"

// Calculates the damage of an attack. Players, monsters and summons each have a subclass that overrides the steps in
// which they differ. The modules have no state.
class BaseCombatModule {
public:
    virtual ~BaseCombatModule() = default;
    CombatAttackResponse CombatAttack(const CombatInfo& info) const;

protected:
    // A fraction of the defence, not a percentage: 0.25 removes a quarter.
    virtual float GetIgnoreDefense(const GameEntity&) const { return 0; }
    virtual float GetExcellentDmgBonus(const GameEntity&) const { return 0; }
    virtual float GetHitChance(const GameEntity& attacker, const GameEntity& defender) const;
    // Takes the part that a mana shield and preservation points absorb, and lowers `damage` by it. The rest goes to
    // health.
    virtual void DoDamage(GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const;
    // `defense` is what remained after the ignored part, and `damage` what DoDamage left over, so
    // effects based on it do not count what was absorbed.
    virtual void AfterDamage(const CombatInfo& info, float defense, float damage) const;
    virtual bool IsExcellent(const GameEntity&) const { return false; }
    virtual float GetEntityMinimalDamage(const GameEntity& attacker, const GameEntity& defender) const;
    virtual int GetDefense(const GameEntity& attacker, const GameEntity& defender, DamageType damageType) const;
    // Returns the least and the greatest damage, in that order. CombatModule::DamageRange passes a
    // null defender to the player's version, so that one must work without a defender.
    virtual std::pair<int, int> GetBaseDamage(
        const GameEntity& attacker, const GameEntity* defender, GameSkill skill) const = 0;
    // Applied after the defence is subtracted, unlike GetLevelDiffMultiplier, which scales the raw
    // damage before.
    virtual float GetSkillPower(const GameEntity&, const GameEntity&, GameSkill) const { return 1; }
    virtual float GetLevelDiffMultiplier(const GameEntity&, const GameEntity&) const { return 1; }

    // `chance` is a fraction. At 0 or below it fails without drawing a random number.
    static bool Roll(float chance) { return chance > 0 && Random::Value() < chance; }
    // A player's preservation points absorb 90 percent of the damage. `ignored` is the fraction of damage that passes
    // them.
    static void CheckPreservation(GameEntity& attacker, GameEntity& defender, float& damage, float ignored = 0);
    static void CheckManaShield(GameEntity& attacker, GameEntity& defender, float& damage);
    static void ShowNoDamagePopup(GameEntity& attacker, GameEntity& defender, FloatingValueType valueType);
};

// GetBaseDamage and one GetSkillPower are public here because DamageRange calls them directly,
// outside an attack. The private overrides are still reached, through the virtual calls in
// CombatAttack.
class PlayerCombatModule final : public BaseCombatModule {
public:
    std::pair<int, int> GetBaseDamage(
        const GameEntity& attacker, const GameEntity* defender, GameSkill skill) const override;
    float GetSkillPower(const GameEntity& attacker, GameSkill skill, const Player* victim = nullptr) const;

private:
    float GetSkillPower(const GameEntity& attacker, const GameEntity& defender, GameSkill skill) const override;
    float GetIgnoreDefense(const GameEntity& attacker) const override;
    float GetExcellentDmgBonus(const GameEntity& attacker) const override;
    float GetHitChance(const GameEntity& attacker, const GameEntity& defender) const override;
    void DoDamage(
        GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const override;
    void AfterDamage(const CombatInfo& info, float defense, float damage) const override;
    bool IsExcellent(const GameEntity& attacker) const override;
    int GetDefense(const GameEntity& attacker, const GameEntity& defender, DamageType damageType) const override;
    float GetLevelDiffMultiplier(const GameEntity& attacker, const GameEntity& victim) const override;
};

// Replaces only the base damage and the way damage is dealt. A summon therefore never lands an
// excellent hit and ignores no defence, and its chance to hit is the common one.
class SummonCombatModule final : public BaseCombatModule {
    std::pair<int, int> GetBaseDamage(
        const GameEntity& attacker, const GameEntity* defender, GameSkill skill) const override;
    void DoDamage(
        GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const override;
};

// Monsters, too, keep the common chance to hit and have no excellent hits, but they have their own
// minimum, defence and after-effects.
class MonsterCombatModule final : public BaseCombatModule {
    std::pair<int, int> GetBaseDamage(
        const GameEntity& attacker, const GameEntity* defender, GameSkill skill) const override;
    void DoDamage(
        GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const override;
    void AfterDamage(const CombatInfo& info, float defense, float damage) const override;
    float GetEntityMinimalDamage(const GameEntity& attacker, const GameEntity& defender) const override;
    int GetDefense(const GameEntity& attacker, const GameEntity& defender, DamageType damageType) const override;
};
