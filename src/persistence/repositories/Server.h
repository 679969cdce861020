#pragma once
#include "persistence/repositories/Repository.h"

struct DbServerData : DbEntity {  // the newest row counts
    static constexpr std::string_view Table = "server_data";
    float XpRate = 1, DropRate = 1;
    double XpBoostTime = 0;  // seconds left of the experience bonus for all
};
BOOST_DESCRIBE_STRUCT(DbServerData, (DbEntity), (XpRate, DropRate, XpBoostTime))

// How many items of each kind came into the world on one day.
struct DbGameStatisticData {
    int32_t Feathers = 0, Pets = 0;
    int32_t JewelsMagic = 0, JewelsRare = 0, JewelsUnique = 0, JewelsEpic = 0, JewelsLife = 0;
    int32_t ShardsMagic = 0, ShardsRare = 0, ShardsUnique = 0, ShardsEpic = 0, ShardsLife = 0;
    int32_t DropEqMagic = 0, DropEqRare = 0, DropEqUnique = 0, DropEqEpic = 0, DropEqAncient = 0;
    int32_t CraftEqMagic = 0, CraftEqRare = 0, CraftEqUnique = 0, CraftEqEpic = 0, CraftEqAncient = 0;
    int32_t LegendaryBoxEqMagic = 0, LegendaryBoxEqRare = 0, LegendaryBoxEqUnique = 0, LegendaryBoxEqEpic = 0,
            LegendaryBoxEqAncient = 0;
    int32_t MysteryBoxEqMagic = 0, MysteryBoxEqRare = 0, MysteryBoxEqUnique = 0, MysteryBoxEqEpic = 0,
            MysteryBoxEqAncient = 0;
    int32_t ContractEqMagic = 0, ContractEqRare = 0, ContractEqUnique = 0, ContractEqEpic = 0;
};
BOOST_DESCRIBE_STRUCT(DbGameStatisticData, (),
    (Feathers, Pets, JewelsMagic, JewelsRare, JewelsUnique, JewelsEpic, JewelsLife, ShardsMagic, ShardsRare,
        ShardsUnique, ShardsEpic, ShardsLife, DropEqMagic, DropEqRare, DropEqUnique, DropEqEpic, DropEqAncient,
        CraftEqMagic, CraftEqRare, CraftEqUnique, CraftEqEpic, CraftEqAncient, LegendaryBoxEqMagic, LegendaryBoxEqRare,
        LegendaryBoxEqUnique, LegendaryBoxEqEpic, LegendaryBoxEqAncient, MysteryBoxEqMagic, MysteryBoxEqRare,
        MysteryBoxEqUnique, MysteryBoxEqEpic, MysteryBoxEqAncient, ContractEqMagic, ContractEqRare, ContractEqUnique,
        ContractEqEpic))

struct DbGameStatistic : DbEntity {  // one row for each day, UTC
    static constexpr std::string_view Table = "game_statistics";
    static constexpr std::array Indexes{"DateCreate"};
    DbJson Data;
    DbGameStatisticData GetData() const { return Data.Read<DbGameStatisticData>(); }
};
BOOST_DESCRIBE_STRUCT(DbGameStatistic, (DbEntity), (Data))

struct DbClientLog : DbEntity {  // an error that a client reported
    static constexpr std::string_view Table = "client_logs";
    std::string Nickname, Type, Message, StackTrace;
};
BOOST_DESCRIBE_STRUCT(DbClientLog, (DbEntity), (Nickname, Type, Message, StackTrace))

struct DbGameLog : DbEntity {  // an error of the server, or a note for its operators
    static constexpr std::string_view Table = "game_logs";
    std::string Type, Message, StackTrace;
};
BOOST_DESCRIBE_STRUCT(DbGameLog, (DbEntity), (Type, Message, StackTrace))

struct DbRedDragonInvasion : DbEntity {
    static constexpr std::string_view Table = "red_dragon_invasions";
    static constexpr std::array Indexes{"DateCreate"};
    DbTime Date;  // midnight of its day, UTC
};
BOOST_DESCRIBE_STRUCT(DbRedDragonInvasion, (DbEntity), (Date))

struct DbServerDataRepository : DbRepository<DbServerData> {
    static Later<std::optional<DbServerData>> GetLast();
    static Later<bool> UpdateXpRate(float xpRate);
    static Later<bool> UpdateDropRate(float dropRate);
    static Later<bool> UpdateXpBoostTime(double xpBoostTime);
    static void UpdateXpBoostTime(DbConnection& connection, double xpBoostTime);  // within another write
};
struct DbGameStatisticRepository : DbRepository<DbGameStatistic> {
    static Later<std::optional<DbGameStatistic>> GetLast();
};
struct DbRedDragonInvasionRepository : DbRepository<DbRedDragonInvasion> {
    static Later<std::optional<DbRedDragonInvasion>> GetLastRow();
};

// Texts are cut to what their columns hold. A log row that can't be written never logs an error, which would be one
// more row.
struct DbClientLogRepository {
    static Later<bool> Create(DbClientLog log);
};
struct DbGameLogRepository {
    static Later<bool> Create(DbGameLog log);
};
