/*
 * Summons a companion for the ranger or sends the present one away, and works out its stats from
 * the skill level and the owner's masteries. The same calculation serves the skill's description
 * and GetRangerSummonStats, so both follow one set of formulas. PlayerSkills keeps the link to the
 * living summon, and that link decides what the next cast does.
 */
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "entities/Summon.h"
#include "foundation/Rounding.h"
#include "skills/Cast.h"
#include "skills/PlayerSkills.h"

// First holds the values at skill level 1; Spider and Wolf hold those at level 20. Levels in between lie on a straight
// line. Masteries raise damage, health and defence, but not the rates.
static RangerSummonStats StatsAt(const Player& owner, int level) {
    constexpr RangerSummonStats First{9, 11, 60, 60, 2, 2}, Spider{175, 180, 4000, 4000, 110, 260},
        Wolf{365, 395, 2800, 22000, 280, 177};
    const PlayerMasterySkill& mastery = owner.MasterySkills();
    // The same mastery picks the template name in Call, so the creature's look and its stats must
    // keep using the same test.
    const RangerSummonStats& last = mastery.TryGetBonus(MasterySkillType::SummonWolf) ? Wolf : Spider;
    const int steps = level - 1;
    // Adds the growth as a fraction, applies the mastery and rounds down last. A spider's MinDmg
    // at level 10 is 9 + 166 / 19 * 9 = 87.6, which gives 87; a mastery fraction of 0.1 makes it
    // 96.
    const auto grown = [&](int RangerSummonStats::*what, MasterySkillType by) {
        const float value = static_cast<float>(First.*what) +
                            static_cast<float>(last.*what - First.*what) / 19 * static_cast<float>(steps);
        return RoundFloorToInt(value * (1 + mastery.Fraction(by)));
    };
    // Grows in whole steps, because the division by 19 is done in integers. A spider's DefRate
    // gains 258 / 19 = 13 a level, so level 3 gives 2 + 2 * 13 = 28.
    const auto plain = [&](int RangerSummonStats::*what) {
        return First.*what + steps * ((last.*what - First.*what) / 19);
    };
    using enum MasterySkillType;
    return {grown(&RangerSummonStats::MinDmg, SummonedMonsterPowerUpThree),
        grown(&RangerSummonStats::MaxDmg, SummonedMonsterPowerUpThree), plain(&RangerSummonStats::AttackRate),
        grown(&RangerSummonStats::MaxHp, SummonedMonsterPowerUpOne),
        grown(&RangerSummonStats::Def, SummonedMonsterPowerUpTwo), plain(&RangerSummonStats::DefRate)};
}

RangerSummonStats GetRangerSummonStats(const Player& owner) {
    const GameSkill* learned = owner.Get<PlayerSkills>()->Learned(SkillType::SummonSpider);
    // An owner who has not learned the skill gets the values of level 1.
    return StatsAt(owner, learned ? learned->level : 1);
}

// Summons the creature, or dismisses it if it is already there.
static void Call(const Cast& cast) {
    Player& ranger = cast.caster;
    PlayerSkills& skills = *ranger.Get<PlayerSkills>();
    if (skills.RangerSummon()) return skills.ServerDespawnSummon();
    const char* name = cast.Mastery(MasterySkillType::SummonWolf) ? "Wolf" : "Spider";
    Object& made =
        Templates::Create(ranger.GetWorld(), Summon::Template(name), ranger.Position() + Random::InsideCircle());
    // The scene and the owner are set before Spawn, so the creature is complete when the network
    // server takes it over.
    made.scene = ranger.Owner().scene;
    Summon& summon = *made.Get<Summon>();
    summon.Setup(ranger);
    NetworkServer::Of(ranger.GetWorld()).Spawn(made);
    // Without this the next cast would not find the creature and would summon another instead of
    // dismissing it.
    skills.ServerSetSummon(summon);
}

const ScriptableSkill Skills::SummonSpider{
    .SkillType = SkillType::SummonSpider,
    .ClassType = ClassType::Ranger,
    .Name = "Summon Spider",
    .Description = "Summons a powerful spider as a companion. Summon Attack speed scales with player attributes",
    .MinLevelRequired = 5,
    .MaxLevel = 20,
    .BaseManaCost = 30,
    .MaxManaCost = 350,
    .Cooldown = 2,
    .Apply = Call,
    .Tell =
        [](const Player& player, int level) {
            // Uses the level passed in, not the learned one, so the text can describe other levels
            // too.
            const RangerSummonStats stats = StatsAt(player, level);
            return ScriptableSkill::Lines{
                fmt::format("{} Min damage\n{} Max damage\n{} Attack rate\n{} Max hp\n{} Defense\n{} Defense rate",
                    stats.MinDmg, stats.MaxDmg, stats.AttackRate, stats.MaxHp, stats.Def, stats.DefRate)};
        },
};
