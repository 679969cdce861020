/*
 * Defines a Knight skill that strikes creatures in a circle around the caster and adds threat for
 * each hit. Radius and Threat serve both the blow and the skill's text, so the numbers a player
 * reads follow the ones in use.
 */
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "skills/Cast.h"

static float Radius(const Player& player) {
    // A fraction of 0.5 gives 2.3 units, which the text shows as a diameter of 4.6.
    return 1.8f + player.MasterySkills().Fraction(MasterySkillType::FireBlowStrengthener);
}
// 100 at level 1, 385 at level 20.
static int Threat(int level) { return 100 + 15 * (level - 1); }  // additional threat in percent of the damage

static void Slam(const Cast& cast) {
    const float radius = Radius(cast.caster);
    cast.caster.OrcRunFireblowAnimation(cast.caster.Position(), radius);  // where it hurts
    // The threat depends on the damage dealt, so a miss adds none. At level 3 a hit of 50 adds
    // 130% of it, which is 65.
    for (GameEntity* each : cast.Around(cast.caster.Position(), radius))
        if (const auto hit = cast.Strike(*each); hit.IsHitted)
            cast.Threaten(*each, static_cast<float>(Threat(cast.level)) / 100 * static_cast<float>(hit.Damage));
}

const ScriptableSkill Skills::FireBlow{
    .SkillType = SkillType::FireBlow,
    .ClassType = ClassType::Knight,
    .Name = "Fireblow",
    .Description = "Slam your weapon on the ground to damage multiple enemies.",
    .MinLevelRequired = 50,
    .MaxLevel = 20,
    .BaseManaCost = 15,
    .MaxManaCost = 30,
    .Cooldown = 6,
    .Target = SkillTarget::Enemy,
    .RequiredWeaponTypes = MeleeWeapons,
    .Element = ElementalType::Fire,
    .BaseDamage = 35,
    .MaxBaseDamage = 180,
    .MinBonusSkillDmg = 0.4f,
    .MaxBonusSkillDmg = 2,
    .Strength = 90,
    .Strengthener = MasterySkillType::FireBlowStrengthener,
    .MoreDamage =
        [](const Player& player) {
            // The cast keeps the fraction: with the mastery 52 intelligence adds 10.4 and not 10.
            return player.MasterySkills().TryGetBonus(MasterySkillType::FireBlowMastery)
                       ? static_cast<float>(player.Intelligence()) / 5
                       : 0;
        },
    .Apply = Slam,
    .Tell =
        [](const Player& player, int level) {
            return ScriptableSkill::Lines{Plain(Round(2 * Radius(player), 2)) + " Meter Target area",
                fmt::format("Bonus threat: {}%", Threat(level))};
        },
};
