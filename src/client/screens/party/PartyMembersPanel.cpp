/*
 * Shows the party beside the world and tells its changes in the chat. SetupPlayer opens or closes
 * the panel by whether the player is in a party, and Draw rebuilds the rows and the XP bonus from
 * the members. Since Update asks for a new drawing all the time, health and distance stay current
 * without listeners of their own.
 */
#include "client/screens/party/PartyMembersPanel.h"

#include "client/controls/Words.h"
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PlayerParty.h"
#include <set>

namespace {
// Who hunts on while the others go should hear of it.
void TellChanges(const GameParty& was, const GameParty& now) {
    if (now.members.empty()) return PlayerChat::AddSystemMsgInfo("You are in no party any more");
    // When the player enters a party, the old one is empty, so the members already there are not
    // announced as new.
    for (const GamePartyMember& each : now.members)
        if (!was.members.empty() && !was.Contains(each.objectId))
            PlayerChat::AddSystemMsgInfo(each.nickname + " has joined the party");
}
}

void PartyMembersPanel::SetupPlayer(Player& player) {
    const auto follow = [this, &player] { SetOpen(PlayerParty::Of(player).InParty()); };
    PlayerParty::Of(player)._party.OnChange.Listen(this, [follow](const GameParty& was, const GameParty& now, bool) {
        TellChanges(was, now);
        follow();
    });
    // Nothing has changed yet at this point, so a party that already exists must open the panel
    // here.
    follow();
}

void PartyMembersPanel::Draw(const Player& player) {
    const PlayerParty& party = PlayerParty::Of(player);
    std::vector<Row> rows;
    std::set<ClassType> classes;
    int sharing = 0;
    for (const GamePartyMember& member : party.Members()) {
        const Player* seen = party.Find(member);
        // Health is noted while the member can be found. Otherwise the row shows the last value,
        // and try_emplace gives a full bar to a member not seen so far.
        if (seen) _health[member.objectId] = static_cast<double>(seen->HpPercent());
        // Members out of range, or not found, count neither for the bonus nor for the classes.
        const bool near = seen && GameUtils::IsInShareXpRange(*seen, player);
        if (near) {
            ++sharing;
            classes.insert(member.classType);
        }
        rows.push_back({
            .id = member.objectId,
            .text = Text(member.nickname),
            .picture = Text(fmt::format("icons/classes:{}", NameOf(member.classType))),
            .share = _health.try_emplace(member.objectId, 1).first->second,
            .checked = seen && player.Target() == seen,
            .enabled = near,
        });
    }
    members.Show(std::move(rows));
    shareIcon = Text(fmt::format("icons/lootShares:{}", NameOf(party.PartyShareLoot())));
    // The set holds a class once: three near members of three classes make it golden, four of two
    // classes do not.
    golden = classes.size() > 2;
    // A bonus of 0.15 is shown as 15%.
    bonus = QString("XP bonus: %1%").arg(std::round(GameParty::GetPartyBonus(sharing, golden) * 100));
}

void PartyMembersPanel::TargetAction(int objectId) {
    Player* player = Own();
    if (!player) return;
    // An id that is no longer in the party, or a member that cannot be found, leaves the target as
    // it was.
    for (const GamePartyMember& member : PlayerParty::Of(*player).Members())
        if (Player* seen = member.objectId == objectId ? PlayerParty::Of(*player).Find(member) : nullptr)
            player->ClientSetTarget(seen);
}

void PartyMembersPanel::ExitAction() {
    if (Player* player = Own()) PlayerParty::Of(*player).CmdLeaveParty();
}
