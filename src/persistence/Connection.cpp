/*
 * Runs SQL on one MariaDB connection through prepared statements. Run takes a statement from
 * Prepare, which turns named parameters into positional ones the first time it meets a text, then
 * binds the values, executes, and lets ReadRows collect the rows. Errors of the client library and
 * the server pass through Failure, which sorts them into the kinds by which callers choose between
 * another try, a new connection and giving up. The constructor sets its options before it
 * connects, and the strict mode right after.
 */
#include "persistence/Connection.h"
#include "engine/base/Log.h"
#include <algorithm>
#include <mariadb/errmsg.h>
#include <mariadb/mysql.h>
#include <mariadb/mysqld_error.h>

namespace {
// An error that is not listed becomes Refused, for which Passes() is false, so callers do not try
// the work again. A new temporary error must therefore be added to one of the lists.
DatabaseError Failure(unsigned error, const std::string& text) {
    using enum DatabaseError::Kind;
    switch (error) {
    // CR_ codes come from the client library and ER_ codes from the server. Lost is the kind for
    // which MySqlDataContext::Rest drops the connection, so a code belongs here only if the
    // connection cannot go on.
    case CR_SERVER_GONE_ERROR:
    case CR_SERVER_LOST:
    case CR_SERVER_LOST_EXTENDED:
    case CR_CONNECTION_ERROR:
    case CR_CONN_HOST_ERROR:
    case CR_STMT_CLOSED:
    case CR_MALFORMED_PACKET:
    case CR_SSL_CONNECTION_ERROR:
    case CR_ERR_NET_READ:
    case CR_ERR_NET_WRITE:
    case ER_SERVER_SHUTDOWN:
    case ER_CONNECTION_KILLED:
    case ER_NORMAL_SHUTDOWN:
    case ER_NET_READ_ERROR:
    case ER_NET_READ_INTERRUPTED:
    case ER_NET_ERROR_ON_WRITE:
    case ER_NET_WRITE_INTERRUPTED: return {text, Lost};
    // A full disk, a damaged table, or something that an operator has changed for a while.
    case ER_DISK_FULL:
    case ER_RECORD_FILE_FULL:
    case ER_GET_ERRNO:  // whatever else the storage engine reports; a full disk can be among it
    case ER_ERROR_ON_WRITE:
    case ER_CANT_CREATE_FILE:
    case ER_TEMP_FILE_WRITE_FAILURE:
    case ER_OUTOFMEMORY:
    case ER_OUT_OF_RESOURCES:
    case ER_OPTION_PREVENTS_STATEMENT:
    case ER_OPEN_AS_READONLY:
    case ER_TABLEACCESS_DENIED_ERROR:
    case ER_NET_PACKET_TOO_LARGE:
    case ER_CANT_OPEN_FILE:
    case ER_FILE_NOT_FOUND:
    case ER_ERROR_ON_READ:
    case ER_NO_SUCH_TABLE_IN_ENGINE:
    case ER_TABLESPACE_MISSING:
    case ER_NOT_KEYFILE:
    case ER_CRASHED_ON_USAGE:
    case ER_CRASHED_ON_REPAIR:
    case ER_INDEX_CORRUPT:
    case ER_INNODB_INDEX_CORRUPT:
    case ER_TABLE_CORRUPT:
    case ER_READ_ONLY_MODE: return {text, Unable};
    // The connection still works after these. A lock wait timeout may undo only the one statement,
    // so Transaction still has to roll back the rest.
    case ER_QUERY_INTERRUPTED:
    case ER_STATEMENT_TIMEOUT:
    case ER_LOCK_DEADLOCK:
    case ER_LOCK_WAIT_TIMEOUT: return {text, Again};
    case ER_DUP_ENTRY: return {text, Duplicate};
    default: return {text, Refused};
    }
}

// "@Name" becomes "?", and the names are kept in their order. Texts in quotes stay as they are.
std::pair<std::string, std::vector<std::string>> Positional(std::string_view sql) {
    // For example "set Mark = @mark where Id = 1 and Mark <> @mark" becomes "set Mark = ? where Id
    // = 1 and Mark <> ?" with the names mark, mark: a repeated name is listed once for each place.
    std::string text;
    std::vector<std::string> names;
    char quote = 0;
    for (std::size_t i = 0; i < sql.size(); ++i) {
        const char c = sql[i];
        // `quote` is the character that opened the text, or 0 outside of one. Only the same
        // character closes it, so the double quote in 'a"b' has no effect, and a doubled '' closes
        // and opens again at once.
        if (quote ? c == quote : c == '\'' || c == '"' || c == '`') quote = quote ? 0 : c;
        if (quote || c != '@') {
            text += c;
            continue;
        }
        std::size_t end = i + 1;
        while (end < sql.size() && (std::isalnum(static_cast<unsigned char>(sql[end])) || sql[end] == '_')) ++end;
        names.emplace_back(sql.substr(i + 1, end - i - 1));
        text += '?';
        // The loop's own step then moves on to the first character after the name.
        i = end - 1;
    }
    return {text, names};
}
}

