/*
 * Drives the way from the server list to the world. StartConnection opens the link, OnState reacts
 * to its changes by choosing the next panel, and the message handlers registered in the
 * constructor carry on from log-in to character list to world. A few flags remember why a
 * connection was started or is about to stop, and OnState uses them up when the state changes.
 * Requests sent with Ask set a waiting mark, which an answer, a change of state or the timeout in
 * Update removes.
 */
#include "client/screens/lobby/LobbyController.h"

#include "client/screens/NoticeLine.h"
#include "client/screens/Screens.h"
#include "client/screens/lobby/CharacterSelectPanelController.h"
#include "client/screens/lobby/LoginPanelController.h"
#include "client/screens/lobby/SelectServerController.h"
#include "client/screens/lobby/SignUpPanelController.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/net/TroubledLink.h"
#include "foundation/Version.h"
#include "lobby/messages/CharacterMessages.h"
#include "lobby/messages/LoginMessages.h"
#include "view/AudioController.h"
#include "view/ConfirmUIController.h"
#include "view/PlayerPrefs.h"
#include "view/UIController.h"
#include "view/WorldView.h"
#include "world/maps/MapHelper.h"
#include <QDateTime>
#include <QDesktopServices>
#include <QDir>
#include <QStandardPaths>
#include <QUrl>

namespace {
struct Links {
    std::string invite;
};
// Lists the member for reflection; a link added to the struct has to be named here as well to be
// seen by it.
BOOST_DESCRIBE_STRUCT(Links, (), (invite))
}

LobbyController::LobbyController(Screens& all) : Screen(all) {
    version = QString("Version ") + GameVersion;
    footer = QString("© %1 Vaelmoor").arg(QDateTime::currentDateTimeUtc().date().year());
    invite = QString::fromStdString(Json::Read<Links>(Json::ReadFile(ContentFolder() / "links.json")).invite);
    NetworkClient& network = NetworkClient::Of(GetWorld());
    network.OnState.Listen(this, [this](ClientState state) { OnState(state); });
    network.RegisterHandler<LoginResponseMessage>([this, &network](const LoginResponseMessage& answer) {
        // A success does not call Answered: the log-in goes on with the confirmation, and the
        // waiting lasts until the character list arrives. Further requests through Ask are held
        // back until then.
        if (answer.isSuccess) return network.Send(ConfirmLoginMessage{answer.loginToken.value_or("")});
        Answered();
        Refuse(answer.message.value_or(""));
    });
    network.RegisterHandler<AccountCreateResponseMessage>([this](const AccountCreateResponseMessage& answer) {
        Answered();
        if (!answer.isSuccess) return Refuse(answer.message.value_or(""));
        All().Get<SignUpPanelController>().Created();
        ShowResponseMessage("Your account is ready. Log in!");
    });
    network.RegisterHandler<LoadCharactersResponseMessage>([this](const LoadCharactersResponseMessage& answer) {
        Answered();
        All().Get<CharacterSelectPanelController>().LoadCharacters(answer.characterPackets);
        ShowPanel(&All().Get<CharacterSelectPanelController>());
    });
    network.RegisterHandler<CharacterCreateResponseMessage>([this](const CharacterCreateResponseMessage& answer) {
        Answered();
        if (!answer.isSuccess) Refuse(answer.message.value_or(""));
    });
    network.RegisterHandler<CharacterSelectResponseMessage>([this](const CharacterSelectResponseMessage& answer) {
        Answered();
        if (!answer.isSuccess) return Refuse(answer.message.value_or(""));
        // From here on a stopped connection leads to the disconnect panel instead of the server
        // list.
        _inWorld = GetWorld().Of<WorldView>().names = true;
        AudioController::PauseMusic(true);  // music starts again when the character has arrived
        UIController::LoadingScreen(true);
        ShowPanel(nullptr);
        SetOpen(false);
    });
}

void LobbyController::Start() {
    auto& view = GetWorld().Of<WorldView>();
    view.camera = MapHelper::SpawnPoint;
    view.names = false;  // the town is visible behind the lobby, without people's names
    SetOpen(true);
    AudioController::PauseMusic(false);  // it is still paused if the connection was lost on the way there
    PlayMusic();
    server.clear();
    ShowPanel(&All().Get<SelectServerController>());
    Changed();
}

void LobbyController::PlayMusic() const { AudioController::PlayMusic(HasMusic() ? "title" : ""); }

bool LobbyController::HasMusic() const { return PlayerPrefs::Get("LobbyMusic", 1) == 1; }

void LobbyController::SoundClickAction() {
    // Without a stored value the music counts as on, so the first click stores 0.
    PlayerPrefs::Set("LobbyMusic", HasMusic() ? 0 : 1);
    PlayMusic();
    Changed();
}

void LobbyController::InviteAction() const { QDesktopServices::openUrl(QUrl(invite)); }

// The old panel is closed before the new one opens, even if both are the same. The notice line is
// cleared here too, so a notice meant for the new panel has to come after this call.
void LobbyController::ShowPanel(Screen* panel) {
    if (_panel) _panel->SetOpen(false);
    All().Get<NoticeLine>().Clear();
    _panel = panel;
    if (panel) panel->SetOpen(true);
}

bool LobbyController::Back() {
    if (connecting) {
        // Cleared before the stop, so that OnState does not take the player's own cancelling for a
        // failed attempt and show an error.
        _isConnecting = false;
        NetworkClient::Of(GetWorld()).Stop();
        return true;
    }
    if (_panel == &All().Get<SelectServerController>()) return false;
    if (_panel) _panel->CloseAction();
    return true;
}

