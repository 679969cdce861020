#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "model/EffectTypes.h"
#include "model/MapType.h"
#include "model/SkillType.h"
#include <string>

// What the game lets one hear. A clip is a file in content/sounds, without its ending; one that is not there is silent.
// Which clip belongs to what stands in content/sounds/sounds.json.
struct AudioController {
    struct Clip {
        std::string name;
        float loud = 1, balance = 0;  // -1: left alone, 1: right alone
    };

    static void PlayMapMusic(MapType map);           // a map without music of its own has the common one
    static void PlayMusic(const std::string& clip);  // in place of what plays; the same piece goes on
    static void PauseMusic(bool pause);

    // Near the ear: the screen's, and what happens to oneself.
    static void PlaySound(const std::string& clip);
    static void PlaySoundAt(const std::string& clip, Vector2 place, bool own = false);  // others are softer
    static void PlaySkillSound(SkillType skill);
    static void PlaySkillSound(SkillType skill, Vector2 place, bool own);
    static const std::string& SoundOf(SkillType skill);                           // its clip
    static void PlayValueSound(FloatingValueType type, Vector2 place, bool own);  // what came of a blow
    static void PlayMonsterSound(const std::string& kind, bool dies, Vector2 place);
    static void PlayNormalHitSound();
    static void PlayDieSound();

    // The options. They are kept, and told by OnVolume.
    static void ChangeMusicVolume(float value);
    static void ChangeSoundVolume(float value);
    static void MuteMusic(bool isMute);
    static void MuteGfx(bool isMute);

    Event<Clip> OnSound;
    Event<std::string> OnMusic;
    Event<bool> OnPause;
    Event<> OnVolume;
    std::string music;
};
