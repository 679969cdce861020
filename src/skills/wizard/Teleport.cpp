#include "skills/Cast.h"

// The wizard vanishes for 2.5 seconds. It can walk in that time, but nobody can see or hurt it.
static void Vanish(const Cast& cast) {
    Player& wizard = cast.caster;
    wizard.ServerSetState(GameConstants::EntityStates::Player::Teleporting);
    wizard.OrcPlayAnimation(GameAnimationEffectType::Teleport, wizard.TargetPoint());
    cast.Later(2.5f, [&wizard] {
        wizard.OrcPlayAnimation(GameAnimationEffectType::Teleport, wizard.TargetPoint());
        wizard.ServerSetState(GameConstants::EntityStates::Idle);
    });
}

const ScriptableSkill Skills::Teleport{
    .SkillType = SkillType::Teleport,
    .ClassType = ClassType::Wizard,
    .Name = "Teleport",
    .Description = "Become temporarily invulnerable to move yourself to another location.",
    .MinLevelRequired = 10,
    .BaseManaCost = 20,
    .MaxManaCost = 20,
    .Cooldown = 15,
    .Apply = Vanish,
};
