#include "skills/Cast.h"

// Shoots an arrow after `after` seconds. `ricochets` is the chance (0 to 1) that it flies on to another creature near
// the one it hits.
static void Loose(
    const Cast& cast, const Ref<GameEntity>& at, Vector2 from, float ricochets, float factor = 1, float after = 0) {
    const auto lives = [at] { return at && !at->IsDead(); };
    if (!lives()) return;
    const auto show = [cast, at, from, lives] {
        const auto look = cast.Loaded(GameAnimationProjectileType::Arrow, GameAnimationProjectileType::Bolt);
        if (lives())
            cast.caster.OrcPlayProjectileAnimationWithCustomStartPosition(look, at->ObjectId(), cast.Drawn(from));
    };
    if (after > 0) cast.Then(after, show);
    else show();
    cast.Then(after + Distance(from, at->Position()) / GameConstants::RangeProjectileSpeed, [=] {
        if (!lives()) return;
        GameEntity& struck = *at;
        const Vector2 place = struck.Position();
        cast.Strike(struck, factor);
        if (Random::Value() >= ricochets) return;
        for (GameEntity* next : cast.Around(place, 3, 1, &struck)) Loose(cast, next, place, 0, 0.55f);
    });
}

// One arrow for the target and one for each creature beside it. Arrows that are left over hit the target too, each
// weaker than the last.
static void Shoot(const Cast& cast) {
    const Vector2 from = cast.caster.Position();
    const float ricochets = cast.Bonus(MasterySkillType::TripleShotMastery) / 100;
    const std::size_t more =
        cast.caster.MasterySkills().GetSkillLevel(MasterySkillType::TripleShotMastery) >= 10 ? 3 : 2;
    Loose(cast, cast.target, from, ricochets);
    const auto beside = cast.Ahead(cast.Range(), 85, more, cast.target.Get());
    for (GameEntity* each : beside) Loose(cast, each, from, ricochets);
    for (std::size_t i = beside.size(); i < more; ++i) {
        const auto late = static_cast<float>(i - beside.size() + 1);
        Loose(cast, cast.target, from, ricochets, std::max(0.75f - 0.15f * late, 0.1f), 0.2f * late);
    }
}

const ScriptableSkill Skills::TripleShot{
    .SkillType = SkillType::TripleShot,
    .ClassType = ClassType::Ranger,
    .Name = "Triple Shot",
    .Description = "Shoot 3 arrows at target and at nearby enemies.",
    .MinLevelRequired = 2,
    .MaxLevel = 20,
    .BaseManaCost = 7,
    .MaxManaCost = 25,
    .Cooldown = 2,
    .Target = SkillTarget::Enemy,
    .Range = 5,
    .RequiredWeaponTypes = Bows,
    .BaseDamage = 7,
    .MaxBaseDamage = 58,
    .MaxBonusSkillDmg = 0.65f,
    .Agility = 40,
    .Strengthener = MasterySkillType::TripleShotStregthener,
    .Apply = Shoot,
};
