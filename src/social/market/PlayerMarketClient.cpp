/*
 * Sends the player's wishes about the market to the server; nothing is listed, taken or paid here.
 * Each request passes ClientOnly first, and the two that offer an item also pass MayPut. Items and
 * offers travel as ids, not as objects. TargetRpcItemSold runs the other way and reports a sale to
 * the seller.
 */
#include "player/Player.h"
#include "social/market/PlayerMarket.h"
#include "view/AudioController.h"
#include "view/GameMessageUIController.h"

std::string PlayerMarket::GetCanAddNewItemToMarketResultMesssage(
    std::optional<CanAddNewItemToMarketResult> reason) const {
    // No reason gives an empty text, and each reason other than Exist is told as the limit on
    // listed items.
    if (!reason) return {};
    if (*reason == CanAddNewItemToMarketResult::Exist) return "You have already added this type of item to the market";
    return fmt::format("You can only list {0} items", MaxItemsOnSale());
}

namespace {
bool MayPut(const PlayerMarket& market, const GameItem& item) {
    const auto [may, reason] = market.CanAddNewItemToMarket(item);
    if (!may) GameMessageUIController::ShowMessage(market.GetCanAddNewItemToMarketResultMesssage(reason));
    // Only an item that does not stack is compared with MaxDurability, and it must be undamaged:
    // 79 of 80 is refused, without a message.
    return may && (item.IsStackable() || item.amountOrDurability == item.MaxDurability());
}
}

void PlayerMarket::ClientPutInventoryItemInMarket(const GameItem& item, int price, int amount) {
    if (!ClientOnly("ClientPutInventoryItemInMarket") || !MayPut(*this, item)) return;
    if (item.IsStackable()) ServerRpcPutStackableItemInMarket(std::string(item.id), price, amount);
    else ServerRpcPutItemInMarket(std::string(item.id), price);
}
void PlayerMarket::ClientPutStorageItemInMarket(const GameItem& item, int price, int amount) {
    if (!ClientOnly("ClientPutStorageItemInMarket") || !MayPut(*this, item)) return;
    if (item.IsStackable()) ServerRpcPutStorageStackableItemInMarket(std::string(item.id), price, amount);
    else ServerRpcPutStorageItemInMarket(std::string(item.id), price);
}

void PlayerMarket::ClientLoadOnSaleItems() {
    // ClientOnly comes first, so that a call refused by it leaves the flag unset; once the flag is
    // set, further calls send nothing.
    if (ClientOnly("ClientLoadOnSaleItems") && !std::exchange(_isOnSaleLoaded, true)) ServerRpcLoadOnSaleItems();
}
void PlayerMarket::ClientTakeOnSaleItem(const GameMarketOffer& offer) {
    if (ClientOnly("ClientTakeOnSaleItem")) ServerRpcTakeOnSaleItem(offer.marketInfo.dbId);
}

void PlayerMarket::ClientLoadEquipment(MarketCategory category, const EquipmentMarketFilter& filter) {
    if (ClientOnly("ClientLoadEquipment")) ServerRpcLoadEquipment(category, filter);
}
void PlayerMarket::ClientLoadSigils(const SigilMarketFilter& filter) {
    if (ClientOnly("ClientLoadSigils")) ServerRpcLoadSigils(filter);
}
void PlayerMarket::ClientLoadResouces(MarketCategory category) {
    if (ClientOnly("ClientLoadResouces")) ServerRpcLoadResources(category);
}

void PlayerMarket::ClientBuy(const GameMarketOffer& offer) {
    // A price equal to the coins passes: 100 coins are enough for 100.
    if (ClientOnly("ClientBuy") && _player->Coins() >= offer.marketInfo.price)
        CmdBuy(offer.item.GetMarketCategory(), offer.marketInfo.dbId);
}
void PlayerMarket::ClientBuyResource(const GameItem& item, int price) {
    if (ClientOnly("ClientBuyResource")) CmdBuyResource(item.GetMarketCategory(), item.hashId, price);
}

void PlayerMarket::TargetRpcItemSold(ToOwner, const std::string& name) {
    AudioController::PlaySound("mail");
    GameMessageUIController::ShowMessage("You have sold " + name);
}
