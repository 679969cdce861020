/*
 * Moves a monster in two steps that share _moveTarget: ServerOnMovingUpdate chooses the state and
 * the point to walk to, and ServerHandleMove walks towards that point. Where a wall hides the
 * goal, AskPath requests a path whose answer arrives through PathfindingCallback, and _request
 * tells whether that answer is still wanted. A path is stored backwards and walked by counting
 * _pathWaypoint down to 0, the destination.
 */
#include "entities/MonsterMovement.h"
#include "engine/net/NetworkTime.h"
#include "engine/space/Space.h"
#include "entities/Monster.h"
#include "entities/Stroll.h"
#include "foundation/Layers.h"
#include "world/paths/MapPathfindingSystem.h"

using namespace GameConstants;
using enum MovementState;

namespace {
constexpr double LongestStroll = 2;  // seconds
bool InNeighbouringCells(Vector2 one, Vector2 other) {
    return std::abs(std::floor(one.x) - std::floor(other.x)) <= 1 &&
           std::abs(std::floor(one.y) - std::floor(other.y)) <= 1;
}
// The limit is squared: points less than 0.00001 units apart count as the same.
bool Same(Vector2 one, Vector2 other) { return SquareDistance(one, other) < 1e-10f; }
}

void MonsterMovement::ServerReset() {
    _path.clear();
    _pathWaypoint = 0;
    _spareStep = 0;
    _request = 0;
    _movementState = None;
}

void MonsterMovement::End() {
    if (!_monster.ServerSetState(EntityStates::Idle)) ServerReset();
}

void MonsterMovement::EndInVain() {
    _monster.ServerFoundNoWay();
    End();
}

bool MonsterMovement::EventTooFarFromAggroStartingPoint() const {
    return Distance(_monster.Position(), _monster.StartChasePosition()) > NpcReturnRange;
}

// The factors multiply: a monster of speed 3 on its way home walks 6, with a Slow of 50 it walks
// 3, and with MonsterRangeAttack as well 1.5. A Slow of 100 or more leaves no step to take.
float MonsterMovement::Speed() const {
    float speed = _monster.MovementSpeed() * (IsReturning() ? 2 : 1);
    if (const GameDebuff* slow = _monster.TryGetActiveDebuff(DebuffType::Slow))
        speed *= 1 - static_cast<float>(slow->value) / 100;
    return _monster.ContainsActiveDebuff(DebuffType::MonsterRangeAttack) ? speed / 2 : speed;
}

void MonsterMovement::ServerHandleMove(float seconds) {
    const bool goes = _movementState == Chasing || _movementState == ReturnStartInProgress ||
                      _movementState == RandomMoving || _movementState == DirectMoving;
    if (!goes || !_monster.CheckIfCanMove()) return;
    const float step = Speed() * seconds + std::exchange(_spareStep, 0);
    const Vector2 from = _monster.Position(), way = _moveTarget - from;
    const float left = way.Length();
    if (left == 0 || step <= 0) return;
    _monster.ServerSetLookDirection(_moveTarget);
    // The last step lands exactly on the target instead of passing it, because arrival is tested
    // with Same. With 0.1 units left and a step of 0.25, the monster stops at the target and 0.15
    // is left over.
    _monster.Owner().SetPosition(left <= step ? _moveTarget : from + way * (step / left));
    // The rest of the step is walked in the next frame, so that the monster does not stop at each corner.
    if (left <= step && _pathWaypoint > 0) _spareStep = step - left;
}

void MonsterMovement::ServerOnMovingUpdate() {
    switch (_movementState) {
    case None:
    case CalculatingPath:
    case ReturnStartCalculatingPath: return;
    case StartChasing:
    case Chasing:
    // A chase is decided anew on each call, even between waypoints, so that the monster leaves its
    // path as soon as it sees the target.
    case DirectMoving: return ServerChaseTarget();
    case ReturnStart: return StartReturn();
    case ReturnStartInProgress:
        if (!Same(_monster.Position(), _moveTarget)) return;
        // Waypoint 0 is the destination itself, so the monster is home.
        if (_pathWaypoint < 1) return End();
        _moveTarget = _path[static_cast<std::size_t>(--_pathWaypoint)];
        return;
    case RandomMoving:
        // The time limit also ends a stroll whose place is not reached, for example because the
        // monster is slowed or may not move.
        if (Same(_monster.Position(), _moveTarget) || NetworkTime::Time() - _startRandomMove > LongestStroll) End();
    }
}

