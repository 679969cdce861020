#pragma once
#include <boost/describe.hpp>
#include <cstdint>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct DatabaseSettings {
    std::string Server;
    uint32_t Port = 0;
    std::string Database, User, Password;
};
BOOST_DESCRIBE_STRUCT(DatabaseSettings, (), (Server, Port, Database, User, Password))

// What a column holds or a parameter brings. Dates are texts, "2026-12-22 20:15:00".
using DbValue = std::variant<std::monostate, int64_t, double, std::string>;
using DbParameters = std::vector<std::pair<std::string_view, DbValue>>;

struct DbResult {
    std::vector<std::string> columns;
    std::vector<std::vector<DbValue>> rows;
    uint64_t changed = 0;  // rows that an update or delete found, also those that held the new value already
    int32_t newId = 0;     // of an insert
};

struct DatabaseError : std::runtime_error {
    // The last three are temporary, and the same work may succeed later: Again is a conflict with other work, Unable
    // what an operator can mend (a full disk, a damaged table, a right taken away), Lost a server that does not answer.
    enum class Kind { Refused, Duplicate, Again, Unable, Lost };
    DatabaseError(const std::string& text, Kind kind) : runtime_error(text), kind(kind) {}
    bool Passes() const { return kind >= Kind::Again; }
    Kind kind;
};

// One connection to the server, used by one thread. Statements are prepared once and kept.
class DbConnection {
public:
    // `silence`: seconds without an answer after which the connection counts as lost; 0: it waits for ever.
    explicit DbConnection(const DatabaseSettings& settings, unsigned silence = 0);
    ~DbConnection();
    // Values are never part of the text: "@Name" in it stands for the parameter of that name. What fails is logged by
    // its text alone, and raised.
    DbResult Run(const std::string& sql, const DbParameters& parameters = {});
    // All of it or nothing. An error or a lost connection leaves the database as it was.
    template <class Work> void Transaction(Work&& work) {
        Plain("START TRANSACTION");
        try {
            work();
            Plain("COMMIT");
        } catch (...) {
            Rollback();
            throw;
        }
    }

private:
    struct Statement;
    struct Closer {
        void operator()(struct st_mysql* connection) const;
    };
    Statement& Prepare(const std::string& sql);
    void Plain(const char* sql);
    void Rollback() noexcept;
    std::unique_ptr<struct st_mysql, Closer> _mysql;
    std::map<std::string, std::unique_ptr<Statement>, std::less<>> _statements;
};
