#pragma once
#include "client/screens/Screen.h"

// The selected monster or player: name, level and health.
class TargetBar : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(int level MEMBER level NOTIFY changed)
    Q_PROPERTY(double health MEMBER health NOTIFY changed)
    Q_PROPERTY(QString note MEMBER note NOTIFY changed)
    Q_PROPERTY(QString rank MEMBER rank NOTIFY changed)
    Q_PROPERTY(bool tooStrong MEMBER tooStrong NOTIFY changed)
    Q_PROPERTY(bool attacked MEMBER attacked NOTIFY changed)
    Q_PROPERTY(bool isPlayer MEMBER isPlayer NOTIFY changed)
    Q_PROPERTY(bool mayMurder MEMBER mayMurder NOTIFY changed)
    Q_PROPERTY(QString murderKey MEMBER murderKey NOTIFY changed)
public:
    explicit TargetBar(Screens& all) : BaseUIController(all) {}
    void Update(float) override { Changed(); }
    Q_INVOKABLE void MurderAction();
    Q_INVOKABLE void ShowInformation();
    // Where the free room below this bar begins, in the layout's units.
    int Foot() const { return name.isEmpty() ? 12 : isPlayer || mayMurder ? 184 : 112; }
    QString name;  // empty: nobody is selected
    int level = 0;
    double health = 0;  // a fraction
    QString note;       // what one should know before the fight, or why no health is lost; else empty
    QString rank;       // a boss's crown
    bool tooStrong = false;
    bool attacked = false;  // the player's character goes on attacking it
    bool isPlayer = false;  // UITargetInformationPanel can tell more
    bool mayMurder = false;
    QString murderKey;

private:
    void Draw() override;
};
