#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "view/AudioController.h"

// Whether the last work on an item, such as an upgrade, has worked. The server tells the item's owner, and the window
// in which the work was ordered shows it.
struct WorkOutcome : Event<bool> {
    static void Tell(bool worked) { World::Current().Of<WorkOutcome>()(worked); }
    static void TellUpgrade(bool worked) {
        AudioController::PlaySound(worked ? "upgraded" : "upgrade-fails");
        Tell(worked);
    }
};
