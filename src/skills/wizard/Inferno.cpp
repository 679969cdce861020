/*
 * Strikes the creatures around the wizard and rolls separately for each one to set it on fire,
 * with a burn based on the damage just dealt.
 */
#include "skills/Cast.h"

static float Radius(const Player& player) { return 4 + OffhandRadius(player); }
// The chance grows by 0.0125 a level: 0.1 at level 8 and 0.25 at level 20.
static float Burns(int level) { return 0.25f / 20 * static_cast<float>(level); }

// A ring of fire around the wizard. It can set creatures on fire even if its damage misses them. The mastery makes them
// burn 4 seconds longer.
static void Blaze(const Cast& cast) {
    // The mastery bonus counts in percentage points. At level 20 a bonus of 5 gives 0.25 + 0.05 =
    // 0.3.
    const float radius = Radius(cast.caster),
                chance = Burns(cast.level) + cast.Bonus(MasterySkillType::InfernoMastery) / 100;
    const float longer = cast.Mastery(MasterySkillType::InfernoMastery) ? 4 : 0;
    // The cast drops the fraction for the animation alone: a radius of 4.5 is sent as 4, while the
    // search below uses 4.5.
    cast.caster.OrcInfernoAnimation(static_cast<uint8_t>(radius));
    for (GameEntity* each : cast.Around(cast.caster.Position(), radius)) {
        const auto hit = cast.Strike(*each);
        if (Random::Value() < chance) each->ServerAddDamageDot(&cast.caster, DebuffType::Ignite, hit.Damage, longer);
    }
}

const ScriptableSkill Skills::Inferno{
    .SkillType = SkillType::Inferno,
    .ClassType = ClassType::Wizard,
    .Name = "Inferno",
    .Description =
        "Embrace yourself in a ring of fire that damages nearby enemies.\n\rHas a chance to ignite target for 6s.",
    .MinLevelRequired = 42,
    .MaxLevel = 20,
    .BaseManaCost = 52,
    .MaxManaCost = 171,
    .Cooldown = 5.5f,
    .RequiredWeaponTypes = Staffs,
    .DamageType = DamageType::Magic,
    .Element = ElementalType::Fire,
    .BaseDamage = 28,
    .MaxBaseDamage = 125,
    .Intelligence = 100,
    .Strengthener = MasterySkillType::InfernoStrengthener,
    .Apply = Blaze,
    .Tell =
        [](const Player& player, int level) {
            // The percentage shown is the part that comes from the skill level, with its fraction
            // cut off: level 3 gives 3.75 and shows 3.
            return ScriptableSkill::Lines{fmt::format("Radius: {:.1f}", Radius(player)),
                fmt::format("{}% Ignite chance", static_cast<int>(Burns(level) * 100))};
        },
};
