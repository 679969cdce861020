#include "client/screens/town/UIContractManagerPanel.h"

#include "client/screens/items/InventoryRoom.h"
#include "client/screens/town/ContractRows.h"
#include "foundation/GameConstants.h"
#include "foundation/UtcTicks.h"
#include "player/Player.h"
#include "player/PlayerContracts.h"
#include "player/ServerDate.h"
#include "view/ConfirmUIController.h"

void UIContractManagerPanel::SetupPlayer(Player& player) {
    player._availableContracts.OnChange.Listen(this, [this, &player](const auto&) { FollowOffers(player); });
    player._contracts.OnChange.Listen(this, [this](const auto&) { Answered(); });
    Follow(player._availableContracts, player._contracts, player._availableContractPoints, player._lastContractRefresh);
}

// Chooses the tier of the offers for the next draw, also when one of them was taken.
void UIContractManagerPanel::FollowOffers(const Player& player) {
    tier = player._availableContracts.empty() ? 0 : std::max(Number(player._availableContracts[0].tier) - 1, 0);
}

void UIContractManagerPanel::Show() {
    if (Player* player = Own()) {
        FollowOffers(*player);
        tab = std::ranges::any_of(player->_contracts, &GameContract::IsCompleted) ? 1 : 0;
        player->CmdCheckContractPoints();
    }
    Changed();
    ServiceScreen::Show();
}

void UIContractManagerPanel::Update(float seconds) {
    if (!mayRefresh) Changed();  // the time until new offers is shown
    ServiceScreen::Update(seconds);
}

void UIContractManagerPanel::Draw(const Player& player) {
    const std::size_t taken = player._contracts.size();
    points = QString("Points: %1").arg(int{player._availableContractPoints});
    need = player._availableContractPoints > 0 ? QString("Each takes a point, and fills up while you hunt")
                                               : ContractRows::WhenPointsCome(player);
    way = "You have no contracts. " +
          (player._availableContractPoints > 0 ? "Take one from those on offer." : "Each takes a point. " + need + ".");
    active = QString("Active: %1/%2").arg(taken).arg(GameConstants::MaxContracts);
    completed = QString("%1/%2")
                    .arg(std::ranges::count_if(player._contracts, &GameContract::IsCompleted))
                    .arg(GameConstants::MaxContracts);
    // Whole seconds, rounded up: the server refuses whoever asks in the last one.
    const int64_t rest =
        (player._lastContractRefresh + 3601 * UtcTicks::PerSecond - 1 - ServerDate::Now()) / UtcTicks::PerSecond;
    mayRefresh = rest <= 0;
    refreshTime =
        mayRefresh ? QString() : QString::fromStdString(fmt::format("{:02}:{:02}", rest / 60 % 60, rest % 60));
    tiers.clear();
    for (const TierType each : AllOf<TierType>())
        if (PlayerContracts::IsOffered(each, player.CurrentLevel()))
            tiers.push_back("Tier " + Text(GetRomanNumerals(each)));
    // After a rebirth the offers can be of a tier that is too high for the character now.
    tier = std::clamp(tier, 0, std::max(0, static_cast<int>(tiers.size()) - 1));

    const bool room = taken < GameConstants::MaxContracts && player._availableContractPoints > 0;
    std::vector<Row> rows;
    for (const GameContract& each : player._availableContracts) {
        Row& row = rows.emplace_back(ContractRows::Offer(static_cast<int>(rows.size()), each));
        row.checked = each.selected;
        row.enabled = room && !each.selected;
    }
    offers.Show(std::move(rows));
    contracts.Show(ContractRows::AllTaken(player._contracts));
}

void UIContractManagerPanel::RefreshAction() {
    if (Own() && mayRefresh && !_refreshing.IsSecond()) Own()->CmdRefreshContracts(static_cast<TierType>(tier + 1));
}
void UIContractManagerPanel::SelectAction(int id) {
    if (Own()) Own()->CmdSelectNormalContract(static_cast<uint8_t>(id));
}
void UIContractManagerPanel::CompleteAction(int id) {
    if (!Own() || IsBusy()) return;  // a second tap would hand in the next contract, which has moved up
    const auto& contracts = Own()->_contracts;
    if (id < 0 || id >= static_cast<int>(contracts.size())) return;
    // Nobody knows yet which item it will be, so the server wants a free entry in the inventory.
    const bool isItem = contracts[static_cast<std::size_t>(id)].contractRewardType != ContractRewardType::Coins;
    if (isItem && !HasRoomFor(*Own(), GameItem::Empty())) return;
    Asked();
    Own()->CmdCompleteContract(static_cast<uint8_t>(id));
}
void UIContractManagerPanel::ResignAction(int id) {
    if (IsBusy()) return;  // the one just handed in leaves the list: then this number means the next one
    ConfirmUIController::Show(
        "Resign", "Are you sure you want to abandon this task? You will not get the contract point back!", [this, id] {
            if (Own()) Own()->CmdResignNormalContact(static_cast<uint8_t>(id));
        });
}
