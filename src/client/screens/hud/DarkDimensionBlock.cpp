/*
 * Fills the three texts of the dark dimension's block from the current run, the player's map and
 * the network clock. Draw empties them first and fills them only if a run has started and the
 * player stands on that map.
 */
#include "client/screens/hud/DarkDimensionBlock.h"

#include "engine/net/NetworkTime.h"
#include "player/Player.h"
#include "view/DarkDimensionInfo.h"
#include "world/maps/Maps.h"

void DarkDimensionBlock::Draw(const Player& player) {
    const DarkDimensionInfo::Run& run = GetWorld().Of<DarkDimensionInfo>().now;
    const MapContent* map = run.started > 0 ? GetWorld().Of<Maps>().At(player.Position()) : nullptr;
    depth.clear();
    timer.clear();
    kills.clear();
    if (!map || map->map != MapType::DarkDimension) return;
    // Held at 0 once the time is over, so the timer never turns negative; 125 seconds left read
    // 02:05.
    const int left = std::max(0, static_cast<int>(run.started + DarkDimensionInfo::Duration - NetworkTime::Time()));
    depth = QString("Level: %1").arg(run.level);
    timer = QString("%1:%2").arg(left / 60, 2, 10, QChar('0')).arg(left % 60, 2, 10, QChar('0'));
    const bool open = run.kills >= DarkDimensionInfo::KillsToOpen;
    kills = open ? QString("OPEN") : QString("%1/%2").arg(run.kills).arg(DarkDimensionInfo::KillsToOpen);
}
