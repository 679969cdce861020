/*
 * Lists the places to travel to, each with its level, price, picture and the monsters near the
 * arrival, and starts the journey. Draw decides for each row whether the player may go; Show
 * explains in a message why travel is barred altogether. WarpAction turns the row's id back into a
 * WarpMapType.
 */
#include "client/screens/town/UIWarpPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"

namespace {
// A picture of something that is on the map.
constexpr const char* Landmarks[] = {"fountain_0", "snowhall", "snowpine1", "icespire", "redtent", "arch", "shelf1",
    "pillar", "knight", "sage", "shelf2", "pinkcrystal", "coraltree", "seapillar", "seaknight", "cactus1",
    "beastskull"};
constexpr float Walk = 70;  // units: monsters nearer than this to the arrival are named
// Met colours a price that the player can pay; Missed colours one that is too high, and also a
// level not yet reached.
constexpr const char *Met = "#f6ecd8", *Missed = "#ffa793";

// Spans all groups with a ground near the arrival: levels 5-8 and 7-12 give ", monsters nearby
// 5-12". Without a map or a near group the text is empty.
QString MonstersNear(Vector2 arrival) {
    const MapContent* map = World::Current().Of<Maps>().At(arrival);
    // The first near group replaces both start values, provided that levels stay below 1000. A
    // `to` that is still 0 means that none was found.
    int from = 1000, to = 0;
    if (map)
        for (const MonsterGroupPlacement& group : map->monsters)
            if (std::ranges::any_of(
                    group.grounds, [&](const Placement& ground) { return Distance(ground.centre, arrival) < Walk; })) {
                from = std::min(from, group.minLevel);
                to = std::max(to, group.maxLevel);
            }
    return to ? QString(", monsters nearby %1-%2").arg(from).arg(to) : QString();
}
}

// The end of VIP matters because VIP travels free.
void UIWarpPanel::SetupPlayer(Player& player) { Follow(player._coins, player._vipEndDate, player._pvpStatus); }

void UIWarpPanel::Show() {
    // Only explains: the screen opens all the same, with every row disabled through CanWarp in
    // Draw. The last text covers whatever the first two tests leave over.
    if (Own() && !Own()->CanWarp())
        GameMessageUIController::ShowMessage(
            Own()->IsPk()                          ? "Murderers can't travel"
            : Own()->PvpStatus() != PvpStatus::Off ? "Switch PvP off in a safe zone before you travel"
                                                   : "You can't travel from a PvP zone or a dimension: walk out first");
    // CanWarp may have changed without any followed field changing, so the rows are refreshed at
    // each opening.
    Changed();
    UIComponentBehaviour::Show();
}

void UIWarpPanel::Draw(const Player& player) {
    coins = static_cast<double>(player.Coins());
    const bool free = player.IsVipActive();
    std::vector<Row> all;
    for (const auto& [type, info] : MapHelper::WarpMaps()) {
        const bool level = player.CurrentLevel() >= info.warpMinLevel, paid = free || player.Coins() >= info.warpCost;
        // Pictures go by place in the list: the first gets fountain_0, the 17th and all later ones
        // beastskull. A place inserted in the middle therefore shifts the pictures after it.
        const std::size_t at = std::min(all.size(), std::size(Landmarks) - 1);
        const QString need = QString("Level %1").arg(info.warpMinLevel);
        all.push_back({
            .id = static_cast<int>(type),
            .text = Text(info.displayName),
            .note =
                (level ? need : QString("<font color='%1'>%2</font>").arg(Missed, need)) + MonstersNear(info.position),
            .value = free ? QString("Free") : QString("%1").arg(info.warpCost),
            .picture = QString("scenery:") + Landmarks[at],
            .color = paid ? Met : Missed,
            .enabled = level && paid && player.CanWarp(),
        });
    }
    rows.Show(std::move(all));
}

void UIWarpPanel::WarpAction(int id) {
    CloseAction();
    if (Own()) Own()->ClientUseWarp(static_cast<WarpMapType>(id));
}
