/*
 * Moves a character within its map or to another one, and decides whether its player may ask for
 * that. The client functions refuse what they can judge themselves, show the loading screen and
 * send a command; the command checks again on the server and ends in ServerMapWarp. That sets the
 * map and passes on to ServerInnerWarp, which does the move and tells the client.
 */
#include "engine/net/NetworkTime.h"
#include "foundation/Texts.h"
#include "foundation/UtcTicks.h"
#include "player/Player.h"
#include "player/PlayerFeature.h"
#include "player/ProtectiveBubble.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"
#include "world/castle/CastleWarps.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include "world/maps/NeutralNpc.h"

// After a warp, a character that other players may attack, as all may within an instance, is safe until its player has
// seen where it is.
void Player::Protect() {
    // The field holds the moment when protection ends, not a length: at network time 100 it
    // becomes 115. Outside an instance a character with PvP off gets nothing here.
    if (IsPvpStatusOn() || _instanceDungeonId != 0) _protectiveBubbleTime = NetworkTime::Time() + BubbleSeconds;
}

// The rush and its forced position must go first. Cast::Dash compares RushTarget() with its own
// end on arrival, so clearing it also calls off the blow of a dash under way.
void Player::ServerInnerWarp(Vector2 position, std::optional<::MapType> map) {
    if (!ServerOnly("ServerInnerWarp")) return;
    _buffs->ServerRemoveBuff(BuffType::Rush);
    ServerSetForcePosition({});
    Owner().SetPosition(position);
    Features(&PlayerFeature::ServerWarped, position);
    if (!map) return TargetRpcObjectWarped(position);
    Protect();
    TargetRpcObjectWarpedWihoutChangeScene(*map, position);
}

// Stays on the same map. ServerInnerWarp protects only when it is given a map, so this does it
// beforehand.
void Player::ServerMapWarp(Vector2 position) {
    if (!ServerOnly("ServerMapWarp")) return;
    Protect();
    ServerInnerWarp(position);
}

// Map and instance are set before the move, so Protect already sees instance 0 and the features
// already see the new map. An unknown map changes nothing.
void Player::ServerMapWarp(::MapType map, Vector2 position) {
    if (!ServerOnly("ServerMapWarp") || !MapHelper::MapExists(map)) return;
    _map = map;
    _instanceDungeonId = 0;  // also for those who were reborn inside
    ServerInnerWarp(position, map);
}

std::string Player::WhyNotLeave(::MapType map) const {
    return map == MapType::Castle && !CastleWarps::MayWalkHome(*this) ? CastleWarps::OnlyFood : "";
}

void Player::ServerMapTransition(::MapType from, ::MapType to) {
    // Nobody owns the castle.
    if (to == ::MapType::Castle && !GetWorld().Of<CastleArrival>().defendersSpawnPoint) return;
    // The place of arrival depends on where the character comes from, so both maps are needed. The
    // target is checked before its position is looked up.
    if (MapHelper::MapExists(to)) ServerMapWarp(to, MapHelper::GetWarpPosition(from, to));
}

// The dead cannot use this: they come back by CmdRespawnMainTown.
bool Player::CanWarp() const {
    return !IsDead() && _pvpStatus == ::PvpStatus::Off && _instanceDungeonId == 0 && !_inPvpZone;
}
bool Player::IsVipActive() const { return _vipEndDate > UtcTicks::Now(); }

// Walking through costs nothing and asks for no level, but the character must stand at the
// passage. CanWarp is not asked, so PvP does not bar the way.
void Player::CmdUseTransition(FromOwner, ::MapType from, ::MapType to) {
    // The castle's owners go there by CmdUseCastleWarp.
    if (IsDead() || to == ::MapType::Castle || !NeutralNpc::IsWarpInInteractionRange(from, to, Position())) return;
    ServerStopDisconnect();
    ServerMapTransition(from, to);
}

void Player::CmdUseWarp(FromOwner, WarpMapType warp) {
    if (!CanWarp()) return;
    ServerStopDisconnect();
    const auto found = MapHelper::WarpMaps().find(warp);
    if (found == MapHelper::WarpMaps().end()) return;
    const WarpMapInfo& to = found->second;
    // VIPs travel free but still need the level. The answer is kept, so that the check and the
    // charge below agree: at a price of 500, 499 coins are refused and 500 leave none.
    const bool pays = !IsVipActive();
    if (CurrentLevel() < to.warpMinLevel || (pays && Coins() < to.warpCost)) return;
    ServerMapWarp(to.mapType, to.position);
    if (pays) ServerRemoveCoins(to.warpCost);
}

void Player::ClientUseNpcWarp(::MapType from, ::MapType to) {
    if (!ClientOnly("ClientUseNpcWarp")) return;
    if (to == ::MapType::Castle) return CastleWarps::ClientAskForCastle(*this);
    if (!GetWorld().Of<Maps>().Find(MapHelper::RealMap(to)))
        return GameMessageUIController::ShowRedMessage(
            Fill("The way to {0} is closed", MapHelper::GetSceneMapName(to)));
    UIController::LoadingScreen(true);
    CmdUseTransition(from, to);
}

void Player::ClientUseWarp(WarpMapType warp) {
    if (!ClientOnly("ClientUseWarp") || !CanWarp()) return;
    UIController::LoadingScreen(true);
    CmdUseWarp(warp);
}
