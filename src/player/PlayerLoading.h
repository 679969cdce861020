#pragma once
#include "persistence/repositories/Characters.h"

class WorldCharacter;

// Makes a stored character: loaded and in its place, not spawned yet. None: it cannot be loaded, and the log says why.
WorldCharacter* ServerCreatePlayer(CharacterSave character, const DbAccount& account);
