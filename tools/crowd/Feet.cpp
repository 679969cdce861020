#include "crowd/Feet.h"
#include "player/Player.h"
#include "view/WalkInput.h"

void Feet::Step(Player& player, float seconds) {
    const Vector2 here = player.Position();
    const float moved = Distance(here, _before);
    _before = here;
    // A warp has brought it elsewhere, or something holds it up.
    if (moved > 3 || _stuck > 1.5f) Stand(), _stuck = 0;
    Vector2 wish;
    if (_near) wish = Distance(here, _point) > 0.3f ? _point - here : Vector2{};
    else if (_place) wish = _ways.Direction(*_place, here);
    if (wish == Vector2{}) Stand();
    _stuck = Rests() || moved > 0.02f ? 0 : _stuck + seconds;
    player.GetWorld().Of<WalkInput>().joystick = wish;
}
