/*
 * Announces changes to the player's contracts with sounds and messages, and shows the progress of
 * the first few as rows. SetupPlayer listens to the contract list; Draw reads that same list from
 * the start whenever it runs.
 */
#include "client/screens/hud/ContractProgressController.h"

#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "view/AudioController.h"
#include "view/GameMessageUIController.h"

static constexpr std::size_t Places = 3;

void ContractProgressController::SetupPlayer(Player& player) {
    // A Set can also come for a contract that was complete before, so only the step from
    // incomplete to complete is announced. Removing a complete one plays the sound again, without
    // a message.
    player._contracts.OnChange.Listen(this, [](const auto& change) {
        if (change.operation == SyncOperation::Add) AudioController::PlaySound("contract");
        else if (change.operation == SyncOperation::Remove && change.old.IsCompleted())
            AudioController::PlaySound("contract-done");
        else if (change.operation == SyncOperation::Set && change.now.IsCompleted() && !change.old.IsCompleted()) {
            const std::string done = change.now.GetDescription() + " contract has been completed";
            PlayerChat::AddSystemMsgInfo(done);
            GameMessageUIController::ShowMessage(done);
            AudioController::PlaySound("contract-done");
        }
    });
    Follow(player._contracts);
    BaseUIController::SetupPlayer(player);
}

// The row ids are places counted from 1, not ids of contracts. A contract with a count of 0 gets a
// share of 0.
void ContractProgressController::Draw(const Player& player) {
    std::vector<Row> rows;
    for (const GameContract& contract : player._contracts) {
        if (rows.size() == Places) break;
        rows.push_back({
            .id = static_cast<int>(rows.size()) + 1,
            .value = QString("%1 / %2").arg(static_cast<int>(contract.progress)).arg(contract.count),
            .share = contract.count > 0 ? std::min(1.0, static_cast<double>(contract.ProgressPercent())) : 0,
        });
    }
    contracts.Show(std::move(rows));
}
