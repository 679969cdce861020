#pragma once
#include "client/screens/Screen.h"

// What dying cost, and the way back. It is there exactly while the own character is dead.
class UIDeadPanel : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(bool dead MEMBER dead NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(QString loren MEMBER loren NOTIFY changed)
    Q_PROPERTY(bool mayGo MEMBER mayGo NOTIFY changed)
public:
    explicit UIDeadPanel(Screens& all) : BaseUIController(all) {}
    void Update(float) override { Changed(); }
    Q_INVOKABLE void LorenRespawnAction();
    bool dead = false, mayGo = false;
    QString text, loren;                                // the button's: the place, or the seconds until it opens

private:
    void Draw() override;
};
