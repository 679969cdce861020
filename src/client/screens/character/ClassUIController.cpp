/*
 * Shows the mastery trees of the player's class and lets the player try out points before paying
 * for them. The controller opens a tree, lays out its buttons and links from a plan in a file, and
 * passes the chosen mastery to the info panel. There LevelUp() only collects points locally, and
 * Accept() sends them in one command. Both emit touched(), which makes the controller draw again
 * and so call Info() with the new state. Points that were sent stay in the preview until the
 * player's own points change.
 */
#include "client/screens/character/ClassUIController.h"

#include "client/controls/Words.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"

namespace {
struct MasteryPlace {
    int place = 0;              // 10 * rank + line
    std::string picture, sign;  // sign: a small mark, since all masteries of one skill have the same picture
};
// Boost.Describe makes these members known to generic code, so a member left out here would be
// invisible to it.
BOOST_DESCRIBE_STRUCT(MasteryPlace, (), (place, picture, sign))
struct TreePlan {
    int lines = 1;
    std::map<MasterySkillType, MasteryPlace> masteries;
};
BOOST_DESCRIBE_STRUCT(TreePlan, (), (lines, masteries))

// The first tree is the same for all classes.
const TreePlan& PlanOf(MasteryType tree) {
    // The file is read once, on first use, and kept. A tree missing from it makes at() throw.
    static const auto plans =
        Json::Read<std::map<MasteryType, TreePlan>>(Json::ReadFile(ContentFolder() / "masteries.json"));
    using enum MasteryType;
    const bool common = tree == Blessing || tree == Peace || tree == Determination;
    return plans.at(common ? Protection : tree);
}

const std::vector<MasterySkillTreeData::Tree>& TreesOf(const Player& player) {
    return MasterySkillTreeData::GetMasterySkillTypeMap(player.ClassTypeValue());
}
}

ClassUIController::ClassUIController(Screens& all) : Screen(all) {
    connect(&_classSkillInfoUIController, &ClassSkillInfoUIController::touched, this, [this] { Changed(); });
    connect(&_classSkillInfoUIController, &ClassSkillInfoUIController::closed, this, [this] {
        // -1 matches no place in a plan, so no button is the chosen one.
        _chosen = -1;
        Changed();
    });
    // The signal comes on opening as well as on closing, so no collected points carry over from
    // one visit to the next.
    connect(this, &Screen::openChanged, this, [this] { _classSkillInfoUIController.Leave(); });
}

void ClassUIController::SetupPlayer(Player& player) {
    Follow(player.MasterySkills()._masterySkills, player.MasterySkills()._points);
    OpenTree(1);  // what makes the first skill stronger; the tree before it spares durability
}

void ClassUIController::OpenTree(int index) {
    // Draw() uses _tree as an index without a check, so a wrong number must be stopped here.
    if (!Own() || index < 0 || index >= std::ssize(TreesOf(*Own()))) return;
    _tree = index;
    const auto& [type, list] = TreesOf(*Own())[static_cast<std::size_t>(index)];
    // Starts with the first mastery of the tree, so the info panel doesn't go on showing one from
    // another tree.
    ShowInfo(PlanOf(type).masteries.at(list.front()).place);
}

void ClassUIController::ShowInfo(int place) {
    if (!Own()) return;
    const MasteryType tree = TreesOf(*Own())[static_cast<std::size_t>(_tree)].type;
    // Buttons are known by their place, so the mastery is searched for by that. An unknown place
    // leaves the present choice as it is.
    for (const auto& [type, each] : PlanOf(tree).masteries)
        if (each.place == place) {
            _chosen = place;
            _classSkillInfoUIController.ShowInfo(type, tree);
        }
    Changed();
}

void ClassUIController::Draw(const Player& player) {
    const PlayerMasterySkill& own = player.MasterySkills();
    _classPoints = own._points;
    _trees.clear();
    for (const auto& each : TreesOf(player))
        _trees.push_back(
            QVariantMap{{"text", QString("%1: %2").arg(Text(NameOf(each.type))).arg(own.GetMasteryPoints(each.type))}});
    const auto& [tree, list] = TreesOf(player)[static_cast<std::size_t>(_tree)];
    const TreePlan& plan = PlanOf(tree);
    lines = plan.lines;
    spent = own.GetMasteryPoints(tree);

    std::vector<Row> buttons, before;
    for (const MasterySkillType type : list) {
        const BaseMasterySkill& mastery = *BaseMasterySkill::TryGetSkill(type);
        const MasteryPlace& at = plan.masteries.at(type);
        const int level = own.GetSkillLevel(type);
        // Two conditions open a mastery: the one before it is strong enough, and enough points are
        // spent in this tree. A mastery that already has a level stays enabled even if they fail.
        const bool fits = own.HasRequired(mastery), open = fits && spent >= mastery.RequiredTreePoints();
        buttons.push_back({
            .id = at.place,
            .text = Text(mastery.Name),
            .note = Text(at.sign),
            .value = QString::number(level),
            .picture = Text(at.picture),
            .share = static_cast<double>(level) / mastery.MaxLevel,
            .checked = own.CanLevelUp(type, tree, mastery.RequirePoints()),
            .enabled = open || level > 0,
        });
        // The picture comes from the row just added, so this has to follow push_back().
        if (at.place == _chosen) _classSkillInfoUIController.Info(own, buttons.back().picture);
        const auto required =
            mastery.RequiredMasterySkill ? plan.masteries.find(*mastery.RequiredMasterySkill) : plan.masteries.end();
        // A link is drawn only to a mastery in the same tree and on the same line. Its share is
        // the distance in ranks: from place 22 to place 42 the line is 2 in both, and the length
        // is 4 - 2 = 2.
        if (required != plan.masteries.end() && required->second.place % 10 == at.place % 10)
            before.push_back({
                .id = at.place,
                .share = static_cast<double>(at.place / 10 - required->second.place / 10),
                .checked = fits,
            });
    }
    masteries.Show(std::move(buttons));
    links.Show(std::move(before));
}

