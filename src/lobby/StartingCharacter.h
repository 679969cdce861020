#pragma once
#include "lobby/messages/CharacterMessages.h"
#include "persistence/repositories/Characters.h"

// The row of a new character of one of the four classes: at the main town's spawn point, with its first
// weapon and some food.
DbCharacter StartingCharacter(const CharacterCreateMessage& wish, int accountId);
