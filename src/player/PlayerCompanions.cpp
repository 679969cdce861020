#include "foundation/GameUtils.h"
#include "player/Player.h"

// Parties are not in the game yet: everybody is alone.
std::vector<Player*> Player::Companions(Vector2 place, float range) {
    return GameUtils::IsInRange(*this, place, range) ? std::vector{this} : std::vector<Player*>();
}
