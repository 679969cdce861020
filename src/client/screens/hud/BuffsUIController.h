#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The player's buffs, below the health and mana.
class BuffsUIController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* buffs READ Buffs CONSTANT)
public:
    using BaseUIController::BaseUIController;
    void Update(float) override { Changed(); }
    Rows* Buffs() { return &buffs; }
    Rows buffs;  // their `value`: the seconds left, in the last half minute

private:
    void Draw(const Player& player) override;
};
