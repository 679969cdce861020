/*
 * Runs the contracts of a guild, from daily points to reward. CheckContractPoints pays out the
 * points, RefreshAvaiableContracts draws new offers when the waiting time is over, and AddContract
 * spends one point to turn an offer into a running contract. Each kill then goes through
 * UpdateContracts, which adds progress and, at the goal, pays coins and experience and removes the
 * contract.
 */
#include "engine/base/Random.h"
#include "foundation/GameConstants.h"
#include "foundation/UtcTicks.h"
#include "social/guild/GuildHelper.h"
#include "social/guild/GuildSystem.h"

namespace {
constexpr int64_t Day = 24 * 3600 * UtcTicks::PerSecond;

// Tier 2 covers the levels 20 to 39 and has 30 as its middle. Its point contracts ask for 45000 to
// about 60000 points, as much as 1500 to 2000 monsters of level 30. Its kill contracts start at
// level 20 or somewhat above, so that their four levels stay within the tier. In tier 1 the start
// is raised to at least 3.
GameAvailableGuildContract Roll(int highestTier) {
    const int tier = Random::Range(1, highestTier + 1), lowest = 20 * tier - 20, middle = lowest + 10;
    if (Random::Range(0, 2))
        return {ContractQuestType::Points, static_cast<TierType>(tier), false,
            Random::Range(1500 * middle, 2001 * middle), 0};
    return {ContractQuestType::LevelRangeKill, static_cast<TierType>(tier), false, Random::Range(1500, 2001),
        std::max(3, lowest + Random::Range(0, 16))};
}

int Progress(const GameGuildContract& contract, int level) {
    const int lowest = 20 * Number(contract.tier) - 20;
    // A monster is worth its level in points, if it is of the contract's tier: level 25 adds 25 in
    // tier 2, level 40 adds nothing.
    if (contract.questType == ContractQuestType::Points) return level >= lowest && level < lowest + 20 ? level : 0;
    // Adds 1 for a monster of the four levels from metadata on, both ends included.
    return level >= contract.metadata && level <= contract.metadata + 3;
}
}

// Points are only counted when somebody asks for them: then all days since the last time are paid at once.
void GuildSystem::CheckContractPoints(GameGuild& guild) {
    const int64_t today = GuildHelper::Today(), last = guild.lastContractPointsUpdate;
    if (last >= today) return;
    // A guild without an earlier date gets one day, and its old points do not count. At level 10 a
    // guild earns 4 a day, so after three days 12 are added. The sum is limited to 255 before the
    // cast, because a larger one would wrap round in the byte.
    const int64_t earned = GuildHelper::GetGuildPoints(guild.level) * (last ? (today - last) / Day : 1);
    guild.contractPoints = static_cast<uint8_t>(std::min<int64_t>((last ? guild.contractPoints : 0) + earned, 255));
    guild.lastContractPointsUpdate = today;
    ShowFigures(guild);
}

void GuildSystem::RefreshAvaiableContracts(GameGuild& guild) {
    const int highestTier = GuildHelper::GetMaxTierForContracts(guild.level);
    if (!highestTier || GuildHelper::TicksToNewContracts(guild.lastContractsRefresh) > 0) return;
    guild.avaiableContracts.clear();
    for (int i = 0; i < GameConstants::AvailableContracts; ++i) guild.avaiableContracts.push_back(Roll(highestTier));
    guild.lastContractsRefresh = UtcTicks::Now();
    ShowFigures(guild);
}

void GuildSystem::AddContract(GameGuild& guild, std::size_t index) {
    if (index >= guild.avaiableContracts.size() || guild.contracts.size() >= GameConstants::MaxContracts ||
        guild.contractPoints == 0) {
        return;
    }
    // The offer stays in its list, so the indices of the other offers do not change.
    GameAvailableGuildContract& offer = guild.avaiableContracts[index];
    offer.selected = true;  // it can be taken again, for another point
    --guild.contractPoints;
    guild.contracts.push_back({offer.questType, offer.tier, 0, offer.count, offer.metadata});
    ShowFigures(guild);
}

void GuildSystem::RemoveContract(GameGuild& guild, std::size_t index) {
    if (index >= guild.contracts.size()) return;
    guild.contracts.erase(guild.contracts.begin() + static_cast<std::ptrdiff_t>(index));
    ShowFigures(guild);
}

void GuildSystem::UpdateContracts(GameGuild& guild, int monsterLevel) {
    for (std::size_t i = 0; i < guild.contracts.size(); ++i) {
        GameGuildContract& contract = guild.contracts[i];
        contract.progress += Progress(contract, monsterLevel);
        if (contract.progress >= contract.count) {  // the contracts after it do not count this kill
            // Must be worked out before RemoveContract, which destroys what `contract` refers to.
            const int64_t reward = GuildHelper::GetXpReward(contract);
            guild.coins += 2 * reward;
            AddExperience(guild, reward);
            return RemoveContract(guild, i);
        }
        const auto percent = static_cast<uint8_t>(int64_t{100} * contract.progress / contract.count);
        // The figures are shown only when a whole percent is reached: with 1500 kills to make,
        // that is every 15th. In between the guild is just marked for the next save.
        if (std::exchange(contract.progressPercent, percent) != percent) ShowFigures(guild);
        else _unsaved.insert(guild.id);
    }
}
