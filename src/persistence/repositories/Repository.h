#pragma once
#include "persistence/Database.h"
#include "persistence/Row.h"

// Writes whole records of one row class. Creating a record leaves its Id at 0; only CreateWithReturn tells the new one.
// A write is made also when nobody awaits its answer.
template <class Row> struct DbRepository {
    static Later<bool> CreateAsync(Row row) {  // false: another row has one of its unique values
        return Write(
            std::move(row), [](DbConnection& connection, const Row& row) { return Db::Insert(connection, row) != 0; });
    }
    static Later<bool> Create(Row row) { return CreateAsync(std::move(row)); }
    static Later<int32_t> CreateWithReturn(Row row) {  // the new id; 0 when another row has one of its unique values
        return Write(
            std::move(row), [](DbConnection& connection, const Row& row) { return Db::Insert(connection, row); });
    }
    static Later<bool> Update(Row row) {  // false: there is no such row
        return Write(
            std::move(row), [](DbConnection& connection, const Row& row) { return Db::Update(connection, row); });
    }
    static Later<bool> Delete(int32_t id) {
        return MySqlDataContext::Instance().Write(
            MySqlDataContext::Table<Row>(), [id](DbConnection& connection) { return Db::Delete<Row>(connection, id); });
    }

private:
    template <class Work> static auto Write(Row row, Work work) {
        int32_t account = MySqlDataContext::Table<Row>();
        if constexpr (requires { row.AccountId; }) account = row.AccountId;
        return MySqlDataContext::Instance().Write(
            account, [row = std::move(row), work](DbConnection& connection) { return work(connection, row); });
    }
};
