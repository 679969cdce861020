/*
 * Picks creatures around the target, adds the target itself, shows all the bolts in one animation
 * and then strikes them one by one.
 */
#include "skills/Cast.h"

// Lightning strikes the target and some creatures around it.
static void Rage(const Cast& cast) {
    const auto wide = cast.Mastery(MasterySkillType::StormMastery);
    const int more = Random::Range(3, 5) + (wide ? 2 : 0);
    // The mastery widens the circle by hundredths: a value of 50 makes the radius 2.5 + 0.5 = 3.
    // The target is excluded here and added afterwards, so it is struck exactly once and takes no
    // place from the others.
    auto struck = cast.Around(
        cast.target->Position(), 2.5f + wide.value_or(0) / 100, static_cast<std::size_t>(more), cast.target.Get());
    struck.push_back(cast.target.Get());
    std::vector<NearPlace> places;
    // The points are collected before the first strike, so the animation shows where everybody
    // stood at the start.
    for (const GameEntity* each : struck) places.emplace_back(each->TargetPoint());
    cast.caster.OrcPlayStormAnimation(places);
    for (GameEntity* each : struck)
        if (cast.Strike(*each).IsHitted && Random::Value() < 0.25f) each->ServerAddDebuff(DebuffType::Dazzle, 0, 2);
}

const ScriptableSkill Skills::Storm{
    .SkillType = SkillType::Storm,
    .ClassType = ClassType::Wizard,
    .Name = "Storm",
    .Description = "Release bolts around target to deal damage to random (3 to 5) enemies.",
    .MinLevelRequired = 50,
    .MaxLevel = 20,
    .BaseManaCost = 62,
    .MaxManaCost = 200,
    .Cooldown = 6,
    .Target = SkillTarget::Enemy,
    .UnboundBy = MasterySkillType::StormMastery,
    .Range = 6,
    .RequiredWeaponTypes = Staffs,
    .DamageType = DamageType::Magic,
    .Element = ElementalType::Lightning,
    .BaseDamage = 32,
    .MaxBaseDamage = 150,
    .Intelligence = 115,
    .Strengthener = MasterySkillType::StormStrengthener,
    .Apply = Rage,
};
