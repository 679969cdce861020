#pragma once
#include "engine/base/Enums.h"
#include "engine/objects/Event.h"
#include "view/PlayerPrefs.h"

DESCRIBED_ENUM(JoystickType, int32_t, Fixed, Floating, Dynamic, None)
DESCRIBED_ENUM(HealingTargetPriority, int32_t, Percent, Flat)
DESCRIBED_ENUM(ShortcutActionType, int32_t, RemoveSelectTarget, PickUp, Attack, UseSkill1, UseSkill2, UseSkill3, UseSkill4, UseSkill5, Interaction,
               Murder, UseItem1, UseItem2, UseItem3, MoveUp, MoveDown, MoveLeft, MoveRight)

// The player's options, with the keys and defaults under which they are kept.
struct GamePlayerPrefs {
    static ::JoystickType JoystickType() { return static_cast<::JoystickType>(PlayerPrefs::Get("JoystickType", 1)); }
    static HealingTargetPriority HealingTarget() { return static_cast<HealingTargetPriority>(PlayerPrefs::Get("HealingTargetPriority", 0)); }

    struct Graphics {
        static int Fps() { return PlayerPrefs::Get("Fps", 30); }                // 0: as many as there can be
        static int VSync() { return PlayerPrefs::Get("VSync", 0); }
        static int QualityLevel() { return PlayerPrefs::Get("QualityLevel", 1); }      // 0: no lights, no weather
        static int ResolutionNumber() { return PlayerPrefs::Get("Resolution", -1); }
        static bool FullScreen() { return PlayerPrefs::Get("FullScreen", 0) == 1; }
    };
    struct Audio {
        static float MusicVolume() { return PlayerPrefs::Get("MusicVolume", 0.5f); }
        static float SoundVolume() { return PlayerPrefs::Get("SoundVolume", 0.5f); }
        static bool MusicMuted() { return PlayerPrefs::Get("MusicSoundIsMute", 0) == 1; }
        static bool SoundMuted() { return PlayerPrefs::Get("GfxSoundIsMute", 0) == 1; }
    };
    struct Chat {
        static float MessageOpacity() { return PlayerPrefs::Get("MessageOpacity", 1.0f); }
        static int MessageNumber() { return PlayerPrefs::Get("MessagesNumber", 10); }
        static int MessageTime() { return PlayerPrefs::Get("MessagesTime", 20); }
    };
    // Keys are kept by the code of their character, letters as small ones; Tab is 9, the keypad starts at 256, left Shift is 304.
    struct Shortcuts {
        static int GetShortcut(ShortcutActionType type);
        static void SetShortcut(ShortcutActionType type, int code);             // 0: the default again
        static Event<>& UpdateShortcut() { return World::Current().Of<Shortcuts>().changed; }
        static std::string MapShortcut(int code);                               // what stands on the key
        static std::string KeyOf(ShortcutActionType type) { return MapShortcut(GetShortcut(type)); }
        static std::string GetDisplayName(ShortcutActionType type);
        Event<> changed;
    };
};
