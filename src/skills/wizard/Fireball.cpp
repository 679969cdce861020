/*
 * Throws one or two fireballs that share a single landing callback, which strikes the target,
 * bursts if the mastery is there and then weakens the next landing.
 */
#include "skills/Cast.h"

// With the mastery the fireball bursts and also hits creatures around the target. From mastery level 10 on a second
// fireball follows, with 70 percent of the damage.
static void Throw(const Cast& cast) {
    // The factor sits behind a shared pointer because the callback is copied for each throw. With
    // a plain value the second fireball would start again from 1.
    const auto land = [cast, factor = std::make_shared<float>(1.0f)](GameEntity& met) {
        cast.Strike(met, *factor);
        if (const auto wide = cast.Mastery(MasterySkillType::FireballMastery)) {
            // The target is excluded, since it has already taken the direct hit. Others take 0.7
            // of the current factor: 0.7 from the first fireball and 0.49 from the second.
            for (GameEntity* each : cast.Around(met.Position(), *wide / 2, Cast::Everybody, &met))
                cast.Strike(*each, 0.7f * *factor);
            cast.caster.OrcPlayAnimationWithCustomRadius(
                GameAnimationEffectType::Explosion_1, met.TargetPoint(), *wide / 2);
        }
        *factor *= 0.7f;
    };
    const auto fly = [cast, land] { cast.Shoot(GameAnimationProjectileType::Fireball, land, 0.25f); };
    fly();
    if (cast.caster.MasterySkills().GetSkillLevel(MasterySkillType::FireballMastery) >= 10) cast.Later(0.2f, fly);
}

const ScriptableSkill Skills::Fireball{
    .SkillType = SkillType::Fireball,
    .ClassType = ClassType::Wizard,
    .Name = "Fireball",
    .Description =
        "Hurls a fiery stone towards the target that deals area damage.\n\rHas a chance to ignite target for 6s.",
    .MinLevelRequired = 2,
    .MaxLevel = 20,
    .BaseManaCost = 3,
    .MaxManaCost = 28,
    .Cooldown = 2,
    .Target = SkillTarget::Enemy,
    .Range = 6,
    .RequiredWeaponTypes = Staffs,
    .DamageType = DamageType::Magic,
    .Element = ElementalType::Fire,
    .BaseDamage = 8,
    .MaxBaseDamage = 45,
    .Intelligence = 30,
    .Strengthener = MasterySkillType::FireballStrengthener,
    .BaseIgniteChance = 0.1f,
    .MoreIgniteChance = 0.22f,
    .Apply = Throw,
};