void ClassSkillInfoUIController::Info(const PlayerMasterySkill& own, const QString& picture) {
    // A changed number of points is taken as the answer to Accept(). The collected points are
    // dropped then, or they would be counted on top of the new level.
    if (_pointsWhenAsked && own._points != *_pointsWhenAsked) {
        _usedPoints = 0;
        _pointsWhenAsked.reset();
    }
    const BaseMasterySkill& mastery = *BaseMasterySkill::TryGetSkill(_masterySkillType);
    // Previews the level with the collected points: at level 3, with 4 points collected and 2
    // needed for each level, it is 5.
    const int now = own.GetSkillLevel(_masterySkillType) + _usedPoints / mastery.RequirePoints();
    skillIcon = picture;
    skillName = Text(mastery.Name);
    level = QString("Rank %1, Skill Level %2/%3").arg(mastery.Rank).arg(now).arg(mastery.MaxLevel);
    facts = {QVariantMap{{"text", "Required Points:"}, {"value", QString::number(mastery.RequirePoints())}}};
    words = Markup(mastery.GetDescription(now));
    // There is no next level to compare at the maximum, and at level 0 this part is left out too.
    if (now >= 1 && now < mastery.MaxLevel)
        words += "<br><br><font color=\"#8ac1ff\">Next level</font><br>" + Markup(mastery.GetDescription(now + 1));
    const auto missing = [&](const std::string& what) {
        words += "<br><br>" + Markup("<color=red>" + what + "</color>");
    };
    if (own.GetMasteryPoints(_masteryType) < mastery.RequiredTreePoints())
        missing(fmt::format(
            "Requires <b>{}</b> spent points in <b>{}</b>", mastery.RequiredTreePoints(), NameOf(_masteryType)));
    if (!own.HasRequired(mastery)) {
        const BaseMasterySkill& required = *BaseMasterySkill::TryGetSkill(*mastery.RequiredMasterySkill);
        // The condition is kept in points and shown as a level: 6 points in a mastery that costs 2
        // for each level read as "Lv.3".
        missing(fmt::format("Requires '{}' Lv.{}", required.Name,
            mastery.GetPreviousMasterySkillSpentPoints() / required.RequirePoints()));
    }
    // Tests the total after one more level, not just that level's points, and stays false while an
    // answer is awaited.
    mayLevelUp =
        !_pointsWhenAsked && own.CanLevelUp(_masterySkillType, _masteryType, _usedPoints + mastery.RequirePoints());
    emit changed();
}

void ClassSkillInfoUIController::Leave() {
    // Points that Accept() has already sent don't bring up the reminder.
    if (_usedPoints && !_pointsWhenAsked)
        GameMessageUIController::ShowRedMessage(
            fmt::format("You have not learnt {} yet: choose it again, then press Accept",
                BaseMasterySkill::TryGetSkill(_masterySkillType)->Name));
    Cancel();
}

void ClassSkillInfoUIController::LevelUp() {
    if (!mayLevelUp) return;
    _usedPoints += BaseMasterySkill::TryGetSkill(_masterySkillType)->RequirePoints();
    mayLevelUp = false;  // blocks a second press until Draw() has run with the new points
    emit touched();
}

void ClassSkillInfoUIController::Accept() {
    // With nothing collected, accepting simply closes the info panel.
    if (!_usedPoints) return emit closed();
    const Player* player = ClientLocalPlayer::Get();
    if (!player || _pointsWhenAsked) return;
    // Remembers the points for the comparison in Info(), and blocks a second Accept() and further
    // levels until they change.
    _pointsWhenAsked = player->MasterySkills()._points;
    // Sends the total of collected points, not the number of levels.
    player->MasterySkills().CmdLevelUpSkill(_masterySkillType, _masteryType, static_cast<uint8_t>(_usedPoints));
    emit touched();
}
