/*
 * Lists the actions with their keys and lets the player assign a new one in two steps: Choose()
 * marks an action as waiting, and the next Bind() saves a key for it. Cancel() or closing the
 * window ends the wait without saving. Draw() rebuilds all rows from the saved shortcuts, which
 * are the only source of what is shown.
 */
#include "client/screens/UIOptionKeyboardShortcutController.h"

#include "client/controls/Words.h"
#include <array>

using Shortcuts = GamePlayerPrefs::Shortcuts;

namespace {
using enum ShortcutActionType;
// The rows appear in this order, and only these actions are compared when looking for a key that
// is used twice.
constexpr std::array Listed{MoveUp, MoveDown, MoveLeft, MoveRight, Attack, PickUp, Interaction, UseSkill1, UseSkill2,
    UseSkill3, UseSkill4, UseSkill5, UseItem1, UseItem2, UseItem3, RemoveSelectTarget, Murder};
// The key codes that are saved. The last row is the keypad: 256 to 265 are its digits, followed by . / * - + Enter.
const std::vector<std::vector<int>> Keyboard{
    {'~', '1', '2', '3', '4', '5', '6', '7', '8', '9', '0', '-', '+'},
    {9, 'q', 'w', 'e', 'r', 't', 'y', 'u', 'i', 'o', 'p', '[', ']'},
    {'a', 's', 'd', 'f', 'g', 'h', 'j', 'k', 'l', ';', '\'', '\\'},
    {304, 'z', 'x', 'c', 'v', 'b', 'n', 'm', ',', '.', '/'},
    {256, 257, 258, 259, 260, 261, 262, 263, 264, 265, 266, 267, 268, 269, 270, 271},
};
}

UIOptionKeyboardShortcutController::UIOptionKeyboardShortcutController(Screens& all) : UIComponentBehaviour(all) {
    // Redraws also when a shortcut was changed somewhere else.
    GetWorld().Of<Shortcuts>().changed.Listen(this, [this] { Changed(); });
}

// Returns a list of rows, each a list of keys with code and text. The text comes from
// MapShortcut(), as it does in Draw(), so a key has the same label in both places.
QVariantList UIOptionKeyboardShortcutController::Keys() const {
    QVariantList all;
    for (const auto& row : Keyboard) {
        QVariantList keys;
        for (const int code : row)
            keys.push_back(QVariantMap{{"code", code}, {"text", Text(Shortcuts::MapShortcut(code))}});
        all.push_back(QVariant(keys));
    }
    return all;
}

void UIOptionKeyboardShortcutController::Draw() {
    // One key may be assigned to several actions, but the player is told so.
    const auto others = [](ShortcutActionType action) {
        // If MoveUp and Attack share a key, each of the two rows names the other.
        QStringList names;
        for (const ShortcutActionType other : Listed)
            if (other != action && Shortcuts::GetShortcut(other) == Shortcuts::GetShortcut(action))
                names.push_back(Text(Shortcuts::GetDisplayName(other)));
        return names.isEmpty() ? QString() : "The same key: " + names.join(", ");
    };
    std::vector<Row> all;
    for (const ShortcutActionType action : Listed)
        all.push_back({
            .id = static_cast<int>(action),
            .text = Text(Shortcuts::GetDisplayName(action)),
            .note = others(action),
            .value = Text(Shortcuts::MapShortcut(Shortcuts::GetShortcut(action))),
        });
    rows.Show(std::move(all));
    waiting = _waits ? Text(Shortcuts::GetDisplayName(_actionType)) : QString();
}

void UIOptionKeyboardShortcutController::Choose(int action) {
    _actionType = static_cast<ShortcutActionType>(action);
    _waits = true;
    Changed();
}

void UIOptionKeyboardShortcutController::Bind(int code) {
    // The order of the tests matters: code 0 returns before the exchange, so the wait goes on. Any
    // other code ends it, so one Choose() accepts one key, and codes that come without a wait are
    // ignored.
    if (!code || !std::exchange(_waits, false)) return;
    Shortcuts::SetShortcut(_actionType, code);
    Changed();
}

void UIOptionKeyboardShortcutController::Cancel() {
    _waits = false;
    Changed();
}

void UIOptionKeyboardShortcutController::CloseAction() {
    // Without this, the action would still be waiting after the window has closed, and a later
    // Bind() would change its key.
    Cancel();
    UIComponentBehaviour::CloseAction();
}
