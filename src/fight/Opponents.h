#pragma once

class Player;

// Whether two players may fight each other, as far as their PvP, their friends and the zones decide it: always both of
// them, or neither. Walls, distance and protective bubbles don't count.
bool AreOpponents(const Player& one, const Player& other);
