/*
 * Fills the skills page from the player's PlayerSkills: the learned skills, the slots of the bar,
 * a hint on how to get a first skill and the card of the chosen one. _chosen ties these together.
 * A tap sets it, Draw replaces it when it is not learned, and the slots are then marked and
 * enabled for it. Assign goes by the enabled flags that the last Draw left in equipped, and only
 * sends a command; it doesn't change the slots itself.
 */
#include "client/screens/character/MenuSkillsUIController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/hud/ForegroundUIButtonsController.h"
#include "player/Player.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "world/maps/NeutralNpc.h"
#include "world/maps/Placements.h"

// Who teaches the first skill of the player's class, for how much, and who pays for finds.
static std::string WayToFirstSkill(const Player& player) {
    // The skill of the player's class with the lowest level requirement wins. On a tie the earlier
    // one in All() stays, since the comparison is strict.
    const ScriptableSkill* first = nullptr;
    for (const ScriptableSkill* each : ScriptableSkill::All())
        if (each->ClassType == player.ClassTypeValue() &&
            (!first || each->GetLevelRequirement(1) < first->GetLevelRequirement(1))) {
            first = each;
        }
    const NeutralNpcPlacement* smith = NeutralNpc::InLoren("Weaponsmithing");
    const NeutralNpcPlacement* trainer = NeutralNpc::InLoren("ClassTrainerNpc");
    // The sentence needs all three parts, so the hint is empty if one of them can't be found.
    if (!first || !smith || !trainer) return "";
    return fmt::format("From level {} on, {}, teaches you {} for {} coins. {}, buys what you find",
        first->GetLevelRequirement(1), NeutralNpc::Whereabouts(*trainer), first->Name, first->GetLearnOrUpgradeCost(1),
        NeutralNpc::Whereabouts(*smith));
}

void MenuSkillsUIController::SetupPlayer(Player& player) {
    // Forgets the choice made for an earlier player, so that Draw picks one anew.
    _chosen = {};
    Follow(player.Get<PlayerSkills>()->_skills, player.Get<PlayerSkills>()->_equipedSkills);
}

void MenuSkillsUIController::Draw(const Player& player) {
    const PlayerSkills& own = *player.Get<PlayerSkills>();
    std::vector<std::pair<const ScriptableSkill*, int>> learned;
    for (const auto& [type, skill] : own._skills)
        if (const ScriptableSkill* data = ScriptableSkill::Find(type);
            data && data->ClassType == player.ClassTypeValue()) {
            learned.emplace_back(data, skill.level);
        }
    // Highest level first; equal levels keep their order in _skills. Levels 3, 5, 3 become 5, 3,
    // 3, and the front is also the default choice below.
    std::ranges::stable_sort(learned, std::greater(), [](const auto& each) { return each.second; });
    if (!own.Learned(_chosen)) _chosen = learned.empty() ? SkillType::None : learned.front().first->SkillType;

    way = Text(WayToFirstSkill(player));
    std::vector<Row> rows;
    for (const auto& [skill, level] : learned)
        rows.push_back({
            .id = static_cast<int>(skill->SkillType),
            .text = Text(skill->GetName(player)),
            .note = QString("Level %1").arg(level),
            .picture = ForegroundUIButtonsController::PictureOf(player, *skill),
            .checked = skill->SkillType == _chosen,
        });
    skills.Show(std::move(rows));

    const ScriptableSkill* chosen = ScriptableSkill::Find(_chosen);
    requirement = chosen && !chosen->IsWeaponTypeRequiredMatch(player)
                      ? "Requires a " + Text(chosen->WeaponTypeReqToString())
                      : QString();
    std::vector<Row> places = ForegroundUIButtonsController::PlacesOf(player, All().IsMobile());
    const auto rests = [&](const EquipedGameSkill& each) { return !each.CanUse(); };
    // A chosen skill that is cooling down in one slot blocks every slot, not just its own, because
    // putting it elsewhere would move it.
    const bool busy = std::ranges::any_of(
        own._equipedSkills, [&](const auto& each) { return each.second.skillType == _chosen && rests(each.second); });
    // A missing weapon is reported before a cooldown: this text is set only if requirement is
    // still empty.
    if (chosen && busy && requirement.isEmpty()) requirement = Text(chosen->Name) + " is not ready yet";
    for (Row& place : places) {
        const EquipedGameSkill* there = own._equipedSkills.Find(static_cast<uint8_t>(place.id));
        place.checked = chosen && there && there->skillType == _chosen;
        // The skill already in the slot must be ready too, as it would be replaced.
        place.enabled = chosen && there && !busy && !rests(*there) && requirement.isEmpty();
    }
    equipped.Show(std::move(places));
    // _chosen is by now either a learned skill or None, so Learned() has a value here as long as
    // Find() yields nothing for None.
    if (chosen) _skillInfoPanelController.Open(player, *chosen, own.Learned(_chosen)->level);
    else _skillInfoPanelController.CloseAction();
}

// The server refuses to move a skill that is cooling down, so it is not asked.
void MenuSkillsUIController::Assign(int slot) {
    Player* player = Own();
    // The range is tested before At() reads the row.
    if (!player || slot < 0 || slot >= equipped.rowCount() || !equipped.At(slot).enabled) return;
    player->Get<PlayerSkills>()->CmdAssignSkill(_chosen, static_cast<uint8_t>(slot));
}

void MenuSkillInfoPanelController::Open(const Player& player, const ScriptableSkill& skill, int skillLevel) {
    const std::string bonus = skill.BonusLine();
    const QString text = Markup(
        skill.GetDescription() + "\n\n" + skill.SkillInfo(player, skillLevel) + (bonus.empty() ? "" : "\n\n" + bonus));
    QVariantList values;
    if (skill.DoesDamage()) {
        const auto [least, most] =
            CombatModule::DamageRange(player, {static_cast<uint16_t>(skillLevel), skill.SkillType});
        values.push_back(QVariantMap{{"text", "Average damage"}, {"value", QString("[%1-%2]").arg(least).arg(most)}});
    }
    const QString nowName = Text(skill.GetName(player)), nowLevel = QString("Level %1").arg(skillLevel),
                  picture = ForegroundUIButtonsController::PictureOf(player, skill);
    // Update() asks for a redraw again and again, so an unchanged card stays silent. shown is part
    // of the test because a closed card must be announced even if its values are the same.
    if (shown && nowName == name && nowLevel == level && text == words && values == facts) return;
    shown = true;
    name = nowName;
    level = nowLevel;
    icon = picture;
    words = text;
    facts = values;
    emit changed();
}
