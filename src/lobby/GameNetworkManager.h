#pragma once
#include "engine/objects/Component.h"

// Lets a character whose link has ended leave in order, in place of vanishing with it.
class GameNetworkManager : public Component {
public:
    void Awake() override;
};
