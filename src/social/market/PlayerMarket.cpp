#include "social/market/PlayerMarket.h"
#include "foundation/Rounding.h"
#include "items/ItemList.h"
#include "items/PlayerStorage.h"
#include "persistence/repositories/Characters.h"
#include "persistence/repositories/Market.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/market/GameMarketController.h"
#include "social/market/MarketHelper.h"

using namespace GameConstants;

void PlayerMarket::Awake() {
    _player = Get<Player>();
    _storage = Get<PlayerStorage>();
}

void PlayerMarket::OnStartServer() {
    if (GameMarketController::Instance()) StartRoutine(PaySoon());
}

namespace {
GameMarketController& Book() {
    if (auto* book = GameMarketController::Instance()) return *book;
    throw std::logic_error("this world has no market");
}
}

// ---- Rules

int PlayerMarket::MaxItemsOnSale() const {
    return _player->IsVipActive() ? MaxVipMarketItemsOnSale : MaxMarketItemsOnSale;
}

std::pair<bool, std::optional<CanAddNewItemToMarketResult>> PlayerMarket::CanAddNewItemToMarket(
    const GameItem& item) const {
    const auto isSingle = [](const GameMarketOffer& each) { return !each.item.IsStackable(); };
    if (std::ranges::count_if(_onSaleItems, isSingle) >= MaxItemsOnSale())
        return {false, CanAddNewItemToMarketResult::Limit};
    const auto isSame = [&](const GameMarketOffer& each) { return each.item.hashId == item.hashId; };
    if (item.IsStackable() && std::ranges::any_of(_onSaleItems, isSame))
        return {false, CanAddNewItemToMarketResult::Exist};
    return {true, std::nullopt};
}

// Keep single precision here: with another one the tax on high prices would be rounded differently.
int PlayerMarket::Proceeds(int price) {
    const int tax = std::max(RoundFloorToInt(static_cast<float>(price) * MarketTax), 1);
    return std::max(price - tax, 1);
}

// ---- Selling

void PlayerMarket::ServerLoadOnSaleItems() {
    if (std::exchange(_isOnSaleLoaded, true)) return;
    for (const GameMarketItemModel* offer : Book().GetOnSaleItems(_player->Nickname())) _onSaleItems.Add(*offer);
}
void PlayerMarket::ServerRpcLoadOnSaleItems(FromOwner) { ServerLoadOnSaleItems(); }

void PlayerMarket::ServerRemoveOnSaleItem(int id) {
    const auto found =
        std::ranges::find(_onSaleItems, id, [](const GameMarketOffer& each) { return each.marketInfo.dbId; });
    if (found == _onSaleItems.end()) return;
    const int at = static_cast<int>(found - _onSaleItems.begin());
    if (const GameMarketItemModel* left = Book().TryGetItem(id)) _onSaleItems.Set(at, *left);
    else _onSaleItems.RemoveAt(at);
}

Routine PlayerMarket::Put(std::string itemId, int price, int amount, bool isFromStorage) {
    ServerLoadOnSaleItems();
    GameItem item = isFromStorage ? _storage->GetItem(itemId) : _player->GetInventoryItem(itemId);
    if (!item.IsStackable()) amount = 1;
    // Outside of the towns nobody can list items during a fight: he could save here what he is about to lose by dying.
    if (!isFromStorage && _player->IsInCombat() && !_player->InSafeSonze()) co_return;
    if (!IsPrice(price, amount) || !MayBeListed(item) || !CanAddNewItemToMarket(item).first) co_return;
    if (item.IsStackable()) item.amountOrDurability = amount;
    GameMarketInfo info{0, _player->Nickname(), price, amount};
    const auto id = std::make_shared<int32_t>();
    const Player::Exchange offer{
        .gives = item,
        .fromStorage = isFromStorage,
        .also = [id, row = DbMarketItem::CreateNew(item, info)](
                    DbConnection& connection) { *id = Db::Insert(connection, row); },
    };
    if (!co_await _player->ServerExchange(offer)) co_return;
    info.dbId = *id;
    Book().Add(item, info);
    _onSaleItems.Add(GameMarketOffer{item, info});
}
void PlayerMarket::ServerRpcPutStackableItemInMarket(FromOwner, const std::string& itemId, int price, int amount) {
    _player->ServerAsked(Put(itemId, price, amount, false));
}
void PlayerMarket::ServerRpcPutItemInMarket(FromOwner, const std::string& itemId, int price) {
    _player->ServerAsked(Put(itemId, price, 1, false));
}
void PlayerMarket::ServerRpcPutStorageStackableItemInMarket(
    FromOwner, const std::string& itemId, int price, int amount) {
    _player->ServerAsked(Put(itemId, price, amount, true));
}
void PlayerMarket::ServerRpcPutStorageItemInMarket(FromOwner, const std::string& itemId, int price) {
    _player->ServerAsked(Put(itemId, price, 1, true));
}

