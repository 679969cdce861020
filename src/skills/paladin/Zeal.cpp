#include "skills/Cast.h"

static constexpr float Beat = 0.07f;  // seconds between two blows
static std::size_t Others(int level) { return static_cast<std::size_t>(std::min(level, 4)); }

// Strikes the target, then other creatures in front of the paladin. The mastery gives a chance that all blows go to the
// target, each weaker than the last.
static void Strike(const Cast& cast) {
    const auto blow = [cast](const Ref<GameEntity>& at, float factor) {
        if (!at || !cast.caster.CanAttackEntity(at.Get())) return;
        cast.caster.ObserversRpcPlayAttackAnimation(at->ObjectId());
        cast.Strike(*at, factor);
    };
    blow(cast.target, 1);
    if (cast.Rolls(MasterySkillType::ZealMastery))
        for (int i = 1; i <= 4; ++i)
            cast.Then(Beat * static_cast<float>(i), [=] { blow(cast.target, 0.7f - 0.1f * static_cast<float>(i)); });
    else
        for (float after = 0; GameEntity * each : cast.Ahead(cast.Range(), 145, Others(cast.level)))
            cast.Then(after += Beat, [blow, at = Ref(each)] { blow(at, 0.75f); });
}

const ScriptableSkill Skills::Zeal{
    .SkillType = SkillType::Zeal,
    .ClassType = ClassType::Paladin,
    .Name = "Zeal",
    .Description = "Allows you to attack multiple targets with a single attack.",
    .MinLevelRequired = 10,
    .MaxLevel = 20,
    .BaseManaCost = 6,
    .MaxManaCost = 28,
    .Cooldown = 2.5f,
    .Target = SkillTarget::Enemy,
    .RequiredWeaponTypes = HolyWeapons,
    .DamageType = DamageType::Holy,
    .BaseDamage = 6,
    .MaxBaseDamage = 60,
    .Strength = 35,
    .Intelligence = 50,
    .Strengthener = MasterySkillType::ZealStrengthener,
    .Apply = Strike,
    .Tell = [](const Player&, int level) { return ScriptableSkill::Lines{fmt::format("{} hits", Others(level))}; },
};
