#pragma once
#include "engine/base/Enums.h"
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include <chrono>
#include <memory>
#include <string>

struct Being;

DESCRIBED_ENUM(ChatType, int32_t, Global, Private, Party, Guild, System, Local)

// One line of the chat. Its words are as they were typed: who shows them makes them harmless.
struct ChatMessage {
    ChatType chatType{};
    std::string sender;      // empty: the game; of an own whisper, who hears it
    std::string identifier;  // what stands behind the name: "(FROM)"
    std::string message;
    bool onlyChatPanel = false;  // not over the world
    std::chrono::system_clock::time_point addTime = std::chrono::system_clock::now();
};

// The chat's windows. The game and the players speak here.
struct ChatUIController {
    static void AddMessage(const ChatMessage& message) { World::Current().Of<ChatUIController>().OnMessage(message); }
    static void AddSystemMessage(const std::string& text) {
        AddMessage({ChatType::System, "", "(System)", text, true});
    }
    Event<ChatMessage> OnMessage;
    Event<std::shared_ptr<Being>, std::string> OnSpeech;  // heard from somebody near by
};
