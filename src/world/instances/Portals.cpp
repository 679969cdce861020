/*
 * A tap on a gate starts on the client: OnClick asks ClientMayPass, puts up the loading screen and
 * calls ClientEnter, which by default sends CmdEnter. The server does not rely on those steps:
 * CmdEnter checks the caller again before ServerPass decides where the player goes.
 * DarkDimensionInstanceExit asks through a command of the player instead. RegisterPortalTemplates
 * has to run before a gate is made, because Made creates gates by their registered names.
 */
#include "world/instances/Portals.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "foundation/GameUtils.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"
#include "world/instances/CaveInstance.h"
#include "world/instances/DarkDimensionInstance.h"
#include "world/instances/PlayerInstances.h"

namespace {
template <class T> void Register(const char* name, const char* look) {
    // The template keeps the pointer, not a copy of the text, so look has to live as long as the
    // templates, as literals do.
    Templates::Register(name, [look](Object& object) {
        object.Add<T>();
        object.Add<Figure>(look);
    });
}
// Creates the object without spawning it, so that a caller can fill its fields first and then call
// Spawned. T must be the type registered under this name.
template <class T> T& Made(World& world, const char* name, Vector2 place) {
    Object& made = Templates::Create(world, name, place);
    return *made.Get<T>();
}
template <class T> T& Spawned(T& made) {
    NetworkServer::Of(made.GetWorld()).Spawn(made.Owner());
    return made;
}
}

void RegisterPortalTemplates() {
    Register<CaveEntrance>("CaveEntrance", "scenery/Cave:cavemouth");
    Register<DarkDimensionInstanceExit>("DarkDimensionInstanceExit", "gates:ExitPortal");
    Register<DarkDimensionInstanceNextLevelPortal>("DarkDimensionInstanceNextLevelPortal", "gates:NextLevelPortal");
    Register<DarkDimensionInstancePortal>("DarkDimensionInstancePortal", "gates:DimensionPortal");
    Register<DimentsionPortal>("DimentsionPortal", "gates:DimensionPortal");
}

// ---- Common to all portals

void Gate::CmdEnter(FromAnyone caller) {
    // A call without a sender, or from one that has no object, ends as a null player and is
    // dropped without an answer.
    NetworkObject* first = caller.from ? caller.from->FirstObject() : nullptr;
    Player* player = first ? first->Get<Player>() : nullptr;
    if (player && !player->IsDead() && GameUtils::IsInInteractionRange(*player, *this)) ServerPass(*player);
}

void Gate::OnStartClient() {
    Being& being = Get<Figure>()->Look();
    being.id = ObjectId();
    being.color = {0.85f, 0.72f, 1, 1};
    // The handler holds a Ref and tests it, so a tap that comes after the gate is gone does
    // nothing.
    being.serve = [self = Ref(this)] {
        if (self) self->OnClick();
    };
    ShowLabel();
    AudioController::PlaySoundAt("gate", Position(), true);  // older portals appear too far away to be heard
}

// Also the hook of the synced _tier and isExit, so the text follows a value that changes later. On
// the server it does nothing.
void Gate::ShowLabel() {
    if (GetWorld().IsClient()) Get<Figure>()->Look().name = Label();
}

void Gate::OnClick() {
    Player* player = ClientLocalPlayer::Get();
    if (!player || !ClientMayPass(*player)) return;
    UIController::LoadingScreen(true);
    ClientEnter(*player);
}

// ---- Each of them

DimentsionPortal& DimentsionPortal::Make(World& world, Vector2 place) {
    return Made<DimentsionPortal>(world, "DimentsionPortal", place);
}

// Only the tier is synced, which is why ClientMayPass decides by the tier and not by the instance.
void DimentsionPortal::SetInstance(DarkDimensionInstance& instance) {
    _tier = instance.Tier();
    _instance = &instance;
}

DarkDimensionInstance* DimentsionPortal::Instance() const { return _instance.Get(); }

void DimentsionPortal::ServerPass(Player& player) {
    if (_instance) player.Get<PlayerInstances>()->ServerEnterDarkDimension(*_instance);
}

bool DimentsionPortal::ClientMayPass(const Player& player) const {
    // With a limit of 50, level 50 passes and level 51 gets the message. A tier without a limit
    // lets nobody in.
    const auto most = GameConstants::DimensionMapMaxLevel(_tier);
    if (most && player.CurrentLevel() > *most)
        GameMessageUIController::ShowMessage(Fill("Max level to enter: {0}", *most));
    return most && player.CurrentLevel() <= *most;
}

DarkDimensionInstanceNextLevelPortal& DarkDimensionInstanceNextLevelPortal::Spawn(
    DarkDimensionInstance& from, Vector2 place) {
    auto& made =
        Made<DarkDimensionInstanceNextLevelPortal>(from.GetWorld(), "DarkDimensionInstanceNextLevelPortal", place);
    made._from = &from;
    return Spawned(made);
}

void DarkDimensionInstanceNextLevelPortal::ServerPass(Player& player) {
    const DarkDimensionInstance* next = _from ? _from->NextLevel() : nullptr;
    if (!next) return player.Get<PlayerChat>()->TargetMsgRefusal("No dimension can be opened now");
    player.TargetRpcSpawnDarkDimension(next->Id());
    player.ServerMapWarp(next->InstanceSpawnPoint());
}

DarkDimensionInstanceExit& DarkDimensionInstanceExit::Spawn(World& world, Vector2 place) {
    return Spawned(Made<DarkDimensionInstanceExit>(world, "DarkDimensionInstanceExit", place));
}
void DarkDimensionInstanceExit::ServerPass(Player& player) { player.Get<PlayerInstances>()->ServerExitInstance(); }
void DarkDimensionInstanceExit::ClientEnter(Player& player) { player.CmdExitDarkDimension(); }

DarkDimensionInstancePortal& DarkDimensionInstancePortal::Spawn(
    World& world, Vector2 place, Vector2 warpPosition, bool isExit) {
    auto& made = Made<DarkDimensionInstancePortal>(world, "DarkDimensionInstancePortal", place);
    // Both are set before Spawned, so that clients have the right isExit, and with it the right
    // label, from the start. The warp position is not synced: ServerPass reads it on the server.
    made.portalWarpPosition = warpPosition;
    made.isExit = isExit;
    return Spawned(made);
}
void DarkDimensionInstancePortal::ClientEnter(Player& player) { ServerRpcUsePortal(player.ObjectId()); }
// Goes on to CmdEnter, so that life and distance are checked here too.
void DarkDimensionInstancePortal::ServerRpcUsePortal(FromAnyone caller, int) { CmdEnter(caller); }
void DarkDimensionInstancePortal::ServerPass(Player& player) {
    if (isExit) player.Get<PlayerInstances>()->ServerExitInstance();
    else player.ServerMapWarp(portalWarpPosition);
}

CaveEntrance& CaveEntrance::Spawn(CaveInstance& cave, Vector2 place) {
    auto& made = Made<CaveEntrance>(cave.GetWorld(), "CaveEntrance", place);
    made._instance = &cave;
    made._tier = cave.Tier();
    return Spawned(made);
}
void CaveEntrance::ServerPass(Player& player) {
    if (_instance) player.Get<PlayerInstances>()->ServerEnterCaveInstances(_tier, _instance->SpawnPoint());
}
