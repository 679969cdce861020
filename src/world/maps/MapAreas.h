#pragma once
#include "engine/objects/Collider.h"
#include "world/maps/MapVisitor.h"
#include "world/maps/Placements.h"

// An area that moves players who step in, if nothing bars their way. The server moves them; the player's own client
// shows the loading screen, or says what is missing.
class WarpArea : public Component {
public:
    void OnTriggerEnter(Collider& other) final;
    void OnTriggerExit(Collider& other) final;

protected:
    explicit WarpArea(int minLevelRequired) : _minLevelRequired(minLevelRequired) {}
    virtual void ServerPass(MapVisitor& visitor) = 0;
    virtual std::string Refusal(Collider& visitor) const;  // empty: the visitor may pass

private:
    const int _minLevelRequired;
};

// A passage to a neighbouring map. MapHelper::GetWarpPosition says where one arrives.
class WarpController : public WarpArea {
public:
    explicit WarpController(const WarpPlacement& place)
        : WarpArea(place.minLevelRequired), _from(place.from), _to(place.to) {}

private:
    void ServerPass(MapVisitor& visitor) override { visitor.ServerMapTransition(_from, _to); }
    std::string Refusal(Collider& visitor) const override;
    const MapType _from, _to;
};

// A passage to a place that the map file gives.
class PvpWarpController : public WarpArea {
public:
    explicit PvpWarpController(const PvpWarpPlacement& place)
        : WarpArea(place.minLevelRequired), _position(place.position), _to(place.to) {}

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
