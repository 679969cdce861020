#pragma once
#include "view/Gestures.h"
#include "view/WorldView.h"

// Forgets all that is only to be seen for a moment. It is dropped when it has been drawn to its end, so whoever draws
// nothing would keep it for ever.
inline void DropShows(World& world) {
    auto& view = world.Of<WorldView>();
    view.effects.clear();
    view.texts.clear();
    view.markers.clear();
    world.Of<Gestures>().all.clear();
}
