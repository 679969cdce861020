#pragma once
#include "engine/objects/World.h"

// Whether this client has a phone's layout or one for mouse and keys.
struct StartupManager {
    static bool IsMobile() { return World::Current().Of<StartupManager>().isMobile; }
    bool isMobile = true;
};
