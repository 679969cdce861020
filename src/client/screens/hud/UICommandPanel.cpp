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
#include "client/screens/town/UIContractsPanel.h"
#include "client/screens/town/UIDonationController.h"
#include "client/screens/town/UIPremiumController.h"
#include "client/screens/town/UIWarpPanel.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"

namespace {
struct Command {
    const char *text, *glyph;
    void (*run)(Screens&);
    bool (*offered)(const Player&) = nullptr;  // null: to everybody
    int (*points)(const Player&) = nullptr;    // that can be spent in that window
};
// One line for each window that the menu opens, in the order in which they are shown.
const Command Commands[] = {
    {"Stats", "hero", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<StatsPanelUIController>()); },
        nullptr, [](const Player& player) -> int { return player._statsPoints; }},
    {"Inventory", "bag", [](Screens& all) { all.Get<InventoryUIController>().Open(); }},
    {"Classes", "star", [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<ClassUIController>()); },
        nullptr, [](const Player& player) -> int { return player.MasterySkills()._points; }},
    {"Skills", "spark",
        [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<MenuSkillsUIController>()); }},
    {"Professions", "hammer",
        [](Screens& all) { all.Get<MenuWindowUIController>().Open(all.Get<ProfessionsUIPage>()); }},
    {"Party", "people", [](Screens& all) { all.Get<PartyOptionsUIController>().Open(); }},
    {"Guild", "banner", [](Screens& all) { all.Get<UIGuildPanel>().Show(); }},
    {"Travel", "map", [](Screens& all) { all.Get<UIWarpPanel>().Show(); }},
    {"Contracts", "quest", [](Screens& all) { all.Get<UIContractsPanel>().Show(); }},
    {"Premium", "jewel", [](Screens& all) { all.Get<UIPremiumController>().Show(); },
        [](const Player& player) { return player._premiumShopAvaiable.Get(); }},
    {"Donate", "coin", [](Screens& all) { all.Get<UIDonationController>().Show(); }},
    {"Administration", "eye", [](Screens& all) { all.Get<UIAdminPanel>().Show(); },
        [](const Player& player) { return player.IsAdmin(); }},
    {"Options", "gear", [](Screens& all) { all.Get<UIOptionPanel>().Show(); }},
    {"Leave", "back", [](Screens& all) { all.Get<DisconnectPanelController>().Leave(); }},
};
}

void UICommandPanel::SetupPlayer(Player& player) {
    Follow(player._permission, player._premiumShopAvaiable, player._statsPoints, player.MasterySkills()._points);
}

void UICommandPanel::Draw() {
    std::vector<Row> rows;
    for (const Command& command : Commands) {
        if (command.offered && !(Own() && command.offered(*Own()))) continue;
        const int points = command.points && Own() ? command.points(*Own()) : 0;
        rows.push_back({
            .id = static_cast<int>(&command - Commands),
            .text = command.text,
            .value = points > 0 ? QString(" +%1").arg(points) : QString(),
            .picture = command.glyph,
        });
    }
    buttons.Show(std::move(rows));
}

void UICommandPanel::ChooseAction(int id) {
    if (id < 0 || id >= static_cast<int>(std::size(Commands))) return;
    CloseAction();
    Commands[id].run(All());
}
