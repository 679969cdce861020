#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/Component.h"
#include "foundation/Tiers.h"
#include "model/MapType.h"
#include "player/PlayerFeature.h"

class DarkDimensionInstance;
class Player;

// Remembers where a character entered a dark dimension or a cave. It comes out at that place, and if it logs out
// inside, it is saved there.
class PlayerInstances : public Component, public PlayerFeature {
public:
    void Awake() override;
    void ServerSave(CharacterSave& save) const override;

    void ServerEnterDarkDimension(const DarkDimensionInstance& instance);  // not if its level is too high
    void ServerEnterCaveInstances(TierType tier, Vector2 position);
    void ServerExitInstance();

private:
    void Enter(int marker, ::MapType shown, Vector2 position);
    Player* _player = nullptr;
    Vector2 _enterInstancePosition;  // (0, 0): it is outside
};
