#pragma once
#include "client/screens/Screen.h"
#include <QColor>

// Where one is, how the game runs, and what runs out: the texts of the heads-up display.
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
    QString coordinates, fps, rtt, latency, trials, bonus;  // an empty one is hidden
    QColor rttColor, latencyColor;

private:
    void Draw(const Player& player) override;
    void Measure();
    float _frame = 1.0f / 30, _wait = 0;  // the smoothed length of a frame; until the next reading
};
