/*
 * Salvages inventory items into materials, either those ticked in the list or the one whose card
 * is open. Both ways end in Salvage, which asks a question if needed, stores the inventory's
 * counts in _before and sends the request. Once the panel is drawn and no longer busy, TellGain
 * compares those counts with the present ones and announces the gain. Ticks are kept as item ids,
 * so they outlast the rebuilding of the rows.
 */
#include "client/screens/crafting/SalvageItemPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include "view/ConfirmUIController.h"
#include "view/GameMessageUIController.h"

using enum SalvageSelectType;

namespace {
// The first test that succeeds decides, so their order matters for an item that would pass
// several. An item that passes none is ticked only by hand or by "All", since None has no button.
SalvageSelectType KindOf(const GameItem& item) {
    return item.IsWeaponItem()       ? Weapons
           : item.IsArmorItem()      ? Armors
           : item.IsClassSigilItem() ? Sigils
           : item.IsTool()           ? Tools
           : item.IsAmmunition()     ? Arrows
                                     : None;
}
std::map<int, int> Owned(const Player& player) {
    // Counts units by hash, over all slots. Stacks of 20 and 5 with the same hash give 25, while
    // an item that does not stack counts as 1, because its amountOrDurability holds durability.
    std::map<int, int> owned;
    for (const GameItem& item : player.InventoryItems())
        if (!item.IsEmpty()) owned[item.hashId] += item.IsStackable() ? item.amountOrDurability : 1;
    return owned;
}
// "2 Oak Planks", but "2 Coral Steel": only some materials are counted in pieces.
std::string InWords(int count, const std::string& name) {
    const auto ends = [&](const char* end) { return name.ends_with(end); };
    // Only the end of the name is compared, so a name that already ends in "Shards" gets no second
    // "s".
    const bool isPieces = ends("Bar") || ends("Plank") || ends("Jewel") || ends("Shard");
    return fmt::format("{} {}{}", count, name, count > 1 && isPieces ? "s" : "");
}
Row Result(const ScriptableItem& material, const std::string& text) {
    Row row{.id = material.Hash(), .text = Text(text)};
    row.item.Setup(material);
    return row;
}
}

void SalvageDetails::Show(const GameItem& tapped) {
    // The card keeps its own copy, which its buttons use even after the rows have been rebuilt.
    item = tapped;
    shown = true;
    line = ItemRows::Of(item);
    line.note = Text(item.GetUIItemInfo(false, false, true));  // there is no room for all of it
    // A stack of 12 lets the player choose up to 12. Anything else gives 1, as its number is
    // durability, and max keeps the limit at 1 or more.
    most = item.IsStackable() ? std::max(item.amountOrDurability, 1) : 1;
    amount = 1;
    // A class sigil gives a known number of shards, which is shown. For other items the list names
    // only possible materials, without numbers.
    uncertain = !item.IsClassSigilItem();
    std::vector<Row> results;
    if (item.IsClassSigilItem())
        results.push_back(
            Result(*item.ClassSigilItem()->MaterialItem(), fmt::format("Sigil Shards x{}", item.SalvageSigilShards())));
    else
        for (const ScriptableItem* material : item.GetPossibleSlavageMaterials())
            results.push_back(Result(*material, material->Name()));
    _ingredients.Show(std::move(results));
    emit changed();
}

SalvageItemPanel::SalvageItemPanel(Screens& all) : CraftsmanScreen(all) {
    _details.look = [this](const GameItem& item) {
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(ItemInformationType::None, Own(), item);
    };
    _details.salvage = [this](const GameItem& item, int amount) {
        // A closed card holds an empty item, so pressing its button then sends nothing. The id and
        // amount are copied into the request because it may run later, after the question is
        // answered.
        if (!item.IsEmpty())
            Salvage({item}, [id = std::string(item.id), amount](Player& own) { own.CmdSalvage(id, amount); });
    };
    // Each row's id is the enum value, which Select casts back to a kind.
    std::vector<Row> kinds;
    for (const SalvageSelectType kind : {SalvageSelectType::All, Weapons, Armors, Tools, Arrows, Sigils})
        kinds.push_back({.id = static_cast<int>(kind), .text = Text(NameOf(kind))});
    _kinds.Show(std::move(kinds));
}

