/*
 * Keeps the account's character list and the name of the chosen one, and turns requests about it
 * into messages to the server. LoadCharacters takes over a new list and settles the choice, and
 * Draw then makes one card for each place. The choice is held as a name, not as an index, so it
 * survives a list in another order. Deleting and entering the world go through
 * LobbyController::Ask, which sends nothing while an earlier request is unanswered.
 */
#include "client/screens/lobby/CharacterSelectPanelController.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/CharacterCreatePanelController.h"
#include "client/screens/lobby/LobbyController.h"
#include "foundation/GameConstants.h"
#include "view/ConfirmUIController.h"
#include "view/SkinSpritesProvider.h"

void CharacterSelectPanelController::LoadCharacters(const std::vector<CharacterPacket>& characters) {
    // One more than before: it was just made. Another account's list may be longer too.
    const bool made = characters.size() == _characters.size() + 1 &&
                      std::ranges::all_of(_characters, [&](const CharacterPacket& each) {
                          return std::ranges::count(characters, each.name, &CharacterPacket::name) > 0;
                      });
    _characters = characters;
    // Before A and B, now A, B and C: C becomes the choice. This relies on the newest character
    // being last in the list.
    if (made) selected = QString::fromStdString(_characters.back().name);
    const bool there = std::ranges::any_of(
        _characters, [&](const CharacterPacket& each) { return each.name == selected.toStdString(); });
    // The chosen character is gone, as after a deletion. A single one left is chosen by itself;
    // with none or several the choice stays empty.
    if (!there) selected = _characters.size() == 1 ? QString::fromStdString(_characters.front().name) : QString();
    Changed();
}

void CharacterSelectPanelController::Draw() {
    std::vector<Row> all;
    for (int i = 0; i < GameConstants::MaxCharacters; ++i) {
        Row card{.id = i, .enabled = false};
        if (static_cast<std::size_t>(i) < _characters.size()) {
            const CharacterPacket& character = _characters[static_cast<std::size_t>(i)];
            card.text = QString::fromStdString(character.name);
            card.note = QString("%1 lvl %2")
                            .arg(character.level)
                            .arg(QString::fromStdString(std::string(NameOf(character.classType))));
            card.picture = QString::fromStdString(SkinSpritesProvider::GetSprite(character.skin));
            card.checked = card.text == selected;
            card.enabled = true;
        }
        all.push_back(std::move(card));
    }
    cards.Show(std::move(all));
}

// With two characters, cards 0 and 1 choose, while card 2 clears the choice and opens the
// creation. A negative number turns into a huge index and so counts as an empty place.
void CharacterSelectPanelController::SelectAction(int card) {
    const bool taken = static_cast<std::size_t>(card) < _characters.size();
    selected = taken ? QString::fromStdString(_characters[static_cast<std::size_t>(card)].name) : QString();
    if (!taken) All().Get<CharacterCreatePanelController>().Open();
    Changed();
}
void CharacterSelectPanelController::ClearCardSelection() {
    selected.clear();
    Changed();
}

void CharacterSelectPanelController::DeleteAction() {
    // A copy, because the question is answered later and the choice may have changed by then.
    const std::string name = selected.toStdString();
    if (name.empty()) return;
    ConfirmUIController::Show(
        "Delete", "Are you sure you want to delete " + name + "?",
        [this, name] { All().Get<LobbyController>().Ask(DeleteCharacteMessage{name}); }, {}, true);
}

void CharacterSelectPanelController::ReadyAction() {
    if (!selected.isEmpty()) All().Get<LobbyController>().Ask(CharacterSelectMessage{selected.toStdString()});
}

void CharacterSelectPanelController::LogoutAction() { All().Get<LobbyController>().LobbyLogoutAction(); }
