#pragma once
#include "client/screens/Screen.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/link/Link.h"
#include "view/GameMessageUIController.h"

// Leads through the lobby, from the choice of a server until the character is in the world: follows the connection and
// shows one panel at a time.
class LobbyController : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString version MEMBER version NOTIFY changed)
    Q_PROPERTY(QString footer MEMBER footer NOTIFY changed)
    Q_PROPERTY(QString invite MEMBER invite CONSTANT)
    Q_PROPERTY(QString server MEMBER server NOTIFY changed)  // name of the chosen server
    Q_PROPERTY(bool connecting MEMBER connecting NOTIFY changed)
    Q_PROPERTY(bool waiting MEMBER waiting NOTIFY changed)  // a request has not been answered yet
    Q_PROPERTY(bool told MEMBER told NOTIFY changed)        // a notice is shown in place of the logo
    Q_PROPERTY(bool music READ HasMusic NOTIFY changed)
public:
    explicit LobbyController(Screens& all);
    void Start();  // shows the first panel, at the start of the game and after each return from the world

    void StartConnection(const std::string& host, uint16_t port, const std::string& serverName);
    // Logs in again, as the last time, after the character has left the world. That ends at the list of characters, or
    // at the log-in with the server's refusal.
    void ReturnToCharacters();
    void LobbyLogoutAction();  // goes back to the log-in panel of the same server
    void ShowResponseMessage(const std::string& text, float seconds = 5) {
        GameMessageUIController::ShowMessage(text, seconds);
    }
    void Refuse(const std::string& text, float seconds = 5) { GameMessageUIController::ShowRedMessage(text, seconds); }
    bool Back();                    // goes back by one panel; false: this is the first one
    void ShowPanel(Screen* panel);  // null hides all panels. Also removes the notice of the last panel
    // Sends a request unless another one waits for its answer, as after a double tap. After 15 s without an answer the
    // player is told.
    template <class Message> void Ask(const Message& message) {
        if (waiting) return;
        NetworkClient::Of(GetWorld()).Send(message);
        AwaitAnswer();
    }
    void Answered();
    Q_INVOKABLE void SoundClickAction();
    Q_INVOKABLE void InviteAction() const;
    bool HasMusic() const;

    void Update(float seconds) override;

    QString version, footer, invite, server;
    bool connecting = false, waiting = false, told = false;

private:
    void OnState(ClientState state);
    void AwaitAnswer();
    void PlayMusic() const;
    std::string WhyNot() const;  // the likely reason why no connection was possible
    void AskForNewKey();
    std::string _name;
    LinkAddress _address;
    bool _isConnecting = false, _tryReconnect = false, _inWorld = false, _logsIn = false;
    float _waited = 0;
    Screen* _panel = nullptr;
};
