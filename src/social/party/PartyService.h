#pragma once
#include "engine/objects/World.h"
#include "model/GameParty.h"
#include <map>

// All parties of the running server. Each member holds a copy of his party, which is updated at once. A party has at
// least two members: if one of two leaves, it ends. Calls that are not allowed do nothing.
class PartyService {
public:
    static PartyService& Instance() { return World::Current().Of<PartyService>(); }

    const GameParty* TryGetParty(int partyId) const;
    int CheckPlayerPartyId(const Player& player) const;  // looks for the player's name; 0: he is in no party
    void FormParty(Player& sender, Player& receiver);    // `sender` becomes the leader
    void AddToParty(int partyId, Player& receiver);
    // `sender`, `member` and the leaders are object ids.
    void ChangePartyLeader(int partyId, int actualLeader, int newLeader);
    void ChangeLootShareOption(int partyId, int sender, PartyShareLootOption option);
    void KickFromParty(int partyId, int sender, int member);
    void LeaveParty(int partyId, int member, std::string_view why = {});  // the others read of it, and why
    void DismissParty(int partyId, int sender);
    int GetLootNextSequenceNumber(int partyId);  // index of the member whose turn it is

private:
    void BroadcastChanges(GameParty party);
    std::map<int, GameParty> _parties;
};
