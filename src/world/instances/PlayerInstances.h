#pragma once
#include "engine/base/Vector2.h"
#include "engine/objects/Component.h"
#include "foundation/Tiers.h"
#include "model/MapType.h"
#include "player/PlayerFeature.h"

class DarkDimensionInstance;
class Player;

// Where a character went into a dark dimension or a cave. It comes out there, and is stored there while it is inside.
class PlayerInstances : public Component, public PlayerFeature {
public:
    void Awake() override;
    void ServerSave(CharacterSave& save) const override;

    void ServerEnterDarkDimension(const DarkDimensionInstance& instance);  // nothing, if it is too strong for that
    void ServerEnterCaveInstances(TierType tier, Vector2 position);
    void ServerExitInstance();

private:
    void Enter(int marker, ::MapType shown, Vector2 position);
    Player* _player = nullptr;
    Vector2 _enterInstancePosition;  // (0, 0): nowhere
};
