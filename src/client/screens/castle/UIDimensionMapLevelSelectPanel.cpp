/*
 * Offers the monster levels of a dimension map and sends the chosen one with the map's item id.
 * The two static functions build the rows and the limit's text from a tier alone, so other windows
 * can use them too.
 */
#include "client/screens/castle/UIDimensionMapLevelSelectPanel.h"

#include "client/controls/Words.h"
#include "model/items/UsableItem.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"

std::vector<Row> UIDimensionMapLevelSelectPanel::LevelsOf(TierType tier, bool enabled) {
    std::vector<Row> rows;
    // Each tier lies 20 levels above the one before: tier 1 adds 0, tier 3 adds 40, so levels 1-10
    // would become 41-50.
    const int further = 20 * Number(tier) - 20;
    for (const DimensionMap::MonsterLevels& each : DimensionMap::Levels()) {
        // Counts from 1, and comes back as the level in Level_OnClickAction().
        const int id = static_cast<int>(rows.size()) + 1;
        rows.push_back({
            .id = id,
            .text = QString("%1. [%2-%3 lvl]").arg(id).arg(each.lowest + further).arg(each.highest + further),
            .enabled = enabled,
        });
    }
    return rows;
}

QString UIDimensionMapLevelSelectPanel::LimitOf(TierType tier) {
    return QString("<font color='orange'>[Max character level to enter: %1]</font>")
        .arg(GameConstants::DimensionMapMaxLevel(tier).value_or(0));
}

void UIDimensionMapLevelSelectPanel::Show(TierType tier, std::string itemId) {
    if (!GameConstants::DimensionMapMaxLevel(tier)) return;
    _tier = tier;
    _itemId = std::move(itemId);
    Changed();
    Show();
    // The advised level is 30 for tier 2. It is a warning only; the window stays open.
    if (const int level = 20 * Number(tier) - 10; Own() && Own()->CurrentLevel() < level)
        GameMessageUIController::ShowMessage(
            fmt::format("Down there monsters last much longer: come as a group, or from level {} on", level), 5);
}

void UIDimensionMapLevelSelectPanel::Draw(const Player& player) {
    // A tier without a limit compares as false, so its rows are disabled.
    levels.Show(LevelsOf(_tier, player.CurrentLevel() <= GameConstants::DimensionMapMaxLevel(_tier)));
    limit = LimitOf(_tier);
}

void UIDimensionMapLevelSelectPanel::Level_OnClickAction(int level) {
    if (Own()) Own()->CmdUseDimensionMap(_itemId, static_cast<uint8_t>(level));
    CloseAction();
}
