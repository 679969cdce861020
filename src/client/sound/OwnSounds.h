// Plays the sounds of the player's own coins, equipment and messages, whichever screen or key changed them.
#pragma once
#include "engine/objects/Ref.h"

class Player;
class World;

class OwnSounds : public Tracked {
public:
    explicit OwnSounds(World& world);

private:
    void Follow(Player& player);
};
