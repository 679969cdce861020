#pragma once
#include "client/screens/Screen.h"

// In the dark dimension: its level, the time left, and how many elites were killed of those that open the way to the
// boss.
class DarkDimensionBlock : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QString depth MEMBER depth NOTIFY changed)
    Q_PROPERTY(QString timer MEMBER timer NOTIFY changed)
    Q_PROPERTY(QString kills MEMBER kills NOTIFY changed)
public:
    using BaseUIController::BaseUIController;
    void Update(float) override { Changed(); }
    QString depth, timer, kills;  // empty outside the dark dimension

private:
    void Draw(const Player& player) override;
};
