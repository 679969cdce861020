#include "client/screens/hud/UIDeadPanel.h"

#include "player/Player.h"
#include "view/UIController.h"

void UIDeadPanel::Draw() {
    const Player* player = ClientLocalPlayer::Get();
    const bool now = player && player->IsDead();
    if (now && !std::exchange(dead, now)) {
        text = "On death your equipment lost 10% durability. When you are killed by monster you also lose 10% required experience and 5% coins.";
        if (!player->IsPvpStatusOff()) text += " Also you lost all item that you have got in inventory because you were in PVP mode.";
    }
    dead = now;
    if (!dead) return;
    mayGo = player->IsPvpStatusOff() || player->TimeToRespawn() < 1;
    loren = mayGo ? QString("Loren") : QString::number(player->TimeToRespawn());
}

void UIDeadPanel::LorenRespawnAction() {
    UIController::LoadingScreen(true);
    if (Player* player = ClientLocalPlayer::Get()) player->CmdRespawnMainTown();
}
