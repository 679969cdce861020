#pragma once
#include "client/screens/Screen.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/link/Link.h"
#include "view/GameMessageUIController.h"

// All that is seen before a character is in the world: it follows the link and moves between the lobby's panels.
class LobbyController : public Screen {
    // Where players meet to talk: content/links.json; empty: nowhere.
    Q_OBJECT
    Q_PROPERTY(QString version MEMBER version NOTIFY changed)
    Q_PROPERTY(QString footer MEMBER footer NOTIFY changed)
    Q_PROPERTY(QString invite MEMBER invite CONSTANT)
    Q_PROPERTY(QString server MEMBER server NOTIFY changed)  // the chosen one's name
    Q_PROPERTY(bool connecting MEMBER connecting NOTIFY changed)
    Q_PROPERTY(bool waiting MEMBER waiting NOTIFY changed)  // for an answer
    Q_PROPERTY(bool told MEMBER told NOTIFY changed)        // a notice stands in the logo's place
    Q_PROPERTY(bool music READ HasMusic NOTIFY changed)
public:
    explicit LobbyController(Screens& all);
    void Start();  // the first panel: once all screens are there, and after each stay in the world

    void StartConnection(const std::string& host, uint16_t port, const std::string& serverName);
    void Return();             // to the character that lost its link, without a question
    void LobbyLogoutAction();  // back to the log-in of the same server
    void ShowResponseMessage(const std::string& text, float seconds = 5) {
        GameMessageUIController::ShowMessage(text, seconds);
    }
    void Refuse(const std::string& text, float seconds = 5) { GameMessageUIController::ShowRedMessage(text, seconds); }
    bool Back();                    // one panel; false: this is the first
    void ShowPanel(Screen* panel);  // none: hides them all; and what was said before
    // One request at a time: a second tap would ask for what is on its way. After 15 s without an answer it says so.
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
    std::string WhyNot() const;  // no link came about, as far as one can know
    void AskForNewKey();
    std::string _name;
    LinkAddress _address;
    bool _isConnecting = false, _tryReconnect = false, _inWorld = false, _returns = false;
    float _waited = 0;
    Screen* _panel = nullptr;
};
