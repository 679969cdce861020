#pragma once

class Player;

// The ways between Loren and the castle in times of peace. One may only carry potions and food along them.
namespace CastleWarps {
inline constexpr const char* OnlyFood = "You can warp from Castle only with potions and cooked fish!";
bool CanUseCastleWarp(const Player& player);  // whether the player carries nothing else
// Whether the player may walk home from the besiegers' camp. It is no way for the owners to carry goods out, but
// whoever cannot travel always passes.
bool MayWalkHome(const Player& player);
void ClientAskForCastle(Player& player);  // asks the gatekeeper in Loren, who lets only the owners in
void ClientLeaveCastle(Player& player);
}