void MonsterMovement::ServerChaseTarget() {
    if (EventTooFarFromAggroStartingPoint()) {
        ServerGoHome();
        return _monster.ServerMonsterReturn();
    }
    GameEntity* target = _monster.Target();
    if (!target || target->IsDead() || !target->CanBeAttacked()) return End();
    const Vector2 goal = target->EntityPosition(), here = _monster.Position();
    if (_monster.IsLineClear(goal)) {
        _lastTargetPosition = _moveTarget = goal;
        _movementState = DirectMoving;
        // A path still being searched is no longer needed. Without this its late answer would send
        // the monster back to the detour.
        _request = 0;
        return;
    }
    if (Distance(here, goal) > FarthestWayAround) return End();
    // There is no path to follow yet, so the monster stands still in CalculatingPath until the
    // answer comes.
    if (_movementState == DirectMoving || _movementState == StartChasing) {
        _lastTargetPosition = goal;
        _movementState = CalculatingPath;
        AskPath(here, goal);
    } else if (Same(here, _moveTarget)) {  // at a waypoint: it keeps walking while a new path to the target is searched
        const bool moved = !Same(goal, _lastTargetPosition);
        // It has walked the whole path, the target still stands where the path was meant to lead,
        // and a wall still hides it. Another search would bring it to the same place.
        if (_pathWaypoint < 1 && !moved && !_request) return EndInVain();
        if (_pathWaypoint > 0) _moveTarget = _path[static_cast<std::size_t>(--_pathWaypoint)];
        else _movementState = CalculatingPath;
        // The new path starts at the waypoint that the monster is walking to, not where it is now,
        // since it walks on during the search.
        if (moved && !_request) AskPath(_moveTarget, _lastTargetPosition = goal);
    }
}

void MonsterMovement::StartReturn() {
    // Drops what is left of the chase. Without a path finder the monster then walks home in one
    // straight line, and End follows on arrival.
    _pathWaypoint = 0;
    _moveTarget = _monster.StartChasePosition();
    _movementState = AskPath(_monster.Position(), _moveTarget) ? ReturnStartCalculatingPath : ReturnStartInProgress;
}

// Returns false if the monster's map has no path finder.
bool MonsterMovement::AskPath(Vector2 from, Vector2 to) {
    auto* paths = MapPathfindingSystem::Of(_monster.Owner().scene);
    if (!paths) return false;
    _request = paths->StartPath(from, to, [this, monster = Ref(&_monster), from, to](const PathfindingResult& result) {
        // The monster may be gone when the answer comes, so the Ref is tested before `this` is
        // used. An answer to an older request has another id and is ignored.
        if (monster && monster->IsSpawned() && result.request == _request) PathfindingCallback(result.result, from, to);
    });
    return true;
}

void MonsterMovement::PathfindingCallback(const std::vector<Vector2>& cells, Vector2 from, Vector2 to) {
    _request = 0;
    // No cells can also mean that nothing lies between the two points. From (2.5, 3.5) to (3.5,
    // 4.5) the cells touch, so the monster goes straight there; from x = 2.9 to x = 4.1 the cells
    // are 2 and 4, so there is no way.
    if (cells.empty() && !InNeighbouringCells(from, to)) {
        if (!IsReturning()) return EndInVain();
        // Without a way to its ground it would set out for it again and again.
        if (Same(to, _monster.SpawnPosition())) _monster.Owner().SetPosition(to);
        return End();
    }
    _path = {to};  // `cells` holds only what lies between `from` and `to`
    _path.insert(_path.end(), cells.begin(), cells.end());
    // For the destination D and the cells B, A, a monster that has not yet reached `from` gets {D,
    // B, A, from} and starts at index 3. One that already stands there starts with A.
    if (!Same(from, _monster.Position())) _path.push_back(from);
    _pathWaypoint = static_cast<int>(_path.size()) - 1;
    _moveTarget = _path.back();
    _movementState = IsReturning() ? ReturnStartInProgress : Chasing;
}

void MonsterMovement::ServerStartMoveRandomly() {
    const Vector2 here = _monster.Position();
    const Space& space = _monster.GetWorld().Of<Space>();
    // A place must be near the spawn point, in a clear line and outside safe zones. If none is
    // found, the monster counts as stuck and is put back on its spawn point.
    const auto to = PlaceToStroll(here, [&](Vector2 place) {
        return Distance(place, _monster.SpawnPosition()) <= NpcMaxRangeFromSpawnpoint && space.LineClear(here, place) &&
               !space.Any(Region::Point(place), Space::Mask(Layers::SafeZone));
    });
    if (to) {
        _moveTarget = *to;
        _movementState = RandomMoving;
        _startRandomMove = NetworkTime::Time();
        return;
    }
    Log::Info("MONSTER {0} STUCK {1}", _monster.Owner().name, fmt::format("({:.2f}, {:.2f})", here.x, here.y));
    _monster.Owner().SetPosition(_monster.SpawnPosition());
}
