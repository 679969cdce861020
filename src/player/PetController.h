#pragma once
#include "engine/objects/Component.h"
#include "model/GamePresentItem.h"

class Player;
struct Being;

// The pet that follows a character, if it wears one. Only clients have it. The player's own skeleton pet fetches coins,
// one heap a second.
class PetController : public Component {
public:
    void Setup(const GamePresentItem& item);  // the empty item: no pet
    bool IsSpawned() const { return _being != nullptr; }
    Vector2 Place() const { return _place; }
    void Tick(float seconds) override;

private:
    void PickCoins(Player& player);
    std::shared_ptr<Being> _being;  // shown as long as this pointer is held
    Vector2 _place;
    float _sincePick = 0;
    bool _fetches = false;
};
