/*
 * Places a banner that gives a buff, leaving the whole run of it to ServerBanner::Encourage. Value
 * is passed as a function and also feeds the tooltip.
 */
#include "foundation/Rounding.h"
#include "skills/ServerBanner.h"

// Both parts are divided as floats and rounded once after the sum: Strength 45 and Intelligence 40
// give 1.5 + 1.6 = 3.1, so 3, where whole division would give 2.
static int Value(const Player& player) {
    return RoundFloorToInt(static_cast<float>(player.Strength()) / 30 + static_cast<float>(player.Intelligence()) / 25);
}

const ScriptableSkill Skills::Innovation{
    .SkillType = SkillType::Innovation,
    .ClassType = ClassType::Paladin,
    .Name = "Innovation",
    .Description =
        "Place a banner for 10 seconds that temporarily increases the critical damage "
        "chance of you and your party members.",
    .MinLevelRequired = 50,
    .BaseManaCost = 50,
    .MaxManaCost = 50,
    .Cooldown = 5,
    .Apply =
        [](const Cast& cast) {
            ServerBanner::Encourage(
                cast, BuffType::Innovation, Value, 10.1f + cast.Bonus(MasterySkillType::InnovationStrengthener));
        },
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{fmt::format("Bonus: {}%", Value(player)),
                "\n<color=orange>Formula: Strength / 30 +  Intelligence / 25</color>"};
        },
};
