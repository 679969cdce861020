#pragma once
#include "engine/objects/Event.h"
#include "view/PlayerPrefs.h"

// Hints tell a newcomer what the screen cannot show, in the moment in which it helps. Each is told once to each account
// on this device. They are shown one after another, and notices do not replace them.
struct Hints {
    Event<std::string> OnHint;
    std::string account;  // who plays: the name at log-in
    std::string Stored(const std::string& key) const { return account.empty() ? key : key + " " + account; }
};

inline bool IsHinted(const std::string& key) {
    return PlayerPrefs::Get(World::Current().Of<Hints>().Stored(key), 0) != 0;
}

inline void Know(const std::string& key) { PlayerPrefs::Set(World::Current().Of<Hints>().Stored(key), 1); }

// True the first three times: what a sign shows as well is said in words until the player knows the sign.
inline bool StillSays(const std::string& key) {
    const std::string stored = World::Current().Of<Hints>().Stored(key);
    const int said = PlayerPrefs::Get(stored, 0);
    if (said < 3) PlayerPrefs::Set(stored, said + 1);
    return said < 3;
}

// True: it is told now, for the first time.
inline bool HintOnce(const std::string& key, const std::string& text) {
    if (IsHinted(key)) return false;
    Know(key);
    World::Current().Of<Hints>().OnHint(text);
    return true;
}
