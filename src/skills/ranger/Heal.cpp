/*
 * Heals the chosen target and, with a mastery, the weakest creatures near the ranger as well. Mend
 * rolls one amount from Value, gathers and sorts the candidates when the mastery is there, and
 * sends out the heals through one local helper. The tooltip shows Value without the random spread.
 */
#include "entities/Summon.h"
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "skills/Cast.h"
#include "skills/PlayerSkills.h"

static constexpr float Flight = 0.35f;  // seconds until the heal arrives

static float Value(const Player& player) {
    return std::floor(player.HealingSkillModifier() * (5 + static_cast<float>(player.Intelligence()) / 5));
}

static void Mend(const Cast& cast) {
    Player& ranger = cast.caster;
    // One roll serves all heals of the cast: a Value of 100 becomes something from 95 to 105.
    const float full = Value(ranger) * Random::Range(0.95f, 1.05f);
    // Capturing by reference is fine only because the helper is used before Mend returns. It must
    // not be stored for later.
    const auto heal = [&](GameEntity* each, float value) {
        each->ServerInstantHealWithDelay(RoundToInt(value), Flight);
        ranger.OrcPlayFollowAnimation(GameAnimationEffectType::Heal, each->ObjectId());
    };
    // The mastery also heals two more: those with the least health among the party, the summon and the target itself.
    if (cast.Mastery(MasterySkillType::PartyHealing)) {
        // The target goes in first, and the checks below keep it from being listed twice when it
        // is the summon or a companion.
        std::vector<GameEntity*> near{cast.target.Get()};
        Summon* summon = ranger.Get<PlayerSkills>()->RangerSummon();
        if (summon != cast.target.Get() && ranger.IsTargetInRange(summon, cast.Range())) near.push_back(summon);
        for (Player* each : ranger.Companions(ranger.Position(), cast.Range()))
            if (each != cast.target.Get()) near.push_back(each);
        // Must come before the sort, or the dead would take the places of the weakest.
        std::erase_if(near, [](const GameEntity* each) { return each->IsDead(); });
        // Stable, so at equal health the target comes first, then the summon, then companions.
        std::ranges::stable_sort(near, {}, &GameEntity::HpPercent);
        // The target can be one of the two. With a full heal of 100 it then gets 80 here and 100
        // below.
        for (std::size_t i = 0; i < std::min<std::size_t>(near.size(), 2); ++i) heal(near[i], 0.8f * full);
    }
    heal(cast.target.Get(), full);
}

const ScriptableSkill Skills::Heal{
    .SkillType = SkillType::Healing,
    .ClassType = ClassType::Ranger,
    .Name = "Heal",
    .Description = "Heal the target’s life. \n\r<b><color=orange>Modifier: Intelligence.</b></color>",
    .MinLevelRequired = 7,
    .BaseManaCost = 20,
    .MaxManaCost = 20,
    .Cooldown = 2.5f,
    .Target = SkillTarget::Wounded,
    .Range = 8,
    .Apply = Mend,
    .Tell = [](const Player&, int) { return ScriptableSkill::Lines{"8 Range"}; },
    .TellFirst = [](const Player& player) { return fmt::format("{} Healing", Plain(Value(player))); },
    .Formula = "Heal: 5 + Intelligence / 5",
};
