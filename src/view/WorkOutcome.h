#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "view/AudioController.h"

// What became of the last work on a thing that may fail: the server says it to the owner, the window in which it
// was asked for shows it.
struct WorkOutcome : Event<bool> {
    static void Tell(bool worked) { World::Current().Of<WorkOutcome>()(worked); }
    static void TellUpgrade(bool worked) {
        AudioController::PlaySound(worked ? "upgraded" : "upgrade-fails");
        Tell(worked);
    }
};
