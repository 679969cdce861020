#pragma once
#include "engine/objects/Component.h"

// When a player's connection ends, lets the character leave in the usual way (countdown, save) instead of vanishing at
// once.
class GameNetworkManager : public Component {
public:
    void Awake() override;
};
