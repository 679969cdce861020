/*
 * Shows one chosen player and sends party invitations, guild invitations and inspect requests to
 * them. Show stores the target, Update closes the panel when the target is lost or out of range,
 * and Draw works out which invitations are possible. The actions test their conditions again,
 * since these may have changed after the last Draw.
 */
#include "client/screens/character/UITargetInformationPanel.h"

#include "client/controls/Words.h"
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "view/GameMessageUIController.h"
#include "view/SkinSpritesProvider.h"

void UITargetInformationPanel::Show(Player& target) {
    // The target must be set before Changed, because Draw shows nothing without one.
    _target = &target;
    Changed();
    Show();
}

void UITargetInformationPanel::Update(float) {
    const Player* player = Own();
    if (!_target || !player || !GameUtils::IsInShareXpRange(*_target, *player)) return CloseAction();
    // Redrawn at each update, as the reasons against an invitation can change while the panel is
    // open.
    Changed();
}

void UITargetInformationPanel::Draw(const Player& player) {
    if (!_target) return;
    title = Text(_target->Nickname());
    look = Text(SkinSpritesProvider::GetSprite(_target->Skin()));
    // An empty reason means that the invitation is possible.
    const QString party = Text(PlayerParty::Of(player).WhyNotInvite(*_target)),
                  guild = Text(player.Guild().WhyNotInvite(*_target));
    mayInviteToParty = party.isEmpty();
    mayInviteToGuild = guild.isEmpty();
    // The line break stands only between two reasons; a single one is shown without it.
    hindrance = party + (party.isEmpty() || guild.isEmpty() ? "" : "\n") + guild;
}

void UITargetInformationPanel::PartyAction() {
    Player* player = Own();
    if (!player || !_target || !PlayerParty::Of(*player).CanInviteToParty(*_target)) return;
    PlayerParty::Of(*player).CmdPartyInvite(_target->ObjectId());
    GameMessageUIController::ShowMessage("You invited " + _target->Nickname() + " to your party");
    CloseAction();
}

void UITargetInformationPanel::GuildInvitationAction() {
    const Player* player = Own();
    if (!player || !_target || !player->Guild().CanInvite(*_target)) return;
    player->Guild().CmdSendGuildInvitation(_target->ObjectId());
    GameMessageUIController::ShowMessage("You invited " + _target->Nickname() + " to your guild");
    CloseAction();
}

// Closes the panel even if there was nobody to inspect.
void UITargetInformationPanel::InspectAction() {
    if (Player* player = Own(); player && _target) player->CmdInspectPlayer(_target->ObjectId());
    CloseAction();
}
