/*
 * Dashes with the paladin and runs one callback on the creatures that the dash reports, which
 * strikes and then taunts them.
 */
#include "skills/Cast.h"

static void Lunge(const Cast& cast) {
    cast.Dash([cast](GameEntity& met) {
        cast.Strike(met);
        // The result of the strike is not looked at, so a creature that was missed is taunted too.
        met.ServerTaunt(&cast.caster, 4.5f);
    });
}

const ScriptableSkill Skills::PaladinRush{
    .SkillType = SkillType::PaladinRush,
    .ClassType = ClassType::Paladin,
    .Name = "Rush",
    .Description = "Dash towards the enemy and lunge a weapon towards the enemies and taunt them.",
    .MinLevelRequired = 20,
    .MaxLevel = 10,
    .BaseManaCost = 30,
    .MaxManaCost = 50,
    .Cooldown = 8.5f,
    .Target = SkillTarget::Enemy,
    .Range = 7,
    .DamageType = DamageType::Holy,
    .Strength = 35,
    .Intelligence = 50,
    .Apply = Lunge,
};
