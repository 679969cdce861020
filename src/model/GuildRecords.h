#pragma once
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include "model/MapType.h"
#include "model/SocialTypes.h"

// What the members of a guild see of it. Row ids and exact progress stay on the server.
struct GameGuildIcon {
    uint8_t icon = 0;             // index of the emblem
    uint8_t r = 0, g = 0, b = 0;  // in hundredths, 0 to 100
    bool operator==(const GameGuildIcon&) const = default;
};
BOOST_DESCRIBE_STRUCT(GameGuildIcon, (), (icon, r, g, b))

struct GameGuildMember {
    std::string name;  // the key by which members are found
    int32_t level = 0, rebirths = 0;
    bool online = false;
    GameGuildRank rank = GameGuildRank::Member;
    MapType mapType = MapType::None;
    ClassType classType = ClassType::Knight;
    int32_t dbId = 0;
    bool operator==(const GameGuildMember&) const = default;
};
BOOST_DESCRIBE_STRUCT(GameGuildMember, (), (name, level, rebirths, online, rank, mapType, classType))

struct GameGuildContract {
    ContractQuestType questType = ContractQuestType::Points;
    TierType tier = TierType::I;
    uint8_t progressPercent = 0;
    int32_t count = 0;     // the goal
    int32_t metadata = 0;  // the lowest monster level of a range
    int32_t dbId = 0, progress = 0;
    bool operator==(const GameGuildContract&) const = default;
};
BOOST_DESCRIBE_STRUCT(GameGuildContract, (), (questType, tier, progressPercent, count, metadata))

struct GameAvailableGuildContract {
    ContractQuestType questType = ContractQuestType::Points;
    TierType tier = TierType::I;
    bool selected = false;            // accepted at least once
    int32_t count = 0, metadata = 0;  // as in the contract
    bool operator==(const GameAvailableGuildContract&) const = default;
};
BOOST_DESCRIBE_STRUCT(GameAvailableGuildContract, (), (questType, tier, selected, count, metadata))

struct GameGuildBlessing {
    BlessingType type = BlessingType::EXP;
    uint8_t level = 0;
    int64_t ticksEnd = 0;  // UTC, in 100 ns since the year 1
    bool operator==(const GameGuildBlessing&) const = default;
};
BOOST_DESCRIBE_STRUCT(GameGuildBlessing, (), (type, level, ticksEnd))

// How far a guild has improved one object of its castle, 0 to 4 each.
struct GameGuildStages {
    uint8_t hp = 0, defense = 0, recovery = 0;
    bool operator==(const GameGuildStages&) const = default;
};
BOOST_DESCRIBE_STRUCT(GameGuildStages, (), (hp, defense, recovery))

// One of the castle's objects that a guild improves.
struct GameCastleObject {
    CastleObjectType type{};
    CastlePart part{};
    bool operator==(const GameCastleObject&) const = default;
};
BOOST_DESCRIBE_STRUCT(GameCastleObject, (), (type, part))
