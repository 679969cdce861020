/*
 * Handles the end of a stay in the world, whether the player asked for it or the connection broke.
 * Leave notes the time and asks the server; when the disconnect event arrives, End compares that
 * time and the reason of the link to decide between going straight back to the characters and
 * showing an explanation first.
 */
#include "client/screens/lobby/DisconnectPanelController.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/LobbyController.h"
#include "engine/net/link/Link.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"

DisconnectPanelController::DisconnectPanelController(Screens& all) : Screen(all) {
    GetWorld().Of<UIController>().OnDisconnect.Listen(this, [this] { End(); });
}

void DisconnectPanelController::Leave() {
    Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    _asked = Clock::now();
    player->ClientRemoveSelectedTarget();  // without a target no further attack is made, which would cancel the leaving
    player->CmdDisconnect();
}

void DisconnectPanelController::Update(float) {
    // Shown again with each update while the silence lasts, so the half second lets it vanish soon
    // after the server is heard again.
    if (!ended && NetworkClient::Of(GetWorld()).Silence() > 3)
        GameMessageUIController::ShowMessage("The server does not answer ...", 0.5f);
}

void DisconnectPanelController::End() {
    const bool lost = EndOf(NetworkClient::Of(GetWorld()).End()) == LinkEnd::Lost;
    // Taking the time out also clears it, so an old request can't make a later disconnect look
    // wanted. The 2 extra seconds leave room for the answer after the server's own wait.
    const bool asked = Clock::now() - std::exchange(_asked, {}) < std::chrono::seconds(GameConstants::LogoutTimer + 2);
    if (asked && !lost) return CloseAction();  // to play another character
    ended = true;
    title = lost ? "The connection is lost" : "You were disconnected";
    // The server notices a lost connection after 10 seconds, and waits for 30 more.
    text = lost ? "Outside a safe zone your character stays in the world for up to 40 seconds. After that you can log "
                  "in again."
                : "The server may be restarting. Your character is saved.";
    SetOpen(true);
    emit changed();
}

void DisconnectPanelController::CloseAction() {
    ended = false;
    emit changed();
    SetOpen(false);
    All().Get<LobbyController>().ReturnToCharacters();
}
