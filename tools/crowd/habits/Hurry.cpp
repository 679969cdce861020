#include "crowd/habits/Mind.h"
#include "social/market/PlayerMarket.h"

// Asks for what the database has to store, and often leaves the world before it has an answer. Nobody can pay its
// prices, so its things stay its own.
class Hurry : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        auto& market = *player.Get<PlayerMarket>();
        market.ClientLoadOnSaleItems();
        if (!market._onSaleItems.empty() && Random::Range(0, 2)) {
            market.ClientTakeOnSaleItem(GameMarketOffer(market._onSaleItems[0]));
        } else if (const std::vector<GameItem> things = player.GetTradableItems(); !things.empty()) {
            const GameItem& item = *Random::Element(things);
            if (PlayerMarket::MayBeListed(item) && market.CanAddNewItemToMarket(item).first)
                market.ClientPutInventoryItemInMarket(item, 1'000'000'000, 1);
        }
        if (Random::Range(0, 4) == 0) player.CmdBuyPremiumItem(PremiumItemType::PetSkeleton_14);
        if (Random::Range(0, 4) == 0) {
            player.CmdDisconnect();
            ++_deeds.left;
        }
    }
};
HABIT(Hurry)