void DbConnection::Closer::operator()(MYSQL* connection) const { mysql_close(connection); }

struct DbConnection::Statement {
    // The header declares _statements after _mysql, so the statements are destroyed first, while
    // their connection is still open.
    std::unique_ptr<MYSQL_STMT, decltype([](MYSQL_STMT* statement) { mysql_stmt_close(statement); })> handle;
    std::vector<std::string> names;
};

DbConnection::DbConnection(const DatabaseSettings& settings, unsigned silence) : _mysql(mysql_init(nullptr)) {
    const unsigned seconds = 5;
    mysql_options(_mysql.get(), MYSQL_OPT_CONNECT_TIMEOUT, &seconds);
    // Without a limit, long work such as the migration in MySqlDataContext::Start is not cut off.
    // The five seconds above concern only connecting.
    if (silence) {
        mysql_options(_mysql.get(), MYSQL_OPT_READ_TIMEOUT, &silence);
        mysql_options(_mysql.get(), MYSQL_OPT_WRITE_TIMEOUT, &silence);
    }
    mysql_options(_mysql.get(), MYSQL_SET_CHARSET_NAME, "utf8mb4");
    // CLIENT_FOUND_ROWS makes an update count the rows it matched and not just those it altered;
    // DbResult::changed relies on this.
    if (!mysql_real_connect(_mysql.get(), settings.Server.c_str(), settings.User.c_str(), settings.Password.c_str(),
            settings.Database.c_str(), settings.Port, nullptr, CLIENT_FOUND_ROWS)) {
        // Lost whatever the reason, even a wrong password. The handle is already a complete
        // member, so it is closed although the constructor throws.
        throw DatabaseError(fmt::format("no connection to the database {} at {}:{}: {}", settings.Database,
                                settings.Server, settings.Port, mysql_error(_mysql.get())),
            DatabaseError::Kind::Lost);
    }
    // Values that don't fit are refused, whatever the server's own settings say.
    Plain("SET SESSION sql_mode = 'STRICT_ALL_TABLES,NO_ENGINE_SUBSTITUTION'");
}

DbConnection::~DbConnection() = default;

// For statements that return no rows: nothing here fetches a result, and an unread one would block
// the next command.
void DbConnection::Plain(const char* sql) {
    if (mysql_query(_mysql.get(), sql)) throw Failure(mysql_errno(_mysql.get()), mysql_error(_mysql.get()));
}
// The outcome is ignored because Transaction is about to raise the first error again. If the
// connection is gone, the server rolls back by itself.
void DbConnection::Rollback() noexcept { mysql_query(_mysql.get(), "ROLLBACK"); }

DbConnection::Statement& DbConnection::Prepare(const std::string& sql) {
    if (const auto known = _statements.find(sql); known != _statements.end()) return *known->second;
    auto [text, names] = Positional(sql);
    auto statement = std::make_unique<Statement>();
    statement->handle.reset(mysql_stmt_init(_mysql.get()));
    statement->names = std::move(names);
    if (mysql_stmt_prepare(statement->handle.get(), text.data(), text.size()))
        throw Failure(mysql_stmt_errno(statement->handle.get()), mysql_stmt_error(statement->handle.get()));
    // Stored under the text with its @names, and only after the preparation worked, so a failed
    // one is prepared anew next time. Entries are not removed while the connection lives, which
    // keeps the returned reference valid.
    return *(_statements[sql] = std::move(statement));
}

