/*
 * Opens a window whenever a guild invitation arrives, and shows who sent it and for which guild.
 */
#include "client/screens/guild/UIGuildInvitationPanel.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "view/GuildInvitation.h"

UIGuildInvitationPanel::UIGuildInvitationPanel(Screens& all) : UIComponentBehaviour(all) {
    GetWorld().Of<GuildInvitation>().OnShow.Listen(this, [this] {
        Changed();
        Show();
    });
}

void UIGuildInvitationPanel::Draw() {
    const auto& last = GetWorld().Of<GuildInvitation>();
    _infoTxt = Text(last.sender + " wants to invite you to guild " + last.guildName);
}

void UIGuildInvitationPanel::AcceptAction() {
    // Takes the guild from the same invitation that Draw shows; the window then closes without
    // waiting for an answer.
    if (Own()) Own()->Guild().CmdAcceptGuildInvitation(GetWorld().Of<GuildInvitation>().guildName);
    CloseAction();
}
