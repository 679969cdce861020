/*
 * Opens the menu, the bag and the chat, and switches PvP. Draw works out what the buttons show,
 * and PvpAction goes by the drawn isPvpOn: switching off happens at once but only in a safe zone,
 * switching on needs a confirmation first.
 */
#include "client/screens/hud/MenuUIButtons.h"

#include "client/screens/Screens.h"
#include "client/screens/chat/ChatPanel.h"
#include "client/screens/hud/UICommandPanel.h"
#include "client/screens/items/InventoryUIController.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "social/party/PlayerParty.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"

void MenuUIButtons::Draw() {
    const Player* player = ClientLocalPlayer::Get();
    pvpShown = player && player->InSafeSonze() && !player->InPvpZone() && !player->IsPk();
    inventoryKey = All().Get<UICommandPanel>().KeyOf("Inventory");
    points = player ? player->_statsPoints + player->MasterySkills()._points : 0;
    // If the status is neither off nor on, the former value stays, so the button does not flip in
    // between: it turns on only with IsPvpStatusOn and off with IsPvpStatusOff.
    isPvpOn = player && !player->IsPvpStatusOff() && (isPvpOn || player->IsPvpStatusOn());
}

void MenuUIButtons::OpenMenu() { All().Get<UICommandPanel>().Show(); }
void MenuUIButtons::OpenInventory() { All().Get<InventoryUIController>().Open(); }
void MenuUIButtons::OpenChat() { All().Get<ChatPanel>().Show(); }

void MenuUIButtons::PvpAction() {
    Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    if (isPvpOn) {
        if (player->InSafeSonze()) player->CmdSetPvpOff();
        else GameMessageUIController::ShowMessage("You can turn off PVP only in a safe zone");
        return;
    }
    ConfirmUIController::Show(
        "PVP Option",
        "Are you sure you want to enable PVP?\nYou will receive a special currency for killing monsters, 15% more "
        "experience, increased drop rate, faster resource gathering with a 10% chance to gain double resources and "
        "faster contract progression, but when you die you lose your entire backpack. Only players with PVP enabled "
        "can attack each other." +
            std::string(PlayerParty::Of(*player).InParty() ? "\n\nYou will leave your party." : ""),
        [] {
            // The answer may come much later, when the player is gone or has left the safe zone,
            // so both are asked again here instead of keeping the pointer from above.
            Player* own = ClientLocalPlayer::Get();
            if (own && own->InSafeSonze()) own->CmdSetPvpOn();
        },
        {}, true);
}
