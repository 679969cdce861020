#pragma once
#include "engine/objects/Event.h"

// What runs out and what is left to do in the dark dimension where the player is. The display
// shows it, a test reads it.
struct DarkDimensionInfo {
    static constexpr int Duration = 1200, KillsToOpen = 35;  // seconds; elites that fall before the boss shows itself
    struct Run {
        double started = 0;  // in network time
        int kills = 0, level = 0;
    };
    void Set(Run run) {
        now = run;
        OnChange();
    }
    Event<> OnChange;
    Run now;
};
