#include "persistence/repositories/Market.h"

namespace {
using Context = MySqlDataContext;
}

DbMarketItem DbMarketItem::CreateNew(const GameItem& item, const GameMarketInfo& gmi) {
    const auto stored = DbCharacterItem::CreateNew(item);
    DbMarketItem offer;
    offer.Owner = gmi.owner;
    offer.Price = gmi.price;
    offer.Amount = gmi.amount;
    offer.ItemId = stored.ItemId;
    offer.ItemHash = stored.ItemHash;
    offer.ItemLevel = stored.ItemLevel;
    offer.Name = stored.Name;
    offer.Durability = stored.Durability;
    offer.DurabilityDown = stored.DurabilityDown;
    offer.Quality = stored.Quality;
    offer.Rarity = stored.Rarity;
    offer.PerksData.Write(*stored.Perks);
    offer.GearScoreData.Write(stored.GearScore);
    return offer;
}

GameItem DbMarketItem::Item() const {
    ICharacterItem stored;
    stored.ItemId = ItemId;
    stored.ItemHash = ItemHash;
    stored.ItemLevel = ItemLevel;
    stored.Durability = Durability;
    stored.DurabilityDown = DurabilityDown;
    stored.Quality = Quality;
    stored.Rarity = Rarity;
    stored.Perks = Perks();
    stored.GearScore = GearScore();
    return GameItem::CreateNew(stored);
}

Later<std::vector<DbMarketItem>> DbMarketItemRepository::GetAll() {
    return Context::Instance().Read(Context::Everything, [](DbConnection& connection) {
        return Db::Select<DbMarketItem>(connection, Db::From<DbMarketItem>());
    });
}

bool DbMarketItemRepository::UpdateAmount(DbConnection& connection, int32_t id, int32_t amount) {
    return connection.Run("update market_items set Amount = @amount where Id = @id", {{"id", int64_t{id}}, {"amount", int64_t{amount}}}).changed != 0;
}
Later<bool> DbMarketItemRepository::UpdateAmount(int32_t id, int32_t amount) {
    return Context::Instance().Write({}, [=](DbConnection& connection) { return UpdateAmount(connection, id, amount); });
}

Later<std::vector<DbMarketSellCoin>> DbMarketSellCoinRepository::GetByNameAsync(std::string name) {
    return Context::Instance().Read(Context::Everything, [name = std::move(name)](DbConnection& connection) {
        return Db::Select<DbMarketSellCoin>(connection, Db::From<DbMarketSellCoin>("where Owner = @name"), {{"name", name}});
    });
}
