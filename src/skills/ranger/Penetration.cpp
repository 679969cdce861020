/*
 * Sends an arrow along a straight line and strikes the creatures it meets, with a chance to weaken
 * them first and a separate chance to call ServerRecover for this skill.
 */
#include "skills/Cast.h"
#include "skills/PlayerSkills.h"

// An arrow that hits everything on its way.
static void Shoot(const Cast& cast) {
    // Calling this rolls anew, so creatures on the same path can fare differently, and the roll
    // for the recovery at the end does not depend on theirs.
    const auto weakens = [cast] { return cast.Rolls(MasterySkillType::PenetrationMastery); };
    cast.caster.ObserversRpcRunSkillAnimationWithStartPosition(
        SkillType::Penetration, cast.caster.TargetPoint(), cast.Drawn(cast.Reach()));
    cast.Pierce(cast.caster.Position(), cast.Reach(), [cast, weakens](GameEntity& met) {
        if (weakens()) {
            // Both debuffs go on before the strike below, so the creature already carries them
            // when it is struck.
            met.ServerAddDebuff(DebuffType::DefenseReduction, 25, 5);
            met.ServerAddDebuff(DebuffType::Slow, 50, 5);
        }
        cast.Strike(met);
    });
    if (weakens()) cast.caster.Get<PlayerSkills>()->ServerRecover(SkillType::Penetration, 0.5);
}

const ScriptableSkill Skills::Penetration{
    .SkillType = SkillType::Penetration,
    .ClassType = ClassType::Ranger,
    .Name = "Penetration",
    .Description =
        "Shoot an arrow towards the target. Deals damage to target and enemies in "
        "its straight path towards the target.",
    .MinLevelRequired = 26,
    .MaxLevel = 20,
    .BaseManaCost = 16,
    .MaxManaCost = 34,
    .Cooldown = 4,
    .Target = SkillTarget::Enemy,
    .Range = 5,
    .RequiredWeaponTypes = Bows,
    .BaseDamage = 23,
    .MaxBaseDamage = 90,
    .MaxBonusSkillDmg = 0.7f,
    .Agility = 70,
    .Strengthener = MasterySkillType::PenetrationStregthener,
    .Apply = Shoot,
};
