#include "foundation/Direction.h"
#include "player/Player.h"

using namespace GameConstants;

// Called for every simulated tick, on the server and on the owner's client.
void Player::SetMoving(Vector2 direction) {
    const bool moving = direction.SquareLength() >= 1e-10f;
    if (GetWorld().IsClient()) return;
    if (State() == EntityStates::Player::Teleporting) return;
    if (!moving) {
        if (State() == EntityStates::Moving) ServerSetState(EntityStates::Idle);
        return;
    }
    _lookDirection = DirectionHelper::GetLookDirection(direction.Normalized());
    ServerSetState(EntityStates::Moving);
    ServerStopDisconnect();
}
