/*
 * Defines a Knight skill that strikes the target and others near it, and draws extra threat from
 * each one hit. One roll of the mastery decides for the whole swing between a half circle ahead
 * and a full circle with a slow. The creatures are gathered first and then go through the same
 * loop.
 */
#include "foundation/GameUtils.h"
#include "skills/Cast.h"

// 100 at level 1, 290 at level 20.
static int Threat(int level) { return 100 + 10 * (level - 1); }  // additional threat in percent of the damage

// Strikes everything in front of the knight. The mastery gives a chance to strike and slow everything around it
// instead.
static void Swing(const Cast& cast) {
    Player& knight = cast.caster;
    // The slash is drawn along the way to the target, whichever way the knight faces.
    const Vector2 place = knight.Position(), way = (cast.target->Position() - place).Normalized();
    const float angle = GameUtils::AngleTo({}, way), range = cast.Range();
    const bool around = cast.Rolls(MasterySkillType::MightySlashMastery);
    knight.OrcRunMightySlash(place + way * 0.5f, angle, range);
    if (around) knight.OrcRunMightySlash(place - way * 0.5f, angle + 180, range);
    // The target is left out of both searches and added afterwards, so it is struck exactly once
    // and takes none of the 9 or 4 places. That makes at most 10 or 5 creatures.
    auto struck =
        around ? cast.Around(place, range, 9, cast.target.Get()) : cast.Ahead(range, 180, 4, cast.target.Get());
    struck.push_back(cast.target.Get());  // always, however many stand there
    for (GameEntity* each : struck) {
        const auto hit = cast.Strike(*each);
        // A miss brings neither slow nor threat.
        if (!hit.IsHitted) continue;
        if (around) each->ServerAddDebuff(DebuffType::Slow, 50, 2);
        // At level 11 a hit of 50 adds 200% of it, which is 100.
        cast.Threaten(*each, static_cast<float>(Threat(cast.level)) / 100 * static_cast<float>(hit.Damage));
    }
}

const ScriptableSkill Skills::MightySlash{
    .SkillType = SkillType::MightySlash,
    .ClassType = ClassType::Knight,
    .Name = "Mighty Slash",
    .Description =
        "A strong slash attack hits all enemies in front of you and creates threat on all creatures hit in a 180 "
        "Degree Attack Arc.",
    .MinLevelRequired = 10,
    .MaxLevel = 20,
    .BaseManaCost = 6,
    .MaxManaCost = 18,
    .Cooldown = 2.5f,
    .Target = SkillTarget::Enemy,
    .Range = 2.1f,
    .RequiredWeaponTypes = MeleeWeapons,
    .BaseDamage = 11,
    .MaxBaseDamage = 75,
    .MinBonusSkillDmg = 0.23f,
    .MaxBonusSkillDmg = 1.16f,
    .Strength = 37,
    .Strengthener = MasterySkillType::MightySlashStrengthener,
    .Apply = Swing,
    .Tell = [](const Player&,
                int level) { return ScriptableSkill::Lines{fmt::format("Bonus threat: {}%", Threat(level))}; },
};
