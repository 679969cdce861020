/*
 * Shows the best players by level or by kills, for all classes or for one. Show asks for the lists
 * when they are due, and Draw filters, sorts and numbers a copy of them. Changing the tab or the
 * class only draws again, without a new request.
 */
#include "client/screens/character/UITopRankPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"

static QString Picture(ClassType type) { return "icons/classes:" + Text(NameOf(type)); }

void UITopRankPanel::SetupPlayer(Player& player) {
    _nextUpdate = 0;  // ask again for each character: the lists contain its own rank
    Follow(player._topLevels, player._topKillers, player._topPlacement);
}

// The server updates the lists every ten minutes, so asking more often is useless, unless they could not be read.
void UITopRankPanel::Show() {
    Open(0);
    if (Own() && (_nextUpdate <= GetWorld().Now() || Own()->_topLevels.empty())) {
        Own()->CmdLoadTopPlayers();
        // World time is in seconds: after a request at 100 the next is due at 700, unless the
        // level list is still empty.
        _nextUpdate = GetWorld().Now() + 600;
    }
    ServiceScreen::Show();
}

void UITopRankPanel::Draw(const Player& player) {
    std::vector<Row> kinds, best;
    for (const ClassType type : {ClassType::Knight, ClassType::Ranger, ClassType::Wizard, ClassType::Paladin})
        kinds.push_back({
            .id = static_cast<int>(type),
            .text = Text(NameOf(type)),
            .picture = Picture(type),
            .checked = type == _selectedClassType,
        });
    classes.Show(std::move(kinds));

    std::vector<TopPlayerModel> list = (tab == 0 ? player._topLevels : player._topKillers).All();
    if (_selectedClassType != ClassType::None)
        std::erase_if(list, [this](const auto& each) { return each.classType != _selectedClassType; });
    // Stable, so equal players keep the order they came in: 50, 70, 50 becomes 70, then the first
    // 50, then the second.
    std::ranges::stable_sort(list, std::greater(), &TopPlayerModel::metadata);
    // Ranks are counted after the filter, so with a class chosen they are ranks within that class.
    // _place below does not depend on the filter.
    for (const TopPlayerModel& each : list)
        best.push_back({
            .id = static_cast<int>(best.size()) + 1,
            .text = Text(each.name),
            .value = each.metadata < 1 ? QString() : QString::number(each.metadata),
            .picture = Picture(each.classType),
            .checked = each.name == player.Nickname(),
        });
    rows.Show(std::move(best));
    _nickname = Text(player.Nickname());
    _picture = Picture(player.ClassTypeValue());
    _place = player._topPlacement > 0 ? QString::number(player._topPlacement) : QString();
}
