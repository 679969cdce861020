#include "world/castle/CastleControllerEvent.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/Templates.h"
#include "player/Player.h"
#include "view/ConfirmUIController.h"
#include "view/Figure.h"
#include "view/Hints.h"
#include "view/UIController.h"
#include "world/castle/CastleWarps.h"
#include "world/maps/Maps.h"

namespace {
struct Slot {
    Ref<CastleControllerEvent> state;
};

// Stands in Loren during a siege and takes whoever taps it to the besiegers' camp.
class CastleFightPortal : public NetworkBehaviour {
    void OnStartClient() override {
        Being& being = Get<Figure>()->Look();
        being.name = "Castle Fight";
        being.color = {1, 0.84f, 0, 1};
        being.serve = [] {
            const Player* player = ClientLocalPlayer::Get();
            if (!player) return;
            if (CastleWarps::CanUseCastleWarp(*player)) return Enter();
            ConfirmUIController::Show(
                "Castle Fight", "Who falls there loses all that he carries. Odo stores it.", Enter);
        };
    }
    static void Enter() {
        Player* player = ClientLocalPlayer::Get();
        if (!player) return;
        UIController::LoadingScreen(true);
        player->CmdEnterCastleFight();
        HintOnce("KnowsSiege",
            "Break a guardian, then its door. An officer who holds the throne for two minutes wins the castle");
    }
};
class CastleRespawnPoint : public NetworkBehaviour {};  // a banner that marks where fallen players come back
}

void RegisterCastleTemplates() {
    Templates::Register(CastleControllerEvent::Template, [](Object& object) { object.Add<CastleControllerEvent>(); });
    Templates::Register("CastleFightPortal", [](Object& object) {
        object.Add<CastleFightPortal>();
        object.Add<Figure>("gates:CastleFightPortal");
    });
    Templates::Register("CastleRespawnPoint", [](Object& object) {
        object.Add<CastleRespawnPoint>();
        object.Add<Figure>("scenery/Castle:redbanner");
    });
}

CastleControllerEvent* CastleControllerEvent::Instance() {
    World* world = World::CurrentOrNone();
    return world ? world->Of<Slot>().state.Get() : nullptr;
}

std::string CastleControllerEvent::OwnerTitle() {
    const auto* castle = Instance();
    return castle && !castle->_owner->empty() ? "[" + castle->_owner.Get() + "]" : "";
}

void CastleControllerEvent::Awake() {
    GetWorld().Of<Slot>().state = this;
    Network().placeless = true;
}

void CastleControllerEvent::ServerEventStarted(int64_t start) {
    _eventStarted = true;
    _eventStart = start;
}
void CastleControllerEvent::ServerDecreaseActiveDimensionPortals() {
    if (_activeDimensionPortals > 0) _activeDimensionPortals = static_cast<uint8_t>(_activeDimensionPortals - 1);
}

// The people who serve in the castle are hidden while it is besieged. A client that was away when the siege began or
// ended still shows them as it left them, so this also runs when it comes back.
void CastleControllerEvent::EventStarted_OnChange() {
    const MapContent* castle = GetWorld().IsClient() ? GetWorld().Of<Maps>().Find(MapType::Castle) : nullptr;
    if (!castle) return;
    for (const auto& being : GetWorld().Of<WorldView>().beings)
        if (being->serve && !being->id && castle->blocked->Holds(being->place))
            being->visible = _eventStarted ? 0.0f : 1.0f;
}
