#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "model/EffectTypes.h"
#include "model/MapType.h"
#include "model/SkillType.h"
#include <string>

// Plays music and sounds. A clip is the name of a file in content/sounds, without its ending; a clip without a file is
// silent. content/sounds/sounds.json says which clip belongs to which map, skill and monster.
struct AudioController {
    struct Clip {
        std::string name;
        float loud = 1, balance = 0;  // -1: left alone, 1: right alone
    };

    static void PlayMapMusic(MapType map);           // the common music if the map has none of its own
    static void PlayMusic(const std::string& clip);  // replaces the current music; the same clip plays on
    static void PauseMusic(bool pause);

    // Without a place: sounds of the screen, and of what happens to the player.
    static void PlaySound(const std::string& clip);
    static void PlaySoundAt(const std::string& clip, Vector2 place, bool own = false);  // softer unless `own`
    static void PlaySkillSound(SkillType skill);
    static void PlaySkillSound(SkillType skill, Vector2 place, bool own);
    static const std::string& SoundOf(SkillType skill);
    static void PlayValueSound(
        FloatingValueType type, Vector2 place, bool own);  // the sound of a hit, a miss, a block ...
    static void PlayMonsterSound(const std::string& kind, bool dies, Vector2 place);
    static void PlayNormalHitSound();
    static void PlayDieSound();

    // Changes the player's options, which this device keeps, and raises OnVolume.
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
