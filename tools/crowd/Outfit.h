#pragma once
#include "persistence/repositories/Characters.h"
#include <array>

// Which part of its stat points somebody of a class gives to each of them.
std::array<std::pair<StatType, float>, 4> PointShares(ClassType type);

// Gives a character that is not yet in the world what people of its class and level usually have: clothes, weapon, stat
// points, skills on the bar, potions and food. The tables are those of tools/balance/heroes.py.
void Outfit(DbCharacter& row);
