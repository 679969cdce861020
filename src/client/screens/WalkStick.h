#pragma once
#include "client/screens/Screen.h"
#include "view/WalkInput.h"
#include <QVector2D>

// The joystick, on a phone. Keys are read by the window.
class WalkStick : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QVector2D direction READ Direction WRITE SetDirection)
    Q_PROPERTY(int kind READ Kind NOTIFY changed)
public:
    explicit WalkStick(Screens& all);
    QVector2D Direction() const;
    void SetDirection(QVector2D direction);  // as on the screen: y points down
    int Kind() const;
    Q_INVOKABLE void Tap(double x, double y);  // the thumb meant the world behind it
    void SetupPlayer(Player& player) override;
    void PlayerGone() override;
};
