#include "client/screens/LoadingOverlay.h"

#include "player/Player.h"
#include "view/UIController.h"

LoadingOverlay::LoadingOverlay(Screens& all) : Screen(all) {
    GetWorld().Of<UIController>().OnLoadingScreen.Listen(this, [this](bool open) {
        if (!open) return void(mayClose_ = true);
        shown_ = 0, mayClose_ = false;
        SetOpen(true);
        if (Player* player = ClientLocalPlayer::Get()) player->SetCanMove(false);
    });
}

void LoadingOverlay::Update(float seconds) {
    shown_ += seconds;
    if (shown_ < (mayClose_ ? 1.25f : 5)) return;
    SetOpen(false);
    if (Player* player = ClientLocalPlayer::Get()) player->SetCanMove(true);
}
