#include "fight/Reach.h"

#include "player/Player.h"
#include "player/PlayerEquipment.h"

std::string WhyOutOfReach(const Player& player, const GameEntity& target, float range) {
    if (!player.IsLineClear(target.EntityPosition())) return "Something is in the way";
    return player.IsTargetInRange(&target, range) ? "" : "Too far: go closer";
}

std::string WhyAttackWaits(const Player& player) {
    const GameEntity* target = player.IsAttackingTarget() ? player.Target() : nullptr;
    return target && !target->IsDead() ? WhyOutOfReach(player, *target, player.Equipment().GetWeaponAttackRange()) : "";
}
