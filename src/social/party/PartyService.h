#pragma once
#include "engine/objects/World.h"
#include "model/GameParty.h"
#include <map>

// All parties of the running server. Whoever is in one holds a copy, which follows each change at once. A party has two
// members or more: the leave that would let one alone ends it. What may not be is refused without a word.
class PartyService {
public:
    static PartyService& Instance() { return World::Current().Of<PartyService>(); }

    const GameParty* TryGetParty(int partyId) const;
    int CheckPlayerPartyId(const Player& player) const;  // by its name; 0: in none
    void FormParty(Player& sender, Player& receiver);    // led by the first
    void AddToParty(int partyId, Player& receiver);
    // Members are named by their object ids.
    void ChangePartyLeader(int partyId, int actualLeader, int newLeader);
    void ChangeLootShareOption(int partyId, int sender, PartyShareLootOption option);
    void KickFromParty(int partyId, int sender, int member);
    void LeaveParty(int partyId, int member);
    void DismissParty(int partyId, int sender);
    int GetLootNextSequenceNumber(int partyId);  // whose turn it is, as a place among the members

private:
    void BroadcastChanges(GameParty party);
    std::map<int, GameParty> _parties;
};
