#pragma once
#include "engine/net/Synced.h"
#include "model/GameParty.h"
#include "player/PlayerFeature.h"

// The party of a character. Only the owner's client knows it: to other clients every player seems to be in no party.
class PlayerParty : public NetworkBehaviour, public PlayerFeature {
public:
    void CmdAcceptPartyInvitation(FromOwner, const std::string& sender);
    void CmdPartyInvite(FromOwner, int receiverObjectId);
    void CmdPartyInviteByName(FromOwner, const std::string& receiver);
    void CmdLeaveParty(FromOwner);
    void CmdDismissParty(FromOwner);  // the same as leaving: a party of two ends then
    void CmdKickFromparty(FromOwner, int memberObjectId);
    void CmdChangePartyLeader(FromOwner, int memberObjectId);
    void CmdChangeLootShareOption(FromOwner, PartyShareLootOption option);
    void TargetRpcPartyInvitation(ToOwner, const std::string& sender);
    void TargetRpcPartyShareLootChanged(ToOwner, PartyShareLootOption option);
    CALLS(PlayerParty, NetworkBehaviour, CmdAcceptPartyInvitation, CmdPartyInvite, CmdPartyInviteByName, CmdLeaveParty,
        CmdDismissParty, CmdKickFromparty, CmdChangePartyLeader, CmdChangeLootShareOption, TargetRpcPartyInvitation,
        TargetRpcPartyShareLootChanged)

    static PlayerParty& Of(const Player& player);
    int PartyId() const { return _party->partyId; }  // 0: in no party
    bool InParty() const { return PartyId() != 0; }
    const std::vector<GamePartyMember>& Members() const { return _party->members; }  // the first one is the leader
    bool IsLeader() const { return InParty() && Members().front().objectId == ObjectId(); }
    bool Contains(int objectId) const { return _party->Contains(objectId); }
    bool Contains(std::string_view nickname) const { return _party->Contains(nickname); }
    bool IsFriend(const Player& other) const;           // true also for the character itself
    Player* Find(const GamePartyMember& member) const;  // null: this client does not see the player
    PartyShareLootOption PartyShareLoot() const { return _party->partyShareLoot; }
    // Players with PvP on and players with PvP off cannot be in one party; murderers count as PvP on. The client asks
    // too, to light its buttons, but it knows less than the server.
    bool CanInviteToParty(const Player& receiver) const { return WhyNotInvite(receiver).empty(); }
    std::string_view WhyNotInvite(const Player& receiver) const;  // empty: the player can be invited
    // The same for a player who is not in sight: only checks what is known about him.
    std::string_view WhyNotInvite(std::string_view name, int level) const;

    void ServerSetParty(const GameParty& party) { _party = party; }
    void ServerLeaveParty(std::string_view why = {});

    void Awake() override;
    void ServerLeaves() override { ServerLeaveParty(); }

    SyncValue<GameParty> _party{this, SeenBy::Owner};

private:
    void Invite(Player* receiver);
    Player* _player = nullptr;
    // Both are only used on the server.
    std::string _invitedBy;          // name of the player who invited this one last
    double _restedFromInviting = 0;  // grows by 5 s with each invitation; in World::Now
};
