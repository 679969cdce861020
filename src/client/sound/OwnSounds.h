// What one hears of one's own purse and clothes, whichever screen or key changed them.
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
