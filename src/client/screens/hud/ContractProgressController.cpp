#include "client/screens/hud/ContractProgressController.h"

#include "player/Player.h"

static constexpr std::size_t Places = 3;

void ContractProgressController::SetupPlayer(Player& player) {
    Follow(player._contracts);
    BaseUIController::SetupPlayer(player);
}

void ContractProgressController::Draw(const Player& player) {
    std::vector<Row> rows;
    for (const GameContract& contract : player._contracts) {
        if (rows.size() == Places) break;
        rows.push_back({.id = static_cast<int>(rows.size()) + 1, .share = contract.count > 0 ? std::min(1.0, static_cast<double>(contract.ProgressPercent())) : 0});
    }
    contracts.Show(std::move(rows));
}
