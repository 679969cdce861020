#include "player/PlayerEquipment.h"
#include "skills/Cast.h"

static void Quake(const Cast& cast, Vector2 place, float factor) {
    cast.caster.ObserversRpcRunSkillAnimation(SkillType::ShockWave, place);
    for (GameEntity* each : cast.Around(place, 1, 5))
        if (cast.Strike(*each, factor).IsHitted) each->ServerAddDebuff(DebuffType::Slow, 25, 3);
}

// With a staff: a rock causes a quake at the target, then two more near by. The mastery gives each of those two a
// chance to repeat.
static void Hurl(const Cast& cast) {
    const Vector2 place = cast.target->Position();
    cast.caster.ObserversRpcPlayProjectileAnimationWithStaticPosition(ProjectileType::Rock, place);
    cast.Then(Distance(cast.caster.Position(), place) / GameConstants::RangeProjectileSpeed, [cast, place] {
        Quake(cast, place, 0.33f);
        for (const float after : {0.0f, 0.25f})
            cast.Then(after, [cast, near = place + Random::InsideCircle() * 2] {
                Quake(cast, near, 0.33f);
                if (cast.Rolls(MasterySkillType::ShockWaveMastery))
                    cast.Then(0.3f, [cast, near] { Quake(cast, near, 0.33f); });
            });
    });
}

// With a mace: a blow on the ground that stuns and slows everything around the paladin. The mastery gives a chance of
// up to two more quakes near by.
static void Stamp(const Cast& cast) {
    const Vector2 place = cast.caster.Position();
    cast.caster.OrcShockwaveAnimationAnimation();
    for (GameEntity* each : cast.Around(place, 2))
        if (cast.Strike(*each).IsHitted) {
            each->ServerAddDebuff(DebuffType::Dazzle, 0, 2);
            each->ServerAddDebuff(DebuffType::Slow, 50, 3);
        }
    for (int i = 0; i < 2; ++i)
        if (cast.Rolls(MasterySkillType::ShockWaveMastery))
            cast.Then(0.3f, [cast, place] { Quake(cast, place + Random::InsideCircle() * 2, 0.5f); });
}

const ScriptableSkill Skills::ShockWave{
    .SkillType = SkillType::ShockWave,
    .ClassType = ClassType::Paladin,
    .Name = "Shock Wave",
    .Description =
        "Use the power of earth to damage enemies and slow them down (Set stun to enemies when Mace is equipped)",
    .MinLevelRequired = 26,
    .MaxLevel = 20,
    .BaseManaCost = 25,
    .MaxManaCost = 50,
    .Cooldown = 4,
    .Target = SkillTarget::Enemy,
    .AimsWithStaffAlone = true,
    .RequiredWeaponTypes = HolyWeapons,
    .DamageType = DamageType::Holy,
    .BaseDamage = 17,
    .MaxBaseDamage = 80,
    .Strength = 50,
    .Intelligence = 80,
    .Strengthener = MasterySkillType::ShockWaveStrengthener,
    .Apply = [](const Cast& cast) { cast.caster.Equipment().Weapon().IsStaff() ? Hurl(cast) : Stamp(cast); },
};
