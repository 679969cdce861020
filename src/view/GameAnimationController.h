#pragma once
#include "model/SkillType.h"
#include "view/WorldView.h"

// Shows effects: pictures that play once or fly. Rows of content/effects.json say how they look, fly and sound.
struct GameAnimationController {
    // effect.look is the name of a row, "TripleArrow", or a picture that needs no row, "effects:Cut". The caller says
    // where, on whom and how wide; fields that the caller leaves at their defaults come from the row. The skill `by`
    // may replace the effect with one of its own.
    static void Run(Effect effect, SkillType by = SkillType::None);
    // The effect on the character who casts.
    static void RunCast(SkillType skill, Effect on);
    // The skill's missile from effect.place to effect.target, or an effect that starts at the target.
    static void RunSkill(SkillType skill, Effect fromTo);
};
