#pragma once
#include "persistence/Row.h"

// A change to tables that exist already; missing ones are made from their row classes. Every migration runs once for
// each database, and must bear to be repeated: one that failed half-way starts again from its beginning.
struct IMigration {
    std::string Name;
    std::array<int, 3> Version;
    std::function<void(DbConnection&)> Up;
};
using Migrations = std::vector<IMigration>;

struct DbMigration : DbEntity {  // one that has run
    static constexpr std::string_view Table = "db_migrations";
    std::string Name, Version;
};
BOOST_DESCRIBE_STRUCT(DbMigration, (DbEntity), (Name, Version))

struct MigrationException : std::runtime_error {
    using runtime_error::runtime_error;
};

namespace MigrationRunner {
Migrations GetAll();  // Migrations.cpp
// Throws if a newer version of the server has changed the tables: this one would not keep what it does not know.
void RefuseNewer(DbConnection& connection);
// Runs the migrations that this database has not had, by version and name. If one fails, the error names it, and what
// ran before stays.
void Run(DbConnection& connection, Migrations migrations = GetAll());
}
