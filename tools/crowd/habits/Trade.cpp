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
        else if (wish < 5 && !market._items.empty()) Buy(player, market);
        else if (wish == 5 && !market._onSaleItems.empty()) TakeBack(market);
        else Search(market);
    }

    void LookAtSales(const PlayerMarket& market) {
        ++_round;
        for (const auto& [item, info] : market._onSaleItems) _offered.try_emplace(info.dbId, item.hashId, _round);
        std::erase_if(_offered, [&](const auto& each) {
            if (std::ranges::any_of(market._onSaleItems,
                    [&](const GameMarketOffer& offer) { return offer.marketInfo.dbId == each.first; })) {
                return false;
            }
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
        const GameMarketOffer offer = *Random::Element(market._onSaleItems);
        const auto since = _offered.find(offer.marketInfo.dbId);
        if (since == _offered.end() || _round - since->second.round < 40) return;  // some ten seconds
        Worth(offer.item) *= 0.9;
        _takenBack = offer.marketInfo.dbId;
        market.ClientTakeOnSaleItem(offer);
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
        const GameMarketOffer offer = *Random::Element(market._items);
        const auto& [item, info] = offer;
        if (player.Coins() < info.price || info.price > 2 * PriceOf(item)) return;
        if (MarketHelper::IsResource(item.GetMarketCategory())) market.ClientBuyResource(item, info.price);
        else market.ClientBuy(offer);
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
