#include "skills/Cast.h"

// Dashes to where the target stands now, and stuns all around that place.
static void Dash(const Cast& cast) {
    Player& knight = cast.caster;
    const Vector2 place = cast.target->Position(), way = (place - knight.Position()).Normalized(), end = place - way;
    const float seconds = Distance(end, knight.Position()) / 12;
    knight.ServerSetForcePosition(end);
    knight.ServerAddBuff(BuffType::Rush, 0, seconds);
    cast.Then(seconds, [cast, place] {
        cast.caster.OrcRunRushHitAnimation(place);
        for (GameEntity* each : cast.Around(place, 1.5f)) cast.Strike(*each), each->ServerAddDebuff(DebuffType::Dazzle, 0, 2.5f);
        cast.caster.ServerSetLookDirection(place);
    });
}

const ScriptableSkill Skills::Rush{
    .SkillType = SkillType::Rush, .ClassType = ClassType::Knight, .Name = "Rush",
    .Description = "Dash towards the enemy and lunge a weapon towards the enemies and stum them for 2 seconds.",
    .MinLevelRequired = 20, .MaxLevel = 10, .BaseManaCost = 30, .MaxManaCost = 50, .Cooldown = 8.5f,
    .Target = SkillTarget::Enemy, .Range = 7, .MinBonusSkillDmg = 0.23f, .MaxBonusSkillDmg = 1.16f, .Strength = 75, .Apply = Dash};
