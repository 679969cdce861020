#pragma once

class Player;

// The ways between Loren and the castle in times of peace. One may only carry potions and food along them.
namespace CastleWarps {
bool CanUseCastleWarp(const Player& player);  // whether the player carries nothing else
void ClientAskForCastle(Player& player);      // asks the gatekeeper in Loren, who lets only the owners in
void ClientLeaveCastle(Player& player);
}
