/*
 * Defines a Knight skill that cuts the target at full strength and, with the mastery, its
 * neighbours at 70%. Each hit then rolls separately for bleeding, with a chance that the skill's
 * text takes from the same function.
 */
#include "skills/Cast.h"

// From 0.1 at level 1 to 0.6 at level 20, in 19 equal steps.
static float Bleeds(int level) { return 0.1f + 0.5f / 19 * static_cast<float>(level - 1); }

// With the mastery up to four creatures beside the target are hit as well.
static void Cut(const Cast& cast) {
    const auto cut = [&](GameEntity& each, float factor) {
        cast.caster.OrcPlayAnimation(GameAnimationEffectType::CuttingSlash, each.TargetPoint());
        const auto hit = cast.Strike(each, factor);
        // The bleeding is given the damage that this hit dealt, so the lower factor of a neighbour
        // carries over to it.
        if (hit.IsHitted && Random::Value() < Bleeds(cast.level))
            each.ServerAddDamageDot(&cast.caster, DebuffType::Bleeding, hit.Damage, 0);
    };
    // The mastery's value is the width of the arc. The target is left out here, since it gets its
    // own cut below.
    if (const auto arc = cast.Mastery(MasterySkillType::CuttingSlashMastery))
        for (GameEntity* each : cast.Ahead(cast.Range(), *arc, 4, cast.target.Get())) cut(*each, 0.7f);
    cut(*cast.target, 1);
}

const ScriptableSkill Skills::CuttingSlash{
    .SkillType = SkillType::CuttingSlash,
    .ClassType = ClassType::Knight,
    .Name = "Cutting Slash",
    .Description = "Inflicts a serious wound that has a chance to cause temporary bleeding for 5 seconds.",
    .MinLevelRequired = 18,
    .MaxLevel = 20,
    .BaseManaCost = 5,
    .MaxManaCost = 17,
    .Cooldown = 3,
    .Target = SkillTarget::Enemy,
    .RequiredWeaponTypes = MeleeWeapons,
    .BaseDamage = 14,
    .MaxBaseDamage = 90,
    .MinBonusSkillDmg = 0.26f,
    .MaxBonusSkillDmg = 1.33f,
    .Strength = 45,
    .Strengthener = MasterySkillType::CuttingSlashStrengthener,
    .Apply = Cut,
    .Tell =
        [](const Player&, int level) {
            return ScriptableSkill::Lines{fmt::format("{}% Bleeding Chance", static_cast<int>(Bleeds(level) * 100))};
        },
};
