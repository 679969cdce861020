#pragma once
#include "engine/objects/Event.h"
#include "view/PlayerPrefs.h"

// Hints tell a newcomer what the screen cannot show, in the moment in which it helps. Each is told once on a device.
// They are shown one after another, and notices do not replace them.
struct Hints {
    Event<std::string> OnHint;
};

inline void HintOnce(const std::string& key, const std::string& text) {
    if (PlayerPrefs::Get(key, 0)) return;
    PlayerPrefs::Set(key, 1);
    World::Current().Of<Hints>().OnHint(text);
}
