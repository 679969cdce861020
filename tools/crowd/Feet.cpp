#include "crowd/Feet.h"
#include "player/Player.h"
#include "view/WalkInput.h"

void Feet::Step(Player& player, float seconds) {
    const Vector2 here = player.Position();
    const float moved = Distance(here, before_);
    before_ = here;
    // A warp has brought it elsewhere, or something holds it up.
    if (moved > 3 || stuck_ > 1.5f) Stand(), stuck_ = 0;
    Vector2 wish;
    if (near_) wish = Distance(here, point_) > 0.3f ? point_ - here : Vector2{};
    else if (place_) wish = ways_.Direction(*place_, here);
    if (wish == Vector2{}) Stand();
    stuck_ = Rests() || moved > 0.02f ? 0 : stuck_ + seconds;
    player.GetWorld().Of<WalkInput>().joystick = wish;
}
