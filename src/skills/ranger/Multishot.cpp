/*
 * Fires a fan of piercing arrows with one hit counter for the whole cast. Shoot works out a side
 * angle for each arrow, sends a pierce along it and draws a projectile to match. The number of
 * arrows comes from Arrows, which the tooltip uses too.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

static int Arrows(const Player& player) {
    return 3 + RoundFloorToInt(player.MasterySkills().Bonus(MasterySkillType::MultiShotMastery));
}

// A fan of arrows. At most two of them hurt the same creature, the second one for half the damage.
static void Shoot(const Cast& cast) {
    // Shared by the copies of the callback, so that hits from different arrows on one creature add
    // up.
    const auto hit = [cast, taken = std::make_shared<std::map<int, int>>()](GameEntity& met) {
        // The count before this contact decides: 0 gives full damage, 1 gives half, and from 2 on
        // nothing happens.
        if (const int before = (*taken)[met.ObjectId()]++; before < 2) cast.Strike(met, before ? 0.5f : 1);
    };
    const auto look =
        cast.Loaded(GameAnimationProjectileType::ArrowWithoutImpact, GameAnimationProjectileType::BoltWithoutImpact);
    for (int i = 0; i < Arrows(cast.caster); ++i) {  // 0, 9, -7, 17, -15 ... degrees aside
        // Whole division pairs the arrows: i = 1 and 2 both give 1, so 8 and -8, while 3 and 4
        // give 2, so 16 and -16.
        const int aside = (i % 2 ? 8 : -8) * ((i + 1) / 2);
        // The added 1 turns 8 and -8 into 9 and -7. The first arrow is left out so that it flies
        // straight at the aim.
        const Vector2 to = cast.Reach(static_cast<float>(i ? aside + 1 : 0));
        cast.Pierce(cast.caster.Position(), to, hit);
        cast.caster.OrcPlayProjectileAnimationWithStaticPosition(look, cast.Drawn(to));
    }
}

const ScriptableSkill Skills::Multishot{
    .SkillType = SkillType::Multishot,
    .ClassType = ClassType::Ranger,
    .Name = "Multishot",
    .Description =
        "Rapidly shoot 3 arrows towards a direction to deal damage to multiple targets. Arrows deal 20% reduced damage "
        "every time they pierce.",
    .MinLevelRequired = 10,
    .MaxLevel = 20,
    .BaseManaCost = 10,
    .MaxManaCost = 28,
    .Cooldown = 2.5f,
    .Target = SkillTarget::Enemy,
    .Range = 5,
    .RequiredWeaponTypes = Bows,
    .BaseDamage = 12,
    .MaxBaseDamage = 60,
    .MaxBonusSkillDmg = 0.7f,
    .Agility = 50,
    .Strengthener = MasterySkillType::MultiShotStrengthener,
    .Apply = Shoot,
    .Tell = [](const Player& player,
                int) { return ScriptableSkill::Lines{fmt::format("{} Number of Arrows", Arrows(player))}; },
};
