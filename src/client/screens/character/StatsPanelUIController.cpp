/*
 * Fills the character page with name, level, stats, derived values and perks, and lets the player
 * spend stat points. Draw copies the values from the Player into fields and Row lists, which the
 * layout reads as properties. A held plus button runs from Hold through Update, AddHeld and
 * AddStats to CmdAddStatsPoint, and Draw ends the hold once no points are left. The info box is
 * separate: StatInfoAction and ValuesInfoAction set its title and text, and stat 0 empties it.
 */
#include "client/screens/character/StatsPanelUIController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/UIRebirthPanel.h"
#include "engine/net/NetworkTime.h"
#include "foundation/Rounding.h"
#include "growth/CharacterSheet.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "model/PerksProvider.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/SkinSpritesProvider.h"

namespace {
// Pairs each stat with the perk that raises it alone. The order here is also the order of the rows
// on the page.
constexpr std::pair<StatType, PerkType> AllStats[] = {
    {StatType::Strength, PerkType::Strength},
    {StatType::Agility, PerkType::Agility},
    {StatType::Vitality, PerkType::Vitality},
    {StatType::Intelligence, PerkType::Intelligence},
};

// The titles must equal those from CharacterSheet letter for letter, because ValuesInfoAction
// finds its explanations by comparing them. The order counts too: "the same against other players"
// refers to the entry just before it.
constexpr struct {
    const char *title, *meaning;
} Meanings[] = {
    {"Attack Rate", "how often your blows hit"},
    {"PvP Attack Rate", "the same against other players"},
    {"Critical DMG Rate", "how often a blow does its most damage"},
    {"Excellent DMG Rate", "how often it does even more"},
    {"Physical Defense", "taken off each blow"},
    {"Magic Defense", "taken off each spell"},
    {"Defense Rate", "how often blows miss you"},
    {"PvP Defense Rate", "the same against other players"},
    {"Max PP", "preservation points, the golden bar. While they last, they take most of the damage from other players"},
};

// Strength leaves out weapon damage for a Wizard, and Agility adds it for a Ranger. StatType::None
// gives an empty text, never a null pointer.
const char* Explain(StatType stat, ClassType type) {
    switch (stat) {
    case StatType::Strength:
        return type == ClassType::Wizard
                   ? "Determines the physical power of the character. More Strength reduces the chance of missing "
                     "attacks, and allows equipping stronger items."
                   : "Determines the physical power of the character. More Strength increases weapon damage, reduces "
                     "the chance of missing attacks, and allows equipping stronger items.";
    case StatType::Agility:
        return type == ClassType::Ranger
                   ? "Affects attack speed, accuracy, defense, and evasion. It also increases "
                     "weapon damage and is often required to equip certain gear."
                   : "Affects attack speed, hitting accuracy, defense and defense rate. It is "
                     "often required to equip certain gear.";
    case StatType::Vitality:
        return "This is a character's toughness. Vitality gives a character extra HP so that it can survive more "
               "damaging hits, HP regen and some defense";
    case StatType::Intelligence:
        return "Represents magical and skill power. Increasing Intelligence boosts maximum Mana, Mana regeneration and "
               "the strength of spells/skills";
    case StatType::None: break;
    }
    return "";
}
}

StatsPanelUIController::StatsPanelUIController(Screens& all) : Screen(all) {
    // Ends a hold and empties the info box whenever the page opens or closes, so that neither is
    // carried over to the next visit.
    connect(this, &Screen::openChanged, this, [this] {
        Hold(0);
        CloseInfo();
    });
}

void StatsPanelUIController::SetupPlayer(Player& player) {
    _lastStatSent = 0;  // another server's clock may be far behind
    Follow(player._stats, player._statsPoints, player._rebirths, player.GetEntityLevel()->Level,
        player.Experience().Current, player.Equipment()._slots, player.MasterySkills()._masterySkills);
}

void StatsPanelUIController::Draw(const Player& player) {
    _nickname = Text(player.Nickname());
    look = Text(SkinSpritesProvider::GetSprite(player.Skin()));
    portrait = Text(SkinSpritesProvider::GetHead(player.Skin()));
    _levelTxt = QString("Level: %1").arg(player.CurrentLevel());
    if (player.Rebirths() >= 1) _levelTxt += QString(" (%1)").arg(player.Rebirths());
    _experienceTxt = "Experience: " + Text(player.Experience().ClientGetExperienceProgress());
    progress = player.Experience().Percent();
    _points = player._statsPoints;
    mayBeReborn = player.CurrentLevel() >= GameConstants::PlayerMaxLevel;

    std::vector<Row> stats;
    const PlayerClassData& data = player.ClassData();
    for (const auto& [stat, perk] : AllStats) {
        const int base = data.CalculateStat(stat, {}, false);
        // Each perk is rounded down on its own before the sum: 2.7 for all attributes and 1.6 for
        // this stat add 2 + 1 = 3, not 4. A total below 1 shows no note.
        const int bonus = data.GetBonusStats(stat, base) + RoundFloorToInt(player.Perk(PerkType::AllAttributes)) +
                          RoundFloorToInt(player.Perk(perk));
        stats.push_back({
            .id = static_cast<int>(stat),
            .text = Text(NameOf(stat)),
            .note = bonus >= 1 ? QString("(+%1)").arg(bonus) : QString(),
            .value = QString::number(base),
            .enabled = _points > 0,
        });
    }
    _stats.Show(std::move(stats));

    std::vector<Row> groups[4];
    for (const SheetValue& each : CharacterSheet(player)) {
        // The group is used directly as an index, so it must be 0 to 3: attack, defence, life and
        // gains, as in _values.
        auto& rows = groups[each.group];
        // The size is read before the row is added, so the ids in each group count from 0.
        rows.push_back({.id = static_cast<int>(rows.size()), .text = Text(each.title), .value = Text(each.value)});
    }
    for (std::size_t i = 0; i < 4; ++i) _values[i].Show(std::move(groups[i]));
    UpdatePerks(player);
    if (_points < 1) _held = 0;
}

