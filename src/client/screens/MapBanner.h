#pragma once
#include "client/screens/Screen.h"
#include "view/UIController.h"

// The name of the place where one has arrived, and whether one is safe there.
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
    double visible = 1;  // 8 s in full, then it fades for one
    int top = 12;        // below the bar of whom one has selected
    int Foot() const { return IsOpen() && visible > 0 ? top + 100 : top; }

private:
    void Draw() override;
    UIController::MapBanner _banner;
    float _shown = 0;
};
