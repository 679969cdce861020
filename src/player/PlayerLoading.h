#pragma once
#include "engine/objects/Component.h"
#include "persistence/repositories/Characters.h"

class Player;
class WorldCharacter;

// Makes the character of a row: loaded and in its place, not spawned yet. None: it cannot be loaded, and the log says why.
Later<WorldCharacter*> ServerCreatePlayer(DbCharacter character, DbAccount account);
