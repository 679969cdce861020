/*
 * Brings the connected database to the shape that the row classes describe. Prepare creates the
 * tables that are missing, lets the migrations change the older ones, and only then compares
 * columns and adds indexes, since both rest on what the migrations leave behind. Steps whose
 * result is already there are skipped, so it can run at every start. An error ends the preparation
 * and reaches the caller, except for equal values under a unique index, which cost only the
 * uniqueness.
 */
#include "persistence/Schema.h"
#include "engine/base/Log.h"

namespace {
struct Index {
    std::string columns;  // one, or several with commas between
    bool unique;
    std::string keys;  // the columns as SQL wants them: texts are indexed by their first 191 characters
    // Unique columns "GuildId,Name" give "ux_GuildIdName". Exists knows an index by this name
    // alone, so another naming scheme would add every index a second time.
    std::string Name() const {
        std::string name = unique ? "ux_" : "ix_";
        for (const char c : columns)
            if (c != ',') name += c;
        return name;
    }
};

// With Name a text column, "GuildId,Name" becomes the keys "GuildId, Name(191)": the first round
// ends at the comma, 7, and the second begins at 8. Without another comma, find returns npos and
// the minimum takes the rest.
template <class Row> Index IndexOf(std::string_view columns, bool unique) {
    std::string keys;
    for (std::size_t begin = 0; begin < columns.size();) {
        const std::size_t end = std::min(columns.find(',', begin), columns.size());
        const std::string_view column = columns.substr(begin, end - begin);
        bool text = false;
        Db::EachTypedColumn<Row>(
            [&](std::string_view each, std::string_view type) { text |= each == column && type == "text"; });
        keys += fmt::format("{}{}{}", begin ? ", " : "", column, text ? "(191)" : "");
        begin = end + 1;
    }
    return {std::string(columns), unique, keys};
}

bool Exists(DbConnection& connection, const std::string& table, const Index& index) {
    return !connection
                .Run(
                    "select 1 from information_schema.statistics where table_schema = database() and table_name = "
                    "@table and index_name = @name limit 1",
                    {{"table", table}, {"name", index.Name()}})
                .rows.empty();
}

// Adds all missing indexes in one statement, which reads the table once. Where rows of an old table have the same value
// in a unique column, the column gets an ordinary index.
void Add(DbConnection& connection, const std::string& table, std::vector<Index> indexes) {
    std::erase_if(indexes, [&](const Index& each) { return Exists(connection, table, each); });
    if (indexes.empty()) return;
    std::string clauses;
    for (const Index& each : indexes)
        clauses += fmt::format(
            "{}add {}index {} ({})", clauses.empty() ? "" : ", ", each.unique ? "unique " : "", each.Name(), each.keys);
    try {
        connection.Run(fmt::format("alter table {} {}", table, clauses));
    } catch (const DatabaseError& error) {
        // Only equal values are dealt with here. MySQL carries out an alter table as a whole or
        // not at all, so none of the indexes has been added yet and each can be tried alone.
        if (error.kind != DatabaseError::Kind::Duplicate) throw;
        if (indexes.size() > 1) {
            for (const Index& each : indexes) Add(connection, table, {each});
            return;
        }
        Index& index = indexes.front();
        std::string ids;
        for (const auto& row :
            connection
                .Run(fmt::format("select group_concat(Id order by Id separator ', ') from {0} group "
                                 "by {1} having count(*) > 1 limit 100",
                    table, index.columns))
                .rows) {
            // Groups are parted by semicolons: "3, 8; 5, 9" means that 3 and 8 share one value,
            // and 5 and 9 another.
            ids += fmt::format("{}{}", ids.empty() ? "" : "; ", Db::FromValue<std::string>(row.front()));
        }
        Log::Warning(
            "Rows of {} have the same {}, so nothing but the server's own checks keeps new ones apart. Their Ids: {}",
            table, index.columns, ids);
        // This changes the name from ux_ to ix_ too, so an ordinary index from an earlier start is
        // found and kept. The unique one is still missing then, so each start tries it again and
        // warns until the values differ.
        index.unique = false;
        Add(connection, table, {index});
    }
}
}

bool Schema::TableExists(DbConnection& connection, std::string_view table) {
    return !connection
                .Run("select 1 from information_schema.tables where table_schema = database() and table_name = @table",
                    {{"table", std::string(table)}})
                .rows.empty();
}

std::string Schema::ColumnType(DbConnection& connection, std::string_view table, std::string_view column) {
    const auto found = connection.Run(
        "select data_type from information_schema.columns where table_schema = database() "
        "and table_name = @table and column_name = @column",
        {{"table", std::string(table)}, {"column", std::string(column)}});
    // Empty when the table or the column does not exist.
    return found.rows.empty() ? "" : Db::FromValue<std::string>(found.rows.front().front());
}

// Finds a column that an older database lacks because no migration adds it. The server would start without it, and let
// nobody in.
template <class Row> static void CheckColumns(DbConnection& connection) {
    // Only names are compared, with upper and lower case distinct; a column of another type
    // passes.
    const auto found =
        connection
            .Run(
                "select column_name from information_schema.columns where table_schema "
                "= database() and table_name = @table",
                {{"table", std::string(Row::Table)}})
            .rows;
    Db::EachTypedColumn<Row>([&](std::string_view column, std::string_view) {
        if (std::ranges::none_of(
                found, [&](const auto& row) { return Db::FromValue<std::string>(row.front()) == column; })) {
            throw MigrationException(
                fmt::format("the table {} of an older database has no column {}, and no migration adds it "
                            "(docs/architecture.md says how)",
                    Row::Table, column));
        }
    });
}

void Schema::Prepare(DbConnection& connection) {
    // Stands before the first change, so an error here leaves the tables as they were. A new
    // database has no such table yet and skips this.
    if (TableExists(connection, DbMigration::Table)) MigrationRunner::RefuseNewer(connection);
    EachTable([&]<class Row> {
        if (!TableExists(connection, Row::Table)) connection.Run(Db::CreateTable<Row>());
    });
    MigrationRunner::Run(connection);
    // A column must be known to exist before an index names it; otherwise the alter table would
    // fail first, with the database's own message.
    EachTable([&]<class Row> {
        CheckColumns<Row>(connection);
        std::vector<Index> indexes;
        if constexpr (requires { Row::Unique; })
            for (const char* columns : Row::Unique) indexes.push_back(IndexOf<Row>(columns, true));
        if constexpr (requires { Row::Indexes; })
            for (const char* columns : Row::Indexes) indexes.push_back(IndexOf<Row>(columns, false));
        Add(connection, std::string(Row::Table), std::move(indexes));
    });
    // Its one row tells the writer whether its last transaction took place.
    connection.Run("create table if not exists db_writer (Id int NOT NULL PRIMARY KEY, Mark bigint NOT NULL)");
    // From the second start on, the row exists and ignore leaves its Mark untouched.
    connection.Run("insert ignore into db_writer (Id, Mark) values (1, 0)");
}
