#pragma once
#include "engine/objects/Event.h"

// The time and the kills of the dark dimension in which the player is. The heads-up display shows them.
struct DarkDimensionInfo {
    static constexpr int Duration = 1200, KillsToOpen = 35;  // seconds; elites to kill before the boss appears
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