// Items that have left the inventory are no longer ticked.
void SalvageItemPanel::Draw(const Player& player) {
    std::erase_if(_selectedItems, [&](const auto& id) { return player.FindInventoryIndex(id) < 0; });
    // The card closes too when its item has left the inventory, even if nothing was ticked.
    if (_details.shown && player.FindInventoryIndex(_details.item.id) < 0) _details.CloseAction();
    _items.Show(ItemList::Each(player.InventoryItems(), &GameItem::IsSalvageable),
        [&](const GameItem& item, Row& row) { row.checked = _selectedItems.contains(std::string_view(item.id)); });
    count = static_cast<int>(_selectedItems.size());
    // _before is filled when a request is sent. While the panel is busy the comparison waits,
    // since the inventory may not have changed yet.
    if (!_before.empty() && !IsBusy()) TellGain(player);
}

void SalvageItemPanel::TickAction(int row) {
    const GameItem* item = _items.At(row);
    if (!item) return;
    // Erase returns 0 if the item was not ticked, and only then is it inserted, so a second tap
    // takes the tick away.
    if (const std::string id(item->id); _selectedItems.erase(id) == 0) _selectedItems.insert(id);
    Changed();
}
void SalvageItemPanel::DetailsAction(int row) {
    if (const GameItem* item = _items.At(row)) _details.Show(*item);
}

// Ticks all items of one kind and unticks the others. "All" unticks everything if all are ticked already.
void SalvageItemPanel::Select(int type) {
    const auto kind = static_cast<SalvageSelectType>(type);
    // This must be worked out before the ticks are cleared. With 8 rows and 8 ticks "All" leaves
    // none, but with 7 ticks it ticks all 8.
    const bool back = kind == SalvageSelectType::All && count == _items.rows.rowCount();
    _selectedItems.clear();
    for (const GameItem& item : _items.Items())
        if (!back && (kind == SalvageSelectType::All || KindOf(item) == kind))
            _selectedItems.insert(std::string(item.id));
    Changed();
}

void SalvageItemPanel::SalvageSelectedAction() {
    // Salvage needs the items themselves for its question, while the request needs only their ids.
    std::vector<GameItem> ticked;
    for (const GameItem& item : _items.Items())
        if (_selectedItems.contains(std::string_view(item.id))) ticked.push_back(item);
    Salvage(ticked, [this](Player& own) {
        own.CmdSalvageItems(std::vector<std::string>(_selectedItems.begin(), _selectedItems.end()));
        // The ticks are cleared only when the request is sent, so they stay if the player declines
        // the question.
        _selectedItems.clear();
    });
}

void SalvageItemPanel::Salvage(const std::vector<GameItem>& items, const std::function<void(Player&)>& request) {
    if (items.empty() || IsBusy()) return;
    // This runs at once or after the question. The player and the busy state are tested again
    // because they may change while the question is open.
    const auto salvage = [this, request] {
        if (!Own() || IsBusy()) return;
        // The counts must be taken before the request, or what it brings could not be told from
        // what was there.
        _before = Owned(*Own());
        request(*Own());
        Asked();
    };
    const auto isMissed = [](const GameItem& item) { return IsValuable(item) || item.IsWings(); };
    const auto valuable = std::ranges::count_if(items, isMissed);
    if (valuable == 0) return salvage();
    const GameItem& first = *std::ranges::find_if(items, isMissed);
    const std::string name = ColouredName(first);
    // With three items of which two count here, the text reads "X and 1 more are valuable. Are you
    // sure you want to salvage all 3 things?"
    ConfirmUIController::Show("SALVAGE CONFIRM",
        items.size() == 1
            ? fmt::format("Are you sure you want to salvage {}?", name)
            : fmt::format("{} valuable. Are you sure you want to salvage all {} things?",
                  valuable == 1 ? name + " is" : fmt::format("{} and {} more are", name, valuable - 1), items.size()),
        salvage, {}, true);
}

// The server does not say what salvaging gave: the inventory is compared with what it held before.
void SalvageItemPanel::TellGain(const Player& player) {
    // Emptying _before first makes each answer be told once: later drawings skip the comparison.
    const std::map<int, int> before = std::exchange(_before, {}), now = Owned(player);
    if (now == before) return;  // the server refused
    std::string gain;
    for (const auto& [hash, count] : now) {
        const auto found = before.find(hash);
        // A hash that was absent before counts from 0. Going from 5 to 8 is told as 3, while a
        // fall from 5 to 4 gives -1 and is left out.
        const int more = count - (found == before.end() ? 0 : found->second);
        if (more > 0) gain += (gain.empty() ? "You got " : ", ") + InWords(more, ScriptableItem::Find(hash)->Name());
    }
    // The inventory changed but no count rose, so items went without giving any material.
    if (gain.empty()) GameMessageUIController::ShowRedMessage("Nothing could be saved");
    else GameMessageUIController::ShowMessage(gain);
}
