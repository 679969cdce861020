#include "client/screens/LoadingOverlay.h"

#include "player/Player.h"
#include "view/UIController.h"

LoadingOverlay::LoadingOverlay(Screens& all) : Screen(all) {
    GetWorld().Of<UIController>().OnLoadingScreen.Listen(this, [this](bool open) {
        if (!open) return void(_mayClose = true);
        _shown = 0;
        _mayClose = false;
        SetOpen(true);
        if (Player* player = ClientLocalPlayer::Get()) player->SetCanMove(false);
    });
}

void LoadingOverlay::Update(float seconds) {
    _shown += seconds;
    if (_shown < (_mayClose ? 1.25f : 5)) return;
    SetOpen(false);
    if (Player* player = ClientLocalPlayer::Get()) player->SetCanMove(true);
}
