#include "crowd/habits/Mind.h"
#include "social/market/MarketHelper.h"
#include "social/market/PlayerMarket.h"

// Sells what it has and buys what is worth its price. What sells gets dearer and what lies about gets cheaper, so that
// prices find their level.
class Trade : public Mind {
public:
    using Mind::Mind;

protected:
    virtual int PriceOf(const GameItem& item) { return std::clamp(static_cast<int>(Worth(item)), 1, 1'000'000); }

private:
    struct Offered {
        int hash;
        int round;
    };

    double& Worth(const GameItem& item) {
        return _worth.try_emplace(item.hashId, 1 + 3 * static_cast<double>(item.SellPrice())).first->second;
    }

    void Think(Player& player) override {
        if (_feet.Rests()) _feet.GoTo(_home + Random::InsideCircle() * 3);
        auto& market = *player.Get<PlayerMarket>();
        market.ClientLoadOnSaleItems();
        LookAtSales(market);
        ++_deeds.traded;
        const int wish = Random::Range(0, 10);
        if (wish < 2) Sell(player, market);
        else if (wish < 5 && !market._infos.empty()) Buy(player, market);
        else if (wish == 5 && !market._onSaleInfos.empty()) TakeBack(market);
        else Search(market);
    }

    void LookAtSales(const PlayerMarket& market) {
        ++_round;
        for (std::size_t i = 0; i < std::min(market._onSaleInfos.size(), market._onSaleItems.size()); ++i)
            _offered.try_emplace(market._onSaleInfos[i].dbId, market._onSaleItems[i].hashId, _round);
        std::erase_if(_offered, [&](const auto& each) {
            if (std::ranges::count(market._onSaleInfos, each.first, &GameMarketInfo::dbId)) return false;
            if (const auto worth = _worth.find(each.second.hash); worth != _worth.end() && each.first != _takenBack)
                worth->second *= 1.1;
            return true;
        });
    }

    void Sell(Player& player, PlayerMarket& market) {
        const std::vector<GameItem> things = player.GetTradableItems();
        if (things.empty()) return;
        const GameItem& item = *Random::Element(things);
        if (PlayerMarket::MayBeListed(item) && market.CanAddNewItemToMarket(item).first)
            market.ClientPutInventoryItemInMarket(
                item, PriceOf(item), item.IsStackable() ? std::min(item.amountOrDurability, Random::Range(1, 20)) : 1);
    }

    void TakeBack(PlayerMarket& market) {
        const std::size_t at = static_cast<std::size_t>(Random::Range(0, static_cast<int>(market._onSaleInfos.size())));
        if (at >= market._onSaleItems.size()) return;
        const GameMarketInfo info = market._onSaleInfos[at];
        const auto since = _offered.find(info.dbId);
        if (since == _offered.end() || _round - since->second.round < 40) return;  // some ten seconds
        Worth(market._onSaleItems[at]) *= 0.9;
        _takenBack = info.dbId;
        market.ClientTakeOnSaleItem(market._onSaleItems[at], info);
    }

    void Search(PlayerMarket& market) {
        const MarketCategory category = *Random::Element(AllOf<MarketCategory>());
        if (MarketHelper::IsResource(category)) return market.ClientLoadResouces(category);
        if (category == MarketCategory::Sigil)
            return market.ClientLoadSigils({.orderBy = PerkType::SigilStrengthBonus});
        EquipmentMarketFilter filter{.page = Random::Range(0, 3)};
        if (Random::Range(0, 2)) filter.rarity = static_cast<RarityType>(Random::Range(0, 4));
        market.ClientLoadEquipment(category, filter);
    }

    void Buy(const Player& player, PlayerMarket& market) {
        const std::size_t at = static_cast<std::size_t>(Random::Range(0, static_cast<int>(market._infos.size())));
        if (at >= market._items.size()) return;
        const GameItem item = market._items[at];
        const GameMarketInfo info = market._infos[at];
        if (player.Coins() < info.price || info.price > 2 * PriceOf(item)) return;
        if (MarketHelper::IsResource(item.GetMarketCategory())) market.ClientBuyResource(item, info.price);
        else market.ClientBuy(item, info);
    }

    std::map<int, double> _worth;  // by definition
    std::map<int32_t, Offered> _offered;
    int32_t _takenBack = 0;
    int _round = 0;
};
HABIT(Trade)

// Everything costs one coin, of which the market keeps nothing: whoever counts all coins must find them all.
class Barter : public Trade {
    using Trade::Trade;
    int PriceOf(const GameItem&) override { return 1; }
};
HABIT(Barter)
