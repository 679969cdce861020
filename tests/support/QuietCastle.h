#pragma once
#include "foundation/UtcTicks.h"
#include "world/castle/CastleController.h"

// Opens the castle at noon of a Monday, whatever the machine's clock says: a test that runs while real servers call for
// a siege, on Thursdays and Sundays from 21:00 on, would get one too.
inline int64_t MondayNoon() { return (int64_t{7 * 105'000} * 86400 + 12 * 3600) * UtcTicks::PerSecond; }
inline void OpenQuietCastle(World& world) {
    CastleController::Open(world);
    CastleController::Instance()->UtcNow = MondayNoon;
}
