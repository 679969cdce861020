#pragma once
#include "client/controls/Rows.h"
#include "model/GameItem.h"
#include <functional>

DESCRIBED_ENUM(InventoryTab, int32_t, AllItems, Equipment, Potions, RawResources, Materials, Misc)

// A list of items with its tabs: a part of each window that has one. The window hands on `rows` and `tab`, and is
// redrawn when the tab changes; its layout shows them with ItemTabs and a List of ItemRow.
class ItemRows {
public:
    static Row Of(const GameItem& item);  // its id is made of the item's
    static bool IsActiveTab(const GameItem& item, InventoryTab tab);

    // `finish` adds what this list says of its items: a mark, a price.
    void Show(
        const std::vector<GameItem>& items, const std::function<void(const GameItem& item, Row& row)>& finish = {});
    const GameItem* At(int row) const;  // by the row's id; none if it has gone
    const std::vector<GameItem>& Items() const { return _items; }
    int Tab() const { return static_cast<int>(_tab); }
    void ShowTab(int tab);
    Rows rows;

private:
    std::vector<GameItem> _items;
    InventoryTab _tab{};
};
