/*
 * Strikes the target half a second after the cast and then sends out stars. Call fixes the place
 * at once, and the delayed part uses it for the stars, so they fly even when the target is gone by
 * then. The star callback keeps one count per creature for the whole cast.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

// A strike from above. With the mastery, stars fly from the target's place in all directions. The target can be hit by
// one of them, and other creatures by two.
static void Call(const Cast& cast) {
    const Vector2 place = cast.target->Position();
    cast.caster.OrcPlayAnimationOnTarget(GameAnimationEffectType::Smite, cast.target->ObjectId());
    // The target starts with one hit already counted, so only one star can hurt it. The map is
    // shared because the callback is copied into the delayed part and handed to each star.
    const auto star = [cast, taken = std::make_shared<std::map<int, int>>(
                                 std::map<int, int>{{cast.target->ObjectId(), 1}})](GameEntity& met) {
        if ((*taken)[met.ObjectId()]++ < 2) cast.StrikeWithoutFire(met, 0.75f);
    };
    cast.Later(0.5f, [cast, place, star] {
        // The target may have vanished during the delay.
        if (cast.target) cast.Strike(*cast.target);
        // A copy, because the shuffle reorders it in place.
        auto ways = DirectionHelper::Directions;
        Random::Shuffle(ways);
        const auto stars = static_cast<std::size_t>(RoundFloorToInt(cast.Bonus(MasterySkillType::SmiteMastery)));
        // The cap keeps the index inside the list and gives each star a direction entry of its
        // own. A bonus of 3 sends three stars.
        for (std::size_t i = 0; i < std::min(stars, ways.size()); ++i) {
            // Normalized, so that diagonal stars fly no farther than straight ones.
            const Vector2 end = place + DirectionHelper::GetDirectionVector(ways[i]).Normalized() * 2.5f;
            cast.caster.ObserversRpcPlayProjectileAnimWithStartPosAndTargetPos(ProjectileType::SmiteStar, place, end);
            cast.Pierce(place, end, star, 0.5f);
        }
    });
}

const ScriptableSkill Skills::Smite{
    .SkillType = SkillType::Smite,
    .ClassType = ClassType::Paladin,
    .Name = "Smite",
    .Description = "A holy strike from the heavens",
    .MinLevelRequired = 2,
    .MaxLevel = 20,
    .BaseManaCost = 5,
    .MaxManaCost = 20,
    .Cooldown = 2,
    .Target = SkillTarget::Enemy,
    .RequiredWeaponTypes = HolyWeapons,
    .DamageType = DamageType::Holy,
    .BaseDamage = 8,
    .MaxBaseDamage = 60,
    .Strength = 35,
    .Intelligence = 50,
    .Strengthener = MasterySkillType::SmiteStrengthener,
    .BaseIgniteChance = 0.05f,
    .MoreIgniteChance = 0.15f,
    .Apply = Call,
};
