#pragma once
#include "client/screens/Screen.h"
#include <chrono>

// Covers the world after the connection to the server has ended: says why, and leads back to the characters.
class DisconnectPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(bool ended MEMBER ended NOTIFY changed)
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
public:
    explicit DisconnectPanelController(Screens& all);
    void Leave();  // asks the server to take the character out of the world, which may take half a minute
    void CloseAction() override;
    void SetupPlayer(Player&) override { SetOpen(true); }
    void Update(float seconds) override;  // notices a silent server before the connection times out
    bool ended = false;
    QString title, text;

private:
    using Clock = std::chrono::steady_clock;
    void End();
    Clock::time_point _asked{};  // when the player asked to leave
};
