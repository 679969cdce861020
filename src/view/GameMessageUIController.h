/*
 * Packs a text, its time and its colour into one notice, keeps that as the latest in the current
 * World and passes it to whoever listens.
 */
#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "foundation/CustomColor.h"
#include <string>

// The game's short notices, which client/screens/NoticeLine shows at the top of the screen.
struct GameMessageUIController {
    struct Notice {
        std::string text;
        float seconds = 5;
        Color color = CustomColor::Green;
        std::string more = {};  // a second line
    };
    static void ShowMessage(const std::string& text, float seconds = 5) { Tell({text, seconds}); }
    static void ShowMessage(const std::string& text, Color color, float seconds = 5) { Tell({text, seconds, color}); }
    static void ShowMessage(const std::string& text, const std::string& more, float seconds) {
        // The colour is spelled out because the second line comes after it in Notice, and a list
        // without names cannot skip a field.
        Tell({text, seconds, CustomColor::Green, more});
    }
    static void ShowRedMessage(const std::string& text, float seconds = 5) {
        Tell({text, seconds, CustomColor::RequiredColor});
    }

    Event<Notice> OnNotice;
    Notice last;

private:
    static void Tell(const Notice& notice) {
        auto& line = World::Current().Of<GameMessageUIController>();
        // Stored before the event, so a listener that reads `last` finds the new notice.
        line.last = notice;
        line.OnNotice(notice);
    }
};
