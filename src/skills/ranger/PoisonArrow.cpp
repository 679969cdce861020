/*
 * Shoots an arrow whose impact deals damage and then spreads poison based on that damage. One
 * callback handles an impact, and a mastery roll decides whether it is handed to Shoot or to
 * Pierce. With Pierce the flight is drawn by a call of its own.
 */
#include "skills/Cast.h"

// The arrow poisons everything around the creature that it hits. The mastery gives a chance that it flies on through
// all on its way.
static void Shoot(const Cast& cast) {
    const auto hit = [cast](GameEntity& met) {
        // Taken before the strike, so the poison spreads from where the creature stood when hit,
        // whatever the strike does to it.
        const Vector2 place = met.Position();
        cast.caster.OrcPlayAnimation(GameAnimationEffectType::PoisonArrowImpact, met.TargetPoint());
        const auto struck = cast.Strike(met);
        // No creature is excluded here, so the struck one can be poisoned too. A strike for 80
        // passes 80 on to the poison.
        for (GameEntity* each : cast.Around(place, 1))
            each->ServerAddDamageDot(&cast.caster, DebuffType::Poison, struck.Damage, 0);
    };
    const auto look = cast.Loaded(GameAnimationProjectileType::PoisonArrow, GameAnimationProjectileType::PoisonBolt);
    if (!cast.Rolls(MasterySkillType::PoisonArrowMastery)) return cast.Shoot(look, hit, 0.1f);
    cast.Pierce(cast.caster.Position(), cast.Reach(), hit);
    cast.caster.OrcPlayProjectileAnimationWithStaticPosition(look, cast.Drawn(cast.Reach()));
}

const ScriptableSkill Skills::PoisonArrow{
    .SkillType = SkillType::PoisonArrow,
    .ClassType = ClassType::Ranger,
    .Name = "Poison Arrow",
    .Description = "Deal powerful area damage to the target and deal poison damage over time.",
    .MinLevelRequired = 42,
    .MaxLevel = 20,
    .BaseManaCost = 22,
    .MaxManaCost = 40,
    .Cooldown = 5.5f,
    .Target = SkillTarget::Enemy,
    .Range = 5,
    .RequiredWeaponTypes = Bows,
    .MaxBonusSkillDmg = 0.7f,
    .Agility = 90,
    .Intelligence = 25,
    .Strengthener = MasterySkillType::PoisonArrowStrengthener,
    .Apply = Shoot,
};
