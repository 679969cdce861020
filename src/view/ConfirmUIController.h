#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include <string>

// The dialog with "Yes" and "Cancel". A new question replaces one that is still open, whose answer then never comes.
struct ConfirmUIController {
    struct Question {
        std::string title, message;
        std::function<void()> confirm, cancel;  // cancel may be empty
        bool final = false;                     // "Yes" cannot be undone, so it is red
    };
    static void Show(std::string title, std::string message, std::function<void()> confirm,
        std::function<void()> cancel = {}, bool final = false) {
        auto& dialog = World::Current().Of<ConfirmUIController>();
        dialog.question = {std::move(title), std::move(message), std::move(confirm), std::move(cancel), final};
        dialog.OnShow(true);
    }
    // Hides the dialog before it runs the answer, because the answer may ask the next question.
    void Answer(bool yes) {
        const Question asked = std::exchange(question, {});
        OnShow(false);
        if (const auto& run = yes ? asked.confirm : asked.cancel) run();
    }
    void Forget() {
        question = {};
        OnShow(false);
    }

    Question question;
    Event<bool> OnShow;
};
