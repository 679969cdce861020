/*
 * Turns touches into player state: stepping into or out of an area switches the player's PvP zone
 * on or off, and touching a cave's exit makes the server take the player out of the instance.
 */
#include "world/instances/PvpArea.h"
#include "engine/objects/Collider.h"
#include "player/Player.h"
#include "view/UIController.h"
#include "world/instances/PlayerInstances.h"

void PvpArea::OnTriggerEnter(Collider& other) {
    if (auto* player = other.Get<Player>()) player->ServerSetPvpZone(true);
}
void PvpArea::OnTriggerExit(Collider& other) {
    if (auto* player = other.Get<Player>()) player->ServerSetPvpZone(false);
}

void CaveExit::OnTriggerEnter(Collider& other) {
    auto* player = other.Get<Player>();
    if (!player) return;
    if (GetWorld().IsServer()) player->Get<PlayerInstances>()->ServerExitInstance();
    else if (player->IsLocalPlayer()) UIController::LoadingScreen(true);
}
