#include "engine/net/Connection.h"
#include "lobby/Leaving.h"
#include "player/Player.h"

void Player::ShowLogoutTimer(int seconds) { TargetRpcLogoutTimer(seconds); }
void Player::ShowTurnServerOff(int seconds) { TargetRpcShowTurnServerOff(seconds); }

void Player::ServerStopDisconnect() {
    if (Connection* link = OwnerConnection()) Leaving::Current().Stop(link->ClientId());
}

// The button in the game's menu that leaves the game.
void Player::CmdDisconnect(FromOwner from) { Leaving::Current().Start(from.from->ClientId()); }
