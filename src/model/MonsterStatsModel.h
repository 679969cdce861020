/*
 * Holds a monster's numbers as plain data, 0 until filled, and describes the members for Boost's
 * reflection.
 */
#pragma once
#include <boost/describe.hpp>
#include <cstdint>

struct MonsterStatsModel {
    int32_t Level = 0, Hp = 0, MinAttack = 0, MaxAttack = 0, AttackRate = 0, Defence = 0, DefenceRate = 0;
    float AttackSpeed = 0;
};
BOOST_DESCRIBE_STRUCT(
    MonsterStatsModel, (), (Level, Hp, MinAttack, MaxAttack, AttackRate, Defence, DefenceRate, AttackSpeed))
