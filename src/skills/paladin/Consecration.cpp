/*
 * Defines a Paladin skill that plants a banner which damages and slows the enemies inside at each
 * tick. Burn only fills in the banner's settings; the work is done by callbacks that ServerBanner
 * runs as time passes and creatures leave. They hold copies of cast and slow, since they are still
 * needed after Burn has returned.
 */
#include "skills/ServerBanner.h"

// Burning ground that hurts and slows enemies who stand on it.
static void Burn(const Cast& cast) {
    // The same mastery also lengthens the burning by its bonus: a bonus of 2 gives 6 seconds.
    const int slow = cast.Mastery(MasterySkillType::ConsecrationMastery) ? 50 : 25;
    ServerBanner::Plant(cast,
        {
            .seconds = 4 + cast.Bonus(MasterySkillType::ConsecrationMastery),
            .admits = [cast](GameEntity& each) { return cast.Affects(each); },
            .leave =
                [cast, slow](GameEntity& each) {
                    // Not somebody who leaves into a safe zone.
                    if (cast.caster.IsEnemy(&each)) each.ServerAddDebuff(DebuffType::Slow, slow, 3);
                },
            .tick =
                [cast, slow](const std::vector<GameEntity*>& inside) {
                    cast.caster.ObserverRpcPlaySkillSound(SkillType::Inferno);
                    // Counts enemies only, and limits only the drawing: a thirteenth enemy is
                    // still struck and slowed.
                    for (int flames = 0; GameEntity * each : inside) {
                        if (!cast.caster.IsEnemy(each)) continue;  // a safe zone may begin within the circle
                        // With more than 12 flames one could not tell them apart.
                        if (++flames <= 12)
                            cast.caster.OrcPlayAnimation(GameAnimationEffectType::Consecration, each->Position());
                        // About a third of a full strike, as a creature that stays is struck again
                        // at the next tick.
                        cast.Strike(*each, 0.33f);
                        // Two seconds is also the time between ticks, so the slow is renewed about
                        // when it runs out.
                        each->ServerAddDebuff(DebuffType::Slow, slow, 2);
                    }
                },
        });
}

const ScriptableSkill Skills::Consecration{
    .SkillType = SkillType::Consecration,
    .ClassType = ClassType::Paladin,
    .Name = "Consecration",
    .Description =
        "Consecrates the land beneath you, causing Holy damage over 4 seconds to enemies who enter the area and "
        "reducing their movement speed by 25%.",
    .MinLevelRequired = 50,
    .MaxLevel = 20,
    .BaseManaCost = 15,
    .MaxManaCost = 30,
    .Cooldown = 8,
    .LeastCooldown = 4,
    .DamageType = DamageType::Holy,
    .BaseDamage = 35,
    .MaxBaseDamage = 120,
    .Strength = 50,
    .Intelligence = 60,
    .Strengthener = MasterySkillType::ConsecrationStrengthener,
    .Apply = Burn,
};
