#pragma once
#include "client/screens/Screen.h"

// While one is in the dark dimension: how deep, how long it still stands, and how many elites the boss waits for.
class DarkDimensionBlock : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QString depth MEMBER depth NOTIFY changed)
    Q_PROPERTY(QString timer MEMBER timer NOTIFY changed)
    Q_PROPERTY(QString kills MEMBER kills NOTIFY changed)
public:
    using BaseUIController::BaseUIController;
    void Update(float) override { Changed(); }
    QString depth, timer, kills;  // all empty: one is elsewhere

private:
    void Draw(const Player& player) override;
};
