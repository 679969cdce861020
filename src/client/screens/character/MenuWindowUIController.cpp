/*
 * Runs the character window as a set of tabs over separate screens, all driven by the AllPages
 * table. The index of a line in that table is the page number used by current, Tabs(), Pages(),
 * points and Open(). The window and its current page open and close together through openChanged.
 */
#include "client/screens/character/MenuWindowUIController.h"

#include "client/screens/Screens.h"
#include "client/screens/character/ClassUIController.h"
#include "client/screens/character/MenuSkillsUIController.h"
#include "client/screens/character/ProfessionsUIPage.h"
#include "client/screens/character/StatsPanelUIController.h"
#include "client/screens/items/InventoryUIController.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"

namespace {
struct Page {
    const char *text, *glyph;
    // A function rather than a reference, so the screen is looked up when it is needed and not
    // while the table is being built.
    Screen& (*screen)(Screens&);
    int (*points)(const Player&) = nullptr;
};
// One line for each page, in the order of its tabs.
const Page AllPages[] = {
    {"Stats", "hero", [](Screens& all) -> Screen& { return all.Get<StatsPanelUIController>(); },
        [](const Player& player) -> int { return player._statsPoints; }},
    {"Inventory", "bag", [](Screens& all) -> Screen& { return all.Get<InventoryUIController>(); }},
    {"Talents", "star", [](Screens& all) -> Screen& { return all.Get<ClassUIController>(); },
        [](const Player& player) -> int { return player.MasterySkills()._points; }},
    {"Skills", "spark", [](Screens& all) -> Screen& { return all.Get<MenuSkillsUIController>(); }},
    {"Professions", "hammer", [](Screens& all) -> Screen& { return all.Get<ProfessionsUIPage>(); }},
};
}

MenuWindowUIController::MenuWindowUIController(Screens& all) : UIComponentBehaviour(all) {
    // Reads current when the signal arrives, so Open() must set it before it shows the window.
    connect(this, &Screen::openChanged, this, [this] { AllPages[current].screen(All()).SetOpen(IsOpen()); });
}

void MenuWindowUIController::SetupPlayer(Player& player) {
    // The two counters that the points functions in AllPages read.
    Follow(player._statsPoints, player.MasterySkills()._points);
}

void MenuWindowUIController::Draw(const Player& player) {
    // One entry for each page, 0 where there is no counter: 5 stat points and 2 mastery points
    // give 5, 0, 2, 0, 0.
    points.clear();
    for (const Page& page : AllPages) points.push_back(page.points ? page.points(player) : 0);
}

QList<QObject*> MenuWindowUIController::Pages() const {
    QList<QObject*> pages;
    for (const Page& page : AllPages) pages.push_back(&page.screen(All()));
    return pages;
}

QVariantList MenuWindowUIController::Tabs() const {
    QVariantList tabs;
    for (const Page& page : AllPages) tabs.push_back(QVariantMap{{"text", page.text}, {"glyph", page.glyph}});
    return tabs;
}

void MenuWindowUIController::Open(int page) {
    // Also turns away the -1 that indexOf() gives for a screen that is not a page.
    if (page < 0 || page >= static_cast<int>(std::size(AllPages))) return;
    // With the window open, openChanged won't fire, so the old page is closed by hand here and the
    // new one opened below.
    if (IsOpen() && page != current) AllPages[current].screen(All()).SetOpen(false);
    current = page;
    Changed();
    if (IsOpen()) AllPages[page].screen(All()).SetOpen(true);
    else Show();
}
