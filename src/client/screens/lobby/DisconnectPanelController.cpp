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
    const double silence = NetworkClient::Of(GetWorld()).Silence();
    if (!ended && silence > 3) GameMessageUIController::ShowMessage("The server does not answer ...", 0.5f);
}

void DisconnectPanelController::End() {
    ended = true;
    SetOpen(true);
    lost = EndOf(NetworkClient::Of(GetWorld()).End()) == LinkEnd::Lost;
    const bool asked = Clock::now() - std::exchange(_asked, {}) < std::chrono::seconds(GameConstants::LogoutTimer + 2);
    if (lost) {
        title = "The connection is lost";
        text =
            "The server does not answer any more. Outside a safe zone your character stays in the world for up to 40 "
            "seconds.";
    } else if (asked) {  // to play another character
        CloseAction();
        return All().Get<LobbyController>().ReturnToCharacters();
    } else {
        title = "You were disconnected";
        text =
            "The server may be restarting. Your character is saved: choose the server again as soon as it is online.";
    }
    emit changed();
}

void DisconnectPanelController::ReturnAction() {
    CloseAction();
    All().Get<LobbyController>().Return();
}

void DisconnectPanelController::CloseAction() {
    ended = false;
    emit changed();
    SetOpen(false);
    All().Get<LobbyController>().Start();
}
