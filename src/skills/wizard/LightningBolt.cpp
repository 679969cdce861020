/*
 * Sends a bolt to the target and, with the mastery, lets it run on from creature to creature. Each
 * hit schedules the next one through a recursive call, which carries the number of hits so far,
 * until the jumps are used up or nobody else is near.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

// With the mastery the bolt jumps on to other creatures, and may come back to an earlier one. It then loses 15 percent
// of its damage with each hit, from the first one on.
static void Strike(const Cast& cast, const Ref<GameEntity>& at, Vector2 from, int jumps, int done) {
    if (!at) return;
    cast.caster.OrcPlayProjectileAnimationWithCustomStartPosition(
        GameAnimationProjectileType::LightningBolt, at->ObjectId(), cast.Drawn(from));
    // The delay is the flight time over the distance, so the damage falls when the bolt should
    // arrive. The target may have died or vanished by then, which also ends the chain.
    cast.Then(Distance(from, at->Position()) / GameConstants::RangeProjectileSpeed, [=] {
        if (!at || at->IsDead()) return;
        GameEntity& struck = *at;
        // Read before the strike, so the chain can go on from here even if this hit kills the
        // creature.
        const Vector2 place = struck.Position();
        // With 2 jumps the three hits deal 0.85, 0.7 and 0.55 of the damage; with none the single
        // hit deals it in full.
        const bool hits = cast.Strike(struck, jumps ? 1 - 0.15f * static_cast<float>(done + 1) : 1).IsHitted;
        if (hits && Random::Value() < 0.25f) struck.ServerAddDebuff(DebuffType::Dazzle, 0, 2);
        if (done >= jumps) return;
        // A miss does not stop the chain. The creature just struck is excluded, so the bolt cannot
        // hit it twice in a row.
        for (GameEntity* next : cast.Around(place, 3, 1, &struck)) Strike(cast, next, place, jumps, done + 1);
    });
}

const ScriptableSkill Skills::LightningBolt{
    .SkillType = SkillType::LightningBolt,
    .ClassType = ClassType::Wizard,
    .Name = "Lightning Bolt",
    .Description = "A streak of lightning which deals damage. Has a 25% chance to dazzle target for 2 Seconds.",
    .MinLevelRequired = 26,
    .MaxLevel = 20,
    .BaseManaCost = 32,
    .MaxManaCost = 52,
    .Cooldown = 4,
    .Target = SkillTarget::Enemy,
    .Range = 6,
    .RequiredWeaponTypes = Staffs,
    .DamageType = DamageType::Magic,
    .Element = ElementalType::Lightning,
    .BaseDamage = 20,
    .MaxBaseDamage = 90,
    .Intelligence = 70,
    .Strengthener = MasterySkillType::LightningBoltStrengthener,
    .Apply =
        [](const Cast& cast) {
            Strike(cast, cast.target, cast.caster.Position(),
                RoundFloorToInt(cast.Bonus(MasterySkillType::LightningBoltMastery)), 0);
        },
};
