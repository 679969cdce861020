#pragma once
#include "engine/base/Enums.h"
#include "engine/objects/Event.h"
#include "view/PlayerPrefs.h"

DESCRIBED_ENUM(ShortcutActionType, int32_t, RemoveSelectTarget, PickUp, Attack, UseSkill1, UseSkill2, UseSkill3,
    UseSkill4, UseSkill5, Interaction, Murder, UseItem1, UseItem2, UseItem3, MoveUp, MoveDown, MoveLeft, MoveRight)

// The keys that the player has bound. All other options are in view/Options.h.
struct GamePlayerPrefs {
    // A key's code is that of its character, of a letter the small one. Tab is 9, the keypad starts at 256, left Shift
    // is 304.
    struct Shortcuts {
        static int GetShortcut(ShortcutActionType type);
        static void SetShortcut(ShortcutActionType type, int code);  // code 0: back to the default
        static Event<>& UpdateShortcut() { return World::Current().Of<Shortcuts>().changed; }
        static std::string MapShortcut(int code);  // the text on the key
        static std::string KeyOf(ShortcutActionType type) { return MapShortcut(GetShortcut(type)); }
        static std::string GetDisplayName(ShortcutActionType type);
        static bool IsBound(int code);  // whether any action has this key
        Event<> changed;
    };
};
