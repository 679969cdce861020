/*
 * Holds what an item's card shows and runs its buttons. ShowInfo() takes the texts from
 * Describe(), converts them for the interface and keeps the actions; Press() runs one of these by
 * its index, and Close() tells the listeners.
 */
#include "client/screens/items/ItemInformationUIController.h"

#include "client/controls/Words.h"
#include "client/screens/items/DropItemConfirmController.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

namespace {
std::string Joined(const std::vector<std::string>& parts, std::string_view between) {
    return fmt::format("{}", fmt::join(parts, between));
}
}

void ItemInformationUIController::ShowInfo(
    const GameItem& item, const Player* player, ItemInformationType infoType, std::vector<ItemAction> with) {
    const ItemDescription text = Describe(item, player, infoType);
    _item = item;
    _actions = std::move(with);
    actions.clear();
    // The button texts keep the order of _actions, so a button's index fits both lists. If the
    // first main action is the second button, golden is 1; without one it is -1.
    for (const ItemAction& action : _actions) actions.push_back(action.text);
    const auto first = std::ranges::find(_actions, true, &ItemAction::isMain);
    golden = first == _actions.end() ? -1 : static_cast<int>(first - _actions.begin());
    icon = {};
    icon.Setup(item);
    name = Text(text.name);
    note = Markup((text.kind.empty() ? "" : text.kind + '\n') + Joined(text.marks, ", "));
    words = Markup(Joined(text.words, "\n"));
    hindrance = infoType == ItemInformationType::Inventory ? Text(text.hindrance) : QString();
    const bool asksHand =
        infoType == ItemInformationType::Inventory && item.IsRing() && player && item.CanBeEquiped(*player);
    prompt = asksHand ? "On which hand will you wear it?" : "";
    facts.clear();
    // Only the comparison carries colour tags, so it alone goes through Markup().
    for (const auto& fact : text.facts)
        facts.push_back(QVariantMap{{"text", Text(fact.text)}, {"value", Text(fact.value)},
            {"compare", Markup(fact.compare)}, {"range", Text(fact.range)}, {"unmet", fact.unmet}});
    shown = true;
    emit changed();
}

void ItemInformationUIController::Press(int action) {
    // This also turns away the -1 that golden holds when no action is the main one.
    if (action < 0 || action >= static_cast<int>(_actions.size())) return;
    // A copy: the action may show another item here and replace _actions.
    const ItemAction chosen = _actions[static_cast<std::size_t>(action)];
    chosen.run();
    if (!chosen.stays) Close();
}

void ItemInformationUIController::Close() {
    // Clearing shown before the signal lets a listener call Close() again without an endless loop.
    if (!std::exchange(shown, false)) return;
    OnCloseAction();
    emit changed();
}
