/*
 * Defines a Paladin skill that plants a banner which weakens enemies when they enter and again
 * when they leave. Both callbacks are made by the same lambda and differ only in how long the
 * debuffs last. There is no tick, so nothing is renewed while a creature stays.
 */
#include "foundation/Rounding.h"
#include "skills/ServerBanner.h"

// 650 intelligence gives 15, and the cap of 50 is reached at 2925.
static int Value(const Player& player) { return std::min(player.Intelligence() / 65 + 5, 50); }  // percent

// A banner that lowers the defence of enemies near it. The effect ends 4 seconds after an enemy leaves.
static void Plant(const Cast& cast) {
    // Also the length of the debuffs on entry, so they cover the whole stay however early a
    // creature comes.
    const float seconds = 10.1f + cast.Bonus(MasterySkillType::DevotionStrengthener);
    const auto weaken = [cast](float lasts) {
        return [cast, lasts](GameEntity& each) {
            // Asked again although the banner has admitted the creature, because the answer may
            // have changed by the time it leaves.
            if (!cast.Affects(each)) return;
            cast.caster.ServerOffProtectiveBubble();
            // Calculated when a creature comes or goes, so a change of the caster's intelligence
            // after planting still counts.
            each.ServerAddDebuff(DebuffType::DefenseReduction, Value(cast.caster), lasts);
            each.ServerAddDebuff(DebuffType::DefenseRateReduction, Value(cast.caster), lasts);
        };
    };
    ServerBanner::Plant(cast,
        {
            .seconds = seconds,
            .admits = [cast](GameEntity& each) { return cast.Affects(each); },
            .enter = weaken(seconds),
            .leave = weaken(4),
        });
}

const ScriptableSkill Skills::Devotion{
    .SkillType = SkillType::Devotion,
    .ClassType = ClassType::Paladin,
    .Name = "Devotion",
    .Description = "Deploys a banner that decreases enemy defense, magic defense and defense rate",
    .MinLevelRequired = 35,
    .BaseManaCost = 50,
    .MaxManaCost = 50,
    .Cooldown = 7,
    .Apply = Plant,
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{fmt::format("Reduction: {}%", Value(player)), "Duration: 10",
                "\n<color=orange>Formula: Intelligence / 65</color>"};
        },
};
