#include "foundation/Rounding.h"
#include "skills/ServerBanner.h"

// Heals the paladin and its party while they stand beside it.
static void Plant(const Cast& cast) {
    Player& paladin = cast.caster;
    const float base = static_cast<float>(paladin.Strength()) * 0.0625f + static_cast<float>(paladin.Intelligence()) * 0.125f;
    const int value = RoundFloorToInt(paladin.HealingSkillModifier() * base);
    ServerBanner::Plant(cast, {
        .seconds = 10 + cast.Bonus(MasterySkillType::HealBannerStrengthener),
        .admits = [](GameEntity& each) { return each.Responsible() == &each; },
        .tick = [cast, value](GameEntity& each) {
            Player& player = *each.Responsible();
            if (player.HpPercent() >= 1 || !cast.caster.IsFriend(player)) return;
            player.ServerHealWithDelay(value, 0.35f);
            player.OrcPlayFollowAnimation(GameAnimationEffectType::Heal, player.ObjectId());
        }});
}

const ScriptableSkill Skills::HealBanner{
    .SkillType = SkillType::HealBanner, .ClassType = ClassType::Paladin, .Name = "Heal Banner",
    .Description = "Deploys a banner that heals nearby party memebers every 2 seconds. Lasts for 10 seconds",
    .MinLevelRequired = 25, .BaseManaCost = 50, .MaxManaCost = 50, .Cooldown = 7, .Apply = Plant};
