#pragma once

class Player;

// The ways between Loren and the castle in peace. Nobody carries goods along them: only potions and food.
namespace CastleWarps {
bool CanUseCastleWarp(const Player& player);
void ClientAskForCastle(Player& player);  // of the gatekeeper, who knows the owners
void ClientLeaveCastle(Player& player);
}
