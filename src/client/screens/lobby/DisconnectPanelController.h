#pragma once
#include "client/screens/Screen.h"
#include <chrono>

// Covers the world after the connection to the server has ended: says why, and leads back to the lobby.
class DisconnectPanelController : public Screen {
    Q_OBJECT
    Q_PROPERTY(bool ended MEMBER ended NOTIFY changed)
    Q_PROPERTY(bool lost MEMBER lost NOTIFY changed)
    Q_PROPERTY(bool tries MEMBER tries NOTIFY changed)
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
public:
    explicit DisconnectPanelController(Screens& all);
    void Leave();  // asks the server to take the character out of the world, which may take half a minute
    void CloseAction() override;
    Q_INVOKABLE void ReturnAction();  // logs in again with the same character
    void Missed(const QString& why);  // ReturnAction did not work
    void SetupPlayer(Player&) override;
    // Notices a silent server before the connection times out. After that it tries to return by itself.
    void Update(float seconds) override;
    // lost: the connection broke, nobody ended it. tries: the game goes back to the character without being asked.
    bool ended = false, lost = false, tries = false;
    QString title, text;

private:
    using Clock = std::chrono::steady_clock;
    void End();
    double Away();  // seconds since a phone's player has looked at something else, or 0
    Clock::time_point _asked{}, _lostAt{}, _lookedAt{};
    bool _isResting = false;  // the game itself has left the world, as nobody has looked at it for a while
    float _pause = 0;         // seconds until the next try
    QString _why;             // what the last try met
};
