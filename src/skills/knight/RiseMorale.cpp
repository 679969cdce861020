/*
 * Defines a Knight skill that gives timed buffs to the companions near the caster. Their strength
 * and length come from the knight's own attributes and masteries, and so are the same for everyone
 * who gets them. The skill's text uses the same calculation of the health bonus.
 */
#include "foundation/Rounding.h"
#include "skills/Cast.h"

// In percent. With 100 intelligence and 300 vitality the sum is 5 + 12 + 3 = 20, and a
// strengthener fraction of 0.25 makes it 25. The divisions are done in float, so that fractions
// are not lost before the multiplication.
static int Value(const Player& player) {
    const float value =
        static_cast<float>(player.Intelligence()) / 20 + 12 + static_cast<float>(player.Vitality()) / 100;
    return RoundFloorToInt(value * (1 + player.MasterySkills().Fraction(MasterySkillType::RiseMoraleStrengthener)));
}

// Raises the maximum health of the party. Masteries raise its mana and preservation points too.
static void Encourage(const Cast& cast) {
    const Player& knight = cast.caster;
    const int value = Value(knight);
    // 100 intelligence gives 160 seconds, for the mastery buffs as well.
    const double seconds = 60 + knight.Intelligence();
    for (Player* each : cast.caster.Companions(knight.Position(), cast.Range())) {
        each->ServerAddBuff(BuffType::RiseMorale, value, seconds);
        each->OrcPlayFollowAnimation(GameAnimationEffectType::RiseMorale, each->ObjectId());
        // The masteries are the caster's, not the companion's. Each adds a buff of its own, which
        // is left out if the knight lacks that mastery.
        if (const auto mana = cast.Mastery(MasterySkillType::RiseMoraleProficiency))
            each->ServerAddBuff(BuffType::RiseMoraleProficiency, RoundFloorToInt(*mana), seconds);
        if (const auto points = cast.Mastery(MasterySkillType::RiseMoraleMastery))
            each->ServerAddBuff(BuffType::RiseMoraleMastery, RoundFloorToInt(*points), seconds);
    }
}

const ScriptableSkill Skills::RiseMorale{
    .SkillType = SkillType::RiseMorale,
    .ClassType = ClassType::Knight,
    .Name = "Rise Morale",
    .Description =
        "Increase the party members' base HP by a percentage.\n\r<b><color=orange>Modifier: Vitality & "
        "Intelligence.</b></color>",
    .MinLevelRequired = 60,
    .BaseManaCost = 46,
    .MaxManaCost = 46,
    .Cooldown = 3,
    .Range = 6,
    .RequiredWeaponTypes = MeleeWeapons,
    .BuffType = BuffType::RiseMorale,
    .Apply = Encourage,
    .Tell =
        [](const Player& player, int) {
            return ScriptableSkill::Lines{fmt::format("+{}% Bonus HP", Value(player)),
                fmt::format("{} Seconds Duration", 60 + player.Intelligence())};
        },
};
