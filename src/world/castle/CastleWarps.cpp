/*
 * Decides who may travel between Loren and the castle, and shows the siege's announcements. The
 * Client functions explain a refusal or ask for confirmation on the player's own screen and then
 * send a command. The Cmd methods check the conditions again on the server, since things can
 * change in between and a client's word is not enough. The owners' warp and the way back to Loren
 * demand an inventory of food and potions, whereas the siege portal and the defenders' respawn do
 * not.
 */
#include "world/castle/CastleWarps.h"
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "view/AudioController.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"
#include "world/castle/CastleController.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"

// An empty inventory passes as well.
bool CastleWarps::CanUseCastleWarp(const Player& player) {
    return std::ranges::all_of(
        player.InventoryItems(), [](const GameItem& item) { return item.IsPotion() || item.IsConsumableItem(); });
}

// What the gatekeeper tells those who don't own the castle.
static std::string HowToEnter(World& world) {
    // Before the event object exists this is null, and the answer falls through to the schedule.
    const auto* siege = CastleControllerEvent::Instance();
    if (siege && siege->EventStarted()) return "The castle is besieged. The portal beside me leads there";
    std::vector<std::string_view> days;
    if (const MapContent* map = world.Of<Maps>().Find(MapType::Castle); map && !map->castles.empty())
        for (const DayOfWeek each : map->castles.front()._dayOfWeeks) days.push_back(NameOf(each));
    return fmt::format(
        "Only its owners may enter now. Sieges: {}, 22:00 UTC, through the portal beside me", fmt::join(days, " and "));
}

// False in a single case: an owner who meets the level and the price of the Loren warp, yet
// carries more than food and potions. VIPs need no coins. An owner who is too poor or too low in
// level for that warp may walk whatever he carries.
bool CastleWarps::MayWalkHome(const Player& player) {
    const WarpMapInfo travel = MapHelper::GetWarpMapInfo(WarpMapType::Loren);
    const bool canTravel = player.CanWarp() && player.CurrentLevel() >= travel.warpMinLevel &&
                           (player.IsVipActive() || player.Coins() >= travel.warpCost);
    return !canTravel || !player.Guild()._isCastleOwner || CanUseCastleWarp(player);
}

void CastleWarps::ClientAskForCastle(Player& player) {
    if (!player.Guild()._isCastleOwner)
        return GameMessageUIController::ShowRedMessage(HowToEnter(player.GetWorld()), 10);
    ConfirmUIController::Show("Castle Warp", "Do you want to warp to Castle?", [] {
        // Looks the player up again, because the dialog may be answered long after it opened, when
        // the earlier reference could be stale. The inventory is checked at this point for the
        // same reason.
        Player* own = ClientLocalPlayer::Get();
        if (!own) return;
        if (!CanUseCastleWarp(*own))
            return GameMessageUIController::ShowMessage("You can warp to Castle only with potions and cooked fish!");
        UIController::LoadingScreen(true);
        own->CmdUseLorenToCastleWarp();
    });
}

void CastleWarps::ClientLeaveCastle(Player& player) {
    if (!CanUseCastleWarp(player)) return GameMessageUIController::ShowMessage(OnlyFood);
    UIController::LoadingScreen(true);
    player.CmdUseCastleWarp();
}

void Player::CmdUseCastleWarp(FromOwner) {
    if (!MayUse(NeutralNpcType::CastleWarpToLoren) || !CastleWarps::CanUseCastleWarp(*this)) return;
    ServerStopDisconnect();
    ServerMapTransition(::MapType::None, ::MapType::Loren);
}

// Ownership is tested here again, as the castle can change hands while the dialog is open.
void Player::CmdUseLorenToCastleWarp(FromOwner) {
    if (!MayUse(NeutralNpcType::LorenWarpToLot) || !_guild->_isCastleOwner || !CastleWarps::CanUseCastleWarp(*this))
        return;
    ServerStopDisconnect();
    ServerMapTransition(::MapType::None, ::MapType::Castle);
}

// Guild and inventory play no part here, so owners can come this way too and then arrive among the
// attackers.
void Player::CmdEnterCastleFight(FromOwner) {
    const auto* castle = CastleController::Instance();
    if (IsDead() || !castle || !castle->IsStarted() ||
        !GameUtils::IsInInteractionRange(Position(), CastleController::waypointPosition)) {
        return;
    }
    ServerStopDisconnect();
    // The arrival point moves with the siege: the gate at first, and the middle room once the
    // guardian of the middle door has fallen.
    ServerMapWarp(::MapType::Castle, castle->AttackersSpawnPoint());
}

// A fallen defender who chooses to come back in the castle instead of Loren.
void Player::CmdRespawnInCastle(FromOwner) {
    const auto* castle = CastleController::Instance();
    // With a second or more left to wait the request is refused; at 0.9 seconds it passes.
    // Ownership counts as it stands now, not as it was at the time of death.
    if (State() != GameConstants::EntityStates::Dead || !castle || !castle->IsStarted() || !_guild->_isCastleOwner ||
        TimeToRespawn() >= 1) {
        return;
    }
    ServerStopDisconnect();
    // Revives first, so that the transition moves a living character.
    ServerRespawn();
    ServerMapTransition(::MapType::None, ::MapType::Castle);
}

// ---- Announcements to everybody

void Player::TargetRpcShowCastleFightMessage(ToOwner, int time) {
    // A time of 1 reads "1 minute", 2 reads "2 minutes".
    GameMessageUIController::ShowMessage(
        fmt::format("The Castle Fight will be started in {} minute{}", time, time >= 2 ? "s" : ""), CustomColor::Gold,
        15);
}
void Player::TargetRpcCastleFightStartedMessage(ToOwner) {
    AudioController::PlaySound("horn");
    GameMessageUIController::ShowMessage("The Castle Fight has begun!!!", CustomColor::Gold, 15);
}
void Player::TargetRpcShowGuildVictoryMessage(ToOwner, const std::string& guildName) {
    AudioController::PlaySound("victory");
    GameMessageUIController::ShowMessage(
        "Guild [" + guildName + "] has won the Castle Fight and they are now Castle owners!!!", CustomColor::Gold, 20);
}
