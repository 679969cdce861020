/*
 * Sends one to three tornados out in a fan and, if a single mastery roll succeeds, brings them all
 * back to where they started. The tornados of one cast share a record of the creatures already
 * struck and a count of the returns still to begin. The callback at the end of a way out uses
 * both.
 */
#include "foundation/GameUtils.h"
#include "skills/Cast.h"

static constexpr float Radius = 0.35f, Speed = 5;

// Several tornados together hurt a creature once on their way out, and once more if they come back.
static void Send(const Cast& cast) {
    struct Way {
        std::set<int> met;
        int returns;
    };
    Player& wizard = cast.caster;
    const Vector2 from = wizard.Position();
    const float aim = GameUtils::AngleTo(from, cast.target->Position());
    // Whole division: mastery levels 0 to 6 give one tornado, 7 to 13 two, and 14 to 20 three.
    const int many = wizard.MasterySkills().GetSkillLevel(MasterySkillType::FireTornadoMastery) / 7 + 1;
    const auto way = std::make_shared<Way>(Way{{}, cast.Rolls(MasterySkillType::FireTornadoMastery) ? many : 0});
    const auto hit = [cast, way](GameEntity& met) {
        // The insertion succeeds only for a creature not yet in the shared set, so overlapping
        // tornados do not strike it twice.
        if (way->met.insert(met.ObjectId()).second) cast.Strike(met);
    };
    const auto turn = [cast, way, from, hit](Vector2 end) {
        // Zero means that the roll failed. Without this test the count would turn negative and the
        // tornados would come back anyway.
        if (!way->returns) return;
        // The record is emptied once, when the last tornado turns. If each one emptied it, a
        // creature could be hurt several times on the way back.
        if (--way->returns == 0) way->met.clear();
        // No end callback is passed here, so a returning tornado does not turn again.
        cast.Pierce(end, from, hit, Radius, Speed);
        cast.caster.ObserversRpcRunSkillAnimationWithStartPosition(SkillType::FireTornado, end, from);
    };
    for (int i = 0; i < many; ++i) {  // 0, -12, 12 degrees aside
        const Vector2 to = GameUtils::PositionInCircumference(
            from, cast.Range(), aim + static_cast<float>((i % 2 ? -12 : 12) * ((i + 1) / 2)));
        cast.Pierce(from, to, hit, Radius, Speed, turn);
        wizard.ObserversRpcRunSkillAnimation(SkillType::FireTornado, to);
    }
}

const ScriptableSkill Skills::FireTornado{
    .SkillType = SkillType::FireTornado,
    .ClassType = ClassType::Wizard,
    .Name = "Fire Tornado",
    .Description = "Send out a Fire Tornado towards the target area which deals damage to multiple enemies in its path",
    .MinLevelRequired = 18,
    .MaxLevel = 20,
    .BaseManaCost = 22,
    .MaxManaCost = 42,
    .Cooldown = 3,
    .Target = SkillTarget::Enemy,
    .Range = 7,
    .RequiredWeaponTypes = Staffs,
    .DamageType = DamageType::Magic,
    .Element = ElementalType::Fire,
    .BaseDamage = 16,
    .MaxBaseDamage = 67,
    .Intelligence = 55,
    .Strengthener = MasterySkillType::FireTornadoStrengthener,
    .BaseIgniteChance = 0.1f,
    .MoreIgniteChance = 0.22f,
    .Apply = Send,
};
