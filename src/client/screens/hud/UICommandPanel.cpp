#include "client/screens/hud/UICommandPanel.h"

#include "client/screens/Screens.h"
#include "client/screens/UIAdminPanel.h"
#include "client/screens/UIOptionPanel.h"
#include "client/screens/character/ClassUIController.h"
#include "client/screens/character/MenuSkillsUIController.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/character/ProfessionsUIPage.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/guild/UIGuildPanel.h"
#include "client/screens/items/InventoryUIController.h"
#include "client/screens/lobby/DisconnectPanelController.h"
#include "client/screens/party/PartyOptionsUIController.h"
#include "player/Player.h"

namespace {
struct Command { const char *text, *glyph; void (*run)(Screens&); bool forMasters = false; };
// One line for each window that the menu opens, in the order in which they are shown.
const Command Commands[] = {
    {"Stats", "hero", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<StatsPanelUIController>()); }},
    {"Inventory", "bag", [](Screens& all) { all.Get<InventoryUIController>().Open(); }},
    {"Classes", "star", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<ClassUIController>()); }},
    {"Skills", "spark", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<MenuSkillsUIController>()); }},
    {"Professions", "hammer", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<ProfessionsUIPage>()); }},
    {"Party", "people", [](Screens& all) { all.Get<PartyOptionsUIController>().Open(); }},
    {"Guild", "banner", [](Screens& all) { all.Get<UIGuildPanel>().Show(); }},
    {"Administration", "eye", [](Screens& all) { all.Get<UIAdminPanel>().Show(); }, true},
    {"Options", "gear", [](Screens& all) { all.Get<UIOptionPanel>().Show(); }},
    {"Leave", "back", [](Screens& all) { all.Get<DisconnectPanelController>().Leave(); }},
};
}

void UICommandPanel::SetupPlayer(Player& player) { Follow(player._permission); }

void UICommandPanel::Draw() {
    const bool isMaster = Own() && Own()->IsAdmin();
    std::vector<Row> rows;
    for (int id = 0; const Command& command : Commands) {
        if (isMaster || !command.forMasters) rows.push_back({.id = id, .text = command.text, .picture = command.glyph});
        ++id;
    }
    buttons.Show(std::move(rows));
}

void UICommandPanel::Press(int id) {
    if (id < 0 || id >= static_cast<int>(std::size(Commands))) return;
    CloseAction();
    Commands[id].run(All());
}
