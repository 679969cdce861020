#pragma once
#include "client/screens/Screen.h"

// What dying cost, and the way back. It is there exactly while the own character is dead.
class UIDeadPanel : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(bool dead MEMBER dead NOTIFY changed)
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(QString loren MEMBER loren NOTIFY changed)
    Q_PROPERTY(bool mayGo MEMBER mayGo NOTIFY changed)
    Q_PROPERTY(QString castle MEMBER castle NOTIFY changed)
    Q_PROPERTY(bool mayDefend MEMBER mayDefend NOTIFY changed)
public:
    explicit UIDeadPanel(Screens& all) : BaseUIController(all) {}
    void Update(float) override { Changed(); }
    Q_INVOKABLE void LorenRespawnAction();
    Q_INVOKABLE void CastleRespawnAction();
    bool dead = false, mayGo = false, mayDefend = false;
    QString text, loren, castle;  // the buttons': the place, or the seconds until it opens; no castle to defend: none

private:
    void Draw() override;
};
