#pragma once
#include "persistence/repositories/Characters.h"

// Gives a character that is not yet in the world what people of its class and level usually have: clothes, weapon, stat points,
// skills on the bar, potions and food. The tables are those of tools/balance/heroes.py.
void Outfit(DbCharacter& row);