// ---- Searching

void PlayerMarket::ServerSetFilteredMarketItems(const std::vector<const GameMarketItemModel*>& offers) {
    _materials.reset();
    _items.Clear();
    for (const GameMarketItemModel* offer : offers) _items.Add(*offer);
}
// A client can ask for hundreds of searches a second, and some look at every offer of a kind. So each player gets two a
// second, and of those that he asks for meanwhile only the last one.
void PlayerMarket::Search(std::function<void()> search) {
    _search = std::move(search);
    WantTicks();
}
void PlayerMarket::Tick(float) {
    if (GetWorld().Now() < _nextSearch) return;
    _nextSearch = GetWorld().Now() + 0.5;
    WantTicks(false);
    if (const auto search = std::exchange(_search, {})) search();
}

void PlayerMarket::ServerRpcLoadEquipment(FromOwner, MarketCategory category, const EquipmentMarketFilter& filter) {
    Search([=, this] { ServerSetFilteredMarketItems(Book().FilterEquipment(category, filter, _player->Nickname())); });
}
void PlayerMarket::ServerRpcLoadSigils(FromOwner, const SigilMarketFilter& filter) {
    Search([=, this] { ServerSetFilteredMarketItems(Book().FilterSigils(filter, _player->Nickname())); });
}

void PlayerMarket::ServerLoadResources(MarketCategory category) {
    _materials = category;
    _items.Clear();
    for (const auto& [cheapest, amount] : Book().GetResources(category, _player->Nickname())) {
        GameMarketOffer offer = *cheapest;
        offer.marketInfo.amount = amount;
        _items.Add(offer);
    }
}
void PlayerMarket::ServerRpcLoadResources(FromOwner, MarketCategory category) {
    Search([=, this] { ServerLoadResources(category); });
}

// ---- Buying and taking back

Routine PlayerMarket::Take(std::function<Deal()> choose, std::function<void()> then) {
    const Deal deal = choose();
    GameMarketController& book = Book();
    const auto end = [&] {
        if (then) then();
    };
    if (!deal.offer) {
        Get<PlayerChat>()->TargetMsgRefusal(deal.refusal);
        co_return end();
    }
    if (_player->Coins() < deal.price || !_player->CanAddItemToInventory(deal.offer->item, deal.amount))
        co_return end();
    GameItem item = deal.offer->item;
    const GameMarketInfo info = deal.offer->marketInfo;  // the offer may be gone after the wait
    if (!book.TryRemove(info.dbId, deal.amount)) co_return end();
    if (item.IsStackable()) item.amountOrDurability = deal.amount;

    DbMarketSellCoin owed;
    owed.ItemFullName = item.FullName();
    owed.Owner = info.owner;
    owed.Amount = Proceeds(info.price);
    const Player::Exchange purchase{
        .pays = deal.price,
        .gets = item,
        .also =
            [owed, id = info.dbId, deal](DbConnection& connection) {
                if (!DbMarketItemRepository::Take(connection, id, deal.amount))
                    throw DatabaseError("the offer is gone", DatabaseError::Kind::Refused);
                if (deal.price) Db::Insert(connection, owed);
            },
    };
    const bool isStored = co_await _player->ServerExchange(purchase);
    book.Removed(info.dbId, deal.amount, isStored);
    if (Player* seller = isStored ? GetWorld().Of<ServerOnlinePlayers>().Find(info.owner) : nullptr) {
        auto& sold = *seller->Get<PlayerMarket>();
        sold.ServerRemoveOnSaleItem(info.dbId);
        if (deal.price) sold.ServerPaid();
    }
    end();
}

