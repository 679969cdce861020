/*
 * Passes the joystick's direction on the screen to the world's WalkInput and back, and reports the
 * chosen kind of joystick. The direction isn't stored here: WalkInput holds it, and both accessors
 * turn the y axis.
 */
#include "client/screens/WalkStick.h"

#include "client/screens/Screens.h"
#include "view/GamePlayerPrefs.h"
#include "view/Hints.h"
#include "view/Options.h"
#include "view/StartupManager.h"

// Kind() reads the option directly, so the screen has to be told when the option changes.
WalkStick::WalkStick(Screens& all) : BaseUIController(all) {
    Options::Joystick.Listen(this, [this] { Changed(); });
}

QVector2D WalkStick::Direction() const {
    const Vector2 stick = GetWorld().Of<WalkInput>().joystick;
    // The world's y points up: a stick at (0, 1) there is (0, -1) on the screen.
    return {stick.x, -stick.y};
}

void WalkStick::SetDirection(QVector2D direction) {
    GetWorld().Of<WalkInput>().joystick = {direction.x(), -direction.y()};
}

int WalkStick::Kind() const { return static_cast<int>(Options::Joystick.Get()); }

// With the joystick hidden nothing on the screen shows how to walk, so a hint says it.
void WalkStick::SetupPlayer(Player& player) {
    BaseUIController::SetupPlayer(player);
    if (StartupManager::IsMobile()) return;
    using enum ShortcutActionType;
    const auto key = [](ShortcutActionType action) {
        return GamePlayerPrefs::Shortcuts::MapShortcut(GamePlayerPrefs::Shortcuts::GetShortcut(action));
    };
    HintOnce("KnowsKeys",
        fmt::format("Walk with {}, {}, {} and {}", key(MoveUp), key(MoveLeft), key(MoveDown), key(MoveRight)));
}

void WalkStick::PlayerGone() {
    // Clears the input, so that a direction still held doesn't stay behind after the player has
    // gone.
    GetWorld().Of<WalkInput>() = {};
    BaseUIController::PlayerGone();
}

void WalkStick::Tap(double x, double y) { emit All().worldTapped({x, y}); }
