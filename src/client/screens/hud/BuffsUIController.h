#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// What helps the own character, below its bars.
class BuffsUIController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* buffs READ Buffs CONSTANT)
public:
    using BaseUIController::BaseUIController;
    void Update(float) override { Changed(); }
    Rows* Buffs() { return &buffs; }
    Rows buffs;  // the value: the seconds, once they are few

private:
    void Draw(const Player& player) override;
};
