#include "client/screens/hud/ForegroundPcUIButtonsController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "view/GamePlayerPrefs.h"

void ForegroundPcUIButtonsController::SetupPlayer(Player&) { SetOpen(!All().IsMobile()); }

void ForegroundPcUIButtonsController::Draw(const Player& player) {
    ForegroundUIButtonsController::Draw(player);
    pickUpKey = Text(GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::PickUp));
    interactionKey = Text(GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::Interaction));
}
