/*
 * Offers the player's own things for sale. Drawing fills one list from the inventory and one from
 * the storage, and a tap on a row hands its item to the amount and price panel, along with which
 * of the two it came from. That panel keeps the question, the limits and the typed price until
 * ConfirmAction sends the offer, and the remembered origin decides which of two requests goes out.
 */
#include "client/screens/market/MarketPages.h"

#include "client/controls/Words.h"
#include "items/ItemList.h"
#include "items/PlayerStorage.h"
#include "player/Player.h"
#include "social/market/PlayerMarket.h"
#include "view/GameMessageUIController.h"

// Why something that was used cannot be sold, where only pets can't be mended; empty for all else.
static QString Worn(const GameItem& item, const char* damaged) {
    // Stackable items leave first, because their amountOrDurability is a count and tells nothing
    // of wear.
    if (item.IsStackable() || item.amountOrDurability == item.MaxDurability()) return {};
    return item.IsPet() ? "A used pet cannot be sold here" : damaged;
}

void MarketSellPanel::Draw(const Player& player) {
    _inventory.Show(ItemList::Each(player.GetTradableItems(), PlayerMarket::MayBeListed));
    _storage.Show(ItemList::Each(player.Storage().GetTradableItems(), PlayerMarket::MayBeListed));
    missing.clear();
    // Each reason is added once. An item without wear gives an empty reason, and contains() finds
    // an empty string in any text, so it adds no line.
    for (const GameItem& item : player.InventoryItems())
        if (const QString why = Worn(item, "Damaged things are not listed: have them repaired first");
            PlayerMarket::MayBeListed(item) && !missing.contains(why))
            missing += (missing.isEmpty() ? "" : "\n") + why;
    emit changed();
}
void MarketSellPanel::ShowInventoryItemInfoEvent(int id) {
    if (const GameItem* item = _inventory.At(id)) _amountAndPrice.Show(*item, true);
}
void MarketSellPanel::ShowStorageItemInfoEvent(int id) {
    if (const GameItem* item = _storage.At(id)) _amountAndPrice.Show(*item, false);
}

void MarketSellAmountAndPricePanel::Show(const GameItem& item, bool isFromInventory) {
    const Player* own = ClientLocalPlayer::Get();
    if (!own) return;
    const auto& market = *own->Get<PlayerMarket>();
    _isFromInventory = isFromInventory;
    question = Text("Do you want to sell " + item.FullName() + "?");
    // The market's own objection comes first; wear is looked at when the market has none.
    refusal = Text(market.GetCanAddNewItemToMarketResultMesssage(market.CanAddNewItemToMarket(item).second));
    if (refusal.isEmpty()) refusal = Worn(item, "It is damaged. Repair it before you sell it");
    // Starts at a price that ConfirmAction turns down, so the player has to type one.
    price = "0";
    amount = 1;
    // A stack of 20 can be offered in amounts of 1 to 20. For other items the same field is
    // durability, so the limit is 1.
    most = item.IsStackable() ? item.amountOrDurability : 1;
    _info.ShowInfo(item, own, ItemInformationType::MarketInventory);
    emit changed();
}

void MarketSellAmountAndPricePanel::PriceOnChanged(const QString& text) {
    // "250" is kept as typed, while "12a", an empty field or a number too large for int becomes
    // "0".
    bool isNumber = false;
    text.toInt(&isNumber);
    price = isNumber ? text : "0";
    emit changed();
}
void MarketSellAmountAndPricePanel::AmountOnChanged(double value) {
    // With a stack of 20, 0 becomes 1, 2.9 becomes 2 and 50 becomes 20.
    amount = static_cast<int>(std::clamp(value, 1.0, static_cast<double>(most)));
    emit changed();
}

void MarketSellAmountAndPricePanel::ConfirmAction() {
    Player* own = ClientLocalPlayer::Get();
    const int coins = price.toInt();
    if (!own || coins < 1) return;
    if (!PlayerMarket::IsPrice(coins, amount))
        return GameMessageUIController::ShowMessage("The total is too high: lower the price or the amount");
    auto& market = *own->Get<PlayerMarket>();
    if (_isFromInventory) market.ClientPutInventoryItemInMarket(_info.Item(), coins, amount);
    else market.ClientPutStorageItemInMarket(_info.Item(), coins, amount);
    // MarketUIController waits for this flag: it plays the trade sound when the item appears among
    // those on sale.
    offered = true;
    Close();
}
