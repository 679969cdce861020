#pragma once
#include "engine/objects/Collider.h"
#include "world/maps/Placements.h"

// A character, as passages and safe zones know it.
class MapVisitor {
public:
    virtual int VisitorLevel() const = 0;
    virtual bool IsLocalPlayer() const = 0;             // this client's own
    virtual void ServerMapTransition(MapType from, MapType to) = 0;
    virtual void ServerMapWarp(MapType map, Vector2 position) = 0;
    virtual void ServerEnterSafeZone() = 0;
    virtual void ServerExitSafeZone() = 0;

protected:
    ~MapVisitor() = default;
};

// The server moves whoever steps in and has the level; that one's own client draws the curtain or says what is missing.
class WarpArea : public Component {
public:
    void OnTriggerEnter(Collider& other) final;

protected:
    explicit WarpArea(int minLevelRequired) : _minLevelRequired(minLevelRequired) {}
    virtual void ServerPass(MapVisitor& visitor) = 0;

private:
    const int _minLevelRequired;
};

// A passage to a neighbouring map.
class WarpController : public WarpArea {
public:
    explicit WarpController(const WarpPlacement& place) : WarpArea(place.minLevelRequired), _from(place.from), _to(place.to) {}

private:
    void ServerPass(MapVisitor& visitor) override { visitor.ServerMapTransition(_from, _to); }
    const MapType _from, _to;
};

// A passage to a fixed point.
class PvpWarpController : public WarpArea {
public:
    explicit PvpWarpController(const PvpWarpPlacement& place) : WarpArea(place.minLevelRequired), _position(place.position), _to(place.to) {}

private:
    void ServerPass(MapVisitor& visitor) override { visitor.ServerMapWarp(_to, _position); }
    const Vector2 _position;
    const MapType _to;
};

class SafeZoneCircle : public Component {
public:
    explicit SafeZoneCircle(const SafeZonePlacement& place) : _mapType(place.mapType) {}
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    const MapType _mapType;
};
