#pragma once
#include "client/screens/Screen.h"
#include "view/UIController.h"

// Shows the name of the map on which the character has arrived, and whether it is safe there.
class MapBanner : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString map MEMBER map NOTIFY changed)
    Q_PROPERTY(QString zone MEMBER zone NOTIFY changed)
    Q_PROPERTY(double visible MEMBER visible NOTIFY changed)
    Q_PROPERTY(int top MEMBER top NOTIFY changed)
public:
    explicit MapBanner(Screens& all);
    void Update(float seconds) override;
    void PlayerGone() override { SetOpen(false); }
    QString map, zone;
    double visible = 1;  // opacity: 1 for 8 s, then it fades within 1 s
    int top = 12;        // distance from the screen's top; larger while the target's bar is shown there
    int Foot() const { return IsOpen() && visible > 0 ? top + 100 : top; }

private:
    void Draw() override;
    UIController::MapBanner _banner;
    float _shown = 0;
};
