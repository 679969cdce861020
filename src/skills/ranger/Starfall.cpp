/*
 * Plays the falling arrow at once and strikes the target 0.3 seconds later, with a possible second
 * strike 0.15 seconds after that.
 */
#include "skills/Cast.h"

// An arrow from the sky that always does critical damage. With a chance of 10 percent a second one follows.
static void Call(const Cast& cast) {
    cast.caster.ObserversRpcPlayStarfall(cast.target->ObjectId());
    const auto fall = [cast] {
        // The target may be gone by the time a delayed strike is due, so both arrows check it when
        // they land.
        if (cast.target) cast.Strike(*cast.target, 1, 1);
    };
    cast.Then(0.3f, [cast, fall] {
        fall();
        if (Random::Value() < 0.1f) cast.Then(0.15f, fall);
    });
}

const ScriptableSkill Skills::Starfall{
    .SkillType = SkillType::Starfall,
    .ClassType = ClassType::Ranger,
    .Name = "Starfall",
    .Description =
        "Spawn an arrow from heaven to deal critical damage to the target. There is a "
        "10% chance to cause Additional Damage.",
    .MinLevelRequired = 34,
    .MaxLevel = 20,
    .BaseManaCost = 19,
    .MaxManaCost = 37,
    .Cooldown = 5,
    .Target = SkillTarget::Enemy,
    .BaseDamage = 30,
    .MaxBaseDamage = 100,
    .MaxBonusSkillDmg = 0.95f,
    .Agility = 80,
    .Strengthener = MasterySkillType::StarfallStrengthener,
    .MoreDamage =
        [](const Player& player) {
            // The division comes before the cast, so whole-number intelligence counts in full
            // steps of 20: 59 gives twice the mastery bonus, and anything below 20 gives nothing.
            return player.MasterySkills().Bonus(MasterySkillType::StarfallMastery) *
                   static_cast<float>(player.Intelligence() / 20);
        },
    .Apply = Call,
};
