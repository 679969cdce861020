/*
 * Tells the player what a death cost and sends the request to come back. Draw compares the
 * character's state with the one it saw last, so the text is written once for each death while the
 * button texts follow the time that is left.
 */
#include "client/screens/hud/UIDeadPanel.h"

#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "view/UIController.h"
#include "world/castle/CastleControllerEvent.h"

void UIDeadPanel::Draw() {
    const Player* player = ClientLocalPlayer::Get();
    const bool now = player && player->IsDead();
    // The exchange runs only while the player is dead and yields false only the first time, so the
    // text keeps the PVP status of that moment.
    if (now && !std::exchange(dead, now)) {
        text =
            "On death your equipment lost 10% durability. When you are killed by a monster you also lose 10% required "
            "experience and 5% coins.";
        if (!player->IsPvpStatusOff())
            text += " Also you lost all items that you had in your inventory because you were in PVP mode.";
    }
    dead = now;
    if (!dead) return;
    // With PVP off the town is open at once, but the castle always waits. With 5 seconds left the
    // buttons then read "Loren" and, if the castle is offered, "5".
    mayGo = player->IsPvpStatusOff() || player->TimeToRespawn() < 1;
    loren = mayGo ? QString("Loren") : QString::number(player->TimeToRespawn());
    const auto* siege = CastleControllerEvent::Instance();
    mayDefend = player->TimeToRespawn() < 1;
    castle = !player->Guild()._isCastleOwner || !siege || !siege->EventStarted() ? QString()
             : mayDefend                                                         ? QString("Castle")
                         : QString::number(player->TimeToRespawn());
}

void UIDeadPanel::LorenRespawnAction() {
    UIController::LoadingScreen(true);
    if (Player* player = ClientLocalPlayer::Get()) player->CmdRespawnMainTown();
}

void UIDeadPanel::CastleRespawnAction() {
    UIController::LoadingScreen(true);
    if (Player* player = ClientLocalPlayer::Get()) player->CmdRespawnInCastle();
}
