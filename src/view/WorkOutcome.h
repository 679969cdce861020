#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"

// What became of the last work on a thing that may fail: the server says it to the owner, the window in which it was asked for shows it.
struct WorkOutcome : Event<bool> {
    static void Tell(bool worked) { World::Current().Of<WorkOutcome>()(worked); }
};
