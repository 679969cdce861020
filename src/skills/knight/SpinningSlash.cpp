/*
 * Defines a Knight skill that strikes creatures around the caster, as far as its weapon reaches.
 * The search and the animation use the same radius, and the animation plays even if nobody is hit.
 */
#include "player/PlayerEquipment.h"
#include "skills/Cast.h"

// The mastery adds half a unit to the radius, and a chance that creatures bleed when they are hit.
static void Spin(const Cast& cast) {
    // Having the mastery is enough for the wider circle: a weapon range of 1.5 becomes 2. The roll
    // below concerns only the bleeding.
    const float radius = cast.caster.Equipment().GetWeaponAttackRange() +
                         (cast.Mastery(MasterySkillType::SpinningSlashMastery) ? 0.5f : 0);
    for (GameEntity* each : cast.Around(cast.caster.Position(), radius)) {
        const auto hit = cast.Strike(*each);
        // Rolled anew for each creature, and only after a hit, as the bleeding is given the damage
        // of that hit.
        if (hit.IsHitted && cast.Rolls(MasterySkillType::SpinningSlashMastery))
            each->ServerAddDamageDot(&cast.caster, DebuffType::Bleeding, hit.Damage, 0);
    }
    cast.caster.OrcRunSprinningSlashAnimation(radius);
}

const ScriptableSkill Skills::SpinningSlash{
    .SkillType = SkillType::SpinningSlash,
    .ClassType = ClassType::Knight,
    .Name = "Spinning Slash",
    .Description = "Skillfully swing a weapon around the character to damage multiple enemies.",
    .MinLevelRequired = 26,
    .MaxLevel = 20,
    .BaseManaCost = 8,
    .MaxManaCost = 20,
    .Cooldown = 4,
    .Target = SkillTarget::Enemy,
    .RequiredWeaponTypes = MeleeWeapons,
    .BaseDamage = 17,
    .MaxBaseDamage = 120,
    .MinBonusSkillDmg = 0.3f,
    .MaxBonusSkillDmg = 1.49f,
    .Strength = 60,
    .Strengthener = MasterySkillType::SpinningSlashStrengthener,
    .Apply = Spin,
};
