/*
 * Gives a friend a timed buff to defence. Bless shows the effect on the target and adds the buff,
 * sized by Value and timed by Seconds. Since the tooltip reads both functions too, a change to
 * either formula shows there, but the Formula text has to be edited by hand.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

static int Value(const Player& player) {
    return RoundFloorToInt((2 + static_cast<float>(player.Intelligence()) * 0.125f) *
                           (1 + player.MasterySkills().Fraction(MasterySkillType::GreaterDefenseMastery)));
}
static int Seconds(const Player& player) {
    return 60 + RoundFloorToInt(player.MasterySkills().Bonus(MasterySkillType::GreaterDefenseStregthener));
}

static void Bless(const Cast& cast) {
    cast.caster.OrcPlayAnimationOnTarget(GameAnimationEffectType::GreaterDefense, cast.target->ObjectId());
    // The strength and length of the buff follow the caster, whoever receives it.
    cast.target->ServerAddBuff(BuffType::Protect, Value(cast.caster), Seconds(cast.caster));
}

const ScriptableSkill Skills::GreaterDefense{
    .SkillType = SkillType::Protect,
    .ClassType = ClassType::Ranger,
    .Name = "Greater Defense",
    .Description =
        "Temporarily increase physical and magical defense of the target.\n\r<b><color=orange>Modifier: "
        "Intelligence.</b></color>",
    .MinLevelRequired = 9,
    .BaseManaCost = 72,
    .MaxManaCost = 72,
    .Cooldown = 2,
    .Target = SkillTarget::Friend,
    .Range = 6,
    .BuffType = BuffType::Protect,
    .Apply = Bless,
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{"6 Range", fmt::format("+{} Defense", Value(player)),
                fmt::format("{} Seconds Duration", Seconds(player))};
        },
    .Formula = "Defense: 2 + Intelligence / 8",
};
