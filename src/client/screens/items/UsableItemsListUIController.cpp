/*
 * Lists the usable items of the player and reports the chosen one to the callback given to Show.
 * With no items, only a message appears and the earlier callback and slot stay untouched.
 */
#include "client/screens/items/UsableItemsListUIController.h"

#include "client/controls/Words.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"

void UsableItemsListUIController::Show(UsableItemSetCallback callback, int slot) {
    const Player* player = ClientLocalPlayer::Get();
    const std::vector<GameItem> items = player ? player->GetAllUsableItems() : std::vector<GameItem>();
    if (items.empty()) return GameMessageUIController::ShowMessage("There are no items to bind");
    _callback = std::move(callback);
    _slot = slot;
    _hashes.clear();
    std::vector<Row> all;
    for (const GameItem& item : items) {
        const int count = item.IsStackable() ? item.amountOrDurability : 1;
        all.push_back({
            .id = static_cast<int>(all.size()),
            .text = Text(item.FullName()) + (count > 1 ? QString(" x%1").arg(count) : QString()),
        });
        all.back().item.Setup(item);
        // Filled in step with the rows, so a row's id is also the index of its hash. OnClickAction
        // depends on this.
        _hashes.push_back(item.hashId);
    }
    rows.Show(std::move(all));
    SetOpen(true);
}

void UsableItemsListUIController::OnClickAction(int row) {
    if (row < 0 || row >= static_cast<int>(_hashes.size())) return;
    CloseAction();
    _callback(_slot, _hashes[static_cast<std::size_t>(row)]);
}
