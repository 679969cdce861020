#pragma once
#include "client/screens/Screen.h"

// What one fights with: attack, pick up, and murder. With a mouse and keys the attack is a key.
class ForegroundUIButtonsController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(bool touch MEMBER touch NOTIFY changed)
    Q_PROPERTY(double wait MEMBER wait NOTIFY changed)
    Q_PROPERTY(QString waitText MEMBER waitText NOTIFY changed)
    Q_PROPERTY(bool lootNear MEMBER lootNear NOTIFY changed)
    Q_PROPERTY(bool mayMurder MEMBER mayMurder NOTIFY changed)
public:
    explicit ForegroundUIButtonsController(Screens& all) : BaseUIController(all) {}
    void Update(float) override { Changed(); }
    Q_INVOKABLE void AttackAction();
    Q_INVOKABLE void PickUpAction();
    Q_INVOKABLE void MurderAction();
    void Press(int code) override;
    bool touch = true, lootNear = false, mayMurder = false;
    double wait = 0;                                    // until the next blow, from 1 to 0
    QString waitText;

private:
    void Draw() override;
};
