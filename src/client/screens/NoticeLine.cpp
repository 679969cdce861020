#include "client/screens/NoticeLine.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/hud/TargetBar.h"
#include "client/screens/lobby/LobbyController.h"
#include "view/AudioController.h"

NoticeLine::NoticeLine(Screens& all) : Screen(all) {
    GetWorld().Of<GameMessageUIController>().OnNotice.Listen(this, [this](const GameMessageUIController::Notice& notice) {
        _notice = notice;
        if (notice.red) AudioController::PlaySound("error");
        Changed(), SetOpen(true);
    });
}

void NoticeLine::Update(float seconds) {
    _notice.seconds -= seconds;
    if (const int now = std::max(112, All().Get<TargetBar>().Foot()); std::exchange(top, now) != now) emit changed();
    if (_notice.seconds <= 0) SetOpen(false);
}

void NoticeLine::Draw() {
    lobby = All().Get<LobbyController>().IsOpen();
    text = Markup(_notice.text);
    color = _notice.red ? QColor("#ffa793") : QColor("#b9f2a8");
}
