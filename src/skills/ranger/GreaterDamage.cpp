/*
 * Gives a friend a timed buff to damage. Bless plays the effect and adds the buff, whose size and
 * length come from Value and Seconds. The tooltip calls the same two functions, so it shows what a
 * cast would give at that moment.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

static int Value(const Player& player) {
    return RoundFloorToInt((static_cast<float>(player.Intelligence()) / 7 + 3) *
                           (1 + player.MasterySkills().Fraction(MasterySkillType::GreaterDamageMastery)));
}
static int Seconds(const Player& player) {
    return 60 + RoundFloorToInt(player.MasterySkills().Bonus(MasterySkillType::GreaterDamageStregthener));
}

static void Bless(const Cast& cast) {
    cast.caster.OrcPlayAnimationOnTarget(GameAnimationEffectType::GreaterDamage, cast.target->ObjectId());
    // Both numbers depend on the caster's attributes and masteries, not on those of the target.
    cast.target->ServerAddBuff(BuffType::PowerUp, Value(cast.caster), Seconds(cast.caster));
}

const ScriptableSkill Skills::GreaterDamage{
    .SkillType = SkillType::PowerUp,
    .ClassType = ClassType::Ranger,
    .Name = "Greater Damage",
    .Description =
        "Temporarily increase the attack and magic power of the target.\n\r<b><color=orange>Modifier: "
        "Intelligence.</b></color>",
    .MinLevelRequired = 10,
    .BaseManaCost = 92,
    .MaxManaCost = 92,
    .Cooldown = 2,
    .Target = SkillTarget::Friend,
    .Range = 6,
    .BuffType = BuffType::PowerUp,
    .Apply = Bless,
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{"6 Range", fmt::format("+{} Damage", Value(player)),
                fmt::format("{} Seconds Duration", Seconds(player))};
        },
    .Formula = "Damage: 3 + Intelligence / 7",
};
