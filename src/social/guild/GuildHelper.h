#pragma once
#include "model/GuildRecords.h"
#include <string>
#include <vector>

// What guild levels, blessings and contracts bring. Server and client use the same rules.
namespace GuildHelper {
constexpr int CoinsToCreate = 10000, LevelToCreate = 30, LongestName = 12, Emblems = 24;
constexpr int MaxMembers(int level) { return level + 9; }
bool IsValidGuildName(std::string_view name);
int64_t GetRequiredXpToLevelUp(int nextLevel);  // 0: there is no such level

float GetExperienceBonus(int level);  // for each member; 0.01 is 1 %
float GetCoinsBonus(int level);

constexpr int LowestLevelForBlessing = 2, LowestLevelForContracts = 4;
int GetMaxBlessingLevelAvailable(BlessingType type, int guildLevel);
int GetBlessingCost(int level);  // coins from the treasury
constexpr int GetBlessingDurationInHours(int level) { return level * 2 + 10; }
// In percent.
constexpr int GetBlessingBonus(BlessingType type, int level) {
    return type == BlessingType::EXP ? level + 1 : level * 3;
}
std::string BlessingDescription(BlessingType type, int level);
int64_t BuffTicksRemaining(const GameGuildBlessing& blessing);
inline bool IsActive(const GameGuildBlessing& blessing) { return BuffTicksRemaining(blessing) > 0; }

int64_t Today();                                   // the last midnight, UTC, in UtcTicks
int GetGuildPoints(int level);                     // contract points that a guild gets each day
int GetMaxTierForContracts(int level);             // 0: this guild gets no contracts yet
int64_t TicksToNewContracts(int64_t lastRefresh);  // until new offers can be drawn; 0 or less: now
std::string GetDescription(ContractQuestType type, TierType tier, int count, int metadata);
int64_t GetXpReward(ContractQuestType type, TierType tier, int count, int metadata);  // coins: twice as many
std::string GetDescription(const auto& contract) {
    return GetDescription(contract.questType, contract.tier, contract.count, contract.metadata);
}
int64_t GetXpReward(const auto& contract) {
    return GetXpReward(contract.questType, contract.tier, contract.count, contract.metadata);
}

struct GuildBenefits {
    std::string content, skills, buffs;
};
const std::vector<GuildBenefits>& GetBenefits();  // what each level brings, from level 1 on
}
