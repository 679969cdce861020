/*
 * Converts items to rows of the market and back, and changes the amounts on offer. Fields with the
 * same name in both records are copied by reflection, while perks and gear score pass through
 * JSON. The functions that take a connection run within the caller's transaction, so that an offer
 * and a character can change together.
 */
#include "persistence/repositories/Market.h"

namespace {
using Context = MySqlDataContext;

// The fields that both records have.
template <class From, class To> void CopyShared(const From& from, To& to) {
    // The pairs are found at compile time. A field renamed on one side is silently no longer
    // copied, and inherited ones such as Id are not visited.
    boost::mp11::mp_for_each<boost::describe::describe_members<From, boost::describe::mod_public>>([&](auto source) {
        boost::mp11::mp_for_each<boost::describe::describe_members<To, boost::describe::mod_public>>([&](auto target) {
            if constexpr (std::string_view(decltype(source)::name) == decltype(target)::name)
                to.*decltype(target)::pointer = from.*decltype(source)::pointer;
        });
    });
}
}

DbMarketItem DbMarketItem::CreateNew(const GameItem& item, const GameMarketInfo& gmi) {
    const ICharacterItem stored = DbCharacterItem::CreateNew(item);
    DbMarketItem offer;
    offer.Owner = gmi.owner;
    offer.Price = gmi.price;
    offer.Amount = gmi.amount;
    CopyShared(stored, offer);
    // These two have other names in the offer, so CopyShared passes them over. Item has to restore
    // the same two.
    offer.PerksData.Write(*stored.Perks);
    offer.GearScoreData.Write(stored.GearScore);
    return offer;
}

GameItem DbMarketItem::Item() const {
    ICharacterItem stored;
    CopyShared(*this, stored);
    stored.Perks = Perks();
    stored.GearScore = GearScore();
    return GameItem::CreateNew(stored);
}

Later<std::vector<DbMarketItem>> DbMarketItemRepository::GetAll() {
    return Context::Instance().Read(Context::Everything,
        [](DbConnection& connection) { return Db::Select<DbMarketItem>(connection, Db::From<DbMarketItem>()); });
}

// Sets what is left, whatever was there before; Take subtracts instead.
bool DbMarketItemRepository::UpdateAmount(DbConnection& connection, int32_t id, int32_t amount) {
    return connection
               .Run("update market_items set Amount = @amount where Id = @id",
                   {{"id", int64_t{id}}, {"amount", int64_t{amount}}})
               .changed != 0;
}
Later<bool> DbMarketItemRepository::UpdateAmount(int32_t id, int32_t amount) {
    return Context::Instance().Write(
        Context::Table<DbMarketItem>(), [=](DbConnection& connection) { return UpdateAmount(connection, id, amount); });
}

bool DbMarketItemRepository::Take(DbConnection& connection, int32_t id, int32_t amount) {
    const DbParameters parameters{{"id", int64_t{id}}, {"amount", int64_t{amount}}};
    // From an offer of 5, taking 5 deletes the row, taking 3 leaves 2, and taking 6 matches
    // neither statement and gives false. The amount is checked in the statement that changes it,
    // so no earlier read has to be relied on.
    return connection.Run("delete from market_items where Id = @id and Amount = @amount", parameters).changed != 0 ||
           connection
                   .Run("update market_items set Amount = Amount - @amount where Id = @id and Amount > @amount",
                       parameters)
                   .changed != 0;
}

Later<std::vector<DbMarketSellCoin>> DbMarketSellCoinRepository::GetByNameAsync(std::string name) {
    return Context::Instance().Read(Context::Everything, [name = std::move(name)](DbConnection& connection) {
        static const std::string sql = Db::From<DbMarketSellCoin>("where Owner = @name");
        return Db::Select<DbMarketSellCoin>(connection, sql, {{"name", name}});
    });
}
