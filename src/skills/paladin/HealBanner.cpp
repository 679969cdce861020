/*
 * Plants a banner that heals on every tick. Plant gives ServerBanner a lifetime, a rule for who is
 * admitted and a tick callback that goes through the entities inside. The tooltip and the tick
 * both take their amount from Value, so the two stay in step.
 */
#include "foundation/Rounding.h"
#include "skills/ServerBanner.h"

// The two shares are added before the modifier and the rounding: Strength 160 and Intelligence 80
// give 10 + 10 = 20, times the modifier.
static int Value(const Player& player) {
    return RoundFloorToInt(
        player.HealingSkillModifier() *
        (static_cast<float>(player.Strength()) * 0.0625f + static_cast<float>(player.Intelligence()) * 0.125f));
}

// A banner that heals the paladin and its friends while they stand near it.
static void Plant(const Cast& cast) {
    ServerBanner::Plant(cast,
        {
            .seconds = 10 + cast.Bonus(MasterySkillType::HealBannerStrengthener),
            .admits = ServerBanner::Friends(cast),
            .tick =
                [cast](const std::vector<GameEntity*>& inside) {
                    for (GameEntity* each : inside) {
                        Player& player = *each->Responsible();
                        // HpPercent is a fraction, so 1 means full health. Players skipped here
                        // get no animation either.
                        if (player.HpPercent() >= 1 || !cast.caster.IsFriend(player)) continue;
                        // Worked out anew for each heal, so a change in the paladin's attributes
                        // counts while the banner stands.
                        player.ServerHealWithDelay(Value(cast.caster), 0.35f);
                        player.OrcPlayFollowAnimation(GameAnimationEffectType::Heal, player.ObjectId());
                    }
                },
        });
}

const ScriptableSkill Skills::HealBanner{
    .SkillType = SkillType::HealBanner,
    .ClassType = ClassType::Paladin,
    .Name = "Heal Banner",
    .Description = "Deploys a banner that heals nearby party members every 2 seconds. Lasts for 10 seconds",
    .MinLevelRequired = 25,
    .BaseManaCost = 50,
    .MaxManaCost = 50,
    .Cooldown = 7,
    .Apply = Plant,
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{fmt::format("{} Healing", Value(player)),
                "\n<color=orange>Heal: Strength / 16 +  Intelligence / 8</color>"};
        },
};
