#pragma once
#include "entities/GameEntity.h"

// An enemy that the server moves.
class Monster : public GameEntity {
public:
    bool IsBoss() const { return _isBoss; }
    bool IsElite() const { return _isElite; }
    bool IsDummy() const { return _isDummy; }           // for practice: it never strikes and never falls
    int MinimalDamage() const { return _minimalDamage; }
    int MaximumDamage() const { return _maximumDamage; }
    void OnServerTargetDead() { ServerSetState(GameConstants::EntityStates::Idle); }

protected:
    bool _isBoss = false, _isElite = false, _isDummy = false;
    int _minimalDamage = 0, _maximumDamage = 0;
};
