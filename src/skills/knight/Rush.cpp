/*
 * Defines a Knight skill that dashes ahead, and strikes and stuns the creatures it meets on the
 * way.
 */
#include "skills/Cast.h"

static void Lunge(const Cast& cast) {
    cast.Dash([cast](GameEntity& met) {
        cast.Strike(met);
        // The result of the strike is not looked at, so a creature is dazzled even if the damage
        // misses.
        met.ServerAddDebuff(DebuffType::Dazzle, 0, 2.5f);
    });
}

const ScriptableSkill Skills::Rush{
    .SkillType = SkillType::Rush,
    .ClassType = ClassType::Knight,
    .Name = "Rush",
    .Description = "Dash towards the enemy and lunge a weapon towards the enemies and stun them for 2 seconds.",
    .MinLevelRequired = 20,
    .MaxLevel = 10,
    .BaseManaCost = 30,
    .MaxManaCost = 50,
    .Cooldown = 8.5f,
    .Target = SkillTarget::Enemy,
    .Range = 7,
    .MinBonusSkillDmg = 0.23f,
    .MaxBonusSkillDmg = 1.16f,
    .Strength = 75,
    .Apply = Lunge,
    .Bonus = "",
};