void LobbyController::StartConnection(const std::string& host, uint16_t port, const std::string& serverName) {
    // A second call does nothing while an attempt is running. OnState clears the mark once the
    // connection has started or stopped, and Back clears it when the player cancels.
    if (std::exchange(_isConnecting, true)) return;
    _name = serverName;
    server = QString::fromStdString("Server: " + serverName);
    const QString folder = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
    QDir().mkpath(folder);
    // Keys of servers on this device are not remembered: nobody can intercept that connection, and a developer's server
    // gets a new key with each new checkout.
    const std::string known = host == "127.0.0.1" || host == "localhost" ? "" : folder.toStdString() + "/servers";
    // Address and name are kept beyond this attempt: the return from the world, the way back to
    // the log-in and the question about a new key all connect with them again.
    _address = {.host = host, .port = port, .known = known};
    NetworkClient::Of(GetWorld()).Connect(TroubledLink::Around(ConnectLink(_address), GetWorld()));
}

void LobbyController::ReturnToCharacters() {
    Start();
    // Makes OnState repeat the last log-in once the connection has started, instead of opening an
    // ordinary log-in panel. If the connection stops first, the mark is dropped.
    _logsIn = true;
    StartConnection(_address.host, _address.port, _name);
}

void LobbyController::AskForNewKey() {
    ConfirmUIController::Show(
        "Is this still the same server?",
        _name +
            " shows a new security key. It may have been reinstalled, or somebody may be posing as it to get your "
            "password.\nGo on only if you know that it was reinstalled.",
        [this] {
            // This has to come before the new attempt, which could otherwise end with the same
            // mismatch of keys.
            ForgetServer(_address);
            StartConnection(_address.host, _address.port, _name);
        },
        {}, true);
}

// Gives the ending of the sentence "Unable to connect to server [name]", hence the colon at its
// start. When the game connection gets no answer, the last status in the server list decides: a
// server reported there as started is running, so the cause is more likely a full server or a
// blocking network.
std::string LobbyController::WhyNot() const {
    switch (EndOf(NetworkClient::Of(GetWorld()).End())) {
    case LinkEnd::UnknownName: return ": its address is not found. Is this device online?";
    case LinkEnd::NoAnswer:
        return All().Get<SelectServerController>().IsReady(_name)
                   ? ": it is full, or this network lets no game through. Try again in a moment."
                   : ": it does not answer.";
    case LinkEnd::OtherKey:
    case LinkEnd::Left:
    case LinkEnd::Lost: break;
    }
    return "";
}

void LobbyController::LobbyLogoutAction() {
    if (waiting) return;  // the answer may be that the character enters the world
    // Tells OnState to connect to the same server again when this connection stops, which leads to
    // its log-in panel.
    _tryReconnect = true;
    NetworkClient::Of(GetWorld()).Send(LogoutMessage{});
}

void LobbyController::OnState(ClientState state) {
    // A request made in the previous state is no longer waited for; otherwise its timeout could
    // show an error in the new one.
    Answered();
    connecting = state == ClientState::Starting;
    if (state == ClientState::Starting) ShowPanel(nullptr);
    if (state == ClientState::Started) {
        _isConnecting = false;
        if (std::exchange(_logsIn, false)) All().Get<LoginPanelController>().Again();
        else All().Get<LoginPanelController>().Open();
    }
    if (state == ClientState::Stopped) {
        GetWorld().Of<ConfirmUIController>().Forget();  // an open question has nobody left to answer to
        // The marks are read and cleared together, before the branches below can return. One left
        // standing would change how the next connection ends. StartConnection also relies on this,
        // as it refuses to run while _isConnecting is set.
        const bool failed = std::exchange(_isConnecting, false);
        const bool reconnects = std::exchange(_tryReconnect, false);
        _logsIn = false;
        if (std::exchange(_inWorld, false)) return UIController::ShowDisconnectPanel();
        if (reconnects) return StartConnection(_address.host, _address.port, _name);
        server.clear();
        // The panel comes before the messages below, because showing it clears the notice line.
        ShowPanel(&All().Get<SelectServerController>());
        if (failed && EndOf(NetworkClient::Of(GetWorld()).End()) == LinkEnd::OtherKey) AskForNewKey();
        else if (failed) Refuse("Unable to connect to server [" + _name + "]" + WhyNot(), 8);
        else if (!NetworkClient::Of(GetWorld()).End().empty())
            Refuse("The connection to " + _name + " is lost. Choose it again as soon as it is online.", 8);
    }
    Changed();
}

void LobbyController::AwaitAnswer() {
    waiting = true;
    _waited = 0;
    Changed();
}
void LobbyController::Answered() {
    waiting = false;
    Changed();
}

void LobbyController::Update(float seconds) {
    // The notice opens and closes without telling this class, so its state is compared on each
    // update, and a change is announced only when it flips.
    if (const bool now = All().Get<NoticeLine>().IsOpen(); std::exchange(told, now) != now) Changed();
    // Time is added only while a request waits. Answered ends the waiting, so the message comes
    // once for each request. An answer that arrives after the 15 seconds is still handled.
    if (waiting && (_waited += seconds) >= 15) {
        Answered();
        Refuse("Something went wrong");
    }
}
