/*
 * Defines a Knight skill with one immediate cut and, by luck, a few delayed ones on the same
 * target. The loop rolls for the extra cuts at once and ends at the first failed roll.
 */
#include "skills/Cast.h"

// The mastery gives a chance of up to four more cuts, each weaker than the last.
static void Cut(const Cast& cast) {
    const auto cut = [cast](float factor) {
        // Delayed cuts ask this when they are due, and a cut that no longer reaches the target is
        // dropped.
        if (!cast.Reaches()) return;
        cast.caster.OrcPlayAnimation(GameAnimationEffectType::Cut, cast.target->TargetPoint());
        cast.Strike(*cast.target, factor);
    };
    cut(1);
    float chance = cast.Bonus(MasterySkillType::SlashMastery) / 100, factor = 1;
    // A mastery bonus of 40 gives chances of 0.4, 0.1, 0.025 and 0.00625, for cuts after 0.15,
    // 0.3, 0.45 and 0.6 seconds with factors of 0.7, 0.49, 0.343 and about 0.24.
    for (int more = 1; more <= 4 && Random::Value() < chance; ++more, chance *= 0.25f) {
        factor *= 0.7f;
        cast.Later(0.15f * static_cast<float>(more), [cut, factor] { cut(factor); });
    }
}

const ScriptableSkill Skills::Slash{
    .SkillType = SkillType::Slash,
    .ClassType = ClassType::Knight,
    .Name = "Slash",
    .Description = "A strong slash attack that hits the enemy.",
    .MinLevelRequired = 2,
    .MaxLevel = 20,
    .BaseManaCost = 5,
    .MaxManaCost = 15,
    .Cooldown = 2,
    .Target = SkillTarget::Enemy,
    .RequiredWeaponTypes = MeleeWeapons,
    .BaseDamage = 8,
    .MaxBaseDamage = 60,
    .MinBonusSkillDmg = 0.2f,
    .MaxBonusSkillDmg = 1,
    .Strength = 30,
    .Strengthener = MasterySkillType::SlashStrengthener,
    .Apply = Cut,
};
