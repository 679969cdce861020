/*
 * Changes a party by copying it out of the map, editing the copy and handing it to
 * BroadcastChanges, which stores it and sends it to the members. A refused request leaves the
 * stored party as it was. LeaveParty is the hub: a kick ends there, and from there the party may
 * get a new leader or be dismissed.
 */
#include "social/party/PartyService.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PlayerParty.h"

namespace {
GamePartyMember MemberOf(Player& player) {
    return {player.Nickname(), player.ObjectId(), player.ClassTypeValue(), &player};
}

void BroadcastTo(const GamePartyMember& member, const GameParty& party) {
    if (Player* player = member.player.Get()) PlayerParty::Of(*player).ServerSetParty(party);
}
}

const GameParty* PartyService::TryGetParty(int partyId) const {
    const auto found = _parties.find(partyId);
    return found == _parties.end() ? nullptr : &found->second;
}

int PartyService::CheckPlayerPartyId(const Player& player) const {
    // The walk goes through all parties by name; 0 can mean "none" only while no party has that
    // id.
    for (const auto& [id, party] : _parties)
        if (party.Contains(player.Nickname())) return id;
    return 0;
}

void PartyService::BroadcastChanges(GameParty party) {
    ++party.partyVersion;
    _parties[party.partyId] = party;
    for (const GamePartyMember& member : party.members) BroadcastTo(member, party);
}

void PartyService::FormParty(Player& sender, Player& receiver) {
    BroadcastChanges(GameParty::Create(MemberOf(sender), MemberOf(receiver)));
}

void PartyService::AddToParty(int partyId, Player& receiver) {
    const GameParty* found = TryGetParty(partyId);
    if (!found || found->IsFull() || CheckPlayerPartyId(receiver) > 0) return;
    GameParty party = *found;
    party.members.push_back(MemberOf(receiver));
    BroadcastChanges(std::move(party));
}

void PartyService::ChangePartyLeader(int partyId, int actualLeader, int newLeader) {
    const GameParty* found = TryGetParty(partyId);
    if (!found || found->Leader().objectId != actualLeader || !found->Contains(newLeader)) return;
    GameParty party = *found;
    // With members A, B, C, D and C as the new leader, the rotation gives C, A, B, D.
    const auto next = std::ranges::find(party.members, newLeader, &GamePartyMember::objectId);
    std::rotate(party.members.begin(), next, next + 1);  // the order of the others stays
    BroadcastChanges(std::move(party));
}

void PartyService::ChangeLootShareOption(int partyId, int sender, PartyShareLootOption option) {
    const GameParty* found = TryGetParty(partyId);
    if (!found || found->Leader().objectId != sender || option > PartyShareLootOption::Sequence) return;
    GameParty party = *found;
    party.partyShareLoot = option;
    // Passed as a copy, not moved, because the loop below still reads the members.
    BroadcastChanges(party);
    for (const GamePartyMember& member : party.members)
        if (Player* player = member.player.Get()) PlayerParty::Of(*player).TargetRpcPartyShareLootChanged(option);
}

void PartyService::KickFromParty(int partyId, int sender, int member) {
    const GameParty* found = TryGetParty(partyId);
    if (found && found->Leader().objectId == sender && member != sender) LeaveParty(partyId, member);
}

void PartyService::LeaveParty(int partyId, int member, std::string_view why) {
    const GameParty* found = TryGetParty(partyId);
    if (!found || !found->Contains(member)) return;
    // `name` points into the stored party, so it is used before anything below changes that party.
    const std::string& name = std::ranges::find(found->members, member, &GamePartyMember::objectId)->nickname;
    for (const GamePartyMember& each : found->members)
        if (Player* other = each.player.Get(); other && each.objectId != member)
            other->Get<PlayerChat>()->TargetMsgInfo(
                fmt::format("{} has left the party{}{}", name, why.empty() ? "" : ": ", why));
    // In a party of two, DismissParty accepts either member as the sender.
    if (found->members.size() < 3) return DismissParty(partyId, member);
    if (found->Leader().objectId == member) ChangePartyLeader(partyId, member, found->members[1].objectId);
    // Read again, since a change of leader has stored a new order: A, B, C has become B, A, C.
    GameParty party = *TryGetParty(partyId);
    const auto leaves = std::ranges::find(party.members, member, &GamePartyMember::objectId);
    // Kept before the erase, because BroadcastChanges no longer reaches the one who left, and he
    // must still get an empty party.
    const GamePartyMember left = *leaves;
    party.members.erase(leaves);
    BroadcastChanges(std::move(party));
    BroadcastTo(left, {});
}

void PartyService::DismissParty(int partyId, int sender) {
    const GameParty* found = TryGetParty(partyId);
    if (!found || (found->Leader().objectId != sender && found->members.size() > 2)) return;
    // The copy outlives the erase; `found` does not.
    const GameParty party = *found;
    _parties.erase(partyId);
    for (const GamePartyMember& member : party.members) BroadcastTo(member, {});
}

// An unknown id makes at() throw. Three members give 1, 2, 0, 1; a number left too high by
// departures also goes back to 0. The members' copies learn of it only with the next broadcast.
int PartyService::GetLootNextSequenceNumber(int partyId) {
    GameParty& party = _parties.at(partyId);
    const std::size_t next = party.lootSequenceNumber + std::size_t{1};
    return party.lootSequenceNumber = next < party.members.size() ? static_cast<uint8_t>(next) : uint8_t{0};
}
