/*
 * Sends what a player wears to the one who asks, because the slots are synced to their owner
 * alone; the asker's client then shows them with its own copy of that player.
 */
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/UIInspectController.h"

void Player::CmdInspectPlayer(FromOwner from, int objectId) {
    const NetworkObject* found = NetworkServer::Of(GetWorld()).Find(objectId);
    if (const Player* player = found ? found->Get<Player>() : nullptr)
        TargetRpcInspectCallback(To{from.from}, player->Equipment().Slots(), objectId);
}

void Player::TargetRpcInspectCallback(ToOwner, const WornItems& eq, int objectId) {
    const NetworkObject* found = NetworkClient::Of(GetWorld()).Find(objectId);
    // It may be gone from this client by now; then nothing is shown.
    if (const Player* player = found ? found->Get<Player>() : nullptr)
        GetWorld().Of<UIInspectController>().OnInspect(player, eq);
}
