#pragma once
#include "engine/objects/Component.h"
#include "model/GamePresentItem.h"

class Player;
struct Being;

// The pet that follows a character at its heels, where it wears one. Only clients know it. The player's own skeleton fetches
// coins, one heap a second.
class PetController : public Component {
public:
    void Setup(const GamePresentItem& item);            // the empty item: no pet
    bool IsSpawned() const { return being_ != nullptr; }
    Vector2 Place() const { return place_; }
    void Tick(float seconds) override;

private:
    void PickCoins(Player& player);
    std::shared_ptr<Being> being_;                      // seen as long as it is held
    Vector2 place_;
    float sincePick_ = 0;
    bool fetches_ = false;
};
