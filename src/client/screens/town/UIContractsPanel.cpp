/*
 * Fills the list of taken contracts and the hint on how to get one. Opening the screen asks for a
 * check of the contract points, and SetupPlayer follows both player fields from which Draw builds
 * its content.
 */
#include "client/screens/town/UIContractsPanel.h"

#include "client/screens/town/ContractRows.h"
#include "player/Player.h"

UIContractsPanel::UIContractsPanel(Screens& all) : UIComponentBehaviour(all) {
    connect(this, &Screen::openChanged, this, [this] {
        if (IsOpen() && Own()) Own()->CmdCheckContractPoints();  // new ones come with the day
    });
}

void UIContractsPanel::SetupPlayer(Player& player) { Follow(player._contracts, player._availableContractPoints); }
void UIContractsPanel::Draw(const Player& player) {
    rows.Show(ContractRows::AllTaken(player._contracts));
    const int points = player._availableContractPoints;
    // Written on every draw, whether or not there are contracts. With 2 points the text ends "You
    // have 2."; with none it ends with when points come.
    way = points > 0
              ? QString(
                    "You have no contracts. Ysolt, on the square in Loren, has some, each for a contract point. "
                    "You have %1.")
                    .arg(points)
              : "You have no contracts. Ysolt, on the square in Loren, has some, each for a contract point. You "
                "have none now. " +
                    ContractRows::WhenPointsCome(player) + ".";
}
