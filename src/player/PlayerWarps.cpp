#include "engine/net/NetworkTime.h"
#include "player/Player.h"
#include "world/maps/MapHelper.h"

void Player::ServerInnerWarp(Vector2 position, std::optional<::MapType> map) {
    if (!ServerOnly("ServerInnerWarp")) return;
    Owner().SetPosition(position);
    if (map) TargetRpcObjectWarpedWihoutChangeScene(*map, position);
    else TargetRpcObjectWarped(position);
}

void Player::ServerMapWarp(Vector2 position) {
    if (!ServerOnly("ServerMapWarp")) return;
    Owner().SetPosition(position);
    const double now = NetworkTime::Time();
    if (IsPvpStatusOn() && _protectiveBubbleTime < now) _protectiveBubbleTime = now + 15;
    TargetRpcObjectWarped(position);
}

void Player::ServerMapWarp(::MapType map, Vector2 position) {
    if (!ServerOnly("ServerMapWarp") || !MapHelper::MapExists(map)) return;
    Owner().SetPosition(position);
    _map = map;
    const double now = NetworkTime::Time();
    if (IsPvpStatusOn() && _protectiveBubbleTime < now) _protectiveBubbleTime = now + 15;
    TargetRpcObjectWarpedWihoutChangeScene(map, position);
}

void Player::ServerMapTransition(::MapType from, ::MapType to) {
    if (MapHelper::MapExists(to)) ServerMapWarp(to, MapHelper::GetWarpPosition(from, to));
}
