/*
 * Schedules a rain of arrows on the place where the target stood at the cast. Each arrow has two
 * timers: one draws it, the other runs rain after the flight time to look for creatures in the
 * circle. The set of creatures already met is shared by these checks, so a creature starts its
 * series of hits just once.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

// Beat also spaces the four hits that one creature takes.
static constexpr float Radius = 1.2f, Beat = 0.15f;  // seconds between two arrows

// Arrows rain onto one place. Each creature that stands there or comes there while it rains takes four hits. The
// mastery adds arrows, so that the rain lasts longer.
static void Shoot(const Cast& cast) {
    const Vector2 place = cast.target->Position(), seen = cast.target->TargetPoint();
    const float flight = Distance(cast.caster.Position(), place) / GameConstants::RangeProjectileSpeed;
    const auto rain = [cast, place, met = std::make_shared<std::set<int>>()] {
        for (GameEntity* each : cast.Around(place, Radius)) {
            // Insertion fails for a creature that an earlier arrow already found, which keeps its
            // hits from starting again.
            if (!met->insert(each->ObjectId()).second) continue;
            // Hits come at 0, 0.15, 0.3 and 0.45 seconds, together twice the normal damage. They
            // follow the creature even if it leaves the circle.
            for (int i = 0; i < 4; ++i)
                cast.Later(static_cast<float>(i) * Beat, [cast, struck = Ref(each)] {
                    // The creature can be gone before its later hits are due.
                    if (struck) cast.Strike(*struck, 0.5f);
                });
        }
    };
    // A bonus of 2 gives 6 arrows, so the last check comes 0.75 seconds after the first instead of
    // 0.45.
    const int arrows = 4 + RoundFloorToInt(cast.Bonus(MasterySkillType::FocusShotMastery));
    for (int i = 0; i < arrows; ++i) {
        const float after = static_cast<float>(i) * Beat;
        // The scattered point is only for show. Damage is measured from the centre of the place.
        cast.Later(
            after, [cast, near = seen + Vector2{Random::Range(-Radius, Radius), Random::Range(-Radius, Radius)}] {
                cast.caster.OrcPlayProjectileAnimationWithStaticPosition(
                    cast.Loaded(GameAnimationProjectileType::Arrow, GameAnimationProjectileType::Bolt), near);
            });
        cast.Then(after + flight, rain);
    }
}

const ScriptableSkill Skills::FocusShot{
    .SkillType = SkillType::FocusShot,
    .ClassType = ClassType::Ranger,
    .Name = "Focus Shot",
    .Description =
        "Focus Shot damages target by firing arrows quickly 4 times. It damages the "
        "target and surrounding enemies 4 times.",
    .MinLevelRequired = 50,
    .MaxLevel = 20,
    .BaseManaCost = 25,
    .MaxManaCost = 43,
    .Cooldown = 6,
    .Target = SkillTarget::Enemy,
    .Range = 5,
    .RequiredWeaponTypes = Bows,
    .MaxBonusSkillDmg = 0.7f,
    .Agility = 100,
    .Strengthener = MasterySkillType::FocusShotStrengthener,
    .Apply = Shoot,
};
