#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include <string>

// The one question with yes and no. The last one asked wins; a question that was not answered is forgotten.
struct ConfirmUIController {
    struct Question {
        std::string title, message;
        std::function<void()> confirm, cancel;  // cancel may be empty
        bool final = false;                     // a yes cannot be undone
    };
    static void Show(std::string title, std::string message, std::function<void()> confirm,
        std::function<void()> cancel = {}, bool final = false) {
        auto& dialog = World::Current().Of<ConfirmUIController>();
        dialog.question = {std::move(title), std::move(message), std::move(confirm), std::move(cancel), final};
        dialog.OnShow(true);
    }
    // An answer hides the dialog first: what it runs may ask the next question.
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
