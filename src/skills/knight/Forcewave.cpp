/*
 * Defines a Knight skill that sends a projectile along a line, and strikes and perhaps stuns the
 * creatures it meets. Push decides once whether the wave returns; if so, the end of the first run
 * starts a second one. The chance and length of the stun rise with the level, and the text reads
 * them from the same functions.
 */
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "skills/Cast.h"

// 0.05 at level 1, 0.3 at level 20.
static float Stuns(int level) { return 0.05f + 0.25f / 19 * static_cast<float>(level - 1); }
// The longest stun: 1 second at level 1, 3.5 at level 20. Up to half a second is taken off at
// random when it is applied.
static float Seconds(int level) { return 1 + 2.5f / 19 * static_cast<float>(level - 1); }

// A wave that hits everything on its way. It can stun a creature even if the damage misses. The mastery gives a chance
// that the wave comes back, to 1 unit in front of where the knight stood.
static void Push(const Cast& cast) {
    // Holds a copy of cast, and is itself copied below, because the callbacks may run after Push
    // has returned.
    const auto roll = [cast](Vector2 from, Vector2 to, std::function<void(Vector2)> end) {
        cast.caster.ObserversRpcPlayProjectileAnimWithStartPosAndTargetPos(
            ProjectileType::Forcewave, cast.Drawn(from), cast.Drawn(to));
        cast.Pierce(
            from, to,
            [cast](GameEntity& met) {
                cast.Strike(met);
                if (Random::Value() < Stuns(cast.level))
                    met.ServerAddDebuff(DebuffType::Dazzle, 0, Seconds(cast.level) - Random::Range(0.0f, 0.5f));
            },
            0.5f, 12, std::move(end));
    };
    // The points are fixed at the cast, so the wave does not follow a knight who walks on. After a
    // run from (0, 0) to (7, 0) the way back ends at (1, 0).
    const Vector2 from = cast.caster.Position(), to = cast.Reach(), back = from + (to - from).Normalized();
    // The second run gets an empty callback, so the wave comes back once at most.
    if (cast.Rolls(MasterySkillType::ForcewaveMastery))
        roll(from, to, [roll, back](Vector2 end) { roll(end, back, {}); });
    else roll(from, to, {});
}

const ScriptableSkill Skills::Forcewave{
    .SkillType = SkillType::Forcewave,
    .ClassType = ClassType::Knight,
    .Name = "Forcewave",
    .Description =
        "Such force is channeled into the attack that it compresses the very air, projecting out a wave of energy that "
        "stuns and damages foes.",
    .MinLevelRequired = 42,
    .MaxLevel = 20,
    .BaseManaCost = 9,
    .MaxManaCost = 27,
    .Cooldown = 5.5f,
    .Target = SkillTarget::Enemy,
    .Range = 7,
    .RequiredWeaponTypes = MeleeWeapons,
    .BaseDamage = 23,
    .MaxBaseDamage = 165,
    .MinBonusSkillDmg = 0.36f,
    .MaxBonusSkillDmg = 1.82f,
    .Strength = 82,
    .Strengthener = MasterySkillType::ForcewaveStrengthener,
    .Apply = Push,
    .Tell =
        [](const Player&, int level) {
            return ScriptableSkill::Lines{
                fmt::format("{}% Chance to Stun target for {}-{} Seconds", static_cast<int>(Stuns(level) * 100),
                    Plain(Round(Seconds(level) - 0.5f, 2)), Plain(Round(Seconds(level), 2)))};
        },
};
