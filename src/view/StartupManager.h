#pragma once
#include "engine/objects/World.h"

// How this client was started. Every start with graphics is a phone's, unless it was told that it has a mouse and keys.
struct StartupManager {
    static bool IsMobile() { return World::Current().Of<StartupManager>().isMobile; }
    bool isMobile = true;
};
