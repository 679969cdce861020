#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The five skills of the player's own character, for the thumb that fights and for the keys 1 to 5.
class SkillBar : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* skills READ Skills CONSTANT)
public:
    using BaseUIController::BaseUIController;
    void Update(float) override { Changed(); }          // they recover
    void Press(int code) override;
    Q_INVOKABLE void UseAction(int slot);
    Rows* Skills() { return &skills; }
    Rows skills;                                        // the id is the slot, the share what is left of the cooldown, the note its seconds

private:
    void Draw(const Player& player) override;
};
