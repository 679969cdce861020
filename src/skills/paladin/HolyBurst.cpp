#include "skills/Cast.h"

// A bolt that bursts and hits everything around the target. Each creature that is hit gives a chance to set the target
// on fire and, with the mastery, a chance of an explosion at the target.
static void Throw(const Cast& cast) {
    constexpr float Speed = 10, Radius = 0.8f;
    cast.caster.ObserverRpcHolyBurtsAnimation(cast.target->ObjectId());
    cast.Later(Distance(cast.caster.Position(), cast.target->Position()) / Speed, [cast] {
        if (!cast.target) return;
        const Vector2 place = cast.target->Position(), point = cast.target->TargetPoint();
        auto struck = cast.Around(place, Radius, 4, cast.target.Get());
        struck.push_back(cast.target.Get());  // always, however many stand there
        for (GameEntity* each : struck) {
            const auto hit = cast.StrikeWithoutFire(*each);
            if (!hit.IsHitted) continue;
            if (cast.target && Random::Value() < cast.skill.GetIgniteChance(cast.level))
                cast.target->ServerAddDamageDot(&cast.caster, DebuffType::Ignite, hit.Damage, 0);
            if (!cast.Rolls(MasterySkillType::HolyBurstMastery)) continue;
            cast.caster.OrcPlayAnimation(GameAnimationEffectType::Explosion_1, point);
            for (GameEntity* near : cast.Around(place, Radius, 5)) cast.StrikeWithoutFire(*near, 0.5f);
        }
    });
}

const ScriptableSkill Skills::HolyBurst{
    .SkillType = SkillType::HolyBurst,
    .ClassType = ClassType::Paladin,
    .Name = "Holy Burst",
    .Description = "Create a holy bolt to deal damage to the target and nearby enemies",
    .MinLevelRequired = 42,
    .MaxLevel = 20,
    .BaseManaCost = 9,
    .MaxManaCost = 27,
    .Cooldown = 5.5f,
    .Target = SkillTarget::Enemy,
    .Range = 6,
    .RequiredWeaponTypes = HolyWeapons,
    .DamageType = DamageType::Holy,
    .BaseDamage = 23,
    .MaxBaseDamage = 100,
    .Strength = 35,
    .Intelligence = 50,
    .Strengthener = MasterySkillType::HolyBurstStrengthener,
    .BaseIgniteChance = 0.05f,
    .MoreIgniteChance = 0.15f,
    .Apply = Throw,
};
