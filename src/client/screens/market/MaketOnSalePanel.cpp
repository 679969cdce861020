#include "client/screens/market/MarketPages.h"

#include "client/controls/Words.h"
#include "client/screens/items/InventoryRoom.h"
#include "player/Player.h"
#include "social/market/PlayerMarket.h"

void MaketOnSalePanel::Draw(const Player& player) {
    const auto& market = *player.Get<PlayerMarket>();
    std::vector<Row> own;
    for (std::size_t i = 0; i < std::min(market._onSaleInfos.size(), market._onSaleItems.size()); ++i) {
        const GameItem& item = market._onSaleItems[i];
        const GameMarketInfo& info = market._onSaleInfos[i];
        Row row{.id = info.dbId, .text = Text(item.FullName()), .value = QString::number(info.price)};
        row.item.Setup(item);
        row.checked = _info.shown && info.dbId == _chosen;
        if (item.IsStackable()) {
            row.note = QString("%1 left").arg(info.amount);
            row.item.corner = QString::number(info.amount);
        } else {
            row.note = Markup(item.GetUIItemInfo(false, false, true)).replace("<br>", " ");
        }
        own.push_back(std::move(row));
    }
    if (_info.shown && std::ranges::none_of(own, &Row::checked)) _info.Close();
    rows.Show(std::move(own));
}

void MaketOnSalePanel::ShowInventoryItemInfoEvent(int id) {
    const Player* own = ClientLocalPlayer::Get();
    if (!own || (_info.shown && _chosen == id)) _info.Close();
    else {
        const auto& market = *own->Get<PlayerMarket>();
        for (std::size_t i = 0; i < std::min(market._onSaleInfos.size(), market._onSaleItems.size()); ++i)
            if (market._onSaleInfos[i].dbId == id) {
                _info.ShowInfo(market._onSaleItems[i], own, ItemInformationType::MarketOnSale);
                _chosen = id;
            }
    }
    if (own) Draw(*own);
}

void MaketOnSalePanel::TakeaAction(int id) {
    Player* own = ClientLocalPlayer::Get();
    if (!own || _taking.IsSecond()) return;
    auto& market = *own->Get<PlayerMarket>();
    for (std::size_t i = 0; i < std::min(market._onSaleInfos.size(), market._onSaleItems.size()); ++i) {
        const GameMarketInfo info = market._onSaleInfos[i];
        if (info.dbId == id && HasRoomFor(*own, market._onSaleItems[i], info.amount))
            return market.ClientTakeOnSaleItem(market._onSaleItems[i], info);
    }
}
