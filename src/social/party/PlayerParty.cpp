/*
 * Passes a character's requests about his party to PartyService, which sends the result back into
 * `_party`. An invitation takes three steps: Invite checks it and notes the inviter's name at the
 * receiver, the receiver's client shows it, and CmdAcceptPartyInvitation checks again before
 * PartyService forms or extends the party. The WhyNotInvite pair answers with the first reason
 * found, or with an empty text.
 */
#include "social/party/PlayerParty.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PartyService.h"
#include "view/PartyInvitationController.h"

PlayerParty& PlayerParty::Of(const Player& player) { return player.Party(); }

bool PlayerParty::IsFriend(const Player& other) const { return &other == _player || Contains(other.ObjectId()); }

void PlayerParty::Awake() { _player = Get<Player>(); }

std::string_view PlayerParty::WhyNotInvite(std::string_view name, int level) const {
    if (name == _player->Nickname() || Contains(name)) return "You are in the same party";
    if (InParty() && !IsLeader()) return "Only the leader of your party can invite others";
    if (_party->IsFull()) return "Your party is full";
    const auto near = [level](const Player* member) {
        // A member without a Player at hand does not stand in the way. Levels 20 and 25 are 5
        // apart, which passes if LevelGap is at least 5.
        return !member || std::abs(member->CurrentLevel() - level) <= GameParty::LevelGap;
    };
    const bool allNear = near(_player) && std::ranges::all_of(Members(), [&](const GamePartyMember& member) {
        return near(member.player.Get());
    });
    return allNear ? "" : "Your levels are too far apart for one party";
}

std::string_view PlayerParty::WhyNotInvite(const Player& receiver) const {
    const Player& own = *_player;
    if (const std::string_view why = WhyNotInvite(receiver.Nickname(), receiver.CurrentLevel()); !why.empty())
        return why;
    // A client does not know the parties of others, so this refusal comes from the server.
    if (PlayerParty::Of(receiver).InParty()) return "That player is in another party";
    // A PvP zone does not count: the party lasts when they have left it.
    if ((own.PvpStatus() == ::PvpStatus::Off) != (receiver.PvpStatus() == ::PvpStatus::Off))
        return "Both of you need PvP on, or both off";
    return "";
}

Player* PlayerParty::Find(const GamePartyMember& member) const {
    if (GetWorld().IsServer()) return member.player.Get();
    const NetworkObject* found = NetworkClient::Of(GetWorld()).Find(member.objectId);
    return found ? found->Get<Player>() : nullptr;
}

// One may send five invitations at once, then one every five seconds, so that nobody can keep disturbing a stranger in
// a fight.
void PlayerParty::Invite(Player* receiver) {
    // `rested` moves on by 5 s from the later of now and its old value. Starting at 100, five
    // invitations give 105, 110, 115, 120 and 125; a sixth gives 130, more than 100 + 25, and is
    // refused.
    const double now = GetWorld().Now(), rested = std::max(now, _restedFromInviting) + 5;
    const bool isThere = receiver && receiver->OwnerConnection();
    const std::string_view why = !isThere            ? "That player is not online"
                                 : rested > now + 25 ? "You have invited many: wait a moment"
                                                     : WhyNotInvite(*receiver);
    if (!why.empty()) return _player->Get<PlayerChat>()->TargetMsgRefusal(std::string(why));
    // Stored only after the checks, so a refused attempt costs no waiting time.
    _restedFromInviting = rested;
    // A later inviter overwrites the name, and the earlier invitation can then no longer be
    // accepted.
    PlayerParty::Of(*receiver)._invitedBy = _player->Nickname();
    PlayerParty::Of(*receiver).TargetRpcPartyInvitation(_player->Nickname());
}

void PlayerParty::CmdPartyInvite(FromOwner, int receiverObjectId) {
    const NetworkObject* found = NetworkServer::Of(GetWorld()).Find(receiverObjectId);
    Invite(found ? found->Get<Player>() : nullptr);
}
void PlayerParty::CmdPartyInviteByName(FromOwner, const std::string& receiver) {
    Invite(GetWorld().Of<ServerOnlinePlayers>().Find(receiver));
}

// Everything is checked again, because much may have changed since the invitation.
void PlayerParty::CmdAcceptPartyInvitation(FromOwner, const std::string& sender) {
    Player* inviter = GetWorld().Of<ServerOnlinePlayers>().Find(sender);
    // The name comes from the client, so it counts only if it is the one that Invite noted.
    if (InParty() || sender != _invitedBy) return;
    if (!inviter || !PlayerParty::Of(*inviter).CanInviteToParty(*_player))
        return _player->Get<PlayerChat>()->TargetMsgRefusal("That invitation has expired. Ask for a new one");
    _invitedBy.clear();
    auto& parties = PartyService::Instance();
    // Read before the change, because afterwards the inviter is in a party in either case, and the
    // last line must know whether it is new to him too.
    const int party = PlayerParty::Of(*inviter).PartyId();
    party ? parties.AddToParty(party, *_player) : parties.FormParty(*inviter, *_player);
    static constexpr const char* Loot[] = {
        "All of you may take the loot", "Loot goes to one of you by chance", "Loot goes to each of you in turn"};
    // PartyShareLoot already belongs to the new party here, as PartyService has set `_party`
    // during the call above. The texts must stand in the order of the option's values.
    const std::string share =
        fmt::format("{}. The leader can change that: menu, Party", Loot[static_cast<std::size_t>(PartyShareLoot())]);
    _player->Get<PlayerChat>()->TargetMsgInfo(share);
    if (!party) inviter->Get<PlayerChat>()->TargetMsgInfo(share);
}

void PlayerParty::ServerLeaveParty(std::string_view why) {
    // Without a party the id is 0, which PartyService does not find, so nothing happens.
    PartyService::Instance().LeaveParty(PartyId(), ObjectId(), why);
}
void PlayerParty::CmdLeaveParty(FromOwner) { ServerLeaveParty(); }
void PlayerParty::CmdDismissParty(FromOwner) { ServerLeaveParty(); }
void PlayerParty::CmdKickFromparty(FromOwner, int member) {
    // The sender is this object's own id, which PartyService compares with the leader's; the
    // client chooses only the member.
    PartyService::Instance().KickFromParty(PartyId(), ObjectId(), member);
}
void PlayerParty::CmdChangePartyLeader(FromOwner, int member) {
    PartyService::Instance().ChangePartyLeader(PartyId(), ObjectId(), member);
}
void PlayerParty::CmdChangeLootShareOption(FromOwner, PartyShareLootOption option) {
    PartyService::Instance().ChangeLootShareOption(PartyId(), ObjectId(), option);
}

void PlayerParty::TargetRpcPartyInvitation(ToOwner, const std::string& sender) {
    PartyInvitationController::Show(sender);
}

void PlayerParty::TargetRpcPartyShareLootChanged(ToOwner, PartyShareLootOption option) {
    static constexpr const char* names[] = {"Free For All", "Random", "In Sequence"};
    // A value beyond the names shows an empty one.
    const auto at = static_cast<std::size_t>(option);
    _player->ClientShowFloatingMessage(
        std::string("Share loot: ") + (at < std::size(names) ? names[at] : ""), FloatingValueType::Normal);
}
