/*
 * Builds the menu and answers its buttons and keys from one table, Commands. Draw turns the
 * entries offered to the player into rows whose id is the index in that table, and ChooseAction
 * uses the id to find the window again. PressKey searches the same table by letter. Both ways end
 * in Open, which picks how a window is shown. A letter that the player has bound to an action
 * neither opens a window nor stands beside its button.
 */
#include "client/screens/hud/UICommandPanel.h"

#include "client/controls/Words.h"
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
#include "view/GamePlayerPrefs.h"

namespace {
// The table holds only pointers to these functions, so no window is looked up before a panel calls
// one with its own Screens.
template <class T> Screen& The(Screens& all) { return all.Get<T>(); }

// KeyOf finds an entry by its text and takes the first match, so two entries must not share one.
struct Command {
    const char *text, *glyph;
    Screen& (*window)(Screens&);
    const char* keys = "";                     // each of them opens the window, unless the player uses it for an action
    bool (*offered)(const Player&) = nullptr;  // null: to everybody
    int (*points)(const Player&) = nullptr;    // that can be spent in that window
};
// One line for each window that the menu opens, in the order in which they are shown.
const Command Commands[] = {
    {"Stats", "hero", The<StatsPanelUIController>, "c", nullptr,
        [](const Player& player) -> int { return player._statsPoints; }},
    {"Inventory", "bag", The<InventoryUIController>, "ib"},
    {"Talents", "star", The<ClassUIController>, "t", nullptr,
        [](const Player& player) -> int { return player.MasterySkills()._points; }},
    {"Skills", "spark", The<MenuSkillsUIController>, "k"},
    {"Professions", "hammer", The<ProfessionsUIPage>},
    {"Party", "people", The<PartyOptionsUIController>, "p"},
    {"Guild", "banner", The<UIGuildPanel>, "u"},
    {"Travel", "map", The<UIWarpPanel>},
    {"Contracts", "quest", The<UIContractsPanel>, "j"},
    {"Premium", "jewel", The<UIPremiumController>, "",
        [](const Player& player) { return player._premiumShopAvaiable.Get(); }},
    {"Donate", "coin", The<UIDonationController>},
    {"Administration", "eye", The<UIAdminPanel>, "", [](const Player& player) { return player.IsAdmin(); }},
    {"Options", "gear", The<UIOptionPanel>},
    {"Leave", "back", The<DisconnectPanelController>},
};

// A window that is neither inside the shared menu window nor a UIComponentBehaviour ends in Leave,
// so a new entry in Commands has to be one of the two to open at all.
void Open(Screens& all, Screen& window) {
    if (window.IsInside()) all.Get<MenuWindowUIController>().Open(window);
    else if (auto* one = dynamic_cast<UIComponentBehaviour*>(&window)) one->Show();
    else all.Get<DisconnectPanelController>().Leave();
}

// The first letter of the entry that the player has not bound, or 0 if none is left. With "ib" and
// i bound this gives b; an entry with empty keys gives 0.
char FreeKey(const Command& command) {
    for (const char* key = command.keys; *key; ++key)
        if (!GamePlayerPrefs::Shortcuts::IsBound(*key)) return *key;
    return 0;
}
}

void UICommandPanel::SetupPlayer(Player& player) {
    Follow(player._permission, player._premiumShopAvaiable, player._statsPoints, player.MasterySkills()._points);
}

void UICommandPanel::Draw() {
    std::vector<Row> rows;
    for (const Command& command : Commands) {
        // While there is no player, entries with a condition are hidden and the others stay.
        if (command.offered && !(Own() && command.offered(*Own()))) continue;
        const int points = command.points && Own() ? command.points(*Own()) : 0;
        // The id is the index in Commands, not the row's position. If Premium (9) is left out,
        // Donate stands in its place in the list but keeps id 10.
        rows.push_back({
            .id = static_cast<int>(&command - Commands),
            .text = command.text,
            .note = KeyOf(command.text),
            .value = points > 0 ? QString(" +%1").arg(points) : QString(),
            .picture = command.glyph,
        });
    }
    buttons.Show(std::move(rows));
}

void UICommandPanel::Show() {
    Changed();  // the player may have given away a key
    UIComponentBehaviour::Show();
}

void UICommandPanel::ChooseAction(int id) {
    if (id < 0 || id >= static_cast<int>(std::size(Commands))) return;
    Screen& window = Commands[id].window(All());
    // The party window is told apart by its address and has its own Open, whose result decides
    // whether the menu closes.
    if (auto& party = All().Get<PartyOptionsUIController>(); &window == &party) {
        if (party.Open()) CloseAction();  // for who leads no party the menu stays
        return;
    }
    CloseAction();
    Open(All(), window);
}

void UICommandPanel::PressKey(int code) {
    const auto command = std::ranges::find_if(Commands, [code](const Command& each) {
        // Codes from 128 up are refused before the cast, which could fold them onto a letter: 355
        // would become 99, the code of c. The match is exact, and the table's letters are lower
        // case.
        return code && code < 128 &&
               std::string_view(each.keys).find(static_cast<char>(code)) != std::string_view::npos;
    });
    // Only the pressed letter must be free, so b opens the inventory even if i is bound. The
    // entry's condition is not asked here: the entries that have one have no keys.
    if (!Own() || command == std::end(Commands) || GamePlayerPrefs::Shortcuts::IsBound(code)) return;
    // A key changes from one of these windows to another, but it must not close a question or a trade.
    Screen* open = All().Top();
    const bool isPages = open == &All().Get<MenuWindowUIController>();
    const bool isMenu = open == this || isPages ||
                        std::ranges::any_of(Commands, [&](const Command& each) { return open == &each.window(All()); });
    if (open && !isMenu) return;
    Screen& window = command->window(All());
    // Read before anything is closed, because CloseAction below may change the answer.
    const bool wasOpen = window.IsOpen();
    // If the wanted window was open, its key only closes. Otherwise the top window makes way,
    // except when it is the shared menu window and the wanted one also belongs inside: then it
    // stays, and Open changes what it shows.
    if (open && (wasOpen || !isPages || !window.IsInside())) open->CloseAction();
    if (!wasOpen) Open(All(), window);
}

QString UICommandPanel::KeyOf(const char* text) const {
    // The string_view makes this compare the letters of the text, not the addresses of two
    // pointers.
    const auto command = std::ranges::find(Commands, std::string_view(text), &Command::text);
    // A phone, an unknown text and an entry without a free letter all go on with the same '\0'.
    const char key = All().IsMobile() || command == std::end(Commands) ? '\0' : FreeKey(*command);
    return Text(GamePlayerPrefs::Shortcuts::MapShortcut(key));
}