void PlayerMarket::ServerRpcTakeOnSaleItem(FromOwner, int id) {
    _player->ServerAsked(Take([this, id]() -> Deal {
        const GameMarketItemModel* offer = Book().TryGetItem(id);
        if (!offer || offer->marketInfo.owner != _player->Nickname()) return {.refusal = "It has just been sold"};
        return {offer, offer->marketInfo.amount, 0};
    }));
}

// Only for single items. A stack would change hands for the price of one piece: those are bought with CmdBuyResource.
void PlayerMarket::CmdBuy(FromOwner, MarketCategory category, int id) {
    _player->ServerAsked(Take([this, category, id]() -> Deal {
        const GameMarketItemModel* offer = Book().TryGetItem(id);
        if (!offer || offer->category != category || offer->marketInfo.amount != 1 ||
            offer->marketInfo.owner == _player->Nickname()) {
            return {};
        }
        return {offer, 1, offer->marketInfo.price};
    }));
}

// The call names no rarity: it is that of the row in the buyer's last search whose price is nearest to this one. The
// cheapest offer may have become up to 3 % dearer since then, also because of his own last purchase.
void PlayerMarket::CmdBuyResource(FromOwner, MarketCategory category, int itemHashId, int price) {
    if (price < 1) return;
    _player->ServerAsked(Take(
        [this, category, itemHashId, price]() -> Deal {
            const GameMarketOffer* seen = nullptr;
            const auto distance = [&](const GameMarketOffer& each) { return std::abs(each.marketInfo.price - price); };
            for (const GameMarketOffer& each : _items)
                if (each.item.hashId == itemHashId && (!seen || distance(each) < distance(*seen))) seen = &each;
            const GameMarketItemModel* offer =
                seen ? Book().GetCheapest(category, itemHashId, seen->item.rarity) : nullptr;
            if (!offer) return {};
            if (offer->marketInfo.owner == _player->Nickname())
                return {.refusal = "Your own offer is the cheapest: take it back first"};
            if (static_cast<float>(price) * 1.03f < static_cast<float>(offer->marketInfo.price))
                return {.refusal = "It costs more now"};
            return {offer, 1, std::min(price, offer->marketInfo.price)};
        },
        [this, category] {
            if (_materials == category) ServerLoadResources(category);  // else the player has searched anew meanwhile
        }));
}

// ---- Proceeds. One transaction deletes the rows of what a seller is owed and stores his coins, so he gets them
// exactly once.

Routine PlayerMarket::PaySoon() {
    co_await Seconds{3};  // by then the client shows chat messages
    if (GetWorld().Of<ServerOnlinePlayers>().Find(_player->Nickname()) == _player)
        _player->ServerRequest(ServerCheckMarketCoin(true));
}

// Many players can buy from one seller at the same time. At most one payment waits in his queue, and it pays for all of
// them: otherwise a good seller could neither trade nor log out for minutes.
void PlayerMarket::ServerPaid() {
    // A seller whose player has left is paid when he comes back: buyers could keep the character in the world.
    if (!_player->OwnerConnection()) return;
    if (!std::exchange(_isPaidSoon, true)) _player->ServerRequest(ServerCheckMarketCoin(false));
}

Routine PlayerMarket::ServerCheckMarketCoin(bool hasJustCome) {
    _isPaidSoon = false;  // what is sold from now on may miss the query below and needs another payment
    const auto owed = co_await DbMarketSellCoinRepository::GetByNameAsync(_player->Nickname());
    if (owed.empty()) co_return;
    int64_t sum = 0;
    std::vector<int32_t> ids;
    for (const DbMarketSellCoin& each : owed) {
        sum += each.Amount;
        ids.push_back(each.Id);
    }
    const Player::Exchange proceeds{
        .earns = sum,
        .also =
            [ids](DbConnection& connection) {
                for (const int32_t id : ids)
                    if (!Db::Delete<DbMarketSellCoin>(connection, id))
                        throw DatabaseError("these coins were paid already", DatabaseError::Kind::Refused);
            },
    };
    if (!co_await _player->ServerExchange(proceeds)) co_return;
    for (const DbMarketSellCoin& each : owed)
        if (hasJustCome) Get<PlayerChat>()->TargetMsgInfo("You have sold " + each.ItemFullName);
        else TargetRpcItemSold(each.ItemFullName);
}
