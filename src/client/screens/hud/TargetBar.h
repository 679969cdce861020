#pragma once
#include "client/screens/Screen.h"

// Whom one has selected: name, level and what is left of it.
class TargetBar : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(int level MEMBER level NOTIFY changed)
    Q_PROPERTY(double health MEMBER health NOTIFY changed)
    Q_PROPERTY(bool attacked MEMBER attacked NOTIFY changed)
    Q_PROPERTY(bool isPlayer MEMBER isPlayer NOTIFY changed)
    Q_PROPERTY(bool mayMurder MEMBER mayMurder NOTIFY changed)
    Q_PROPERTY(QString murderKey MEMBER murderKey NOTIFY changed)
public:
    explicit TargetBar(Screens& all) : BaseUIController(all) {}
    void Update(float) override { Changed(); }
    Q_INVOKABLE void MurderAction();
    Q_INVOKABLE void ShowInformation();
    // Below it the display is free, in the layout's units.
    int Foot() const { return name.isEmpty() ? 12 : isPlayer || mayMurder ? 184 : 112; }
    QString name;  // empty: nobody
    int level = 0;
    double health = 0;      // a fraction
    bool attacked = false;  // the character strikes it by itself
    bool isPlayer = false;  // there is a window that tells more
    bool mayMurder = false;
    QString murderKey;

private:
    void Draw() override;
};
