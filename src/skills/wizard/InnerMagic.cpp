/*
 * Gives the wizard a buff for 60 seconds, whose strength comes from one function that the
 * description reads too.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

// The mastery bonus is rounded down before it is added: a bonus of 4.7 gives 24.
static int Value(const Player& player) {
    return 20 + RoundFloorToInt(player.MasterySkills().Bonus(MasterySkillType::InnerMagicPowerUp));
}

static void Gather(const Cast& cast) {
    cast.caster.OrcPlayAnimationOnTarget(GameAnimationEffectType::InnerMagic, cast.caster.ObjectId());
    // The duration is also written out in the description below, so the two must be changed
    // together.
    cast.caster.ServerAddBuff(BuffType::InnerMagic, Value(cast.caster), 60);
}

const ScriptableSkill Skills::InnerMagic{
    .SkillType = SkillType::InnerMagic,
    .ClassType = ClassType::Wizard,
    .Name = "Inner Magic",
    .Description = "Temporarily increase minimum Magical Damage.",
    .MinLevelRequired = 60,
    .BaseManaCost = 200,
    .MaxManaCost = 200,
    .Cooldown = 6,
    .RequiredWeaponTypes = Staffs,
    .BuffType = BuffType::InnerMagic,
    .Apply = Gather,
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{fmt::format("+{}% Min. magic dmg", Value(player)), "60 Seconds Duration"};
        },
};
