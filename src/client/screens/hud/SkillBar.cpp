/*
 * Shows the equipped skills with what is left of their cooldowns and uses them by touch or key,
 * both through UseAction. Only slots with a known skill get a row, so a row's position may differ
 * from its slot, and the id has to be used instead.
 */
#include "client/screens/hud/SkillBar.h"

#include "client/controls/Words.h"
#include "engine/net/NetworkTime.h"
#include "player/Player.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/GamePlayerPrefs.h"

void SkillBar::Draw(const Player& player) {
    const PlayerSkills& own = *player.Get<PlayerSkills>();
    std::vector<Row> rows;
    for (const auto& [slot, equiped] : own._equipedSkills) {
        const ScriptableSkill* skill = ScriptableSkill::Find(equiped.skillType);
        if (!skill) continue;
        // With 2 of 8 seconds left the note is "2.0" and the share 0.25; a skill that is ready has
        // an empty note.
        const double left = std::max(equiped.cooldownEnd - NetworkTime::Time(), 0.0);
        rows.push_back({.id = slot, .text = Text(skill->Name), .note = left > 0 ? QString::number(left, 'f', 1) : QString(), .picture = "icons/skills:" + Text(skill->Name),
                        .share = equiped.cooldownLenght > 0 ? left / equiped.cooldownLenght : 0,
                        .enabled = own.CanUseSkills() && skill->ClientCanUseSkill(player, own.Learned(equiped.skillType)->level)});
    }
    skills.Show(std::move(rows));
}

void SkillBar::UseAction(int slot) {
    if (Player* player = Own()) player->Get<PlayerSkills>()->ClientUseSkill(static_cast<uint8_t>(slot));
}

void SkillBar::Press(int code) {
    // Relies on the shortcuts from UseSkill1 onwards being consecutive in the enum.
    for (int slot = 0; slot < GameConstants::NumberOfActiveSkills; ++slot)
        if (GamePlayerPrefs::Shortcuts::GetShortcut(static_cast<ShortcutActionType>(static_cast<int>(ShortcutActionType::UseSkill1) + slot)) == code) UseAction(slot);
}
