#pragma once
#include "persistence/migrations/Migrations.h"
#include "persistence/repositories/Characters.h"
#include "persistence/repositories/Guilds.h"
#include "persistence/repositories/Market.h"
#include "persistence/repositories/Server.h"

namespace Schema {
// Every table, in the order in which they are made.
using Tables = boost::mp11::mp_list<DbAccount, DbAccountCastleStorage, DbAccountStorage, DbBan, DbCharacter,
    DbServerData, DbCastleStatus, DbGameStatistic, DbMigration, DbRedDragonInvasion, DbGuild, DbGuildContract,
    DbGuildMember, DbClientLog, DbGameLog, DbMarketItem, DbMarketSellCoin>;

template <class Do> void EachTable(Do&& todo) {
    boost::mp11::mp_for_each<boost::mp11::mp_transform<boost::mp11::mp_identity, Tables>>(
        [&]<class Row>(boost::mp11::mp_identity<Row>) { todo.template operator()<Row>(); });
}

// Makes missing tables, runs the migrations, then makes missing indexes.
void Prepare(DbConnection& connection);
bool TableExists(DbConnection& connection, std::string_view table);
// The type as the database names it; "" if there is no such column.
std::string ColumnType(DbConnection& connection, std::string_view table, std::string_view column);
}
