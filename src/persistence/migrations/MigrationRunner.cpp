#include "engine/base/Log.h"
#include "persistence/migrations/AccountsAndCharacters.h"

Migrations MigrationRunner::GetAll() {
    Migrations all;
    all.push_back(std::make_unique<AlterLongProperties>());
    all.push_back(std::make_unique<AddPremiumFieldsToDbAccount>());
    all.push_back(std::make_unique<AddPvpAndPkPointsToDbCharacter>());
    all.push_back(std::make_unique<AlterAccountStorageItemDataType>());
    all.push_back(std::make_unique<AddSiegeToDbCastleStatus>());
    return all;
}

void MigrationRunner::Run(DbConnection& connection, Migrations migrations) {
    const auto version = [](const auto& migration) { return fmt::format("{}", fmt::join(migration->Version(), ".")); };
    const auto applied = Db::Select<DbMigration>(connection, Db::From<DbMigration>());
    std::erase_if(migrations, [&](const auto& each) {
        return std::ranges::any_of(applied, [&](const DbMigration& old) { return old.Name == each->Name() && old.Version == version(each); });
    });
    std::ranges::stable_sort(migrations, {}, [](const auto& each) { return std::pair(each->Version(), each->Name()); });
    if (migrations.empty()) return Log::Info("No migrations were applied.");

    Log::Info("Beggining database migration. Total migrations: [{}]", migrations.size());
    for (const auto& each : migrations) {
        const std::string title = fmt::format("[{}] [{}]", each->Name(), version(each));
        try {
            Log::Info("Start executing migration {}", title);
            each->Up(connection);
            DbMigration done;
            done.Name = each->Name();
            done.Version = version(each);
            Db::Insert(connection, done);
            Log::Info("End executing migration {}", title);
        } catch (const std::exception& error) {
            throw MigrationException(fmt::format("Database migration failed. {}: {}", title, error.what()));
        }
    }
}
