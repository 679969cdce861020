#include "client/screens/lobby/DisconnectPanelController.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/LobbyController.h"
#include "engine/net/link/Link.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "view/StartupManager.h"
#include "view/UIController.h"
#include <QGuiApplication>

// How long a character can stand in the world after the connection is lost: the server notices the loss after 10
// seconds, and waits for 30 more.
static constexpr std::chrono::seconds Stays{40};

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

void DisconnectPanelController::Update(float seconds) {
    const double silence = NetworkClient::Of(GetWorld()).Silence();
    if (!ended && silence > 3) GameMessageUIController::ShowMessage("The server does not answer ...", 0.5f);
    // A phone in a pocket should sleep, and a character that nobody sees should not stand among monsters.
    constexpr double Rest = 5 * 60;  // seconds
    const double away = Away();
    if (!ended && away > Rest && ClientLocalPlayer::Get()) {
        _isResting = true;
        return NetworkClient::Of(GetWorld()).Stop();
    }
    // The lobby is closed, so it counts the seconds without an answer only here.
    if (auto& lobby = All().Get<LobbyController>(); lobby.Returns()) return lobby.Update(seconds);
    if (!tries) return;
    if (Clock::now() - _lostAt > Stays) return Missed(_why);
    if (away <= 0 && (_pause -= seconds) < 0) All().Get<LobbyController>().Return();
}

double DisconnectPanelController::Away() {
    const Clock::time_point now = Clock::now();
    // Some systems never call an application active.
    if (qGuiApp->applicationState() == Qt::ApplicationActive) _lookedAt = now;
    if (!StartupManager::IsMobile() || _lookedAt == Clock::time_point()) return 0;
    return std::chrono::duration<double>(now - _lookedAt).count();
}

void DisconnectPanelController::End() {
    ended = true;
    SetOpen(true);
    const bool rests = std::exchange(_isResting, false);
    lost = rests || EndOf(NetworkClient::Of(GetWorld()).End()) == LinkEnd::Lost;
    const bool asked = Clock::now() - std::exchange(_asked, {}) < std::chrono::seconds(GameConstants::LogoutTimer + 2);
    if (rests) {
        title = "Welcome back";
        text = "You were away for a while. Your character has left the world and is saved.";
    } else if (lost) {
        _lostAt = Clock::now();
        _pause = 1;
        _why = "The server does not answer.";
        tries = true;
        title = "The connection is lost";
        text =
            "You are brought back as soon as the server answers. Outside a safe zone your character stays in the world "
            "for up to 40 seconds.";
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
    text = "One moment ...";
    emit changed();
    All().Get<LobbyController>().Return();
}

void DisconnectPanelController::Missed(const QString& why) {
    tries = Clock::now() - _lostAt < Stays;
    _pause = 2;
    _why = why;
    if (!_why.endsWith('.')) _why += '.';
    text = _why + (tries ? " Trying again ..." : " Return to the game as soon as you are online.");
    emit changed();
}

void DisconnectPanelController::SetupPlayer(Player&) {
    ended = lost = tries = false;
    emit changed();
    SetOpen(true);
}

void DisconnectPanelController::CloseAction() {
    if (All().Get<LobbyController>().Returns()) NetworkClient::Of(GetWorld()).Stop();
    ended = lost = tries = false;
    emit changed();
    SetOpen(false);
    All().Get<LobbyController>().Start();
}
