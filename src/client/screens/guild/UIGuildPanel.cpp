/*
 * Opens and closes the window of the player's own guild and passes each drawing to the page of the
 * current tab. Show refuses players without a guild, and Update closes the window when the guild
 * is lost while it is open.
 */
#include "client/screens/guild/UIGuildPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PlayerParty.h"
#include "view/GameMessageUIController.h"
#include "world/maps/NeutralNpc.h"
#include "world/maps/Placements.h"

void UIGuildPanel::SetupPlayer(Player& player) {
    PlayerGuild& guild = player.Guild();
    Follow(guild._guildName, guild._icon, guild._rank, guild._level, guild._experience, guild._coins, guild._notice,
        guild._contractPoints, guild._members, guild._blessings, guild._contracts, player._coins,
        player.Party()._party);
    guild._members.OnChange.Listen(this, [this](const auto& change) {
        // A Complete operation is not counted as a change of members. Once set, the flag stays
        // until ShowTab clears it.
        _overview.membersChanged |= IsOpen() && change.operation != SyncOperation::Complete;
    });
}

void UIGuildPanel::Show() {
    const Player* player = Own();
    if (!player || !player->Guild().IsInGuild()) {
        // The chat line appears only if the founder is found; the message below comes in either
        // case.
        if (const auto* founder = NeutralNpc::InLoren("GuildMasterNpc"))
            PlayerChat::AddSystemMsgInfo(fmt::format("{}, founds guilds: level {}, {} coins",
                NeutralNpc::Whereabouts(*founder), GuildHelper::LevelToCreate, GuildHelper::CoinsToCreate));
        return GameMessageUIController::ShowMessage("You are not in a guild");
    }
    if (player->Guild().CanUseManager()) player->Guild().CmdCheckContractPoints();
    // The dialogs and choice of the last opening are dropped before the first page is shown.
    _overview.CloseDialogs();
    _members.chosen.clear();
    ShowTab(0);
    UIComponentBehaviour::Show();
}

// The remaining time of blessings changes, so this page is drawn all the time. Rows that stay the same cost nothing.
void UIGuildPanel::Update(float) {
    if (Own() && !Own()->Guild().IsInGuild()) CloseAction();
    else if (_pages[_tab] == &_skills) Changed();
}

void UIGuildPanel::Draw(const Player& player) {
    title = Text(player.Guild()._guildName.Get());
    // The tab property accepts any number, so it is limited before it serves as an index here: 7
    // becomes 4, and -1 becomes 0.
    _tab = std::clamp(_tab, 0, 4);
    _pages[_tab]->Draw(player, player.Guild());
}
