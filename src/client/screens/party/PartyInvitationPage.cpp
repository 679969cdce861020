/*
 * Opens when an invitation arrives and, on consent, accepts it with the sender's name kept from
 * that moment. A newer invitation replaces both name and text, so the answer goes to the sender on
 * display.
 */
#include "client/screens/party/PartyInvitationPage.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "social/party/PlayerParty.h"
#include "view/PartyInvitationController.h"

PartyInvitationPage::PartyInvitationPage(Screens& all) : Screen(all) {
    GetWorld().Of<PartyInvitationController>().OnInvitation.Listen(this, [this](const std::string& sender) {
        _sender = sender;
        text = Text(sender) + " invites you to his party.";
        emit changed();
        SetOpen(true);
    });
}

void PartyInvitationPage::ConfirmAction() {
    if (Player* player = Own()) PlayerParty::Of(*player).CmdAcceptPartyInvitation(_sender);
    SetOpen(false);
}
