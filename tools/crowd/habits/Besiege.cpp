#include "crowd/habits/Mind.h"
#include "social/guild/GuildSystem.h"
#include "social/guild/PlayerGuild.h"
#include "world/castle/CastleAreas.h"
#include "world/castle/CastleController.h"
#include "world/castle/CastleControllerEvent.h"
#include "world/castle/CastleObjects.h"

// Goes to the castle as soon as it is besieged. Who does not own it breaks what stands in his way and strikes
// whom he meets, until an officer stands before the throne; its owners stand there before him, and come back
// when they have fallen.
class Besiege : public Mind {
    using Mind::Mind;

    void Think(Player& player) override {
        if (!IsBesieged()) return player.MapType() == MapType::Castle ? void() : Gather(player);
        if (player.MapType() != MapType::Castle) return Enter(player);
        CareForItself(player);
        const auto* throne = Nearest<CastleClaimPoint>(player, 20, [](const auto&) { return true; });
        const bool claims =
            throne && GuildSystem::CanClaimCastle(player.Guild()._rank) && !player.Guild()._isCastleOwner;
        GameEntity* target = _target.Get();
        if (!target || target->IsDead() || !player.CanAttackEntity(target) ||
            Distance(target->Position(), player.Position()) > 9) {
            target = WhatBarsTheWay(player);
        }
        _target = target;
        if (target && (!claims || player.IsTargetInAttackRange(target))) return Fight(player, *target);
        if (throne) return _feet.GoTo(throne->Position());
        if (!_feet.Rests()) return;
        Ways::Place* goal = _ways.Serving(player.Position(), "Throne");
        // Out of the court.
        _feet.GoTo(_ways.Leads(*goal, player.Position()) ? goal : _ways.Serving(player.Position(), "DoorToTheThrone"));
    }

    // Whoever wants to be there in time waits where the portal will stand.
    void Gather(Player& player) {
        Ways::Place* portal = _ways.Serving(player.Position(), "Siege");
        if (!portal) return WalkAbout(player);  // on another map
        if (Distance(player.Position(), portal->at) > 2.5f && _feet.Rests()) _feet.GoTo(portal);
    }

    void Enter(Player& player) {
        Gather(player);
        if (Distance(player.Position(), CastleController::waypointPosition) < 2.5f) player.CmdEnterCastleFight();
    }

    void Rise(Player& player) override {
        IsBesieged() && player.Guild()._isCastleOwner ? player.CmdRespawnInCastle() : player.CmdRespawnMainTown();
    }

    // Nobody stops for the statues: they shoot at those who break down the doors, but bar no way.
    static GameEntity* WhatBarsTheWay(Player& player) {
        const auto open = [&](GameEntity& each) { return player.CanAttackEntity(&each); };
        GameEntity* built = Nearest<CastleObjectEntity>(
            player, 9, [&](CastleObjectEntity& each) { return each.Kind() != CastleObjectType::Tower && open(each); });
        return built ? built : Nearest<Player>(player, 9, open);
    }

    static bool IsBesieged() {
        const auto* castle = CastleControllerEvent::Instance();
        return castle && castle->EventStarted();
    }
};
HABIT(Besiege)
