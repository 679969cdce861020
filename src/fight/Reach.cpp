#include "fight/Reach.h"

#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/Hints.h"
#include "view/WorldView.h"

std::string WhyOutOfReach(const Player& player, const GameEntity& target, float range) {
    if (!player.IsLineClear(target.EntityPosition())) return "Something is in the way: step aside";
    return player.IsTargetInRange(&target, range) ? "" : std::string(TooFar);
}

std::string WhyAttackWaits(const Player& player) {
    const GameEntity* target = player.IsAttackingTarget() ? player.Target() : nullptr;
    return target && !target->IsDead() ? WhyOutOfReach(player, *target, player.Equipment().GetWeaponAttackRange()) : "";
}

void ShowReach(const Player& player, float range, float seconds) {
    player.GetWorld().Of<WorldView>().reachRing = {range, seconds};
}

std::string RefuseReach(const Player& player, const GameEntity& target, float range) {
    std::string why = WhyOutOfReach(player, target, range);
    if (why != TooFar) return why;
    ShowReach(player, range, 2);
    return StillSays("TooFar") ? why : "";
}
