/*
 * Shows what a rebirth changes and requests it. Show lets in only characters of the highest level,
 * Draw compares the values before and after, and RebirthAction tests the coins before it sends the
 * command.
 */
#include "client/screens/character/UIRebirthPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "view/SkinSpritesProvider.h"

using namespace GameConstants;

void UIRebirthPanel::SetupPlayer(Player& player) {
    Follow(player._coins, player._rebirths, player.GetEntityLevel()->Level);
}

void UIRebirthPanel::Show() {
    if (Own() && Own()->CurrentLevel() >= PlayerMaxLevel) UIComponentBehaviour::Show();
}

void UIRebirthPanel::Draw(const Player& player) {
    look = Text(SkinSpritesProvider::GetSprite(player.Skin()));
    // Here the flag is about coins alone, as Show has already tested the level.
    mayBeReborn = player.Coins() >= RebirthCost;
    const int before = player.Rebirths(), after = before + 1;
    const auto change = [](int id, const char* what, int from, int to) {
        return Row{.id = id, .text = what, .note = QString::number(from), .value = QString::number(to)};
    };
    // With 2 rebirths the rows read 2 to 3 for the rebirths and 2 to 3 times RebirthPoints for the
    // points.
    std::vector<Row> rows{change(1, "Level", player.CurrentLevel(), 1), change(2, "Rebirths", before, after),
        change(3, "Stat points at level 1", before * RebirthPoints, after * RebirthPoints)};
    // Colours the gain in points, so that row must stay the last.
    rows.back().color = "#83e08e";
    changes.Show(std::move(rows));
}

void UIRebirthPanel::RebirthAction() {
    if (!Own() || Own()->Coins() < RebirthCost) return;
    Own()->CmdRebirth();
    CloseAction();
}
