#pragma once
#include "client/screens/Screen.h"
#include <chrono>

// The end of a stay in the world: why the link is gone, and the way back to the lobby.
class DisconnectPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(bool ended MEMBER ended NOTIFY changed)
    Q_PROPERTY(bool lost MEMBER lost NOTIFY changed)
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
public:
    explicit DisconnectPanelController(Screens& all);
    void Leave();  // asks the server to let the own character go; it may take half a minute
    void CloseAction() override;
    Q_INVOKABLE void ReturnAction();  // to where the link was lost
    void SetupPlayer(Player&) override { SetOpen(true); }
    void Update(float seconds) override;  // tells early that the server is silent
    bool ended = false, lost = false;
    QString title, text;

private:
    using Clock = std::chrono::steady_clock;
    void End();
    Clock::time_point _asked{};
};
