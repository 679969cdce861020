#pragma once
#include "view/GameMessageUIController.h"
#include "view/PlayerPrefs.h"

// What the screen cannot show a newcomer is told once on each device, in the moment it is needed.
inline void HintOnce(const std::string& key, const std::string& text) {
    if (PlayerPrefs::Get(key, 0)) return;
    PlayerPrefs::Set(key, 1);
    GameMessageUIController::ShowMessage(text, 10);
}
