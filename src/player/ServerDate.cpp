/*
 * Turns the network's clock into a date: the server subtracts the time already run from its own
 * date, and the owner's client adds it back in Now.
 */
#include "player/ServerDate.h"
#include "engine/net/NetworkTime.h"
#include "foundation/UtcTicks.h"

namespace {
struct KnownStart {
    int64_t ticks = 0;
};
int64_t SinceStart() { return static_cast<int64_t>(NetworkTime::Time() * UtcTicks::PerSecond); }
}

int64_t ServerDate::Now() {
    World* world = World::CurrentOrNone();
    const int64_t start = world ? world->Of<KnownStart>().ticks : 0;
    // A start of 0 means that none is known, as on a server alone; then the machine's own clock
    // answers.
    return start ? start + SinceStart() : UtcTicks::Now();
}

void ServerDate::OnStartServer() { _start = UtcTicks::Now() - SinceStart(); }

void ServerDate::OnStartClient() {
    if (IsOwner()) GetWorld().Of<KnownStart>().ticks = _start;
}
