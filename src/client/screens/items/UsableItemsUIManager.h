#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// Three places for what one drinks and eats in a fight. What lies there is remembered on this device; a used one lets
// all three rest for a moment.
class UsableItemsUIManager : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* buttons READ Buttons CONSTANT)
    Q_PROPERTY(double wait MEMBER wait NOTIFY changed)
    Q_PROPERTY(QString waitText MEMBER waitText NOTIFY changed)
public:
    static constexpr int Places = 3;
    using BaseUIController::BaseUIController;
    void Prepare() override;
    void SetupPlayer(Player& player) override;
    void Update(float) override;
    Q_INVOKABLE void UseAction(int slot);         // a tap: uses it, or asks what an empty place shall hold
    Q_INVOKABLE void HoldAction(int slot);        // asks again
    Q_INVOKABLE void RightClickAction(int slot);  // empties it
    void Press(int code) override;
    Rows* Buttons() { return &buttons; }
    Rows buttons;     // the value is the key
    double wait = 0;  // until the next use, from 1 to 0
    QString waitText;

private:
    void Draw(const Player& player) override;
    void Bind(int slot, int itemHash);
    int _hashes[Places] = {};  // 0: empty; also when one has run out of it, until the next start
};
