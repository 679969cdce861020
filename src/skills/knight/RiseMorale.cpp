#include "foundation/Rounding.h"
#include "skills/Cast.h"

// More health for the party; masteries add mana and preservation.
static void Encourage(const Cast& cast) {
    const Player& knight = cast.caster;
    const float stronger = 1 + cast.Bonus(MasterySkillType::RiseMoraleStrengthener) / 100;
    const int value = RoundFloorToInt((static_cast<float>(knight.Intelligence()) / 20 + 12 + static_cast<float>(knight.Vitality()) / 100) * stronger);
    const double seconds = 60 + knight.Intelligence();
    for (Player* each : cast.caster.Companions(knight.Position(), cast.Range())) {
        each->ServerAddBuff(BuffType::RiseMorale, value, seconds);
        each->OrcPlayFollowAnimation(GameAnimationEffectType::RiseMorale, each->ObjectId());
        if (const auto mana = cast.Mastery(MasterySkillType::RiseMoraleProficiency)) each->ServerAddBuff(BuffType::RiseMoraleProficiency, RoundFloorToInt(*mana), seconds);
        if (const auto points = cast.Mastery(MasterySkillType::RiseMoraleMastery)) each->ServerAddBuff(BuffType::RiseMoraleMastery, RoundFloorToInt(*points), seconds);
    }
}

const ScriptableSkill Skills::RiseMorale{
    .SkillType = SkillType::RiseMorale, .ClassType = ClassType::Knight, .Name = "Rise Morale",
    .Description = "Increase the party members base HP by a percentage.\n\r<b><color=orange>Modifier: Vitality & Intelligence.</b></color>",
    .MinLevelRequired = 60, .BaseManaCost = 46, .MaxManaCost = 46, .Cooldown = 3,
    .Range = 6, .RequiredWeaponTypes = MeleeWeapons, .BuffType = BuffType::RiseMorale, .Apply = Encourage};
