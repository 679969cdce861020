/*
 * Sets up a banner whose buff is handed out by ServerBanner::Encourage, with Value as both the
 * buff's formula and the tooltip's number.
 */
#include "foundation/Rounding.h"
#include "skills/ServerBanner.h"

// Fractions survive until the sum is rounded: Strength 40 and Intelligence 45 give 1.6 + 1.5 =
// 3.1, so 3, where whole division would give 2.
static int Value(const Player& player) {
    return RoundFloorToInt(static_cast<float>(player.Strength()) / 25 + static_cast<float>(player.Intelligence()) / 30);
}

const ScriptableSkill Skills::Obsidian{
    .SkillType = SkillType::Obsidian,
    .ClassType = ClassType::Paladin,
    .Name = "Obsidian",
    .Description = "Place a banner for 10 seconds that increases party members' skill damage.",
    .MinLevelRequired = 65,
    .BaseManaCost = 50,
    .MaxManaCost = 50,
    .Cooldown = 7,
    .Apply =
        [](const Cast& cast) {
            ServerBanner::Encourage(
                cast, BuffType::Obsidian, Value, 10.1f + cast.Bonus(MasterySkillType::ObsidianStrengthener));
        },
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{fmt::format("Bonus: {}", Value(player)),
                "\n<color=orange>Formula: Strength / 25 +  Intelligence / 30</color>"};
        },
};
