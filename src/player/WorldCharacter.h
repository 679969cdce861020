#pragma once
#include "engine/objects/Component.h"
#include <string>

// A character in the world, as the server's host sees it: how to show it the way out and how to save it. Player is one.
class WorldCharacter {
public:
    virtual ~WorldCharacter() = default;
    virtual Object& Body() = 0;  // its networked object
    virtual const std::string& Nickname() const = 0;
    virtual bool InSafeSonze() const = 0;

    // Copies now whatever is stored of it; the answer comes when that is written. Not online: it leaves for good, so
    // its party and guild hear of it too.
    virtual Later<bool> ServerSavePlayerState(bool online) = 0;

    virtual bool HasRequests() const { return false; }  // it waits for the database, and must not leave before

    virtual void BeginLogout() = 0;  // the countdown starts: heals and the like end
    virtual void ShowLogoutTimer(int seconds) = 0;
    virtual void ShowTurnServerOff(int seconds) = 0;
};
