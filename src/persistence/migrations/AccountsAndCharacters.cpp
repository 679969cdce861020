/*
 * Holds the bodies of the migrations that bring accounts, characters, account_storages and
 * castle_statuses up to date. New columns go through one helper that first asks Schema for the
 * column. Changes of type use MODIFY COLUMN instead, either for one named column or for what the
 * row classes declare.
 */
#include "persistence/migrations/AccountsAndCharacters.h"
#include "persistence/Schema.h"

namespace {
// A table just made from its row class has the column already, and so has one left by an attempt
// that failed half-way. ADD COLUMN would fail on both.
void Add(DbConnection& connection, std::string_view table, std::string_view column, std::string_view type) {
    if (Schema::ColumnType(connection, table, column).empty()) connection.Run(fmt::format("ALTER TABLE {} ADD COLUMN {} {}", table, column, type));
}
}

void AlterLongProperties::Up(DbConnection& connection) const {
    Schema::EachTable([&]<class Row> {
        Db::EachTypedColumn<Row>([&](std::string_view column, std::string_view type) {
            // The declared type may carry more than its name, as in "bigint not null default 0",
            // so only its start is compared.
            if (!type.starts_with("bigint")) return;
            const std::string now = Schema::ColumnType(connection, Row::Table, column);
            // Some of these columns come with a later migration.
            if (!now.empty() && now != "bigint") connection.Run(fmt::format("ALTER TABLE {} MODIFY COLUMN {} {}", Row::Table, column, type));
        });
    });
}

void AddPremiumFieldsToDbAccount::Up(DbConnection& connection) const {
    Add(connection, "accounts", "PremiumGems", "bigint");
    Add(connection, "accounts", "UsedPremiumGems", "bigint");
    Add(connection, "accounts", "VipDateEnd", "bigint");
    Add(connection, "accounts", "PremiumSkinsData", "JSON");
    Add(connection, "characters", "EquippedSkin", "int default(Skin)");
}

void AddPvpAndPkPointsToDbCharacter::Up(DbConnection& connection) const {
    Add(connection, "characters", "PkPoints", "int");
    Add(connection, "characters", "PvpStatus", "int");
}

void AlterAccountStorageItemDataType::Up(DbConnection& connection) const {
    connection.Run("ALTER TABLE account_storages MODIFY COLUMN ItemsData JSON");
}

void AddSiegeToDbCastleStatus::Up(DbConnection& connection) const { Add(connection, "castle_statuses", "Siege", "int"); }
