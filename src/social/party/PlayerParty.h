#pragma once
#include "engine/net/Synced.h"
#include "model/GameParty.h"
#include "player/PlayerFeature.h"

// The party of a character. Its owner alone sees it: to other clients everybody seems to be in none.
class PlayerParty : public NetworkBehaviour, public PlayerFeature {
public:
    void CmdAcceptPartyInvitation(FromOwner, const std::string& sender);
    void CmdPartyInvite(FromOwner, int receiverObjectId);
    void CmdPartyInviteByName(FromOwner, const std::string& receiver);
    void CmdLeaveParty(FromOwner);
    void CmdDismissParty(FromOwner);  // one can only leave; two who part end it
    void CmdKickFromparty(FromOwner, int memberObjectId);
    void CmdChangePartyLeader(FromOwner, int memberObjectId);
    void CmdChangeLootShareOption(FromOwner, PartyShareLootOption option);
    void TargetRpcPartyInvitation(ToOwner, const std::string& sender);
    void TargetRpcPartyShareLootChanged(ToOwner, PartyShareLootOption option);
    CALLS(PlayerParty, NetworkBehaviour, CmdAcceptPartyInvitation, CmdPartyInvite, CmdPartyInviteByName, CmdLeaveParty,
        CmdDismissParty, CmdKickFromparty, CmdChangePartyLeader, CmdChangeLootShareOption, TargetRpcPartyInvitation,
        TargetRpcPartyShareLootChanged)

    static PlayerParty& Of(const Player& player);
    int PartyId() const { return _party->partyId; }  // 0: in none
    bool InParty() const { return PartyId() != 0; }
    const std::vector<GamePartyMember>& Members() const { return _party->members; }  // the leader first
    bool IsLeader() const { return InParty() && Members().front().objectId == ObjectId(); }
    bool Contains(int objectId) const { return _party->Contains(objectId); }
    bool Contains(std::string_view nickname) const { return _party->Contains(nickname); }
    bool IsFriend(const Player& other) const;           // itself, or one of its party
    Player* Find(const GamePartyMember& member) const;  // none: this client does not see it
    PartyShareLootOption PartyShareLoot() const { return _party->partyShareLoot; }
    // Who wants to be open to other players and who does not are not in one party, unless it is the murderers'. Clients
    // ask too, who know less.
    bool CanInviteToParty(const Player& receiver) const { return WhyNotInvite(receiver).empty(); }
    std::string_view WhyNotInvite(const Player& receiver) const;  // empty: he can be invited
    // Somebody who may be far away: what can be said so far.
    std::string_view WhyNotInvite(std::string_view name, int level) const;

    void ServerSetParty(const GameParty& party) { _party = party; }
    void ServerLeaveParty();

    void Awake() override;
    void ServerLeaves() override { ServerLeaveParty(); }

    SyncValue<GameParty> _party{this, SeenBy::Owner};

private:
    void Invite(Player* receiver);
    Player* _player = nullptr;
    // On the server.
    std::string _invitedBy;          // whose invitation came last
    double _restedFromInviting = 0;  // until then, in the world's own time
};
