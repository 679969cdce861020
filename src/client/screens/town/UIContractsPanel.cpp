#include "client/screens/town/UIContractsPanel.h"

#include "client/screens/town/ContractRows.h"
#include "player/Player.h"

void UIContractsPanel::SetupPlayer(Player& player) { Follow(player._contracts); }
void UIContractsPanel::Draw(const Player& player) { rows.Show(ContractRows::AllTaken(player._contracts)); }
