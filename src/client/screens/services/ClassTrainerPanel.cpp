/*
 * Lists the skills of the player's class with the level, cost and availability of the next lesson.
 * Draw also copies the chosen row into lesson and collects its facts for the detail view.
 * LearnAction works on the same choice and sends an upgrade for a learned skill, or else learns
 * it.
 */
#include "client/screens/services/ClassTrainerPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"

void ClassTrainerPanel::SetupPlayer(Player& player) { Follow(player._coins, player.Get<PlayerSkills>()->_skills); }

void ClassTrainerPanel::Draw(const Player& player) {
    // The level the next lesson would give: 4 for a skill at level 3, and 1 for one not learned.
    // At the top it goes one past MaxLevel.
    const auto next = [&](const ScriptableSkill* skill) {
        const GameSkill* learned = player.Get<PlayerSkills>()->Learned(skill->SkillType);
        return learned ? learned->level + 1 : 1;
    };
    std::vector<const ScriptableSkill*> taught;
    std::ranges::copy_if(ScriptableSkill::All(), std::back_inserter(taught), [&](const auto* each) { return each->ClassType == player.ClassTypeValue(); });
    // Skills with the same requirement keep their order from ScriptableSkill::All.
    std::ranges::stable_sort(taught, {}, [&](const auto* each) { return each->GetLevelRequirement(next(each)); });
    // The zero value stands for no choice. Once set, the choice stays, even when a lesson moves
    // the skill down the list.
    if (_selectedSkill == SkillType{} && !taught.empty()) _selectedSkill = taught.front()->SkillType;

    std::vector<Row> rows;
    for (const ScriptableSkill* skill : taught) {
        // With a MaxLevel of 10 and level 10 learned, next gives 11 and level stays 10, so the
        // note reads "Level 10 (Max)". CanUpgrade still gets the 11.
        const int level = std::min(next(skill), skill->MaxLevel);
        rows.push_back({.id = static_cast<int>(skill->SkillType), .text = Text(skill->Name), .note = QString(next(skill) > level ? "Level %1 (Max)" : "Level %1").arg(level),
                        .value = QString("Cost: %L1 coins").arg(skill->GetLearnOrUpgradeCost(level)), .picture = "icons/skills:" + Text(skill->Name),
                        .checked = skill->SkillType == _selectedSkill, .enabled = skill->CanUpgrade(player, next(skill))});
        // The rest is for the chosen skill alone. Its row is copied because the rows are moved
        // away after the loop.
        if (!rows.back().checked) continue;
        lesson = rows.back();
        facts.clear();
        const auto fact = [&](const char* name, double value) { facts.push_back(QVariantMap{{"text", name}, {"value", QString::number(value, 'g', 3)}}); };
        if (skill->GetDamage(level)) fact("Damage", skill->GetFullDamage(player, level));
        fact("Mana cost", skill->GetManaCost(player, level)), fact("Seconds cooldown", skill->GetCooldown(player));
        // The requirement is listed only while the player falls short of it.
        if (player.CurrentLevel() < skill->GetLevelRequirement(level)) fact("Require level", skill->GetLevelRequirement(level));
    }
    skills.Show(std::move(rows));
    coins = static_cast<double>(player.Coins());
}

// A new skill takes the first free place on the skill bar.
void ClassTrainerPanel::LearnAction() {
    PlayerSkills& own = *Own()->Get<PlayerSkills>();
    // An upgrade ends here, so the skill bar is touched for new skills only.
    if (own.Learned(_selectedSkill)) return own.CmdUpgradeSkill(_selectedSkill);
    own.CmdLearnSkill(_selectedSkill);
    // Sent after the learning command. When no place is free, the skill is learned without being
    // assigned.
    for (const auto& [slot, equiped] : own._equipedSkills)
        if (equiped.IsEmpty()) return own.CmdAssignSkill(_selectedSkill, slot);
}
