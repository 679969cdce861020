/*
 * Finds the reason why a blow or skill cannot land and decides how the player learns it: in words,
 * by a ring around the character, or both. An empty text means that there is nothing to say.
 */
#include "fight/Reach.h"

#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/Hints.h"
#include "view/WorldView.h"

std::string WhyHelpless(const Player& player) {
    if (player.IsStunned()) return "You are stunned";
    return player.State() == GameConstants::EntityStates::Player::Teleporting ? "Wait until you have arrived" : "";
}

std::string WhyOutOfReach(const Player& player, const GameEntity& target, float range) {
    // The line is tested before the distance, so TooFar also means that the way is clear.
    // RefuseReach relies on that when it answers with a ring.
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
    // The ring is drawn in either case; StillSays decides just whether the words come with it.
    return StillSays("TooFar") ? why : "";
}

std::string RefuseEmptyReach(Player& player, float range) {
    ShowReach(player, range, 2);
    const GameEntity* hidden = player.ClientFindTarget(range, true);
    // An enemy found by this search explains the refusal better; if nothing keeps him out of
    // reach, the general answer below remains.
    const std::string why = hidden ? WhyOutOfReach(player, *hidden, range) : "";
    return why.empty() ? "No enemy in reach" : why;
}
