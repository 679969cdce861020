#pragma once
#include "foundation/Tiers.h"
#include "model/CharacterTypes.h"
#include "model/GuildRecords.h"
#include "model/MasterySkillType.h"
#include "model/SkillType.h"

// Records in a character's JSON columns. The names of members are the stored keys: whoever renames one loses data.
struct DbCharacterPoints {
    StatType statType{};
    int32_t points = 0;
};
BOOST_DESCRIBE_STRUCT(DbCharacterPoints, (), (statType, points))

struct DbCharacterContract {
    std::optional<::ContractRewardType> ContractRewardType;  // none for a guild's
    ContractQuestType QuestType{};
    TierType Tier{};
    bool Selected = false;
    std::optional<float> Progress;  // none for a guild's
    int32_t Count = 0, Metadata = 0;

    DbCharacterContract() = default;
    explicit DbCharacterContract(const GameAvailableGuildContract& offer)
        : QuestType(offer.questType), Tier(offer.tier), Count(offer.count), Metadata(offer.metadata) {}
};
BOOST_DESCRIBE_STRUCT(
    DbCharacterContract, (), (ContractRewardType, QuestType, Tier, Selected, Progress, Count, Metadata))

struct DbCharacterContracts {
    std::optional<std::vector<DbCharacterContract>> AvaiableContracts, ActiveContracts;
    int64_t LastNormalContractRefresh = 0;
    uint8_t AvailableNormalContractPoints = 0;
    int64_t PointsTimeReserve = 0, PointsOfflineTimeReserve = 0;
};
BOOST_DESCRIBE_STRUCT(DbCharacterContracts, (),
    (AvaiableContracts, ActiveContracts, LastNormalContractRefresh, AvailableNormalContractPoints, PointsTimeReserve,
        PointsOfflineTimeReserve))

struct DbCharacterProfession {
    ProfessionType Type{};
    int32_t Level = 0;
    int64_t Experience = 0;
};
BOOST_DESCRIBE_STRUCT(DbCharacterProfession, (), (Type, Level, Experience))

// A learned skill is stored with its level only, a skill on the skill bar with the other members. CooldownEnd is the
// number of seconds that are left.
struct DbCharacterSkill {
    SkillType Type{};
    uint16_t Level = 0;
    std::optional<uint8_t> EquipedSlot;
    std::optional<double> CooldownEnd, CooldownLenght;
};
BOOST_DESCRIBE_STRUCT(DbCharacterSkill, (), (Type, Level, EquipedSlot, CooldownEnd, CooldownLenght))

struct DbCharacterMasterySkillsData {
    MasterySkillType Type{};
    uint8_t Points = 0;
};
BOOST_DESCRIBE_STRUCT(DbCharacterMasterySkillsData, (), (Type, Points))

struct DbCharacterMasterySkills {
    MasteryType Type{};
    std::vector<DbCharacterMasterySkillsData> Data;
};
BOOST_DESCRIBE_STRUCT(DbCharacterMasterySkills, (), (Type, Data))
