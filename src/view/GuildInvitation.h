#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "view/AudioController.h"
#include <string>

// An invitation of the player into a guild. A new one replaces the last.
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
