#pragma once
#include "engine/base/Enums.h"
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include <chrono>
#include <memory>
#include <string>

struct Being;

DESCRIBED_ENUM(ChatType, int32_t, Global, Private, Party, Guild, System, Local)

// One line of the chat, as it was typed: the window that shows it must escape its markup.
struct ChatMessage {
    ChatType chatType{};
    std::string sender;      // empty: the game; of the player's own whisper: the receiver
    std::string identifier;  // shown after the name: "(FROM)"
    std::string message;
    bool onlyChatPanel = false;  // in the chat window alone, not over the world
    std::chrono::system_clock::time_point addTime = std::chrono::system_clock::now();
};

// Brings messages and speech to the chat's windows.
struct ChatUIController {
    static void AddMessage(const ChatMessage& message) { World::Current().Of<ChatUIController>().OnMessage(message); }
    static void AddSystemMessage(const std::string& text) {
        AddMessage({ChatType::System, "", "(System)", text, true});
    }
    Event<ChatMessage> OnMessage;
    Event<std::shared_ptr<Being>, std::string> OnSpeech;  // said aloud by somebody near
};
