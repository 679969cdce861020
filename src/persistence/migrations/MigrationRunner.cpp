/*
 * Compares the migrations that the program knows with the rows of db_migrations. RefuseNewer only
 * reads, and throws on a row from a newer program. Run changes the tables and records each
 * migration as soon as it succeeds, so the next start goes on from the one that failed. Run does
 * not call RefuseNewer: a caller that wants the check must make it first.
 */
#include "engine/base/Log.h"
#include "persistence/migrations/Migrations.h"

namespace {
// {0, 60, 0} becomes "0.60.0", the text that is stored and compared.
std::string VersionOf(const IMigration& migration) { return fmt::format("{}", fmt::join(migration.Version, ".")); }
bool IsSame(const IMigration& migration, const DbMigration& applied) {
    return applied.Name == migration.Name && applied.Version == VersionOf(migration);
}
}

// Unknown migrations that are older than our newest one do no harm: the program has dropped them since.
void MigrationRunner::RefuseNewer(DbConnection& connection) {
    const Migrations known = GetAll();
    const auto newest = std::ranges::max(known, {}, &IMigration::Version).Version;
    for (const DbMigration& applied : Db::Select<DbMigration>(connection, Db::From<DbMigration>())) {
        // Parts that the text lacks stay 0: "0.66" counts as 0.66.0.
        std::array<int, 3> version{};
        std::sscanf(applied.Version.c_str(), "%d.%d.%d", &version[0], &version[1], &version[2]);
        // With 0.65.0 as the newest, an unknown 0.64.2 passes, while an unknown 0.65.0 is refused.
        if (version < newest ||
            std::ranges::any_of(known, [&](const IMigration& each) { return IsSame(each, applied); })) {
            continue;
        }
        throw MigrationException(
            fmt::format("a newer version of the server has changed the database ({} {}). Start that version, or bring "
                        "back the backup that was made before it",
                applied.Version, applied.Name));
    }
}

void MigrationRunner::Run(DbConnection& connection, Migrations migrations) {
    const auto applied = Db::Select<DbMigration>(connection, Db::From<DbMigration>());
    std::erase_if(migrations, [&](const IMigration& each) {
        return std::ranges::any_of(applied, [&](const DbMigration& old) { return IsSame(each, old); });
    });
    // Two migrations of the same version run in order of name: of the two with 0.63.1,
    // AddPvpAndPkPointsToDbCharacter goes before AlterAccountStorageItemDataType.
    std::ranges::stable_sort(migrations, {}, [](const IMigration& each) { return std::pair(each.Version, each.Name); });
    if (migrations.empty()) return Log::Info("No migrations were applied.");

    Log::Info("Beggining database migration. Total migrations: [{}]", migrations.size());
    for (const IMigration& each : migrations) {
        const std::string title = fmt::format("[{}] [{}]", each.Name, VersionOf(each));
        try {
            Log::Info("Start executing migration {}", title);
            each.Up(connection);
            DbMigration done;
            done.Name = each.Name;
            done.Version = VersionOf(each);
            // Recorded only after Up has returned. MySQL commits at each ALTER TABLE, so a failed
            // Up may leave some of its changes behind without a row here.
            Db::Insert(connection, done);
            Log::Info("End executing migration {}", title);
        } catch (const std::exception& error) {
            throw MigrationException(fmt::format("Database migration failed. {}: {}", title, error.what()));
        }
    }
}
