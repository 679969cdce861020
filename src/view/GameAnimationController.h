#pragma once
#include "model/SkillType.h"
#include "view/WorldView.h"

// Shows everything that plays once or flies. How it looks, flies and sounds is a row of content/effects.json.
struct GameAnimationController {
    // `look` is the row's name, or a picture that needs none: "effects:Cut", "TripleArrow". The caller says where, on
    // whom and how wide; what it leaves at its default comes from the row. A skill may have pictures of its own in
    // place of the common ones.
    static void Run(Effect effect, SkillType by = SkillType::None);
    // Whoever casts a skill.
    static void RunCast(SkillType skill, Effect on);
    // What a skill sends from one place to another: a missile, or something that breaks out there.
    static void RunSkill(SkillType skill, Effect fromTo);
};
