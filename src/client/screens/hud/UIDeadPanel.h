#pragma once
#include "client/screens/Screen.h"

// What the player lost by dying, and the buttons to come back. It shows as long as the player's character is dead.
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
    QString text, loren, castle;  // loren, castle: text of the buttons, the place or the seconds to wait; castle is
                                  // empty unless one can defend it

private:
    void Draw() override;
};
