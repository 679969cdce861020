#include "client/screens/NoticeLine.h"

#include "client/controls/Words.h"
#include "client/screens/ConfirmDialog.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/Screens.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/guild/UIGuildInvitationPanel.h"
#include "client/screens/hud/TargetBar.h"
#include "client/screens/lobby/LobbyController.h"
#include "client/screens/party/PartyInvitationPage.h"
#include "view/AudioController.h"
#include "view/Hints.h"

namespace {
// In seconds. During a fight a player reads two or three words a second.
float TimeToRead(const std::string& text) { return 5 + 0.08f * static_cast<float>(text.size()); }

// Pure green and red are hard to read on the dark ribbon: they get paler tones.
QColor OnRibbon(Color color) {
    if (color == CustomColor::Green) return "#b9f2a8";
    if (color == CustomColor::RequiredColor) return "#ffa793";
    return QColor::fromRgbF(color.r, color.g, color.b);
}
}

NoticeLine::NoticeLine(Screens& all) : Screen(all) {
    GetWorld().Of<GameMessageUIController>().OnNotice.Listen(
        this, [this](const GameMessageUIController::Notice& notice) {
            _notice = notice;
            if (notice.color == CustomColor::RequiredColor) AudioController::PlaySound("error");
            Changed();
            SetOpen(true);
        });
    GetWorld().Of<Hints>().OnHint.Listen(this, [this](const std::string& hint) {
        _hints.push_back(hint);
        Changed();
        SetOpen(true);
    });
}

bool NoticeLine::MayHint() const {
    return !_hints.empty() && !All().IsBlocked() && !All().Get<ConfirmDialog>().IsOpen() &&
           !All().Get<PartyInvitationPage>().IsOpen() && !All().Get<UIGuildInvitationPanel>().IsOpen() &&
           !All().Get<LoadingOverlay>().IsOpen() && !All().Get<LobbyController>().IsOpen();
}

void NoticeLine::Update(float seconds) {
    _notice.seconds -= seconds;
    if (const int now = std::max(112, All().Get<TargetBar>().Foot()); std::exchange(top, now) != now) emit changed();
    if (MayHint() && (_read += seconds) > TimeToRead(_hints.front())) {
        _hints.pop_front();
        _read = 0;
    }
    if (_notice.seconds <= 0 && _hints.empty()) SetOpen(false);
    Changed();
}

void NoticeLine::Draw() {
    lobby = All().Get<LobbyController>().IsOpen();
    low = All().Get<MenuWindowUIController>().IsOpen();
    text = _notice.seconds > 0 ? Markup(_notice.text) : QString();
    if (!text.isEmpty() && !_notice.more.empty()) text += "<br>" + Markup(_notice.more);
    hint = MayHint() ? Markup(_hints.front()) : QString();
    color = OnRibbon(_notice.color);
}
