/*
 * Offers to take back stat points or class talents for coins. Draw works out both costs and
 * whether the player can pay and has anything to reset; each action first asks for confirmation
 * and sends its command from the callback.
 */
#include "client/screens/character/UIResetPanel.h"

#include "growth/PlayerMasterySkill.h"
#include "growth/StatsPoints.h"
#include "player/Player.h"
#include "view/ConfirmUIController.h"

void UIResetPanel::SetupPlayer(Player& player) {
    Follow(player._coins, player._stats, player.GetEntityLevel()->Level, player.MasterySkills()._masterySkills);
}

void UIResetPanel::Draw(const Player& player) {
    const int stats = StatsPoints::GetStatsResetCost(player),
              talents = player.MasterySkills().GetClassTalentResetCost();
    coins = static_cast<double>(player.Coins());
    _statsResetCost = QString("Cost: %1 coins").arg(stats);
    // Having exactly the cost is enough: 500 coins pay for a reset that costs 500.
    enoughForStats = player.Coins() >= stats;
    _classTalentResetCost = QString("Cost: %1 coins").arg(talents);
    enoughForTalents = player.Coins() >= talents;
    anyStats = StatsPoints::Given(player) > 0;
    anyTalents = !player.MasterySkills()._masterySkills.empty();
}

void UIResetPanel::ResetStatsAction() {
    // The callback runs later, when the player may be gone, so it asks for Own() again instead of
    // keeping a pointer from now.
    ConfirmUIController::Show("STATS", "Are you sure you want to reset stat points?", [this] {
        if (Own()) Own()->CmdResetStatsPoints();
    });
}
void UIResetPanel::ResetClassTalentsAction() {
    ConfirmUIController::Show("CLASS TALENTS", "Are you sure you want to reset class talent points?", [this] {
        if (Own()) Own()->CmdResetMasteries();
    });
}
