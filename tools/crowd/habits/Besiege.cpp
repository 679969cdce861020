#include "crowd/habits/Mind.h"
#include "world/castle/CastleAreas.h"
#include "world/castle/CastleController.h"
#include "world/castle/CastleControllerEvent.h"

// Goes to the castle as soon as it is besieged, breaks what stands in its way, strikes whom it meets, and stands before the throne.
class Besiege : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        const auto* siege = CastleControllerEvent::Instance();
        if (player.MapType() != MapType::Castle) return siege && siege->EventStarted() ? Enter(player) : WalkAbout(player);
        GameEntity* target = _target.Get();
        if (!target || target->IsDead() || !player.CanAttackEntity(target) || Distance(target->Position(), player.Position()) > 9)
            target = Nearest<GameEntity>(player, 9, [&](GameEntity& each) { return player.CanAttackEntity(&each); });
        _target = target;
        if (target) return Fight(player, *target);
        if (const auto* throne = Nearest<CastleClaimPoint>(player, 20, [](const auto&) { return true; })) return _feet.GoTo(throne->Position());
        // His way to the seneschal leads through all doors.
        if (_feet.Rests()) _feet.GoTo(_ways.Serving(player.Position(), "CastleManagerNpc"));
    }

    void Enter(Player& player) {
        if (Distance(player.Position(), CastleController::waypointPosition) > 2.5f) return _feet.GoTo(CastleController::waypointPosition);
        player.CmdEnterCastleFight();
    }
};
HABIT(Besiege)
