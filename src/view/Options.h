#pragma once
#include "engine/base/Enums.h"
#include "view/PlayerPrefs.h"

DESCRIBED_ENUM(JoystickType, int32_t, Fixed, Floating, Dynamic, None)
DESCRIBED_ENUM(HealingTargetPriority, int32_t, Percent, Flat)

// An option of the player: the key under which this device keeps it, and its first value. Code that depends on an
// option reads it with Get and listens to its changes. A line in UIOptionPanel.cpp shows it in the window of options.
template <class T> struct Option {
    using Stored = std::conditional_t<std::is_same_v<T, float>, float, int>;
    const char* key;
    T first;

    T Get() const { return static_cast<T>(PlayerPrefs::Get(std::string(key), static_cast<Stored>(first))); }
    void Set(T value) const { PlayerPrefs::Set(key, static_cast<Stored>(value)); }
    void Listen(Tracked* owner, std::function<void()> heard) const {
        World::Current().Of<PlayerPrefs>().OnChange.Listen(
            owner, [key = key, heard = std::move(heard)](const std::string& changed, const PlayerPrefs::Value&) {
                if (changed == key) heard();
            });
    }
};

namespace Options {
inline constexpr Option<int> Fps{"Fps", 30};                   // 0: no limit
inline constexpr Option<int> QualityLevel{"QualityLevel", 1};  // 0: no lights, no weather
inline constexpr Option<bool> VSync{"VSync", false};
inline constexpr Option<int> Resolution{"Resolution", -1};  // an index in the list of sizes; -1: never chosen
inline constexpr Option<bool> FullScreen{"FullScreen", false};

inline constexpr Option<float> MusicVolume{"MusicVolume", 0.5f};
inline constexpr Option<bool> MusicMuted{"MusicSoundIsMute", false};
inline constexpr Option<float> SoundVolume{"SoundVolume", 0.5f};
inline constexpr Option<bool> SoundMuted{"GfxSoundIsMute", false};

inline constexpr Option<JoystickType> Joystick{"JoystickType", JoystickType::Floating};
inline constexpr Option<HealingTargetPriority> HealingTarget{"HealingTargetPriority", HealingTargetPriority::Percent};

inline constexpr Option<int> MessagesNumber{"MessagesNumber", 10};
inline constexpr Option<int> MessagesTime{"MessagesTime", 20};  // seconds
inline constexpr Option<float> MessageOpacity{"MessageOpacity", 1};
}
