#pragma once
#include "engine/objects/Component.h"
#include <string>

// What the lobby has to know of a character in the world: how to save it, and how to tell its player that it leaves.
// Player is the only such class.
class WorldCharacter {
public:
    virtual ~WorldCharacter() = default;
    virtual Object& Body() = 0;  // its networked object
    virtual const std::string& Nickname() const = 0;
    virtual bool InSafeSonze() const = 0;

    // Copies everything that is stored of it at once; the answer comes when the copy is written. Without `online` it
    // leaves for good, and its party and guild are told.
    virtual Later<bool> ServerSavePlayerState(bool online) = 0;

    // Requests of it wait for the database: it must not leave before they are through.
    virtual bool HasRequests() const { return false; }

    virtual void BeginLogout() = 0;  // the countdown starts: heals and the like end
    virtual void ShowLogoutTimer(int seconds) = 0;
    virtual void ShowTurnServerOff(int seconds) = 0;
};
