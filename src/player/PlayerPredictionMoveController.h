#pragma once
#include "engine/net/PredictedMove.h"

class Player;

// Moves a character: by its owner's joystick and keys, by a rush, or towards whoever taunts it. Owner and server run
// the same steps, so every factor of the speed is a synchronised value.
class PlayerPredictionMoveController : public PredictedMove {
public:
    static constexpr float Radius = 0.3f;  // of the body, at walls

    void Awake() override;
    // A cast has begun: the character is slower in its last 0.85 s, and for a while afterwards.
    void SetCastingActive();
    void ClientWarp(Vector2 position) { Owner().SetPosition(position); }

protected:
    MoveData BuildMoveData() override;
    void Simulate(const MoveData& input, float seconds) override;
    bool IsCarried() const override;

private:
    float CastFactor();
    Vector2 TauntDirection() const;

    Player* player = nullptr;
    bool _castingActive = false, _speedUp = false;
    double _castingSpeedUpEnds = 0, _toldOverload = 0;
};
