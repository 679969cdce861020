#include "fight/Reach.h"

#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/Figure.h"
#include "view/Hints.h"

bool IsWayOpen(const GameEntity& from, Vector2 to) {
    constexpr float HalfABody = 0.35f;
    const Vector2 here = from.EntityPosition(), way = (to - here).Normalized() * HalfABody, aside{-way.y, way.x};
    return from.IsLineClear(here, to) || from.IsLineClear(here + aside, to + aside) ||
           from.IsLineClear(here - aside, to - aside);
}

std::string WhyOutOfReach(const Player& player, const GameEntity& target, float range) {
    if (!IsWayOpen(player, target.EntityPosition())) return "Something is in the way: step aside";
    return player.IsTargetInRange(&target, range) ? "" : std::string(TooFar);
}

std::string WhyAttackWaits(const Player& player) {
    const GameEntity* target = player.IsAttackingTarget() ? player.Target() : nullptr;
    return target && !target->IsDead() ? WhyOutOfReach(player, *target, player.Equipment().GetWeaponAttackRange()) : "";
}

void ShowApproach(const Player& player, const GameEntity& target, float range, float seconds) {
    // Its ring leaves out the target's girth: people stop where the ring touches a monster, and must have struck by
    // then.
    player.GetWorld().Of<WorldView>().approach = {target.Get<Figure>()->Held(), range, seconds};
}

std::string RefuseReach(const Player& player, const GameEntity& target, float range) {
    std::string why = WhyOutOfReach(player, target, range);
    if (why != TooFar) return why;
    ShowApproach(player, target, range, 2);
    return StillSays("TooFar") ? why : "";
}
