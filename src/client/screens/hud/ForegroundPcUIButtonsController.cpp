/*
 * Puts the keys' names on the fight's buttons and lets one key serve two ends: it talks to the
 * person pointed out, otherwise it gathers at the first trade listed.
 */
#include "client/screens/hud/ForegroundPcUIButtonsController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "view/GamePlayerPrefs.h"

void ForegroundPcUIButtonsController::SetupPlayer(Player&) { SetOpen(!All().IsMobile()); }

void ForegroundPcUIButtonsController::InteractionAction() {
    // The same test as in Draw, so the key does what the picture shows. With neither person nor
    // spot the base tells that nobody is in reach.
    if (pointed || gathering.rowCount() == 0) ForegroundUIButtonsController::InteractionAction();
    else GatherAction(gathering.At(0).id);
}

void ForegroundPcUIButtonsController::Draw(const Player& player) {
    // Must come first: it sets pointed and fills gathering, which the lines below read.
    ForegroundUIButtonsController::Draw(player);
    pickUpKey = Text(GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::PickUp));
    spot = pointed || gathering.rowCount() == 0 ? QString() : gathering.At(0).picture;
    rest = spot.isEmpty() ? QString() : gathering.At(0).value;
    interactionKey = Text(GamePlayerPrefs::Shortcuts::KeyOf(ShortcutActionType::Interaction));
}
