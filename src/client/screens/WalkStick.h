#pragma once
#include "client/screens/Screen.h"
#include "view/WalkInput.h"
#include <QVector2D>

// The joystick. Keys are read by the window.
class WalkStick : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(QVector2D direction READ Direction WRITE SetDirection NOTIFY changed)
public:
    using BaseUIController::BaseUIController;
    QVector2D Direction() const;
    void SetDirection(QVector2D direction);             // as on the screen: y points down
    void PlayerGone() override;
};
