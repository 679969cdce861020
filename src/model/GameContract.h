#pragma once
#include "foundation/Tiers.h"
#include "model/CharacterTypes.h"
#include <array>
#include <boost/describe.hpp>

struct GameItem;

// A personal contract: a task and what it pays.
struct GameContract {
    ContractRewardType contractRewardType{};
    ContractQuestType questType{};
    TierType tier{};
    bool selected = false;
    float progress = 0;    // kills or points
    int32_t count = 0;     // the goal
    int32_t metadata = 0;  // the level of the monsters to kill, or the lowest of four levels

    bool IsCompleted() const { return progress >= static_cast<float>(count); }
    float ProgressPercent() const { return progress / static_cast<float>(count); }  // a fraction
    float ProgressFor(int monsterLevel) const;                                      // what one such kill adds
    std::string GetDescription() const;
    static int64_t GetBaseXP(int level);  // the experience for a monster of this level
    int64_t GetXpReward() const;
    static constexpr std::array<std::pair<RarityType, int>, 4> GetJewelsWeight() {
        return {{{RarityType::Magic, 50}, {RarityType::Rare, 40}, {RarityType::Unique, 10}, {RarityType::Epic, 1}}};
    }
    // Rolls the reward. The server counts what came out in its statistics.
    GameItem GenerateReward(int64_t xpReward) const;
    friend bool operator==(const GameContract&, const GameContract&) = default;
};
BOOST_DESCRIBE_STRUCT(GameContract, (), (contractRewardType, questType, tier, selected, progress, count, metadata))
