#pragma once
#include "model/GameMarketInfo.h"
#include "persistence/repositories/Repository.h"
#include "persistence/repositories/StoredItems.h"

struct DbMarketItem : DbEntity {  // an offer. It keeps no premium duration
    static constexpr std::string_view Table = "market_items";
    static constexpr std::array Indexes{"Owner"};
    std::string Owner;              // the seller's character
    int32_t Price = 0, Amount = 0;  // Amount: what is still on offer
    std::string ItemId;
    int32_t ItemHash = 0;
    uint8_t ItemLevel = 0;
    std::string Name;  // for people who read the table
    int32_t Durability = 0;
    float DurabilityDown = 0;
    QualityType Quality{};
    RarityType Rarity{};
    DbJson PerksData, GearScoreData;

    static DbMarketItem CreateNew(const GameItem& item, const GameMarketInfo& gmi);
    std::vector<DbPerkModel> Perks() const { return PerksData.Read<std::vector<DbPerkModel>>(); }
    std::optional<std::vector<uint8_t>> GearScore() const {
        return GearScoreData.Read<std::optional<std::vector<uint8_t>>>();
    }
    GameItem Item() const;  // the item on offer
};
BOOST_DESCRIBE_STRUCT(DbMarketItem, (DbEntity),
    (Owner, Price, Amount, ItemId, ItemHash, ItemLevel, Name, Durability, DurabilityDown, Quality, Rarity, PerksData,
        GearScoreData))

struct DbMarketSellCoin : DbEntity {  // coins owed to a seller who was away
    static constexpr std::string_view Table = "market_sell_coins";
    static constexpr std::array Indexes{"Owner"};
    std::string ItemFullName, Owner;
    int64_t Amount = 0;
};
BOOST_DESCRIBE_STRUCT(DbMarketSellCoin, (DbEntity), (ItemFullName, Owner, Amount))

// Offers, sales and payments change a character too: write them within DbCharacterRepository::Save.
struct DbMarketItemRepository : DbRepository<DbMarketItem> {
    static Later<std::vector<DbMarketItem>> GetAll();
    static Later<bool> UpdateAmount(int32_t id, int32_t amount);
    static bool UpdateAmount(DbConnection& connection, int32_t id, int32_t amount);
    // Takes that many items off an offer, and deletes it with the last one. False: there are fewer.
    static bool Take(DbConnection& connection, int32_t id, int32_t amount);
};
struct DbMarketSellCoinRepository : DbRepository<DbMarketSellCoin> {
    static Later<std::vector<DbMarketSellCoin>> GetByNameAsync(std::string name);
};
