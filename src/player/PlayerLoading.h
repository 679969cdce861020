#pragma once
#include "persistence/repositories/Characters.h"

class WorldCharacter;

// Makes the object of a stored character, loaded and in its place, but not spawned. Null: its data cannot be loaded,
// and the log says why.
WorldCharacter* ServerCreatePlayer(CharacterSave character, const DbAccount& account);
