#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include <string>

// The chat window, as far as the game speaks there itself.
struct ChatUIController {
    static void AddSystemMessage(const std::string& text) { World::Current().Of<ChatUIController>().OnSystemMessage(text); }
    Event<std::string> OnSystemMessage;
};
