#include "model/GameContract.h"
#include "engine/base/Random.h"
#include "foundation/Rounding.h"
#include "model/GameItem.h"
#include <fmt/format.h>

std::string GameContract::GetDescription() const {
    switch (questType) {
    case ContractQuestType::LevelKill: return fmt::format("Kill {} monsters ({} level)", count, metadata);
    case ContractQuestType::Points:
        return fmt::format("Gain {} points by killing monsters ({} tier)", count, GetRomanNumerals(tier));
    case ContractQuestType::LevelRangeKill:
        return fmt::format("Kill {} monsters ({}-{} level range)", count, metadata, metadata + 3);
    }
    return {};
}

float GameContract::ProgressFor(int level) const {
    const int lowest = 20 * Number(tier) - 20;
    switch (questType) {
    case ContractQuestType::LevelKill: return level == metadata ? 1 : 0;
    case ContractQuestType::Points: return level >= lowest && level < lowest + 20 ? static_cast<float>(level) : 0;
    case ContractQuestType::LevelRangeKill: return level >= metadata && level <= metadata + 3 ? 1 : 0;
    }
    return 0;
}

int64_t GameContract::GetBaseXP(int level) {
    float experience = static_cast<float>(level * (level + 25)) / 3;
    if (level >= 65) experience += static_cast<float>(level) * 0.25f * static_cast<float>(level - 64);
    return RoundFloorToLong(experience * 1.25f);
}

int64_t GameContract::GetXpReward() const {
    const auto base = [](int level) { return static_cast<float>(GetBaseXP(level)); };
    switch (questType) {
    case ContractQuestType::LevelKill: return RoundFloorToLong(static_cast<float>(count) * 0.28f * base(metadata));
    case ContractQuestType::Points: {
        const int level = Number(tier) * 20 - 10;  // the middle one of the monster levels in this tier
        return RoundFloorToInt(static_cast<float>(count / level) * 0.18f * base(level));
    }
    case ContractQuestType::LevelRangeKill:
        return RoundFloorToLong(static_cast<float>(count) * 0.23f * base(metadata + 1));
    }
    return 0;
}

GameItem GameContract::GenerateReward(int64_t xpReward) const {
    if (contractRewardType == ContractRewardType::Coins)
        return GameItem::CreateNew(
            ScriptableItem::Coins(), 0, RoundFloorToInt(static_cast<float>(xpReward) * 0.5f * 0.3f));
    if (contractRewardType == ContractRewardType::Jewel) {
        // The weights are limits for one draw and are not added up. So the chances are 1, 9, 30 and 61 in 101.
        const int draw = Random::Range(0, 101);
        const auto rarity = draw < 1    ? RarityType::Epic
                            : draw < 10 ? RarityType::Unique
                            : draw < 40 ? RarityType::Rare
                                        : RarityType::Magic;
        return GameItem::CreateNew(ScriptableItem::GetJewel(rarity));
    }
    const auto rewards = ScriptableItem::ContractRewards(contractRewardType, tier);
    const int32_t* hash = Random::Element(rewards);
    if (!hash)
        throw std::out_of_range(
            fmt::format("No {} of tier {} can be a reward", TextOf(contractRewardType), TextOf(tier)));
    return GameItem::CreateNew(ScriptableItem::GetItem(*hash)).SetupEquipmentItem(1, 1, false);
}
