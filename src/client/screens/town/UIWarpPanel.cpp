#include "client/screens/town/UIWarpPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "world/maps/MapHelper.h"

namespace {
// A picture of something that is on the map.
constexpr const char* Landmarks[] = {"fountain_0", "snowhall", "snowpine1", "icespire", "redtent", "arch", "shelf1",
    "pillar", "knight", "sage", "shelf2", "pinkcrystal", "coraltree", "seapillar", "seaknight", "cactus1",
    "beastskull"};
constexpr const char *Met = "#f6ecd8", *Missed = "#ffa793";
}

void UIWarpPanel::SetupPlayer(Player& player) { Follow(player._coins, player._vipEndDate, player._pvpStatus); }

void UIWarpPanel::Show() {
    if (Own() && !Own()->CanWarp())
        GameMessageUIController::ShowMessage(
            Own()->PvpStatus() == PvpStatus::Off ? "Nobody can bring you away from here"
                                                 : "Nobody travels with a fighter: switch PvP off first");
    Changed();
    UIComponentBehaviour::Show();
}

void UIWarpPanel::Draw(const Player& player) {
    coins = static_cast<double>(player.Coins());
    const bool free = player.IsVipActive();
    std::vector<Row> all;
    for (const auto& [type, info] : MapHelper::WarpMaps()) {
        const bool level = player.CurrentLevel() >= info.warpMinLevel, paid = free || player.Coins() >= info.warpCost;
        const std::size_t at = std::min(all.size(), std::size(Landmarks) - 1);
        const QString need = QString("Level %1").arg(info.warpMinLevel);
        all.push_back({
            .id = static_cast<int>(type),
            .text = Text(info.displayName),
            .note = level ? need : QString("<font color='%1'>%2</font>").arg(Missed, need),
            .value = free ? QString("Free") : QString("%L1").arg(info.warpCost),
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
