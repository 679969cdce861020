#pragma once
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "foundation/UtcTicks.h"
#include "persistence/Connection.h"

// A row class is described once; its table, statements, reading and checks follow from that:
//
//   struct DbGuildMember : DbEntity {
//       static constexpr std::string_view Table = "guild_members";
//       static constexpr std::array Indexes{"GuildId"};                     // columns by which rows are looked up
//       static constexpr std::array Unique{"CharacterName"};                // likewise, and no two rows have the same
//       static constexpr std::array NoUpdate{"GuildId", "CharacterName"};   // written by an insert alone
//       int32_t GuildId = 0;
//       ...
//   };
//   BOOST_DESCRIBE_STRUCT(DbGuildMember, (DbEntity), (GuildId, CharacterName, GuildRank))
//
// An empty text and an empty JSON column are stored as NULL, and NULL reads as empty or 0 where the member is not
// optional.

// A point in time in 100 ns since the year 1, UTC, used like the number. The columns keep whole seconds.
struct DbTime {
    int64_t ticks = 0;
    DbTime(int64_t ticks = 0) : ticks(ticks) {}
    operator int64_t() const { return ticks; }
    std::string Text() const;  // "2026-12-22 20:15:00"
    static DbTime Parse(std::string_view text);
};

// A column that holds a record or a list of them. It stays text until somebody asks.
struct DbJson {
    std::string text;
    DbJson() = default;
    DbJson(std::string text) : text(std::move(text)) {}
    template <class T> T Read() const { return text.empty() ? T{} : Json::Read<T>(Json::Parse(text)); }
    template <class T> void Write(const T& value) { text = Json::Write(value); }
};

struct DbEntity {
    int32_t Id = 0;  // given by the database
    DbTime DateCreate = UtcTicks::Now();
};
BOOST_DESCRIBE_STRUCT(DbEntity, (), (Id, DateCreate))

namespace Db {
constexpr std::size_t LongestText = 65535;  // bytes in a text column

// The row's own columns first, then those of its bases.
template <class Row, class Do> void EachColumn(Do&& todo) {
    boost::mp11::mp_for_each<boost::describe::describe_members<Row, boost::describe::mod_public>>(todo);
    boost::mp11::mp_for_each<boost::describe::describe_bases<Row, boost::describe::mod_public>>(
        [&](auto base) { EachColumn<typename decltype(base)::type>(todo); });
}

template <class T> DbValue ToValue(const T& value) {
    if constexpr (IsOptional<T>) return value ? ToValue(*value) : DbValue{};
    else if constexpr (std::is_same_v<T, DbTime>) return value.Text();
    else if constexpr (std::is_same_v<T, DbJson>) return ToValue(value.text);
    else if constexpr (std::is_same_v<T, std::string>) return value.empty() ? DbValue{} : value;
    else if constexpr (std::is_floating_point_v<T>) return static_cast<double>(value);
    else return static_cast<int64_t>(value);
}

template <class T> T FromValue(const DbValue& from) {
    if constexpr (IsOptional<T>) {
        if (std::holds_alternative<std::monostate>(from)) return std::nullopt;
        return FromValue<typename T::value_type>(from);
    } else if constexpr (std::is_same_v<T, DbTime>) {
        const auto* text = std::get_if<std::string>(&from);
        return text ? DbTime::Parse(*text) : DbTime{};
    } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, DbJson>) {
        const auto* text = std::get_if<std::string>(&from);
        return text ? T(*text) : T{};
    } else {
        if (const auto* whole = std::get_if<int64_t>(&from)) return static_cast<T>(*whole);
        if (const auto* number = std::get_if<double>(&from))
            return static_cast<T>(static_cast<std::conditional_t<std::is_enum_v<T>, int64_t, double>>(*number));
        return T{};
    }
}

template <class T> constexpr std::string_view ColumnType() {
    if constexpr (std::is_same_v<T, DbJson>) return "JSON";
    else if constexpr (std::is_same_v<T, uint8_t>) return "SMALLINT NOT NULL";
    else if constexpr (std::is_same_v<T, float>) return "FLOAT NOT NULL";
    else if constexpr (std::is_same_v<T, double>) return "DOUBLE NOT NULL";
    else if constexpr (std::is_same_v<T, std::optional<double>>) return "DOUBLE";
    else if constexpr (std::is_same_v<T, std::optional<int64_t>>) return "bigint";
    else if constexpr (std::is_same_v<T, int64_t>) return "bigint NOT NULL";
    else if constexpr (std::is_same_v<T, std::string>) return "text";
    else if constexpr (std::is_same_v<T, bool>) return "bool NOT NULL";
    else if constexpr (std::is_same_v<T, std::optional<DbTime>>) return "DATETIME";
    else if constexpr (std::is_same_v<T, DbTime>) return "DATETIME NOT NULL";
    else if constexpr (std::is_same_v<T, int32_t> || std::is_enum_v<T>) return "int NOT NULL";
    else return "int";  // optional numbers; an optional float is rounded to a whole number
}

template <class Row, class Do> void EachTypedColumn(Do&& todo) {
    EachColumn<Row>([&](auto column) {
        const std::string_view name = column.name;
        todo(name, name == "Id" ? "int NOT NULL PRIMARY KEY AUTO_INCREMENT"
                                : ColumnType<std::remove_cvref_t<decltype(std::declval<Row>().*column.pointer)>>());
    });
}

