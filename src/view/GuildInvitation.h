#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "view/AudioController.h"
#include <string>

// Somebody asks the player's own character into his guild. The last one who asked counts.
struct GuildInvitation {
    static void Show(std::string sender, std::string guildName) {
        auto& last = World::Current().Of<GuildInvitation>();
        last.sender = std::move(sender);
        last.guildName = std::move(guildName);
        AudioController::PlaySound("invitation");
        last.OnShow();
    }
    std::string sender, guildName;
    Event<> OnShow;
};
