/*
 * Defines a Knight skill whose thrown shield strikes on arrival and not at the cast. Throw plays
 * the flight, waits as long as the distance takes, strikes, and then calls itself for the next
 * creature with one rebound fewer. Apply starts this chain at the target and takes the number of
 * rebounds from the mastery.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

// Throws the shield, which taunts the creature that it hits. With the mastery it flies on to another creature, and may
// come back to an earlier one.
static void Throw(const Cast& cast, const Ref<GameEntity>& at, Vector2 from, int rebounds) {
    if (!at) return;
    cast.caster.OrcAegisOfMenhirAnimation(cast.Drawn(from), at->ObjectId());
    cast.Then(Distance(from, at->Position()) / GameConstants::RangeProjectileSpeed, [=] {
        // The creature may have died or gone while the shield was in the air, and then the chain
        // ends here.
        if (!at || at->IsDead()) return;
        GameEntity& struck = *at;
        // Kept before the strike, because the next throw starts from here even if the creature
        // dies.
        const Vector2 place = struck.Position();
        if (cast.Strike(struck).IsHitted && !struck.IsDead()) struck.ServerTaunt(&cast.caster, 4.5f);
        if (!rebounds) return;
        // Only the creature just struck is left out, and one at most is chosen. With 2 rebounds
        // there are up to three throws.
        for (GameEntity* next : cast.Around(place, 5, 1, &struck)) Throw(cast, next, place, rebounds - 1);
    });
}

const ScriptableSkill Skills::AegisOfMenhir{
    .SkillType = SkillType::AegisOfMenhir,
    .ClassType = ClassType::Knight,
    .Name = "Aegis Of Menhir",
    .Description =
        "Hurl a magical aegis that will home in upon your target and leave it staggered and "
        "taunted.\n\r<b><color=orange>Requires a shield.</b></color>",
    .MinLevelRequired = 34,
    .MaxLevel = 20,
    .BaseManaCost = 8,
    .MaxManaCost = 24,
    .Cooldown = 5,
    .Target = SkillTarget::Enemy,
    .Range = 7,
    .RequiresShield = true,
    .BaseDamage = 28,
    .MaxBaseDamage = 150,
    .MinBonusSkillDmg = 0.33f,
    .MaxBonusSkillDmg = 1.66f,
    .Strength = 75,
    .Strengthener = MasterySkillType::AegisOfMenhirStrengthener,
    .Apply =
        [](const Cast& cast) {
            Throw(cast, cast.target, cast.caster.Position(),
                RoundFloorToInt(cast.Bonus(MasterySkillType::AegisOfMenhirMastery)));
        },
    .TellOnce = "Taunt target",
};
