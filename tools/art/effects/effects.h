#pragma once
#include "kit.h"

namespace art {

Sheet effects();  // hits, skills and what clings to somebody
Sheet projectiles();
Sheet skillEffects();  // whoever casts, what only one skill shows, and banners
Sheet marks();         // loot, what lies on the ground as a sign, and the small map's
Sheet gates();
Sheet air();  // smoke, leaves, snow: what drifts over the world

}  // namespace art
