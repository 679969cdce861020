/*
 * Keeps a copy of the item while the question is open, then hands it with the chosen amount to the
 * listeners of OnConfirmAction.
 */
#include "client/screens/items/DropItemConfirmController.h"

#include "client/controls/Words.h"
#include "client/screens/items/ItemDescription.h"

void DropItemConfirmController::Show(const GameItem& item) {
    _item = item;
    // At least 1, since ConfirmAction's clamp needs an upper bound no lower than 1. Of a stack of
    // 20, 50 becomes 20 and 0 becomes 1.
    _maxAmount = item.IsStackable() ? std::max(item.amountOrDurability, 1) : 1;
    _itemName = Markup(ColouredName(item));
    icon = {};
    icon.Setup(item);
    emit changed();
    SetOpen(true);
}

void DropItemConfirmController::ConfirmAction(int amount) {
    if (!IsOpen()) return;
    SetOpen(false);
    OnConfirmAction(_item, std::clamp(amount, 1, _maxAmount));
}
