#pragma once
#include "engine/base/Vector2.h"
#include <cstdint>
#include <vector>

class Monster;

enum class MovementState : uint8_t {
    None,
    CalculatingPath,
    StartChasing,
    Chasing,
    DirectMoving,
    ReturnStart,
    ReturnStartCalculatingPath,
    ReturnStartInProgress,
    RandomMoving
};

// Moves a monster on the server: it strolls, chases (straight while it sees its target, else around the walls) and goes
// home when it has strayed too far. Nothing stands in its way but walls.
class MonsterMovement {
public:
    explicit MonsterMovement(Monster& monster) : _monster(monster) {}

    void ServerReset();
    void ServerStartChase() { _movementState = MovementState::StartChasing; }
    void ServerGoHome() { _movementState = MovementState::ReturnStart; }
    void ServerStartMoveRandomly();
    void ServerOnMovingUpdate();           // decides; each frame of a moving monster
    void ServerHandleMove(float seconds);  // moves

    MovementState State() const { return _movementState; }
    bool IsMoving() const { return _movementState != MovementState::None; }
    bool IsReturning() const {
        return _movementState >= MovementState::ReturnStart && _movementState <= MovementState::ReturnStartInProgress;
    }

private:
    void ServerChaseTarget();
    void StartReturn();
    bool AskPath(Vector2 from, Vector2 to);
    void PathfindingCallback(const std::vector<Vector2>& cells, Vector2 from, Vector2 to);
    void End();  // of this way; whoever was in a fight goes home first
    bool EventTooFarFromAggroStartingPoint() const;
    float Speed() const;

    Monster& _monster;
    MovementState _movementState = MovementState::None;
    std::vector<Vector2> _path;  // the destination first
    int _pathWaypoint = 0;
    uint32_t _request = 0;  // of the path it waits for
    Vector2 _lastTargetPosition, _moveTarget;
    float _spareStep = 0;  // what was left of the last step at a waypoint
    double _startRandomMove = 0;
};
