/*
 * Shows the wings and their price when a crafter is clicked, and sends the request to craft. The
 * result arrives only as a change of the inventory, so CraftAction sets a time limit in
 * _awaitedUntil, and the listener from SetupPlayer announces wings that are added before it.
 * Update closes the window once the player or the crafter is gone or they are too far apart.
 */
#include "client/screens/crafting/UICraftingWingsPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/InventoryRoom.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "foundation/GameUtils.h"
#include "items/crafting/Crafting.h"
#include "items/crafting/WingsCrafterNpc.h"
#include "player/Player.h"
#include "view/AudioController.h"
#include "view/GameMessageUIController.h"

UICraftingWingsPanel::UICraftingWingsPanel(Screens& all) : UIComponentBehaviour(all) {
    GetWorld().Of<WingsCrafterNpc::OnClick>().Listen(this, [this](WingsCrafterNpc* asked) {
        // The crafter is stored before the window is shown, because Update closes a window that
        // has none.
        _wingsCrafterNpc = asked;
        Changed();
        Show();
    });
}

void UICraftingWingsPanel::SetupPlayer(Player& player) {
    // The server sends no message about the result: the wings just appear in the inventory.
    player._inventory.OnChange.Listen(this, [this](const SyncChange<int, GameItem>& change) {
        // A request sent at world time 100 accepts wings until 105. Wings added at other times,
        // when the limit is 0 or has passed, are not announced here.
        if (change.operation != SyncOperation::Add || !change.now.IsWings() || GetWorld().Now() > _awaitedUntil) return;
        // Resetting the limit lets one request announce one pair only.
        _awaitedUntil = 0;
        AudioController::PlaySound("crafted");
        GameMessageUIController::ShowMessage("You received " + change.now.FullName());
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::Inventory, Own(), change.now);
    });
    Follow(player._coins, player._inventory);
}

void UICraftingWingsPanel::Update(float) {
    if (!Own() || !_wingsCrafterNpc || !GameUtils::IsInInteractionRange(*Own(), *_wingsCrafterNpc)) CloseAction();
}

void UICraftingWingsPanel::Draw(const Player& player) {
    std::vector<Row> wings;
    // Shows the first three wings of tier IV, in the order of the list, and skips the rest.
    for (const ScriptableItem* item : ScriptableItem::Wings())
        if (item->GetTierType() == TierType::IV && wings.size() < 3) {
            wings.push_back({.id = item->Hash(), .text = Text(item->Name())});
            wings.back().item.Setup(*item);
        }
    _informations.Show(std::move(wings));

    // The server takes the feather only from the inventory.
    const int feathers = player.CountInventoryItems(ScriptableItem::Feather().Hash());
    Row feather{.id = 0, .text = "Feather", .value = QString("%1 / 1").arg(feathers), .enabled = feathers >= 1};
    Row coins{
        .id = 1,
        .text = "coins",
        .value = QString("%1 / %2").arg(player.Coins()).arg(WingsPrice),
        .enabled = player.Coins() >= WingsPrice,
    };
    feather.item.Setup(ScriptableItem::Feather());
    coins.item.Setup(ScriptableItem::Coins());
    // CraftAction tests this flag as well, so both the feather and the coins must be there before
    // a request is sent.
    ready = feather.enabled && coins.enabled;
    _ingredients.Show({feather, coins});
}

void UICraftingWingsPanel::LookAction(int hash) {
    if (const ScriptableItem* wings = ScriptableItem::Find(hash))
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::Crafting, Own(), GameItem::CreateNew(*wings));
}

void UICraftingWingsPanel::CraftAction() {
    // Any wings will do for testing the room, so the first in the list stand for the result. This
    // needs a list that is not empty. Without room the window stays open.
    if (Own() && !HasRoomFor(*Own(), GameItem::CreateNew(*ScriptableItem::Wings().front()))) return;
    if (ready && Own() && _wingsCrafterNpc) {
        _wingsCrafterNpc->CmdCraftWings(Own()->ObjectId());
        _awaitedUntil = GetWorld().Now() + 5;
    }
    // The window closes here even if no request was sent.
    CloseAction();
}
