#pragma once
#include "engine/objects/Event.h"
#include "view/PlayerPrefs.h"

// What the screen cannot show a newcomer is told once on each device, in the moment it is needed. Hints wait for one
// another, and no notice takes their place.
struct Hints {
    Event<std::string> OnHint;
};

inline void HintOnce(const std::string& key, const std::string& text) {
    if (PlayerPrefs::Get(key, 0)) return;
    PlayerPrefs::Set(key, 1);
    World::Current().Of<Hints>().OnHint(text);
}