namespace {
// Copies nothing: the bind points into `value`, which must stay in place until the statement has
// been executed. The const_casts only satisfy the library's type, since it just reads parameters.
void Bind(MYSQL_BIND& bind, const DbValue& value) {
    bind = {};
    if (const auto* whole = std::get_if<int64_t>(&value)) {
        bind.buffer_type = MYSQL_TYPE_LONGLONG;
        bind.buffer = const_cast<int64_t*>(whole);
    } else if (const auto* number = std::get_if<double>(&value)) {
        bind.buffer_type = MYSQL_TYPE_DOUBLE;
        bind.buffer = const_cast<double*>(number);
    } else if (const auto* text = std::get_if<std::string>(&value)) {
        bind.buffer_type = MYSQL_TYPE_STRING;
        bind.buffer = const_cast<char*>(text->data());
        bind.buffer_length = text->size();
    } else {
        bind.buffer_type = MYSQL_TYPE_NULL;
    }
}

// Floats come as doubles: as text they would lose digits.
enum_field_types TypeFor(const MYSQL_FIELD& field) {
    switch (field.type) {
    case MYSQL_TYPE_TINY:
    case MYSQL_TYPE_SHORT:
    case MYSQL_TYPE_INT24:
    case MYSQL_TYPE_LONG:
    case MYSQL_TYPE_LONGLONG: return MYSQL_TYPE_LONGLONG;
    case MYSQL_TYPE_FLOAT:
    case MYSQL_TYPE_DOUBLE: return MYSQL_TYPE_DOUBLE;
    // Dates, texts and decimals arrive as strings, and so does a SUM over whole numbers, because
    // its type is DECIMAL.
    default: return MYSQL_TYPE_STRING;
    }
}

struct Cell {
    int64_t whole = 0;
    double number = 0;
    unsigned long length = 0;
    my_bool isNull = 0;
};

void ReadRows(MYSQL_STMT* statement, DbResult& result) {
    const std::unique_ptr<MYSQL_RES, decltype([](MYSQL_RES* set) { mysql_free_result(set); })> fields(
        mysql_stmt_result_metadata(statement));
    // A statement without a result set, such as an update, has no metadata and ends here.
    if (!fields) return;
    const unsigned count = mysql_num_fields(fields.get());
    // Sized once and not changed later, because the binds keep pointers into the cells; each fetch
    // overwrites them with the next row.
    std::vector<Cell> cells(count);
    std::vector<MYSQL_BIND> binds(count);
    for (unsigned i = 0; i < count; ++i) {
        const MYSQL_FIELD& field = *mysql_fetch_field_direct(fields.get(), i);
        result.columns.emplace_back(field.name);
        binds[i] = {};
        binds[i].buffer_type = TypeFor(field);
        // A string column gets no buffer, so the fetch reports only its length. That can count as
        // truncation, which is why the loop below accepts MYSQL_DATA_TRUNCATED as a row.
        binds[i].buffer = binds[i].buffer_type == MYSQL_TYPE_LONGLONG ? static_cast<void*>(&cells[i].whole)
                          : binds[i].buffer_type == MYSQL_TYPE_DOUBLE ? static_cast<void*>(&cells[i].number)
                                                                      : nullptr;
        binds[i].length = &cells[i].length;
        binds[i].is_null = &cells[i].isNull;
    }
    // The caller looks for the statement's error afterwards.
    if (mysql_stmt_bind_result(statement, binds.data()) || mysql_stmt_store_result(statement)) return;
    for (int got = mysql_stmt_fetch(statement); got == 0 || got == MYSQL_DATA_TRUNCATED;
         got = mysql_stmt_fetch(statement)) {
        std::vector<DbValue>& row = result.rows.emplace_back(count);
        for (unsigned i = 0; i < count; ++i) {
            // The value stays std::monostate, which stands for NULL; an empty text becomes an
            // empty string instead.
            if (cells[i].isNull) continue;
            if (binds[i].buffer_type == MYSQL_TYPE_LONGLONG) row[i] = cells[i].whole;
            else if (binds[i].buffer_type == MYSQL_TYPE_DOUBLE) row[i] = cells[i].number;
            else {  // of unknown length until now
                // A text of 5 bytes gets a buffer of 5 and is then fetched again from offset 0,
                // this time whole.
                std::string text(cells[i].length, '\0');
                MYSQL_BIND whole{};
                whole.buffer_type = MYSQL_TYPE_STRING;
                whole.buffer = text.data();
                whole.buffer_length = text.size();
                if (!text.empty()) mysql_stmt_fetch_column(statement, &whole, i, 0);
                row[i] = std::move(text);
            }
        }
    }
}
}

DbResult DbConnection::Run(const std::string& sql, const DbParameters& parameters) {
    try {
        Statement& statement = Prepare(sql);
        MYSQL_STMT* handle = statement.handle.get();
        std::vector<MYSQL_BIND> binds(statement.names.size());
        for (std::size_t i = 0; i < binds.size(); ++i) {
            // Searched by name, so the order of the parameters does not matter, and one that the
            // text does not mention is ignored.
            const auto given =
                std::ranges::find(parameters, std::string_view(statement.names[i]), &DbParameters::value_type::first);
            if (given == parameters.end())
                throw DatabaseError("there is no value for @" + statement.names[i], DatabaseError::Kind::Refused);
            Bind(binds[i], given->second);
        }
        if (!binds.empty()) mysql_stmt_bind_param(handle, binds.data());
        DbResult result;
        if (mysql_stmt_execute(handle)) throw Failure(mysql_stmt_errno(handle), mysql_stmt_error(handle));
        ReadRows(handle, result);
        // Error, text and counts are read before the result is freed, so that freeing cannot
        // replace them. The throw comes after it, which leaves the kept statement ready for its
        // next run.
        const unsigned failed = mysql_stmt_errno(handle);
        const std::string text = failed ? mysql_stmt_error(handle) : "";
        result.changed = mysql_stmt_affected_rows(handle);
        result.newId = static_cast<int32_t>(mysql_stmt_insert_id(handle));
        mysql_stmt_free_result(handle);
        if (failed) throw Failure(failed, text);
        return result;
    } catch (const DatabaseError& error) {
        // Temporary errors are left out, so work that is tried again does not add a line with each
        // try.
        if (!error.Passes()) Log::Info("SQL failed: {}", sql);
        throw;
    }
}
