#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "model/MapType.h"
#include "model/SkillType.h"
#include <string>

// What the game lets one hear. A clip is a file in content/sounds, without its ending; one that is not there is silent.
struct AudioController {
    static void PlayMapMusic(MapType map);              // a map without music of its own has the common one
    static void PlayMusic(const std::string& clip);     // in place of what plays; the same one starts anew
    static void PlaySkillSound(SkillType skill);
    static void PlaySound(const std::string& clip);
    static void PlayNormalHitSound();
    static void PlayDieSound();
    static void PauseMusic(bool pause);

    // The options. They are kept, and told by OnVolume.
    static void ChangeMusicVolume(float value);
    static void ChangeSoundVolume(float value);
    static void MuteMusic(bool isMute);
    static void MuteGfx(bool isMute);

    Event<std::string> OnSound, OnMusic;
    Event<bool> OnPause;
    Event<> OnVolume;
    std::string music;
};
