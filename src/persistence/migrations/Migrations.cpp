#include "persistence/migrations/Migrations.h"
#include "foundation/UtcTicks.h"
#include "persistence/Schema.h"

namespace {
void AddColumn(DbConnection& connection, std::string_view table, std::string_view column, std::string_view type) {
    if (Schema::ColumnType(connection, table, column).empty())
        connection.Run(fmt::format("ALTER TABLE {} ADD COLUMN {} {}", table, column, type));
}

// Gives 64 bits to columns whose values have outgrown 32.
void AlterLongProperties(DbConnection& connection) {
    Schema::EachTable([&]<class Row> {
        Db::EachTypedColumn<Row>([&](std::string_view column, std::string_view type) {
            if (!type.starts_with("bigint")) return;
            const std::string now = Schema::ColumnType(connection, Row::Table, column);
            // Some of these columns come with a later migration.
            if (!now.empty() && now != "bigint")
                connection.Run(fmt::format("ALTER TABLE {} MODIFY COLUMN {} {}", Row::Table, column, type));
        });
    });
}
}

// A new one goes to the end, with a version above the last. Names and versions are stored: they never change.
Migrations MigrationRunner::GetAll() {
    return {
        {"AlterLongProperties", {0, 59, 3}, AlterLongProperties},
        {"AddPremiumFieldsToDbAccount", {0, 60, 0},
            [](DbConnection& connection) {
                AddColumn(connection, "accounts", "PremiumGems", "bigint");
                AddColumn(connection, "accounts", "UsedPremiumGems", "bigint");
                AddColumn(connection, "accounts", "VipDateEnd", "bigint");
                AddColumn(connection, "accounts", "PremiumSkinsData", "JSON");
                AddColumn(connection, "characters", "EquippedSkin", "int default(Skin)");
            }},
        {"AddPvpAndPkPointsToDbCharacter", {0, 63, 1},
            [](DbConnection& connection) {
                AddColumn(connection, "characters", "PkPoints", "int");
                AddColumn(connection, "characters", "PvpStatus", "int");
            }},
        {"AlterAccountStorageItemDataType", {0, 63, 1},
            [](DbConnection& connection) {
                connection.Run("ALTER TABLE account_storages MODIFY COLUMN ItemsData JSON");
            }},
        {"AddSiegeToDbCastleStatus", {0, 64, 0},
            [](DbConnection& connection) { AddColumn(connection, "castle_statuses", "Siege", "int"); }},
        {"AddSiegeStartToDbCastleStatus", {0, 65, 0},
            [](DbConnection& connection) {
                AddColumn(connection, "castle_statuses", "SiegeStart", "bigint not null default 0");
                // Until now this column was empty unless a siege ran. That siege gets its whole time again.
                connection.Run(
                    "update castle_statuses set SiegeStart = @now where Siege is not null", {{"now", UtcTicks::Now()}});
            }},
    };
}
