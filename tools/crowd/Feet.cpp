#include "crowd/Feet.h"
#include "player/Player.h"
#include "view/WalkInput.h"

void Feet::Step(Player& player, float seconds) {
    const Vector2 here = player.Position();
    const float moved = Distance(here, _before);
    _before = here;
    // A warp has brought it elsewhere, or something holds it up, where it may tremble on the spot.
    if (moved > 3 || _held > 1.5f) {
        Stand();
        _held = 0;
    }
    Vector2 wish;
    if (_near) wish = Distance(here, _point) > 0.3f ? _point - here : Vector2{};
    else if (_place) wish = _ways.Direction(*_place, here - _up);
    if (wish == Vector2{}) Stand();
    _held += seconds;
    if (Rests() || Distance(here, _mark) > 0.5f) {
        _mark = here;
        _held = 0;
    }
    player.GetWorld().Of<WalkInput>().joystick = wish;
}
