#include "client/Keys.h"

#include <QKeyEvent>
#include <string_view>

int KeyCode(const QKeyEvent& event) {
    const int key = event.key();
    if (event.modifiers() & Qt::KeypadModifier) {
        if (key >= Qt::Key_0 && key <= Qt::Key_9) return 256 + key - Qt::Key_0;
        switch (key) {
        case Qt::Key_Period:
        case Qt::Key_Comma: return 266;
        case Qt::Key_Slash: return 267;
        case Qt::Key_Asterisk: return 268;
        case Qt::Key_Minus: return 269;
        case Qt::Key_Plus: return 270;
        case Qt::Key_Enter: return 271;
        }
    }
    // A letter of another script has no code: what counts is its place, as on an English keyboard. The first is that of
    // scan code 24.
    constexpr std::string_view Places = "qwertyuiop[]  asdfghjkl;'~ \\zxcvbnm,./";
    if (const auto at = event.nativeScanCode() - 24; key > 127 && key < Qt::Key_Escape && at < Places.size())
        return Places[at] == ' ' ? 0 : Places[at];
    if (key == Qt::Key_Tab || key == Qt::Key_Backtab) return 9;
    if (key == Qt::Key_Shift) return 304;
    if (key >= Qt::Key_A && key <= Qt::Key_Z) return key - Qt::Key_A + 'a';
    // With Shift held, a key must still give its plain code: Shift can be a shortcut itself, and is then held down
    // while other shortcuts are pressed.
    if (key == Qt::Key_QuoteLeft) return '~';
    if (key == Qt::Key_Equal) return '+';
    constexpr std::string_view Shifted = "!@#$%^&*()_{}|:\"<>?", Plain = "1234567890-[]\\;',./";
    if (event.modifiers() & Qt::ShiftModifier)
        if (const auto at = Shifted.find(static_cast<char>(key)); key < 127 && at != Shifted.npos) return Plain[at];
    return key > Qt::Key_Space && key <= Qt::Key_AsciiTilde ? key : 0;
}
