#pragma once
#include "persistence/repositories/Characters.h"

class Player;
class WorldCharacter;

// Makes the character of a row: loaded and in its place, not spawned yet. None: it cannot be loaded, and the log says why.
Later<WorldCharacter*> ServerCreatePlayer(DbCharacter character, DbAccount account);

// Something has passed from one to the other: both are stored in one step, so that it never exists twice nor on neither side.
void ServerSaveTogether(const Player& one, const Player& other);
