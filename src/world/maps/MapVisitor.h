#pragma once
#include "engine/base/Vector2.h"
#include "model/MapType.h"
#include <string>

// What passages and safe zones need to know of a character.
class MapVisitor {
public:
    virtual int CurrentLevel() const = 0;
    virtual bool IsLocalPlayer() const = 0;                  // the character of this client
    virtual std::string WhyNotLeave(MapType map) const = 0;  // on foot; empty: it may
    virtual void ServerMapTransition(MapType from, MapType to) = 0;
    virtual void ServerMapWarp(MapType map, Vector2 position) = 0;
    virtual void ServerEnterSafeZone() = 0;
    virtual void ServerExitSafeZone() = 0;

protected:
    ~MapVisitor() = default;
};
