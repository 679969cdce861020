/*
 * Rebuilds the whole list of buff rows from the player's active buffs and the network clock each
 * time Draw runs.
 */
#include "client/screens/hud/BuffsUIController.h"

#include "client/controls/Words.h"
#include "engine/net/NetworkTime.h"
#include "player/Player.h"

void BuffsUIController::Draw(const Player& player) {
    std::vector<Row> rows;
    for (const BuffType type : AllOf<BuffType>()) {
        const GameBuff* buff = player.TryGetActiveBuff(type);
        if (!buff) continue;
        const QString name = Text(NameOf(type));
        const double left = buff->buffTimeEnd - NetworkTime::Time();
        // Only the last half minute has a count: 29.4 seconds left show 30, 0.2 show 1, while 30
        // or more leave it empty.
        rows.push_back({
            .id = static_cast<int>(type),
            .text = name,
            .value = left > 0 && left < 30 ? QString::number(static_cast<int>(left) + 1) : QString(),
            .picture = "icons/buffs:" + name,
        });
    }
    buffs.Show(std::move(rows));
}
