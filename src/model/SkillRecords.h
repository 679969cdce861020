#pragma once
#include "engine/net/NetworkTime.h"
#include "engine/objects/Ref.h"
#include "model/SkillType.h"
#include <algorithm>
#include <cmath>

class GameEntity;

// What an entity keeps for each skill, buff and debuff. These are plain values: change a copy and write it back whole.
// Times are NetworkTime, in seconds.

// A time that is sent as a whole number of ticks. The server compares it only once a tick, and in a crowd each byte
// less is saved for hundreds of clients.
struct TickTime {
    double seconds = 0;
    TickTime(double seconds = 0) : seconds(seconds) {}
    operator double() const { return seconds; }
    void Encode(Writer& to) const {
        to.Packed(static_cast<uint64_t>(std::ceil(std::clamp(seconds / TickLength - 0.001, 0.0, 1e15))));
    }
    static TickTime Decode(Reader& from) { return static_cast<double>(from.Packed()) * TickLength; }
    friend bool operator==(const TickTime&, const TickTime&) = default;
};

struct GameSkill {  // learned
    uint16_t level = 0;
    SkillType skillType{};
    friend bool operator==(const GameSkill&, const GameSkill&) = default;
};
BOOST_DESCRIBE_STRUCT(GameSkill, (), (level, skillType))

struct EquipedGameSkill {  // on the skill bar
    SkillType skillType{};
    double cooldownLenght = 0, cooldownEnd = 0;
    bool IsEmpty() const { return skillType == SkillType::None; }  // an empty place can have a cooldown
    bool CanUse() const;
    friend bool operator==(const EquipedGameSkill&, const EquipedGameSkill&) = default;
};
BOOST_DESCRIBE_STRUCT(EquipedGameSkill, (), (skillType, cooldownLenght, cooldownEnd))

struct GameBuff {
    BuffType type{};
    int32_t value = 0;
    TickTime buffTimeEnd;
    float BuffTimeRemaining() const;
    bool IsActive() const { return BuffTimeRemaining() > 0; }
    int32_t GetBonusValue() const { return IsActive() ? value : 0; }
    friend bool operator==(const GameBuff&, const GameBuff&) = default;
};
BOOST_DESCRIBE_STRUCT(GameBuff, (), (type, value, buffTimeEnd))

struct GameDebuff {
    int32_t value = 0;  // for damage over time: the damage of one tick
    double lastTick = 0;
    TickTime buffTimeEnd;
    Ref<GameEntity> attacker;  // who is credited with the damage
    float BuffTimeRemaining() const;
    bool IsActive() const { return BuffTimeRemaining() > 0; }
    bool CanTick() const;
    friend bool operator==(const GameDebuff&, const GameDebuff&) = default;
};
BOOST_DESCRIBE_STRUCT(GameDebuff, (), (value, buffTimeEnd))  // the rest is the server's
