/*
 * Lists the skills of the player's class with their next level, and describes the selected one in
 * detail. The panel picks and sorts the skills, then hands the selected one to the description on
 * each Draw(). The description sends the commands itself and reports them through asked(), which
 * the panel turns into Asked(); a change in the player's skills calls Answered(). Until then the
 * description is set up as busy.
 */
#include "client/screens/character/ClassTrainerPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"

namespace {
// A skill that isn't learned counts as level 0, so its next level is 1 and needs no special case
// elsewhere.
int LevelOf(const Player& player, const ScriptableSkill& skill) {
    const GameSkill* learned = player.Get<PlayerSkills>()->Learned(skill.SkillType);
    return learned ? learned->level : 0;
}
QString Picture(const ScriptableSkill& skill) { return "icons/skills:" + Text(skill.Name); }
}

void ClassTrainerPanel::SetupPlayer(Player& player) {
    // A new player may be of another class, so both the selection and the list have to start
    // again.
    _selectedSkill = {};
    _taught.clear();
    player.Get<PlayerSkills>()->_skills.OnChange.Listen(this, [this](const auto&) { Answered(); });
    Follow(player._coins);
}

void ClassTrainerPanel::Draw(const Player& player) {
    if (_taught.empty()) {
        std::ranges::copy_if(ScriptableSkill::All(), std::back_inserter(_taught),
            [&](const auto* each) { return each->ClassType == player.ClassTypeValue(); });
        // Sorts by the player level that the next lesson requires; skills with equal requirements
        // keep their order from All().
        std::ranges::stable_sort(
            _taught, {}, [&](const auto* each) { return each->GetLevelRequirement(LevelOf(player, *each) + 1); });
    }
    if (_selectedSkill == SkillType{} && !_taught.empty()) _selectedSkill = _taught.front()->SkillType;

    std::vector<Row> rows;
    for (const ScriptableSkill* skill : _taught) {
        const int level = LevelOf(player, *skill), next = level + 1;
        const bool open = skill->CanUpgrade(player, next);
        // The text names the level to be bought, not the present one: a skill at level 3 of 5
        // shows "lv. 4", and at 5 "lv. 5 (Max)".
        const QString note = level == 0               ? ""
                             : next > skill->MaxLevel ? QString(" lv. %1 (Max)").arg(level)
                                                      : QString(" lv. %1").arg(next);
        rows.push_back({
            .id = static_cast<int>(skill->SkillType),
            .text = Text(skill->Name) + note,
            .picture = Picture(*skill),
            .color = open ? "#f6ecd8" : "#bccdd9",
            .checked = skill->SkillType == _selectedSkill,
            .enabled = open,
        });
        // The busy state is passed on at each drawing, so an answer that lets MayAsk() succeed
        // again also releases the buttons.
        if (rows.back().checked) _description.Setup(player, *skill, !MayAsk());
    }
    skills.Show(std::move(rows));
    coins = static_cast<double>(player.Coins());
}

void ClassTrainerDescription::Setup(const Player& player, const ScriptableSkill& skill, bool busy) {
    const int has = LevelOf(player, skill);
    const bool isMax = has >= skill.MaxLevel;
    // The level on show is the one to be bought, or the last one when nothing is left to buy: of 5
    // levels, level 2 shows 3 and level 5 shows 5.
    const int shown = isMax ? has : has + 1, cost = skill.GetLearnOrUpgradeCost(shown);
    _skillType = skill.SkillType;
    _busy = busy;
    icon = Picture(skill);
    name = Text(skill.Name);
    level = QString(isMax ? "lv. %1 (Max)" : "lv. %1").arg(shown);
    const std::string tooEarly =
        player.CurrentLevel() < skill.GetLevelRequirement(shown)
            ? fmt::format("\n<color=red>Required level: {}</color>", skill.GetLevelRequirement(shown))
            : "";
    description = Markup(skill.GetDescription() + tooEarly);
    // The comparison of two levels needs both a present and a next one. A new skill or one at its
    // last level has a single block, which goes into `next`.
    const bool both = has > 0 && !isMax;
    now = both ? QString("Level %1").arg(has) : QString();
    nowText = both ? Markup(skill.SkillInfo(player, has)) : QString();
    next = QString(both ? "Next level %1" : "Level %1").arg(shown);
    nextText = Markup(both ? skill.NextLevelSkillInfo(player, shown) : skill.SkillInfo(player, shown));
    bonus = Markup(skill.BonusLine());
    if (!skill.Formula.empty()) bonus += Markup(fmt::format("<color=yellow>{}</color>", skill.Formula));
    // At its last level a skill keeps its price while it can still be downgraded; one with a
    // single level has nothing more to buy or give back.
    price = isMax && has < 2 ? QString() : QString("Cost: %1 coins").arg(cost);
    enough = player.Coins() >= cost;
    deed = isMax ? "" : has ? "Upgrade" : "Learn";
    mayLearn = !busy && skill.CanUpgrade(player, has + 1);
    mayDowngrade = has > 1;
    emit changed();
}

// A new skill is put on the first free slot of the skill bar.
void ClassTrainerDescription::LearnAction() {
    Player* player = ClientLocalPlayer::Get();
    // Marks the description as busy in the same step as the test, so a second click sends nothing
    // before the next Setup().
    if (!player || std::exchange(_busy, true)) return;
    emit asked();
    PlayerSkills& own = *player->Get<PlayerSkills>();
    if (own.Learned(_skillType)) return own.CmdUpgradeSkill(_skillType);
    // The skill is learned before it is assigned, so the commands must stay in this order. When no
    // slot is empty, it is just learned.
    own.CmdLearnSkill(_skillType);
    for (const auto& [slot, equiped] : own._equipedSkills)
        if (equiped.IsEmpty()) return own.CmdAssignSkill(_skillType, slot);
}

void ClassTrainerDescription::DowngradeAction() {
    Player* player = ClientLocalPlayer::Get();
    if (!player || std::exchange(_busy, true)) return;
    emit asked();
    player->Get<PlayerSkills>()->CmdDowngradeSkill(_skillType);
}
