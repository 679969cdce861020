#pragma once
#include "client/screens/Screen.h"
#include <QColor>

// The small texts of the heads-up display: coordinates, frames a second, network times, trials, and a bonus's time.
class HudReadouts : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QString coordinates MEMBER coordinates NOTIFY changed)
    Q_PROPERTY(QString fps MEMBER fps NOTIFY changed)
    Q_PROPERTY(QString rtt MEMBER rtt NOTIFY changed)
    Q_PROPERTY(QColor rttColor MEMBER rttColor NOTIFY changed)
    Q_PROPERTY(QString latency MEMBER latency NOTIFY changed)
    Q_PROPERTY(QColor latencyColor MEMBER latencyColor NOTIFY changed)
    Q_PROPERTY(QString trials MEMBER trials NOTIFY changed)
    Q_PROPERTY(QString bonus MEMBER bonus NOTIFY changed)
public:
    explicit HudReadouts(Screens& all) : BaseUIController(all) {}
    void Update(float seconds) override;
    QString coordinates, fps, rtt, latency, trials, bonus;  // empty: hidden
    QColor rttColor, latencyColor;

private:
    void Draw(const Player& player) override;
    void Measure();
    float _frame = 1.0f / 30, _wait = 0;  // seconds: a frame's average length; until the next reading
};
