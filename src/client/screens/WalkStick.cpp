#include "client/screens/WalkStick.h"

QVector2D WalkStick::Direction() const {
    const Vector2 stick = GetWorld().Of<WalkInput>().joystick;
    return {stick.x, -stick.y};
}

void WalkStick::SetDirection(QVector2D direction) { GetWorld().Of<WalkInput>().joystick = {direction.x(), -direction.y()}; }

void WalkStick::PlayerGone() {
    GetWorld().Of<WalkInput>() = {};
    BaseUIController::PlayerGone();
}
