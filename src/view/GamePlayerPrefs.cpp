/*
 * Finds the key for an action: the player's own choice, stored under the action's enumerator name,
 * or else the default from a fixed table. It also turns key codes into short texts.
 */
#include "view/GamePlayerPrefs.h"

#include <array>

namespace {
struct Action {
    const char* label;
    int key;
};
// Indexed by the enumerator's number, so the rows must keep the order of ShortcutActionType.
constexpr std::array<Action, 17> Actions{{
    {"Remove selected target", 9},
    {"Pick up", 'g'},
    {"Attack", 'f'},
    {"Use skill 1", '1'},
    {"Use skill 2", '2'},
    {"Use skill 3", '3'},
    {"Use skill 4", '4'},
    {"Use skill 5", '5'},
    {"Interaction", 'v'},
    {"Murder", 'z'},
    {"Use item 1", 'q'},
    {"Use item 2", 'e'},
    {"Use item 3", 'r'},
    {"Move up", 'w'},
    {"Move down", 's'},
    {"Move left", 'a'},
    {"Move right", 'd'},
}};

const Action* Find(ShortcutActionType type) {
    // A negative number becomes a huge one here, so the single comparison below rejects both ends.
    const auto index = static_cast<std::size_t>(type);
    return index < Actions.size() ? &Actions[index] : nullptr;
}
}

int GamePlayerPrefs::Shortcuts::GetShortcut(ShortcutActionType type) {
    const Action* action = Find(type);
    if (!action) return 0;
    const int stored = PlayerPrefs::Get(std::string(NameOf(type)), 0);
    // A stored 0 counts as no choice, which is how SetShortcut with code 0 brings the default
    // back.
    return stored ? stored : action->key;
}

void GamePlayerPrefs::Shortcuts::SetShortcut(ShortcutActionType type, int code) {
    PlayerPrefs::Set(std::string(NameOf(type)), code);
    // Comes after the store, so listeners that ask GetShortcut get the new key.
    UpdateShortcut()();
}

std::string GamePlayerPrefs::Shortcuts::MapShortcut(int code) {
    // Code 266, for example, takes entry 10, the point.
    if (code >= 256 && code < 272)
        return std::array{"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", ".", "/", "*", "-", "+",
            "ENTR"}[static_cast<std::size_t>(code - 256)];
    if (code == 304) return "L.Shift";
    if (code == 9) return "Tab";
    if (code >= 'a' && code <= 'z') return {static_cast<char>(code - 'a' + 'A')};
    return code > ' ' && code < 127 ? std::string{static_cast<char>(code)} : std::string();
}

bool GamePlayerPrefs::Shortcuts::IsBound(int code) {
    // Ends at the first number for which Find returns null, one past the table.
    for (int action = 0; Find(static_cast<ShortcutActionType>(action)); ++action)
        if (GetShortcut(static_cast<ShortcutActionType>(action)) == code) return true;
    return false;
}

std::string GamePlayerPrefs::Shortcuts::GetDisplayName(ShortcutActionType type) {
    const Action* action = Find(type);
    return action ? action->label : "";
}
