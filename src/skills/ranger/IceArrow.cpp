/*
 * Shoots one arrow and does the rest when it meets a creature. The callback strikes and chills
 * that creature, then ends unless the mastery gives a burst width. With a width it does the same
 * to the creatures around, at a lower factor.
 */
#include "skills/Cast.h"

// Always slows monsters, and players with a chance of 25 percent.
static void Chill(GameEntity& met) {
    // The cast gives null for anything that is not a player, and then no random number is drawn.
    if (!dynamic_cast<Player*>(&met) || Random::Value() < 0.25f) met.ServerAddDebuff(DebuffType::Slow, 50, 3);
}

// With the mastery the arrow bursts and also hits creatures around the target, for half the damage.
static void Shoot(const Cast& cast) {
    cast.Shoot(cast.Loaded(GameAnimationProjectileType::IceArrow, GameAnimationProjectileType::IceBolt),
        [cast](GameEntity& met) {
            // Read before the strike, so that the burst is centred where the creature stood when
            // the arrow met it.
            const Vector2 place = met.Position(), seen = met.TargetPoint();
            cast.Strike(met);
            // Does not depend on the strike's result, so a miss can slow too.
            Chill(met);
            const auto wide = cast.Mastery(MasterySkillType::IceArrowMastery);
            if (!wide) return;
            // The mastery's value is a full width and is halved to a radius: 2 reaches 1 from the
            // centre. The effect and the search below must use the same radius.
            cast.caster.OrcRunIceArrowMastryImpactAnimation(seen, *wide / 2);
            // Leaves out the creature already struck, which would otherwise take the burst on top.
            for (GameEntity* each : cast.Around(place, *wide / 2, Cast::Everybody, &met)) {
                cast.Strike(*each, 0.5f);
                Chill(*each);
            }
        });
}

const ScriptableSkill Skills::IceArrow{
    .SkillType = SkillType::IceArrow,
    .ClassType = ClassType::Ranger,
    .Name = "Ice Arrow",
    .Description = "Shoot an ice arrow toward the target that deals damage and has a chance to slow the target.",
    .MinLevelRequired = 18,
    .MaxLevel = 20,
    .BaseManaCost = 13,
    .MaxManaCost = 31,
    .Cooldown = 3,
    .Target = SkillTarget::Enemy,
    .Range = 5,
    .RequiredWeaponTypes = Bows,
    .Element = ElementalType::Ice,
    .BaseDamage = 17,
    .MaxBaseDamage = 80,
    .MaxBonusSkillDmg = 0.95f,
    .Agility = 60,
    .Intelligence = 25,
    .Strengthener = MasterySkillType::IceArrowStrengthener,
    .Apply = Shoot,
};
