/*
 * Lets the leader run the party. Open is the gate that tells others why they may not enter, and
 * Draw tests the leadership again, because it can pass on while the window is open. Kicking and
 * giving the lead away both go through Ask, which sends the command after a confirmation; the loot
 * option is sent at once.
 */
#include "client/screens/party/PartyOptionsUIController.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PlayerParty.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"

void PartyOptionsUIController::SetupPlayer(Player& player) { Follow(PlayerParty::Of(player)._party); }

bool PartyOptionsUIController::Open() {
    const Player* player = Own();
    // Tested before the leadership, so that a player without a party is told how to invite and not
    // how to leave.
    if (!player || !PlayerParty::Of(*player).InParty()) {
        PlayerChat::AddSystemMsgInfo("Choose a player, then the button below the name: it invites to a party");
        GameMessageUIController::ShowMessage("You are not in a party!");
        return false;
    }
    if (!PlayerParty::Of(*player).IsLeader()) {
        PlayerChat::AddSystemMsgInfo("To leave the party, choose the plate with its XP bonus below your portrait");
        GameMessageUIController::ShowMessage("You are not a party leader!");
        return false;
    }
    // Names the base class because the own Show calls Open: a plain Show() would go round without
    // end.
    UIComponentBehaviour::Show();
    return true;
}

void PartyOptionsUIController::Draw(const Player& player) {
    if (!PlayerParty::Of(player).IsLeader()) return CloseAction();  // somebody else leads the party now
    std::vector<Row> rows;
    // Only the leader gets this far, so leaving out the own id leaves out the leader, who cannot
    // kick himself from this list.
    for (const GamePartyMember& member : PlayerParty::Of(player).Members())
        if (member.objectId != player.ObjectId())
            rows.push_back({
                .id = member.objectId,
                .text = Text(member.nickname),
                .picture = Text(fmt::format("icons/classes:{}", NameOf(member.classType))),
            });
    members.Show(std::move(rows));
    // Plain enum number for QML; ShareOptionAction casts it back, so the choices in QML must use
    // the same numbers.
    shareOption = static_cast<int>(PlayerParty::Of(player).PartyShareLoot());
}

// The action is a plain function pointer, so the lambdas given here cannot capture anything;
// player and id reach them as arguments.
void PartyOptionsUIController::Ask(int objectId, const std::string& title, const std::string& before,
    const std::string& after, void (*confirmed)(Player&, int)) {
    const Player* player = Own();
    if (!player) return;
    const auto& all = PlayerParty::Of(*player).Members();
    const auto member = std::ranges::find(all, objectId, &GamePartyMember::objectId);
    // A member who has left since the list was drawn brings up no question.
    if (member == all.end()) return;
    // Keeps the id and not the iterator or the player, as both may be gone when the answer comes.
    // That is why Own is asked again inside.
    ConfirmUIController::Show(title, before + member->nickname + after, [this, objectId, confirmed] {
        if (Player* own = Own()) confirmed(*own, objectId);
        CloseAction();
    });
}

void PartyOptionsUIController::KickAction(int objectId) {
    Ask(objectId, "Kick party member", "Are you sure you want to kick ", " from the party?",
        [](Player& own, int member) { PlayerParty::Of(own).CmdKickFromparty(member); });
}
void PartyOptionsUIController::ConfirmChangeLeaderAction(int objectId) {
    Ask(objectId, "Change Party Leader", "Are you sure you want to give party leadership to ", "?",
        [](Player& own, int member) { PlayerParty::Of(own).CmdChangePartyLeader(member); });
}
void PartyOptionsUIController::ShareOptionAction(int option) {
    if (Player* player = Own())
        PlayerParty::Of(*player).CmdChangeLootShareOption(static_cast<PartyShareLootOption>(option));
}