template <class Row> std::string CreateTable() {
    std::string columns;
    EachTypedColumn<Row>([&](std::string_view name, std::string_view type) {
        columns += fmt::format("{}{} {}", columns.empty() ? "" : ", ", name, type);
    });
    return fmt::format("CREATE TABLE {}({}) CHARACTER SET=utf8mb4 COLLATE utf8mb4_unicode_ci;", Row::Table, columns);
}

// "select COLUMNS from TABLE", and `rest` behind it. It names every column, because an administrator may add some while
// the server runs.
template <class Row> std::string From(std::string_view rest = "") {
    std::string columns;
    EachColumn<Row>([&](auto column) { columns += fmt::format("{}{}", columns.empty() ? "" : ",", column.name); });
    return fmt::format("select {} from {} {}", columns, Row::Table, rest);
}

template <class Row> constexpr bool IsUpdated(std::string_view column) {
    if (column == "Id" || column == "DateCreate") return false;
    if constexpr (requires { Row::NoUpdate; })
        for (const std::string_view fixed : Row::NoUpdate)
            if (fixed == column) return false;
    return true;
}

// Throws an error that names the column, in place of the database's own, which may not.
template <class Row> void Check(const Row& row) {
    const auto refuse = [](const char* column, std::string_view why) {
        throw DatabaseError(fmt::format("{}.{} {}", Row::Table, column, why), DatabaseError::Kind::Refused);
    };
    EachColumn<Row>([&](auto column) {
        const auto& value = row.*column.pointer;
        using T = std::remove_cvref_t<decltype(value)>;
        if constexpr (std::is_same_v<T, std::string>) {
            if (value.size() > LongestText)
                refuse(column.name, fmt::format("is too long: {} bytes of {}", value.size(), LongestText));
        } else if constexpr (std::is_floating_point_v<T>) {
            if (!std::isfinite(value)) refuse(column.name, "is no number");
        } else if constexpr (std::is_same_v<T, std::optional<float>>) {
            if (value && !(std::abs(*value) < 2e9f)) refuse(column.name, "is too large");
        }
    });
}

template <class Row> DbParameters Parameters(const Row& row) {
    DbParameters parameters;
    EachColumn<Row>([&](auto column) { parameters.emplace_back(column.name, ToValue(row.*column.pointer)); });
    return parameters;
}

template <class Row> std::vector<Row> ReadRows(const DbResult& result) {
    std::vector<Row> rows(result.rows.size());
    EachColumn<Row>([&](auto column) {
        const auto at = std::find(result.columns.begin(), result.columns.end(), column.name);
        if (at == result.columns.end()) return;
        const auto index = static_cast<std::size_t>(at - result.columns.begin());
        for (std::size_t i = 0; i < rows.size(); ++i) {
            auto& field = rows[i].*column.pointer;
            field = FromValue<std::remove_cvref_t<decltype(field)>>(result.rows[i][index]);
        }
    });
    return rows;
}

template <class Row>
std::vector<Row> Select(DbConnection& connection, const std::string& sql, const DbParameters& parameters = {}) {
    return ReadRows<Row>(connection.Run(sql, parameters));
}
template <class Row>
std::optional<Row> SelectOne(DbConnection& connection, const std::string& sql, const DbParameters& parameters = {}) {
    auto rows = Select<Row>(connection, sql, parameters);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

// Returns the new id; 0 when another row has one of the unique values.
template <class Row> int32_t Insert(DbConnection& connection, const Row& row) {
    static const std::string sql = [] {
        std::string names, values;
        EachColumn<Row>([&](auto column) {
            if (std::string_view(column.name) == "Id") return;
            names += fmt::format("{}{}", names.empty() ? "" : ",", column.name);
            values += fmt::format("{}@{}", values.empty() ? "" : ",", column.name);
        });
        return fmt::format("INSERT INTO {} ({}) VALUES ({})", Row::Table, names, values);
    }();
    Check(row);
    const DbParameters parameters = Parameters(row);
    if constexpr (requires { Row::Unique; })  // an old table may lack the index
        for (const char* column : Row::Unique)
            if (!connection
                     .Run(fmt::format("select Id from {0} where {1} = @{1} limit 1", Row::Table, column), parameters)
                     .rows.empty()) {
                return 0;
            }
    try {
        return connection.Run(sql, parameters).newId;
    } catch (const DatabaseError& error) {
        if (error.kind != DatabaseError::Kind::Duplicate) throw;
        return 0;  // the transaction goes on without this statement
    }
}

template <class Row> bool Update(DbConnection& connection, const Row& row) {
    static const std::string sql = [] {
        std::string sets;
        EachColumn<Row>([&](auto column) {
            if (IsUpdated<Row>(column.name))
                sets += fmt::format("{}{} = @{}", sets.empty() ? "" : ",", column.name, column.name);
        });
        return fmt::format("update {} set {} where Id = @Id", Row::Table, sets);
    }();
    Check(row);
    return connection.Run(sql, Parameters(row)).changed != 0;
}

template <class Row> bool Delete(DbConnection& connection, int32_t id) {
    static const std::string sql = fmt::format("delete from {} where Id = @Id", Row::Table);
    return connection.Run(sql, {{"Id", int64_t{id}}}).changed != 0;
}
}
