#include "client/screens/hud/UICommandPanel.h"

#include "client/screens/Screens.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/character/MenuSkillsUIController.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/ProfessionsUIPage.h"
#include "client/screens/guild/UIGuildPanel.h"
#include "client/screens/items/InventoryUIController.h"
#include "client/screens/lobby/DisconnectPanelController.h"
#include "client/screens/party/PartyOptionsUIController.h"

namespace {
struct Command { const char *text, *glyph; void (*run)(Screens&); };
// One line for each window that the menu opens, in the order in which they are shown.
const Command Commands[] = {
    {"Inventory", "bag", [](Screens& all) { all.Get<InventoryUIController>().Open(); }},
    {"Skills", "spark", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<MenuSkillsUIController>()); }},
    {"Professions", "hammer", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<ProfessionsUIPage>()); }},
    {"Party", "people", [](Screens& all) { all.Get<PartyOptionsUIController>().Open(); }},
    {"Guild", "banner", [](Screens& all) { all.Get<UIGuildPanel>().Show(); }},
    {"Options", "gear", [](Screens& all) { all.Get<UIOptionPanel>().Show(); }},
    {"Leave", "back", [](Screens& all) { all.Get<DisconnectPanelController>().Leave(); }},
};
}

void UICommandPanel::Draw() {
    std::vector<Row> rows;
    for (const Command& command : Commands) rows.push_back({.id = static_cast<int>(rows.size()), .text = command.text, .picture = command.glyph});
    buttons.Show(std::move(rows));
}

void UICommandPanel::Press(int id) {
    if (id < 0 || id >= static_cast<int>(std::size(Commands))) return;
    CloseAction();
    Commands[id].run(All());
}
