#pragma once
#include "engine/objects/Component.h"
#include "persistence/repositories/Characters.h"

class Player;
class WorldCharacter;

// Makes the character of a row: loaded and in its place, not spawned yet. None: it cannot be loaded, and the log says why.
Later<WorldCharacter*> ServerCreatePlayer(DbCharacter character, DbAccount account);

// Whether a character's last save went through. Whatever it gave away after one that was refused would be doubled: the database still
// has it here.
struct SaveState : Component { bool isStored = true; };
bool MayGiveAway(const Player& player);

// Something has passed from one to the other: they are stored in one step, a moment later or with the first of them that is stored
// anyway, so that it never exists twice nor on neither side. However often it goes to and fro, that is one step in some seconds.
void ServerSaveTogether(Player& one, Player& other);
