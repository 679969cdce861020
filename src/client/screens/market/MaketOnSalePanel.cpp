/*
 * Lists the player's own market offers, shows the details of a chosen one and asks the market to
 * give one back. Rows, choice and requests all go by the offer's dbId, which is looked up anew on
 * each action because the list can change in between.
 */
#include "client/screens/market/MarketPages.h"

#include "client/controls/Words.h"
#include "client/screens/items/InventoryRoom.h"
#include "player/Player.h"
#include "social/market/PlayerMarket.h"

namespace {
const GameMarketOffer* OfferOf(const Player& player, int id) {
    for (const GameMarketOffer& each : player.Get<PlayerMarket>()->_onSaleItems)
        if (each.marketInfo.dbId == id) return &each;
    return nullptr;
}
}

void MaketOnSalePanel::Draw(const Player& player) {
    const auto& market = *player.Get<PlayerMarket>();
    std::vector<Row> own;
    for (const auto& [item, info] : market._onSaleItems) {
        Row row{.id = info.dbId, .text = Text(item.FullName()), .value = QString::number(info.price)};
        row.item.Setup(item);
        // _chosen keeps its old id after the details close, so it counts only while they are
        // shown.
        row.checked = _info.shown && info.dbId == _chosen;
        if (item.IsStackable()) {
            row.note = QString("%1 left").arg(info.amount);
            row.item.corner = QString::number(info.amount);
        } else {
            row.note = Markup(item.GetUIItemInfo(false, false, true)).replace("<br>", " ");
        }
        own.push_back(std::move(row));
    }
    // The chosen offer has left the list, so its details must not stay open.
    if (_info.shown && std::ranges::none_of(own, &Row::checked)) _info.Close();
    rows.Show(std::move(own));
}

void MaketOnSalePanel::ShowInventoryItemInfoEvent(int id) {
    const Player* own = ClientLocalPlayer::Get();
    // Clicking the chosen row again closes its details.
    if (!own || (_info.shown && _chosen == id)) _info.Close();
    else if (const GameMarketOffer* offer = OfferOf(*own, id)) {
        _info.ShowInfo(offer->item, own, ItemInformationType::MarketOnSale);
        _chosen = id;
    }
    if (own) Draw(*own);
}

void MaketOnSalePanel::TakeaAction(int id) {
    Player* own = ClientLocalPlayer::Get();
    if (!own || _taking.IsSecond()) return;
    const GameMarketOffer* offer = OfferOf(*own, id);
    // The offer comes back whole, so there must be room for its full amount.
    if (offer && HasRoomFor(*own, offer->item, offer->marketInfo.amount))
        own->Get<PlayerMarket>()->ClientTakeOnSaleItem(*offer);
}
