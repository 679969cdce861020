/*
 * Moves characters into dark dimensions and caves and back, and holds the player's commands and
 * client messages for them. Both ways in go through Enter, which stores the place outside and a
 * marker before the warp; ServerExitInstance clears both and brings the character back. A marker
 * of 0 means outside, so saving, entering and the exit command test it first. On the client, the
 * messages fill DarkDimensionInfo and show texts.
 */
#include "world/instances/PlayerInstances.h"
#include "engine/space/Space.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "view/DarkDimensionInfo.h"
#include "view/GameMessageUIController.h"
#include "view/Hints.h"
#include "view/UIController.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/maps/MapHelper.h"

void PlayerInstances::Awake() { _player = Get<Player>(); }

// The columns are whole numbers, so the corner of the cell is stored. The character comes back to the middle of that
// cell.
void PlayerInstances::ServerSave(CharacterSave& save) const {
    if (!save.Row.InstanceId) return;
    // Rounds down also below zero: -3.2 is stored as -4, and the middle of that cell is -3.5.
    // Cutting off the fraction would give -3, the neighbouring cell.
    save.Row.InstanceX = std::floor(_enterInstancePosition.x);
    save.Row.InstanceY = std::floor(_enterInstancePosition.y);
}

void PlayerInstances::Enter(int marker, ::MapType shown, Vector2 position) {
    _player->ServerStopDisconnect();
    // Has to be read before the warp, which changes the position.
    _enterInstancePosition = _player->Position();
    _player->_instanceDungeonId = marker;
    _player->ServerInnerWarp(position, shown);
}

void PlayerInstances::ServerEnterDarkDimension(const DarkDimensionInstance& instance) {
    const auto most = GameConstants::DimensionMapMaxLevel(instance.Tier());
    // A character who is already inside is refused, since Enter would overwrite the way back with
    // a place inside.
    if (!most || _player->CurrentLevel() > *most || _player->IsDead() || _player->InstanceDungeonId()) return;
    _player->TargetRpcSpawnDarkDimension(instance.Id());
    // Copies are numbered from 1, so this marker can't be mistaken for 0, which means outside.
    Enter(instance.Id(), ::MapType::DarkDimension, instance.InstanceSpawnPoint());
}

void PlayerInstances::ServerEnterCaveInstances(TierType tier, Vector2 position) {
    if (!_player->IsDead() && !_player->InstanceDungeonId()) Enter(Number(tier), ::MapType::Cave, position);
}

void PlayerInstances::ServerExitInstance() {
    // Taken and cleared in one step, so an old place can't be used for a later exit.
    const Vector2 back = std::exchange(_enterInstancePosition, {});
    _player->_instanceDungeonId = 0;
    // (0, 0) means that no way back is known; the character then goes to Loren.
    if (back == Vector2{}) _player->ServerMapTransition(::MapType::None, ::MapType::Loren);
    else _player->ServerInnerWarp(back, _player->MapType());
}

// ---- Calls of the client

// The map is only used up when it is certain that the portal opens.
void Player::CmdUseDimensionMap(FromOwner, const std::string& itemId, uint8_t level) {
    const GameItem map = GetInventoryItem(itemId);
    auto* dimensions = DarkDimensionInstanceController::Instance();
    if (!map.IsMapItem() || !map.CanBeUsed(*this) || !dimensions) return;
    if (!dimensions->CanCreate(*map.DimensionMap()->GetTierType(), level))
        return Get<PlayerChat>()->TargetMsgRefusal("No dimension can be opened now");
    // TryUse can still decline after CanCreate has agreed, so the item is removed only when it
    // succeeds.
    if (map.DimensionMap()->TryUse(*this, level)) ServerTryRemoveInventoryItem(itemId, 1);
}

void Player::ServerSpawnDimensionPortal(TierType tier, uint8_t level) {
    auto* dimensions = DarkDimensionInstanceController::Instance();
    // The nickname makes this portal count towards the player's limit of empty dimensions.
    if (dimensions)
        dimensions->ServerOpenPortal(
            GetWorld().Of<Space>().NearestFree(Position() + Random::InsideCircle()), tier, level, {}, Nickname());
}

// Only at an exit. Anywhere else this call would let players escape from a fight.
void Player::CmdExitDarkDimension(FromOwner) {
    const auto* dimensions = DarkDimensionInstanceController::Instance();
    if (_instanceDungeonId == 0 || IsDead() || !dimensions ||
        std::ranges::none_of(dimensions->Instances(), [&](const auto& each) { return each->IsAtExit(*this); })) {
        return;
    }
    ServerStopDisconnect();
    Get<PlayerInstances>()->ServerExitInstance();
}

// ---- What the owner's client shows

// The loading screen hides the walls until the new place is drawn.
void Player::TargetRpcSpawnDarkDimension(ToOwner, int) { UIController::LoadingScreen(true); }

void Player::TargetRpcDarkDimensionInfo(ToOwner, double timer, int killCounter, int level) {
    GetWorld().Of<DarkDimensionInfo>().Set({timer, killCounter, level});
    UIController::ShowMapNameText(::MapType::DarkDimension, false, true);
}

void Player::TargetRpcDarkDimensionKillCounter(ToOwner, int killCounter) {
    auto& info = GetWorld().Of<DarkDimensionInfo>();
    // Set replaces the whole record, so the start time and the level are carried over from the old
    // one.
    info.Set({info.now.started, killCounter, info.now.level});
    if (killCounter == DarkDimensionInfo::KillsToOpen)
        GameMessageUIController::ShowMessage("You can now enter the Demon's castle!!!");
}

void Player::TargetRpcCaveAppeared(ToOwner, ::MapType map) {
    PlayerChat::AddSystemMsgInfo("The Cave appeared in " + MapHelper::GetSceneMapName(map));
    HintOnce("KnowsCaves", "Caves open for a while, somewhere among ore and trees. Whoever finds one may go in");
}
