#pragma once
#include "model/GuildRecords.h"
#include <string>
#include <vector>

// What the levels of a guild bring, and what its blessings and contracts are worth: the same on the
// server and on every screen.
namespace GuildHelper {
constexpr int CoinsToCreate = 10000, LevelToCreate = 30, LongestName = 12, Emblems = 24;
constexpr int MaxMembers(int level) { return level + 9; }
bool IsValidGuildName(std::string_view name);
int64_t GetRequiredXpToLevelUp(int nextLevel);  // 0: there is no such level

float GetExperienceBonus(int level);  // of each member, a fraction
float GetCoinsBonus(int level);

constexpr int LowestLevelForBlessing = 2, LowestLevelForContracts = 4;
int GetMaxBlessingLevelAvailable(BlessingType type, int guildLevel);
int GetBlessingCost(int level);  // in the guild's coins
constexpr int GetBlessingDurationInHours(int level) { return level * 2 + 10; }
// In percent.
constexpr int GetBlessingBonus(BlessingType type, int level) {
    return type == BlessingType::EXP ? level + 1 : level * 3;
}
std::string BlessingDescription(BlessingType type, int level);
int64_t BuffTicksRemaining(const GameGuildBlessing& blessing);
inline bool IsActive(const GameGuildBlessing& blessing) { return BuffTicksRemaining(blessing) > 0; }

int64_t Today();                        // its midnight, UTC, in ticks
int GetGuildPoints(int level);          // for contracts, each day
int GetMaxTierForContracts(int level);  // 0: none yet
std::string GetDescription(ContractQuestType type, TierType tier, int count, int metadata);
int64_t GetXpReward(ContractQuestType type, TierType tier, int count, int metadata);  // and twice that in coins
std::string GetDescription(const auto& contract) {
    return GetDescription(contract.questType, contract.tier, contract.count, contract.metadata);
}
int64_t GetXpReward(const auto& contract) {
    return GetXpReward(contract.questType, contract.tier, contract.count, contract.metadata);
}

struct GuildBenefits {
    std::string content, skills, buffs;
};
const std::vector<GuildBenefits>& GetBenefits();  // what is new at each level, from 1 on
}
