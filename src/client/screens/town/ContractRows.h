/*
 * Turns contracts into rows for the screen. Offer writes description, tier and reward; Taken
 * builds on it and adds the progress, and AllTaken does so for a whole list.
 */
#pragma once
#include "client/controls/Rows.h"
#include "client/controls/Words.h"
#include "model/GameContract.h"
#include "model/GameItem.h"
#include "player/Player.h"

namespace ContractRows {
// In the order of ContractRewardType; coins are said with their number.
constexpr const char* Rewards[] = {"a weapon", "an offhand", "cloth armor", "heavy armor", "leather armor",
    "a ring or necklace", "a jewel", "a bar", "a plank", "a piece of leather"};

// A contract as a ContractCard shows it.
inline Row Offer(int id, const GameContract& contract) {
    const int64_t experience = contract.GetXpReward();
    Row row{.id = id, .text = Text(contract.GetDescription()), .note = QString("%1 xp").arg(experience)};
    row.item.tier = Text(GetRomanNumerals(contract.tier));
    // For coins, the amount of the generated reward item is the number of coins, worked out from
    // the experience.
    if (contract.contractRewardType == ContractRewardType::Coins)
        row.note += QString(", %1 coins").arg(contract.GenerateReward(experience).amountOrDurability);
    else {
        // The enum value is the index, so a new reward type needs its words at the same position
        // in Rewards; a value beyond the table would read past its end.
        row.note += QString(", ") + Rewards[static_cast<int>(contract.contractRewardType)];
        row.picture = "icons/contracts:" + Text(NameOf(contract.contractRewardType));
    }
    if (contract.questType == ContractQuestType::Points) row.note += "\nA monster gives its level in points";
    return row;
}

// A contract that the player has taken, with its progress.
inline Row Taken(int id, const GameContract& contract) {
    Row row = Offer(id, contract);
    // Up to seven digits, without trailing zeros: 2.5 of 10 gives "2.5/10", and 3 of 10 gives
    // "3/10".
    row.value = QString("%1/%2").arg(static_cast<double>(contract.progress), 0, 'g', 7).arg(contract.count);
    // A completed contract shows a full bar, whatever its percentage says.
    row.share = contract.IsCompleted() ? 1 : static_cast<double>(contract.ProgressPercent());
    return row;
}

inline std::vector<Row> AllTaken(const auto& contracts) {
    std::vector<Row> rows;
    // The size before the push is the id, so ids run 0, 1, 2 and equal the position in the list.
    // The contract commands take that position.
    for (const GameContract& each : contracts) rows.push_back(Taken(static_cast<int>(rows.size()), each));
    return rows;
}

// The rates are fixed words, not computed, so a change of the rates has to be made here as well.
inline QString WhenPointsCome(const Player& player) {
    return player.IsVipActive() ? "You earn 6 points in 3 hours of play, and 2 in each hour logged out"
                                : "You earn 3 points in 3 hours of play, and 1 in each hour logged out";
}
}
