#include "persistence/Schema.h"
#include "engine/base/Log.h"

namespace {
// `columns` is one name, or several with commas between. Text columns are indexed by their beginning.
template <class Row> void Index(DbConnection& connection, std::string_view columns, bool unique) {
    std::string name = unique ? "ux_" : "ix_", keys;
    for (std::size_t begin = 0; begin <= columns.size();) {
        const std::size_t end = std::min(columns.find(',', begin), columns.size());
        const std::string_view column = columns.substr(begin, end - begin);
        bool text = false;
        Db::EachTypedColumn<Row>([&](std::string_view each, std::string_view type) { text |= each == column && type == "text"; });
        name += column;
        keys += fmt::format("{}{}{}", begin ? ", " : "", column, text ? "(191)" : "");
        begin = end + 1;
    }
    const auto exists = [&] {
        return !connection.Run("select 1 from information_schema.statistics where table_schema = database() and table_name = @table and index_name = @name limit 1",
                               {{"table", std::string(Row::Table)}, {"name", name}}).rows.empty();
    };
    if (exists()) return;
    try {
        connection.Run(fmt::format("create {} index {} on {} ({})", unique ? "unique" : "", name, Row::Table, keys));
    } catch (const DatabaseError& error) {
        if (error.kind != DatabaseError::Kind::Duplicate) throw;
        std::string ids;
        for (const auto& row : connection.Run(fmt::format("select group_concat(Id order by Id separator ', ') from {0} group by {1} having count(*) > 1 limit 100",
                                                          Row::Table, columns)).rows)
            ids += fmt::format("{}{}", ids.empty() ? "" : "; ", Db::FromValue<std::string>(row.front()));
        Log::Warning("Rows of {} have the same {}, so nothing but the server's own checks keeps new ones apart. Their Ids: {}", Row::Table, columns, ids);
        Index<Row>(connection, columns, false);
    }
}
}

bool Schema::TableExists(DbConnection& connection, std::string_view table) {
    return !connection.Run("select 1 from information_schema.tables where table_schema = database() and table_name = @table",
                           {{"table", std::string(table)}}).rows.empty();
}

std::string Schema::ColumnType(DbConnection& connection, std::string_view table, std::string_view column) {
    const auto found = connection.Run("select data_type from information_schema.columns where table_schema = database() "
                                      "and table_name = @table and column_name = @column",
                                      {{"table", std::string(table)}, {"column", std::string(column)}});
    return found.rows.empty() ? "" : Db::FromValue<std::string>(found.rows.front().front());
}

void Schema::Prepare(DbConnection& connection) {
    EachTable([&]<class Row> {
        if (!TableExists(connection, Row::Table)) connection.Run(Db::CreateTable<Row>());
    });
    MigrationRunner::Run(connection);
    EachTable([&]<class Row> {
        if constexpr (requires { Row::Unique; })
            for (const char* columns : Row::Unique) Index<Row>(connection, columns, true);
        if constexpr (requires { Row::Indexes; })
            for (const char* columns : Row::Indexes) Index<Row>(connection, columns, false);
    });
    // Holds what tells the writer whether its last transaction took place.
    connection.Run("create table if not exists db_writer (Id int NOT NULL PRIMARY KEY, Mark bigint NOT NULL)");
    connection.Run("insert ignore into db_writer (Id, Mark) values (1, 0)");
}
