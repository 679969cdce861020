/*
 * Shoots a shard that strikes the target, may slow it and, on a mastery roll, sends smaller pieces
 * to creatures close by.
 */
#include "skills/Cast.h"

// The mastery gives a chance that the shard splits into pieces, which hit creatures beside the target.
static void Throw(const Cast& cast) {
    cast.Shoot(
        GameAnimationProjectileType::IceShard,
        [cast](GameEntity& met) {
            // Both points are read before the strike, so the pieces start from where the target
            // was when hit.
            const Vector2 place = met.Position(), from = met.TargetPoint();
            cast.Strike(met);
            // This roll does not look at the result of the strike, and the pieces below have no
            // such roll.
            if (Random::Value() < 0.25f) met.ServerAddDebuff(DebuffType::Slow, 50, 3);
            if (!cast.Rolls(MasterySkillType::IceShardMastery)) return;
            // One more piece for every 3 mastery levels, up to 6: level 2 gives 1, level 3 gives
            // 2, and from level 15 on it stays at 6.
            const int pieces =
                std::min(cast.caster.MasterySkills().GetSkillLevel(MasterySkillType::IceShardMastery) / 3 + 1, 6);
            for (GameEntity* each : cast.Around(place, 1.5f, static_cast<std::size_t>(pieces), &met)) {
                cast.caster.OrcPlayProjectileAnimationWithCustomStartPosition(
                    GameAnimationProjectileType::IceShardSmall, each->ObjectId(), from);
                // The damage falls at once, without waiting for the drawn piece to arrive.
                cast.Strike(*each, 0.7f);
            }
        },
        0.1f);
}

const ScriptableSkill Skills::IceShard{
    .SkillType = SkillType::IceShard,
    .ClassType = ClassType::Wizard,
    .Name = "Ice Shard",
    .Description = "Blast your enemy with ice damage.\n\rHas a 25% chance to slow down target.",
    .MinLevelRequired = 10,
    .MaxLevel = 20,
    .BaseManaCost = 12,
    .MaxManaCost = 35,
    .Cooldown = 2.5f,
    .Target = SkillTarget::Enemy,
    .Range = 6,
    .RequiredWeaponTypes = Staffs,
    .DamageType = DamageType::Magic,
    .Element = ElementalType::Ice,
    .BaseDamage = 12,
    .MaxBaseDamage = 56,
    .Intelligence = 40,
    .Strengthener = MasterySkillType::IceShardStrengthener,
    .Apply = Throw,
};