// Splits a text such as "Max. HP increase +9%": the number gets a column of its own.
void StatsPanelUIController::UpdatePerks(const Player& player) {
    std::vector<Row> rows;
    for (const auto& [perk, value] : player.AttributeSystem().PerkAttributes()) {
        if (perk == PerkType::None || perk == PerkType::BonusPerk || PerksProvider::IsSigilPerk(perk)) continue;
        const QString line = Text(PerksProvider::GetDisplayName(perk, Round(value, 2)));
        // In "Max. HP increase +9%" the last space is at 16, so last is 17: the text becomes the
        // first 16 characters and the value "+9%". Without a space lastIndexOf gives -1 and last
        // becomes 0, which leaves the line whole.
        const qsizetype last = line.lastIndexOf(' ') + 1;
        // The size test comes before line[last], because a line that ends with a space has nothing
        // at that index. A last word that starts with neither a plus nor a digit stays in the
        // text.
        const bool ends = last > 0 && last < line.size() && (line[last] == '+' || line[last].isDigit());
        rows.push_back({
            .id = static_cast<int>(perk),
            .text = ends ? line.first(last - 1) : line,
            .value = ends ? line.sliced(last) : QString(),
        });
    }
    _perks.Show(std::move(rows));
}

// Own() is tested first, so the class is read only when there is a player. Stat 0, an unknown stat
// or no player empties both texts, which is how CloseInfo works.
void StatsPanelUIController::StatInfoAction(int stat) {
    const auto type = static_cast<StatType>(stat);
    const bool known = Own() && stat != 0 && IsKnown(type);
    infoTitle = known ? Text(NameOf(type)) : QString();
    infoText = known ? Explain(type, Own()->ClassTypeValue()) : "";
    emit changed();
}

// Explains only the values that the group shows at the moment, in the order of Meanings and not of
// the rows. Group 0 is attack, 1 defence and 2 life.
void StatsPanelUIController::ValuesInfoAction(int group) {
    constexpr const char* Titles[] = {"Attack", "Defense", "Life"};
    infoTitle = Titles[group];
    infoText.clear();
    for (const auto& [title, meaning] : Meanings)
        for (int i = 0; i < _values[group].rowCount(); ++i)
            if (_values[group].At(i).text == title)
                infoText += QString("%1<font color=\"#f2cd7a\">%2</font>: %3")
                                .arg(infoText.isEmpty() ? "" : "<br>", title, meaning);
    emit changed();
}

// _held must be set before AddHeld, which reads it. Resetting the timer makes each new press start
// again with single points.
void StatsPanelUIController::Hold(int stat) {
    _held = stat;
    _pointerDownTimer = 0;
    if (stat) AddHeld(1);
}

// A held plus button spends one point at once, after 1 s one in each frame, after 2.5 s five in each frame. The values
// are also redrawn regularly, because buffs change them without an event.
void StatsPanelUIController::Update(float seconds) {
    if (_held && _pointerDownTimer > 1) AddHeld(_pointerDownTimer > 2.5f ? 5 : 1);
    if (_held) _pointerDownTimer += seconds;
    if ((_sinceDrawn += seconds) > 0.5f) {
        _sinceDrawn = 0;
        Changed();
    }
}

// Lets at most one request through in 0.1 s of network time, however high the frame rate is. After
// one at 50.0 s, calls up to about 50.1 s are dropped, not queued.
void StatsPanelUIController::AddHeld(int amount) {
    if (_lastStatSent + 0.1 > NetworkTime::Time()) return;
    _lastStatSent = NetworkTime::Time();
    AddStats(_held, amount);
}

// Only sends the request. The points on the page change when Draw next copies _statsPoints from
// the player.
void StatsPanelUIController::AddStats(int stat, int amount) {
    Player* player = Own();
    if (player && player->_statsPoints >= 1 && amount >= 1)
        player->CmdAddStatsPoint(static_cast<StatType>(stat), amount);
}

// UIRebirthPanel::Show tests the level again, by the same limit as mayBeReborn.
void StatsPanelUIController::RebirthAction() {
    All().Get<MenuWindowUIController>().CloseAction();
    All().Get<UIRebirthPanel>().Show();
}
