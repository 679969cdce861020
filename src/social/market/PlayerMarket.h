#pragma once
#include "engine/net/Synced.h"
#include "model/GameMarketInfo.h"
#include "model/MarketFilters.h"
#include "player/PlayerFeature.h"
#include <functional>

class Player;
class PlayerStorage;
struct GameMarketItemModel;

DESCRIBED_ENUM(CanAddNewItemToMarketResult, int32_t, Limit, Exist)

// What a character sees of the market, and all that it can do there. Nothing changes hands before one transaction has
// stored both sides: an offer's row together with the character who gives or gets the item, and the buyer's payment
// together with what the seller is owed. The seller gets his coins at once, or at his next log-in.
class PlayerMarket : public NetworkBehaviour, public PlayerFeature {
public:
    void TargetRpcItemSold(ToOwner, const std::string& name);
    void ServerRpcPutStackableItemInMarket(FromOwner, const std::string& itemId, int price, int amount);
    void ServerRpcPutItemInMarket(FromOwner, const std::string& itemId, int price);
    void ServerRpcPutStorageStackableItemInMarket(FromOwner, const std::string& itemId, int price, int amount);
    void ServerRpcPutStorageItemInMarket(FromOwner, const std::string& itemId, int price);
    void ServerRpcLoadOnSaleItems(FromOwner);
    void ServerRpcTakeOnSaleItem(FromOwner, int id);
    void ServerRpcLoadResources(FromOwner, MarketCategory category);
    void CmdBuyResource(FromOwner, MarketCategory category, int itemHashId, int price);
    void CmdBuy(FromOwner, MarketCategory category, int id);
    void ServerRpcLoadEquipment(FromOwner, MarketCategory category, const EquipmentMarketFilter& filter);
    void ServerRpcLoadSigils(FromOwner, const SigilMarketFilter& filter);
    CALLS(PlayerMarket, NetworkBehaviour, TargetRpcItemSold, ServerRpcPutStackableItemInMarket,
        ServerRpcPutItemInMarket, ServerRpcPutStorageStackableItemInMarket, ServerRpcPutStorageItemInMarket,
        ServerRpcLoadOnSaleItems, ServerRpcTakeOnSaleItem, ServerRpcLoadResources, CmdBuyResource, CmdBuy,
        ServerRpcLoadEquipment, ServerRpcLoadSigils)

    SyncList<GameMarketOffer> _items{this, SeenBy::Owner};        // the results of the last search
    SyncList<GameMarketOffer> _onSaleItems{this, SeenBy::Owner};  // the character's own offers

    void Awake() override;
    void OnStartServer() override;
    void Tick(float seconds) override;

    int MaxItemsOnSale() const;
    // Only items that don't stack count towards the limit, but once it is reached stacks are refused as well.
    std::pair<bool, std::optional<CanAddNewItemToMarketResult>> CanAddNewItemToMarket(const GameItem& item) const;
    std::string GetCanAddNewItemToMarketResultMesssage(std::optional<CanAddNewItemToMarketResult> reason) const;
    // Premium items cannot be sold: the market's table has no column for the time at which they expire.
    static bool MayBeListed(const GameItem& item) {
        return item.IsTradable() && !item.IsPremiumItem() && !item.premiumDuration;
    }
    static bool IsPrice(int price, int amount) {
        return price > 0 && amount > 0 && int64_t{price} * amount <= INT32_MAX;
    }
    static int Proceeds(int price);  // what is left for the seller

    // ---- What the owner's windows ask for (PlayerMarketClient.cpp)
    void ClientPutInventoryItemInMarket(const GameItem& item, int price, int amount);
    void ClientPutStorageItemInMarket(const GameItem& item, int price, int amount);
    void ClientLoadOnSaleItems();  // asks only once: then the server keeps the list up to date
    void ClientTakeOnSaleItem(const GameMarketOffer& offer);
    void ClientLoadEquipment(MarketCategory category, const EquipmentMarketFilter& filter);
    void ClientLoadSigils(const SigilMarketFilter& filter);
    void ClientLoadResouces(MarketCategory category);
    void ClientBuy(const GameMarketOffer& offer);
    void ClientBuyResource(const GameItem& item, int price);

private:
    void ServerLoadOnSaleItems();
    void ServerRemoveOnSaleItem(int id);  // call it when units of the offer were sold or taken back
    void Search(std::function<void()> search);
    void ServerSetFilteredMarketItems(const std::vector<const GameMarketItemModel*>& offers);
    void ServerLoadResources(MarketCategory category);
    Routine Put(std::string itemId, int price, int amount, bool isFromStorage);
    // What a request takes from the market. It is chosen when the request's turn comes, because earlier requests change
    // the offers.
    struct Deal {
        const GameMarketItemModel* offer = nullptr;  // null: the request is refused
        int amount = 1;
        int price = 0;  // for all of it; 0 for the player's own offer
        const char* refusal = "It is no longer on sale. Choose another offer";
    };
    Routine Take(std::function<Deal()> choose, std::function<void()> then = {});
    Routine PaySoon();
    void ServerPaid();
    Routine ServerCheckMarketCoin(bool hasJustCome);

    Player* _player = nullptr;
    PlayerStorage* _storage = nullptr;
    std::optional<MarketCategory> _materials;  // that the list shows; none while it shows equipment
    std::function<void()> _search;             // the last one that was asked for and not carried out yet
    double _nextSearch = 0;                    // not before this time, in seconds
    bool _isPaidSoon = false;
    bool _isOnSaleLoaded = false;  // separate on server and client
};
