/*
 * Gives the caster a six second buff with no value of its own. The description repeats that length
 * as plain text, so the two must be kept equal.
 */
#include "skills/Cast.h"

const ScriptableSkill Skills::Invisibility{
    .SkillType = SkillType::Invisibility,
    .ClassType = ClassType::Ranger,
    .Name = "Invisibility",
    .Description =
        "Makes you invisible for 6 seconds. Any combat or skill use action causes exit from it. Your next attack while "
        "invisible deals 2x damage.",
    .MinLevelRequired = 20,
    .BaseManaCost = 20,
    .MaxManaCost = 20,
    .Cooldown = 30,
    .Apply = [](const Cast& cast) { cast.caster.ServerAddBuff(BuffType::Invisibility, 0, 6); },
};
