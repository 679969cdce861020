/*
 * Reads the newest row of several server tables, sets single columns of the server's data and
 * stores log entries. The public functions are thin: they pass a row type, a column name or a log
 * row to the shared helpers above them.
 */
#include "persistence/repositories/Server.h"
#include "foundation/Texts.h"

namespace {
using Context = MySqlDataContext;

// The Id decides between rows of the same date. An empty table gives none.
template <class Row> Later<std::optional<Row>> Newest() {
    return Context::Instance().Read(Context::Everything, [](DbConnection& connection) {
        return Db::SelectOne<Row>(connection, Db::From<Row>("order by DateCreate desc, Id desc limit 1"));
    });
}

// A column can't be a parameter, so its name is pasted into the statement; pass only fixed names,
// as the callers below do. Without a condition, all rows get the value, the newest included.
bool Set(DbConnection& connection, std::string_view column, double value) {
    return connection.Run(fmt::format("update server_data set {} = @value", column), {{"value", value}}).changed != 0;
}
Later<bool> Set(std::string column, double value) {
    return Context::Instance().Write(
        Context::Table<DbServerData>(), [=](DbConnection& connection) { return Set(connection, column, value); });
}

// Only the length of the shortened text is used, so what remains is the beginning of the original.
void Cut(std::string& text) { text.resize(Shortened(text, Db::LongestText).size()); }

template <class Row> Later<bool> Log(Row row) {
    Cut(row.Type);
    Cut(row.Message);
    Cut(row.StackTrace);
    // When its table is full or damaged, the file of warnings has the text.
    return Context::Instance().TryWrite(
        Context::Nothing,
        [row = std::move(row)](DbConnection& connection) {
            try {
                return Db::Insert(connection, row) != 0;
            } catch (const DatabaseError& error) {
                // Adds the type and the start of the message to the error, so that they outlast
                // the failed insert. The kind is kept for whoever handles errors by it.
                throw DatabaseError(
                    fmt::format("{}, {}: {}", error.what(), row.Type, Shortened(row.Message, 500)), error.kind);
            }
        },
        false);
}
}

Later<std::optional<DbServerData>> DbServerDataRepository::GetLast() { return Newest<DbServerData>(); }
Later<bool> DbServerDataRepository::UpdateXpRate(float xpRate) { return Set("XpRate", xpRate); }
Later<bool> DbServerDataRepository::UpdateDropRate(float dropRate) { return Set("DropRate", dropRate); }
Later<bool> DbServerDataRepository::UpdateXpBoostTime(double xpBoostTime) { return Set("XpBoostTime", xpBoostTime); }
// Runs on the caller's connection, and so belongs to the caller's transaction. It doesn't tell
// whether a row changed.
void DbServerDataRepository::UpdateXpBoostTime(DbConnection& connection, double xpBoostTime) {
    Set(connection, "XpBoostTime", xpBoostTime);
}
Later<std::optional<DbGameStatistic>> DbGameStatisticRepository::GetLast() { return Newest<DbGameStatistic>(); }
Later<std::optional<DbRedDragonInvasion>> DbRedDragonInvasionRepository::GetLastRow() {
    return Newest<DbRedDragonInvasion>();
}

Later<bool> DbClientLogRepository::Create(DbClientLog log) {
    // Log cuts only the three texts that both kinds of row have.
    Cut(log.Nickname);
    return Log(std::move(log));
}
Later<bool> DbGameLogRepository::Create(DbGameLog log) { return Log(std::move(log)); }
