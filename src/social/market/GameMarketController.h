#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "model/GameMarketInfo.h"
#include "model/MarketFilters.h"
#include <bitset>
#include <map>
#include <set>
#include <unordered_map>

struct GameMarketItemModel : GameMarketOffer {  // marketInfo.amount is what can be bought now
    MarketCategory category{};
    int32_t underway = 0;  // units that are being bought: the database has not answered yet
};

// All offers of the market, in memory and in the order in which searches return them. PlayerMarket writes an offer's
// row in one transaction with the character who gives or gets the item, so the table is always up to date.
class GameMarketController : public SingletonBehaviour<GameMarketController> {
public:
    void AwakeSingleton() override { LoadItems(); }
    void LoadItems();
    std::size_t Count() const { return _offers.size(); }

    // The pointers are valid until an offer is added or removed. Searches leave out the buyer's own offers.
    using Offers = std::vector<const GameMarketItemModel*>;
    struct Resource {
        const GameMarketItemModel* cheapest;
        int32_t amount;  // units of this item that others offer, in all rarities together
    };
    const GameMarketItemModel* TryGetItem(int32_t id) const;  // null if nothing of it is left
    Offers GetOnSaleItems(const std::string& nickname) const;
    Offers FilterEquipment(
        MarketCategory category, const EquipmentMarketFilter& filter, const std::string& buyer) const;
    Offers FilterSigils(const SigilMarketFilter& filter, const std::string& buyer) const;
    std::vector<Resource> GetResources(MarketCategory category, const std::string& buyer) const;
    const GameMarketItemModel* GetCheapest(MarketCategory category, int hash, RarityType rarity) const;

    void Add(const GameItem& item, const GameMarketInfo& info);  // after its row was stored
    // TryRemove takes the units out of all searches at once, so that nobody else can buy them. Removed ends the
    // purchase; if it could not be stored, they are on sale again.
    bool TryRemove(int32_t id, int32_t amount);
    void Removed(int32_t id, int32_t amount, bool isStored);
    void ForgetCharacter(const std::string& name);  // it was deleted, and its rows with it

private:
    // The properties that searches compare. Each category keeps these in one array, cheapest first, so that a search
    // needs only to read it from its beginning.
    struct Entry {
        int32_t price, id;
        uint32_t owner;  // a hash of the name
        uint8_t level, rarity, quality, type;
        std::bitset<128> perks;
        auto Order() const { return std::pair(price, id); }
    };
    struct Kind {
        std::set<std::pair<int32_t, int32_t>> offers;  // price and id
        int64_t amount = 0;
    };
    using KindKey = std::tuple<std::string_view, int32_t, RarityType>;  // by name, as people look for them
    struct Shelf {
        std::vector<Entry> entries;
        std::map<KindKey, Kind> kinds;  // of resources alone
    };

    static Entry EntryOf(const GameMarketItemModel& offer);
    static KindKey KeyOf(const GameItem& item) { return {item.Name(), item.hashId, item.rarity}; }
    const Shelf* ShelfOf(MarketCategory category) const;
    bool IsOwn(const Entry& entry, uint32_t owner, const std::string& buyer) const;
    void Change(GameMarketItemModel& offer, int32_t by);
    void Erase(int32_t id);

    std::unordered_map<int32_t, GameMarketItemModel> _offers;
    std::unordered_map<std::string, std::set<int32_t>> _byOwner;
    std::map<MarketCategory, Shelf> _shelves;
};
