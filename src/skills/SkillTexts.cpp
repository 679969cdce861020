/*
 * Turns a skill's data into the texts a player reads: its description, name, stat bonus and the
 * list of its effects at a level. Both info methods go through AllLines, where a flag chooses
 * between the full list and a list for the next level that leaves out much of what stays the same.
 * The numbers come from the skill's own getters and callbacks.
 */
#include "foundation/Rounding.h"
#include "foundation/Texts.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "skills/ScriptableSkill.h"

namespace {
constexpr float ArmsLength = 1.42f;  // units: the range of melee weapons, which is not shown

std::string Joined(const std::vector<std::string>& parts, std::string_view between) {
    return fmt::format("{}", fmt::join(parts, between));
}
}

std::string ScriptableSkill::WeaponTypeReqToString() const {
    std::vector<std::string> types;
    for (const WeaponType type : RequiredWeaponTypes) types.emplace_back(NameOf(type));
    return Joined(types, "/");
}
std::string ScriptableSkill::GetDescription() const {
    return std::string(Description) +
           (RequiredWeaponTypes.empty() ? ""
                                        : "\n<b><color=orange>Requires a " + WeaponTypeReqToString() + ".</color></b>");
}

// With changes set, level is the level to be reached and is compared with level - 1, so callers
// must pass the next level and not the present one. Damage, power and ignite chance are listed in
// both modes whenever they are above zero.
static std::string AllLines(const ScriptableSkill& skill, const Player& player, int level, bool changes) {
    ScriptableSkill::Lines lines;
    if (skill.TellFirst) lines.push_back(skill.TellFirst(player));
    const std::string kind =
        std::string(NameOf(skill.DamageType)) + (skill.Element ? " " + std::string(NameOf(*skill.Element)) : "");
    if (skill.GetDamage(level) > 0) lines.push_back(fmt::format("+{} {} Damage", skill.GetDamage(level), kind));
    if (const float power = skill.GetSkillBonusPower(level); power > 0)
        lines.push_back(fmt::format("+{}% Skill Damage Bonus", RoundFloorToInt(power * 100)));
    // A next level that costs the same mana, say 8 before and 8 after, gets no mana line.
    if (const int mana = skill.GetManaCost(player, level);
        mana > 0 && !(changes && mana == skill.GetManaCost(player, level - 1))) {
        lines.push_back(fmt::format("{} Mana cost", mana));
    }
    if (!changes) lines.push_back(Plain(Round(skill.GetCooldown(player), 2)) + " Seconds Cooldown");
    if (const float range = skill.GetRange(player);
        !changes && skill.Target == SkillTarget::Enemy && range > ArmsLength) {
        lines.push_back("Range: " + Plain(Round(range, 2)));
    }
    if (const float ignites = skill.GetIgniteChance(level); ignites > 0)
        lines.push_back(fmt::format("{}% Ignite chance", RoundFloorToInt(ignites * 100)));
    if (skill.Tell) {
        // Lines are compared as whole texts, so one changed digit is enough to keep a line. War
        // Cry goes from 5% to 9% reduced damage at level 2 and shows that line again, while a line
        // that does not depend on the level drops out.
        const auto before = changes ? skill.Tell(player, level - 1) : ScriptableSkill::Lines();
        for (std::string& line : skill.Tell(player, level))
            if (!std::ranges::count(before, line)) lines.push_back(std::move(line));
    }
    if (!changes && !skill.TellOnce.empty()) lines.emplace_back(skill.TellOnce);
    return Joined(lines, "\n");
}
std::string ScriptableSkill::SkillInfo(const Player& player, int skillLevel) const {
    return AllLines(*this, player, skillLevel, false);
}
std::string ScriptableSkill::NextLevelSkillInfo(const Player& player, int skillLevel) const {
    return AllLines(*this, player, skillLevel, true);
}

std::string ScriptableSkill::GetName(const Player& player) const {
    if (SkillType != SkillType::SummonSpider) return std::string(Name);
    return player.MasterySkills().TryGetBonus(MasterySkillType::SummonWolf) ? "Wolf" : "Spider";
}

// A Bonus that is set replaces the computed text, even if it is empty. Otherwise 50 strength and
// 60 intelligence give "strength / 50 + intelligence / 60".
std::string ScriptableSkill::GetStatModifier() const {
    if (Bonus) return std::string(*Bonus);
    std::vector<std::string> parts;
    for (const auto& [name, points] :
        {std::pair{"strength", Strength}, {"agility", Agility}, {"intelligence", Intelligence}}) {
        if (points > 0) parts.push_back(fmt::format("{} / {}", name, Plain(points)));
    }
    return Joined(parts, " + ");
}

std::string ScriptableSkill::BonusLine() const {
    const std::string modifier = GetStatModifier();
    return modifier.empty() ? "" : "<b><color=orange>Bonus: " + modifier + "</color></b>";
}
