#pragma once
#include "engine/objects/Ref.h"
#include "model/SkillType.h"

class GameEntity;

// What an entity keeps per skill, buff and debuff. Plain values: change a copy and write it back whole.
// Ends are readings of NetworkTime, in seconds.

struct GameSkill {                                      // learned
    uint16_t level = 0;
    SkillType skillType{};
    friend bool operator==(const GameSkill&, const GameSkill&) = default;
};
BOOST_DESCRIBE_STRUCT(GameSkill, (), (level, skillType))

struct EquipedGameSkill {                               // on the skill bar
    SkillType skillType{};
    double cooldownLenght = 0, cooldownEnd = 0;
    bool IsEmpty() const { return *this == EquipedGameSkill{}; }
    bool CanUse() const;
    friend bool operator==(const EquipedGameSkill&, const EquipedGameSkill&) = default;
};
BOOST_DESCRIBE_STRUCT(EquipedGameSkill, (), (skillType, cooldownLenght, cooldownEnd))

struct GameBuff {
    BuffType type{};
    int32_t value = 0;
    double buffTimeEnd = 0;
    float BuffTimeRemaining() const;
    bool IsActive() const { return BuffTimeRemaining() > 0; }
    int32_t GetBonusValue() const { return IsActive() ? value : 0; }
    friend bool operator==(const GameBuff&, const GameBuff&) = default;
};
BOOST_DESCRIBE_STRUCT(GameBuff, (), (type, value, buffTimeEnd))

struct GameDebuff {
    int32_t value = 0;                                  // for damage over time that of one tick
    double lastTick = 0, buffTimeEnd = 0;
    Ref<GameEntity> attacker;                           // who is credited with the damage
    float BuffTimeRemaining() const;
    bool IsActive() const { return BuffTimeRemaining() > 0; }
    bool CanTick() const;
    friend bool operator==(const GameDebuff&, const GameDebuff&) = default;
};
BOOST_DESCRIBE_STRUCT(GameDebuff, (), (value, buffTimeEnd))       // the rest is the server's: in a storm each byte is sent to hundreds
