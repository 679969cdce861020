/*
 * Keeps the end of the experience bonus as a synced time, and finds the controller of the current
 * world through a Slot that Awake fills.
 */
#include "world/GlobalEventController.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/Templates.h"

namespace {
struct Slot {
    Ref<GlobalEventController> controller;
};
}

void RegisterGlobalEventTemplate() {
    Templates::Register(GlobalEventController::Template, [](Object& object) { object.Add<GlobalEventController>(); });
}

GlobalEventController* GlobalEventController::Instance() {
    World* world = World::CurrentOrNone();
    return world ? world->Of<Slot>().controller.Get() : nullptr;
}

void GlobalEventController::Awake() {
    GetWorld().Of<Slot>().controller = this;
    Network().placeless = true;
}

void GlobalEventController::ServerSetXpBonusLength(double end) {
    if (ServerOnly("ServerSetXpBonusLength")) _xpBonusLength = end;
}

// Counts from the later of now and the old end: at time 1000, adding 60 to an end of 1300 gives
// 1360, to a past end of 400 gives 1060.
void GlobalEventController::ServerAddXpBonusLength(int seconds) {
    if (ServerOnly("ServerAddXpBonusLength"))
        _xpBonusLength = std::max<double>(_xpBonusLength, NetworkTime::Time()) + seconds;
}
