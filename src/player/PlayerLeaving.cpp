#include "player/Player.h"

// Any deed ends a pending log-out.
void Player::ServerStopDisconnect() {}
