#include "client/screens/NoticeLine.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/lobby/LobbyController.h"
#include "view/AudioController.h"

NoticeLine::NoticeLine(Screens& all) : Screen(all) {
    GetWorld().Of<GameMessageUIController>().OnNotice.Listen(this, [this](const GameMessageUIController::Notice& notice) {
        notice_ = notice;
        if (notice.red) AudioController::PlaySound("error");
        Changed(), SetOpen(true);
    });
}

void NoticeLine::Update(float seconds) {
    notice_.seconds -= seconds;
    if (notice_.seconds <= 0) SetOpen(false);
}

void NoticeLine::Draw() {
    lobby = All().Get<LobbyController>().IsOpen();
    text = Markup(notice_.text);
    color = notice_.red ? QColor("#ffa793") : QColor("#b9f2a8");
}
