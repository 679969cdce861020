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

// Moves a monster on the server: it strolls, chases its target (in a straight line while it sees it, otherwise around
// the walls), and goes home when it is too far away from there. Only walls block it, never other creatures.
class MonsterMovement {
public:
    static constexpr float FarthestWayAround = 8;  // units; a target behind a wall that is farther away is given up

    explicit MonsterMovement(Monster& monster) : _monster(monster) {}

    void ServerReset();
    void ServerStartChase() { _movementState = MovementState::StartChasing; }
    void ServerGoHome() {
        _movementState = MovementState::ReturnStart;
        _request = 0;  // the path to its prey may still be on its way
    }
    void ServerStartMoveRandomly();
    void ServerOnMovingUpdate();           // decides where to go; called in each frame of a moving monster
    void ServerHandleMove(float seconds);  // takes the step of this frame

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
    void End();        // stops moving
    void EndInVain();  // because no way leads to the target
    bool EventTooFarFromAggroStartingPoint() const;
    float Speed() const;

    Monster& _monster;
    MovementState _movementState = MovementState::None;
    std::vector<Vector2> _path;  // in reverse order: the destination is the first element
    int _pathWaypoint = 0;
    uint32_t _request = 0;  // id of the path that it has asked for, 0 if none
    Vector2 _lastTargetPosition, _moveTarget;
    float _spareStep = 0;  // units of the last step that were left over at a waypoint
    double _startRandomMove = 0;
};
