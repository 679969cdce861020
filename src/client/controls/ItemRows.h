#pragma once
#include "client/controls/Rows.h"
#include "model/GameItem.h"
#include <functional>

DESCRIBED_ENUM(InventoryTab, int32_t, AllItems, Equipment, Potions, RawResources, Materials, Misc)

// A list of items, filtered by tabs. A window with such a list has an ItemRows as a member and offers its `rows` and
// its tab to the layout, which shows them with ItemTabs and a List of ItemRow.
class ItemRows {
public:
    static Row Of(const GameItem& item);  // the row's id is a hash of the item's id
    static bool IsActiveTab(const GameItem& item, InventoryTab tab);

    // `finish` may add to each row what only this window shows, such as a price.
    void Show(
        const std::vector<GameItem>& items, const std::function<void(const GameItem& item, Row& row)>& finish = {});
    const GameItem* At(int row) const;  // takes Row::id; null if the item is gone
    const std::vector<GameItem>& Items() const { return _items; }
    int Tab() const { return static_cast<int>(_tab); }
    void ShowTab(int tab);
    Rows rows;

private:
    std::vector<GameItem> _items;
    InventoryTab _tab{};
};
