/*
 * Puts a shield on the target whose strength and duration come from the caster's attributes,
 * masteries and skill level. The description uses the same two functions, so it shows what a cast
 * would give.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

// How many percent of the damage are taken from mana instead of health.
static int Absorbs(const Player& player, int level) {
    // The fractions are added up before rounding down. Agility 50, intelligence 200 and level 10
    // without the mastery give 2 + 19 + 2 + 10 = 33. The limit of 95 leaves at least 5 percent to
    // health.
    const float value =
        static_cast<float>(player.Agility()) / 25 + 19 + static_cast<float>(player.Intelligence()) / 100 +
        player.MasterySkills().Bonus(MasterySkillType::ManaShieldStrengthener) + static_cast<float>(level);
    return RoundFloorToInt(std::min(value, 95.0f));
}
static int Seconds(const Player& player) {
    // Intelligence 200 without the mastery gives 10 + 60 = 70 seconds.
    return RoundFloorToInt(static_cast<float>(player.Intelligence()) / 20 + 60 +
                           player.MasterySkills().Bonus(MasterySkillType::ManaShieldProficiency));
}

static void Shield(const Cast& cast) {
    const int seconds = Seconds(cast.caster);
    cast.caster.OrcPlayAnimationOnTarget(GameAnimationEffectType::ManaShield, cast.target->ObjectId());
    cast.target->ServerAddBuff(BuffType::ManaShield, Absorbs(cast.caster, cast.level), seconds);
    // The second buff is added only with the mastery, and it gets the same duration so that it
    // does not outlast the shield.
    if (const auto mana = cast.Mastery(MasterySkillType::ManaShieldMastery))
        cast.target->ServerAddBuff(BuffType::ManaShieldMastery, RoundFloorToInt(*mana), seconds);
}

const ScriptableSkill Skills::ManaShield{
    .SkillType = SkillType::ManaShield,
    .ClassType = ClassType::Wizard,
    .Name = "Mana Shield",
    .Description = "Create a mana shield on target which decreases damage taken in exchange for mana",
    .MinLevelRequired = 20,
    .MaxLevel = 10,
    .BaseManaCost = 70,
    .MaxManaCost = 70,
    .Cooldown = 2,
    .Target = SkillTarget::Ally,
    .Range = 6,
    .RequiredWeaponTypes = Staffs,
    .BuffType = BuffType::ManaShield,
    .Apply = Shield,
    .Tell =
        [](const Player& player, int level) {
            return ScriptableSkill::Lines{fmt::format("{}% Damage Absorb", Absorbs(player, level)),
                fmt::format("{} Seconds Duration", Seconds(player))};
        },
    .Bonus = "[Skill level] + 19 + agility/25 + intelligence/100",
};
