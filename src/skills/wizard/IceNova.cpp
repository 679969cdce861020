#include "skills/Cast.h"

static float Radius(const Player& player) {
    return 3 + OffhandRadius(player) +
           (player.MasterySkills().GetSkillLevel(MasterySkillType::IceNovaMastery) >= 10 ? 1.0f : 0);
}

// A ring of ice around the wizard. The mastery gives a chance of a smaller nova at each creature that is hit. Each
// creature can be hurt by only one of the smaller ones.
static void Burst(const Cast& cast) {
    const Vector2 place = cast.caster.Position();
    const float radius = Radius(cast.caster);
    cast.caster.OrcRunIceNovaAnimation(place, radius);
    std::set<int> met;
    for (GameEntity* each : cast.Around(place, radius)) {
        const Vector2 at = each->Position();
        if (!cast.Strike(*each).IsHitted) continue;
        each->ServerAddDebuff(DebuffType::Slow, 0, 3);  // with a value of 0 it is only shown, and does not slow
        if (!cast.Rolls(MasterySkillType::IceNovaMastery)) continue;
        cast.caster.OrcRunIceNovaAnimation(at, 2);
        for (GameEntity* near : cast.Around(at, 2))
            if (met.insert(near->ObjectId()).second) cast.Strike(*near, 0.5f);
    }
}

const ScriptableSkill Skills::IceNova{
    .SkillType = SkillType::IceNova,
    .ClassType = ClassType::Wizard,
    .Name = "Ice Nova",
    .Description = "A chilling circle of ice expands from the caster.",
    .MinLevelRequired = 34,
    .MaxLevel = 20,
    .BaseManaCost = 42,
    .MaxManaCost = 143,
    .Cooldown = 5,
    .RequiredWeaponTypes = Staffs,
    .DamageType = DamageType::Magic,
    .Element = ElementalType::Ice,
    .BaseDamage = 24,
    .MaxBaseDamage = 112,
    .Intelligence = 85,
    .Strengthener = MasterySkillType::IceNovaStrengthener,
    .Apply = Burst,
    .Tell = [](const Player& player,
                int) { return ScriptableSkill::Lines{fmt::format("Radius: {:.1f}", Radius(player))}; },
};
