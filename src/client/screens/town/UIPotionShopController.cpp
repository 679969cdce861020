/*
 * Lists the potions on sale with their prices and sells a chosen amount of one of them.
 * ShowAmountPanel turns the hash of a row back into a potion and hands it to the amount panel,
 * which works out the total and sends the purchase. Each draw of the shop also redraws the panel,
 * so both judge prices by the same coins.
 */
#include "client/screens/town/UIPotionShopController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/items/InventoryRoom.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "model/ItemPriceProvider.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "world/maps/Placements.h"

// Keeps a pointer to the item, which must outlive the panel's use of it. Choose comes last, since
// its Draw announces the fields set here.
void UIPotionShopAmountPanel::Show(const PotionItem& item) {
    _item = &item;
    shown = true;
    name = Text(item.Name());
    words = Markup(item.Description());
    icon = {};
    icon.Setup(item);
    Choose(1);
}

void UIPotionShopAmountPanel::Choose(int amount) {
    // From 250, ten more gives 255; from 1, ten less gives 1.
    _selectedAmount = std::clamp(amount, 1, 255);
    if (const Player* player = ClientLocalPlayer::Get()) Draw(*player);
}

void UIPotionShopAmountPanel::Draw(const Player& player) {
    // The shop calls this on its own draws too, even before the first Show, when _item is still
    // null.
    if (!shown) return;
    const int64_t total = ItemPriceProvider::GetPotionPrice(*_item->GetTierType()) * _selectedAmount;
    amountText = QString("x%1").arg(_selectedAmount);
    price = QString("%1 coins").arg(total);
    enough = player.Coins() >= total;
    emit changed();
}

void UIPotionShopAmountPanel::ConfirmAction() {
    Player* player = ClientLocalPlayer::Get();
    if (!player || !shown || !enough) return;
    // The panel closes even if there turns out to be no room. Closing keeps _item and
    // _selectedAmount, which are still read below.
    CloseAction();
    if (!HasRoomFor(*player, GameItem::CreateNew(*_item), _selectedAmount)) return;
    player->CmdBuyPotions(*_item->GetTierType(), _item->Type(), _selectedAmount);
}

void UIPotionShopAmountPanel::LookAction() {
    if (_item)
        _all.Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::None, ClientLocalPlayer::Get(), GameItem::CreateNew(*_item));
}

void UIPotionShopController::SetupPlayer(Player& player) { Follow(player._coins); }

void UIPotionShopController::Show() {
    look = "people/" + Text(_person->name) + ":" + Text(_person->name) + "_0";
    Changed();
    ServiceScreen::Show();
}

void UIPotionShopController::CloseAction() {
    // Otherwise the amount panel would still be marked as shown when the shop opens again.
    _amountSelectPanel.CloseAction();
    ServiceScreen::CloseAction();
}

void UIPotionShopController::Draw(const Player& player) {
    coins = static_cast<double>(player.Coins());
    std::vector<Row> all;
    for (const TierType tier : AllOf<TierType>())
        for (const PotionType type : AllOf<PotionType>()) {
            const PotionItem* potion = tier <= TierType::V ? ScriptableItem::GetPotion(tier, type) : nullptr;
            if (!potion) continue;
            const int64_t price = ItemPriceProvider::GetPotionPrice(tier);
            Row& row = all.emplace_back(Row{
                .id = potion->Hash(),
                .text = Text(potion->Name()),
                .value = QString("%1 coins").arg(price),
                .enabled = player.Coins() >= price,
            });
            row.item.Setup(*potion);
        }
    rows.Show(std::move(all));
    _amountSelectPanel.Draw(player);
}

void UIPotionShopController::ShowAmountPanel(int hash) {
    // The hash comes back from the interface as a plain number, so it is looked up and its kind
    // checked before the cast.
    const ScriptableItem* found = ScriptableItem::Find(hash);
    if (found && found->Is<PotionItem>()) _amountSelectPanel.Show(*found->As<PotionItem>());
}
