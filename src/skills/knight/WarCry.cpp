/*
 * Defines a Knight skill that raises the knight's defense, and taunts and weakens the creatures
 * around it. Cry turns the skill level into the numbers, for the effect and for the text alike.
 * The knight's buff comes first and needs no creature nearby; the rest is done for each creature
 * in range.
 */
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "skills/Cast.h"

namespace {
struct Cry {  // the values at a skill level from 1 to 6
    explicit Cry(int level) : steps(static_cast<float>(level - 1)) {}
    // Must stay the first member, because members are initialized in the order of declaration and
    // those below are computed from it. It is 0 at level 1 and 5 at level 6.
    float steps;
    // From level 1 to 6 defense goes from 16 to 80, and weaker from 5 to 25.
    int defense = RoundFloorToInt(16 + 64.0f / 5 * steps), weaker = RoundFloorToInt(5 + 4 * steps);  // percent
    int seconds = 4 + RoundFloorToInt(0.2f * steps);
    // The radius grows from 5 to 6.5 and the taunt from 4 to 5.
    float radius = 5 + 0.3f * steps, taunt = 4 + 0.2f * steps;
};
}

// Taunts everything around the knight and lowers its damage.
static void Shout(const Cast& cast) {
    Player& knight = cast.caster;
    const Cry cry(cast.level);
    const auto frightens = cast.Mastery(MasterySkillType::WarCryStrengthener);
    knight.ObserverRpcRunWarcryAnimation(knight.TargetPoint(), static_cast<uint16_t>(cast.level));
    knight.ServerAddBuff(BuffType::TauntDefense, cry.defense, cry.seconds);
    for (GameEntity* each : cast.Around(knight.Position(), cry.radius)) {
        // Stands inside the loop, so a cry that reaches nobody leaves the bubble alone.
        knight.ServerOffProtectiveBubble();
        const auto weaken = [&](DebuffType type, int value) {
            each->ServerAddDebuff(type, value, static_cast<float>(cry.seconds));
        };
        weaken(DebuffType::DamageReduction, cry.weaker);
        each->ServerTaunt(&knight, cry.taunt);
        // One mastery value sets both extra debuffs, which last as long as the knight's buff.
        if (frightens) {
            weaken(DebuffType::DefenseReduction, RoundFloorToInt(*frightens));
            weaken(DebuffType::AttackRateReduction, RoundFloorToInt(*frightens));
        }
    }
}

const ScriptableSkill Skills::WarCry{
    .SkillType = SkillType::WarCry,
    .ClassType = ClassType::Knight,
    .Name = "War Cry",
    .Description = "Pull enemies' aggro, gain additional defense for some amount of time and reduce targets' damage.",
    .MinLevelRequired = 20,
    .MaxLevel = 6,
    .BaseManaCost = 20,
    .MaxManaCost = 60,
    .Cooldown = 15,
    .RequiredWeaponTypes = MeleeWeapons,
    .BuffType = BuffType::TauntDefense,
    .Apply = Shout,
    .Tell =
        [](const Player&, int level) {
            const Cry cry(level);
            return ScriptableSkill::Lines{fmt::format("+{}% Defense for {} Seconds", cry.defense, cry.seconds),
                fmt::format("{}% Reduce target's Damage for 5 Seconds", cry.weaker),
                Plain(Round(cry.radius, 1)) + " Range"};
        },
    .TellOnce = "Taunt target",
};
