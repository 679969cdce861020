#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include "view/AudioController.h"
#include <string>

// An invitation of the player into a party.
struct PartyInvitationController {
    static void Show(const std::string& sender) {
        AudioController::PlaySound("invitation");
        World::Current().Of<PartyInvitationController>().OnInvitation(sender);
    }
    Event<std::string> OnInvitation;
};
