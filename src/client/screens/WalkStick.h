#pragma once
#include "client/screens/Screen.h"
#include "view/WalkInput.h"
#include <QVector2D>

// The joystick on a phone. On a desktop Window reads the keys for walking.
class WalkStick : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QVector2D direction READ Direction WRITE SetDirection)
    Q_PROPERTY(int kind READ Kind NOTIFY changed)
public:
    explicit WalkStick(Screens& all);
    QVector2D Direction() const;
    void SetDirection(QVector2D direction);  // in screen directions: y points down
    int Kind() const;
    Q_INVOKABLE void Tap(double x, double y);  // a short tap on the joystick's field means the world below it
    void SetupPlayer(Player& player) override;
    void PlayerGone() override;
};
