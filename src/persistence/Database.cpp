#include "persistence/Database.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include <ranges>

namespace {
constexpr int Readers = 4;
constexpr std::size_t Together = 50;      // writes in one transaction, when many wait
constexpr unsigned Silence = 60;          // seconds after which a server that says nothing counts as gone
constexpr std::chrono::seconds Idle{10};  // how often a writer without work checks its connection

// The name of the lock that the writing connection holds, so that a database has one server. The lock ends with the
// connection: after a crash the next start need not wait.
constexpr const char* Lock = "concat('vaelmoor ', md5(database()))";

// If this machine dies, the database frees the lock after a minute in place of the usual eight hours.
constexpr const char* BeMissed = "set session wait_timeout = 60";

bool TakeLock(DbConnection& connection, int patience) {
    const auto taken =
        connection.Run(fmt::format("select get_lock({}, @patience)", Lock), {{"patience", int64_t{patience}}});
    return Db::FromValue<int>(taken.rows[0][0]) == 1;
}

// Two servers would overwrite each other's saves.
void Claim(DbConnection& connection, const std::string& database) {
    if (TakeLock(connection, 0)) return;
    Log::Info("Another server uses the database {}; this one waits a moment for its end.", database);
    if (TakeLock(connection, 5)) return;
    const auto holder = connection.Run(
        fmt::format("select host from information_schema.processlist where id = is_used_lock({})", Lock));
    throw DatabaseError(
        fmt::format("another server runs on the database {} (connected from {}), and two would overwrite each other's "
                    "saves. End that one first, or give this one a database of its own in settings.json",
            database, holder.rows.empty() ? "somewhere" : Db::FromValue<std::string>(holder.rows[0][0])),
        DatabaseError::Kind::Refused);
}

// Logs a warning and no error, because errors are themselves written to the database.
void Tell(const std::exception_ptr& refused) {
    try {
        std::rethrow_exception(refused);
    } catch (const std::exception& error) { Log::Warning("Not written: {}", error.what()); } catch (...) {
        Log::Warning("Not written.");
    }
}
}

MySqlDataContext& MySqlDataContext::Instance() { return World::Current().Of<MySqlDataContext>(); }

void MySqlDataContext::Initialize(const DatabaseSettings& settings) { Instance().Start(settings); }

void MySqlDataContext::Start(const DatabaseSettings& settings) {
    _settings = settings;
    _writer = std::make_unique<DbConnection>(settings, Silence);
    Claim(*_writer, settings.Database);
    DbConnection connection(settings);  // a migration may take its time
    Schema::Prepare(connection);
    connection.Run("UPDATE characters set Online = 0 where Online = 1");
    _writer->Run(BeMissed);
    std::random_device random;
    _firstMark = _mark = (uint64_t{random()} << 31) + random();  // never that of an earlier run
    connection.Run("update db_writer set Mark = @mark where Id = 1", {{"mark", static_cast<int64_t>(_mark)}});
    _threads.emplace_back([this] { WriteAll(); });
    for (int i = 0; i < Readers; ++i) _threads.emplace_back([this] { ReadAll(); });
}

MySqlDataContext::~MySqlDataContext() { Stop(); }

void MySqlDataContext::Stop() {
    if (_threads.empty()) return;
    if (!_gaveUp) Finish();
    {
        const std::scoped_lock lock(_mutex);
        _ending = true;
    }
    _changed.notify_all();
    _toRead.notify_all();
    _toWrite.notify_all();
    for (std::thread& each : _threads) each.join();
    _threads.clear();
    _writer.reset();
}

bool MySqlDataContext::Finish(std::chrono::seconds patience) {
    const auto end = std::chrono::steady_clock::now() + patience;
    while (_waiting != 0 && !_taken && std::chrono::steady_clock::now() < end)
        DeliverNext(std::chrono::milliseconds(100));
    Deliver();
    _gaveUp = _waiting != 0;
    return !_gaveUp;
}

void MySqlDataContext::Add(std::unique_ptr<Task> task, bool write) {
    {
        const std::scoped_lock lock(_mutex);
        if (write) {
            task->number = ++_given;
            for (const int32_t account : task->accounts) _lastWrites[account] = _given;
            _writes.push_back(std::move(task));
            ++_waiting;
        } else {
            task->number = LastWrite(task->accounts.front());
            _reads.push_back(std::move(task));
        }
    }
    // Waking everybody would take the main loop longer than the rest of a save.
    (write ? _toWrite : _toRead).notify_one();
}

uint64_t MySqlDataContext::LastWrite(int32_t account) const {
    if (account == Everything) return _given;
    const auto last = _lastWrites.find(account);
    return last == _lastWrites.end() ? 0 : last->second;
}

bool MySqlDataContext::WaitForWrites(int32_t account) {
    std::unique_lock lock(_mutex);
    const uint64_t last = LastWrite(account);
    if (last <= _written) return false;
    _changed.wait(lock, [&] { return last <= _written || _ending; });
    return true;
}

void MySqlDataContext::Deliver(std::chrono::nanoseconds patience) {
    const auto end = std::chrono::steady_clock::now() + patience;
    do {
        Finished next;
        {
            const std::scoped_lock lock(_mutex);
            if (_finished.empty()) return;
            next = std::move(_finished.front());
            _finished.pop_front();
        }
        next.task->Tell(std::move(next.error));
    } while (std::chrono::steady_clock::now() < end);
}

void MySqlDataContext::DeliverNext(std::chrono::milliseconds patience) {
    {
        std::unique_lock lock(_mutex);
        _finishedOne.wait_for(lock, patience, [&] { return !_finished.empty(); });
    }
    Deliver();
}

void MySqlDataContext::End(std::unique_ptr<Task> task, std::exception_ptr error) {
    task->Release();
    {
        const std::scoped_lock lock(_mutex);
        _finished.push_back({std::move(task), std::move(error)});
    }
    _finishedOne.notify_all();
}

void MySqlDataContext::ReadAll() {
    std::unique_ptr<DbConnection> connection;
    for (;;) {
        std::unique_ptr<Task> task;
        {
            std::unique_lock lock(_mutex);
            const auto ready = [&] {
                return std::ranges::find_if(_reads, [&](const auto& each) { return each->number <= _written; });
            };
            _toRead.wait(lock, [&] { return _ending || ready() != _reads.end(); });
            if (_ending) return;
            const auto first = ready();
            task = std::move(*first);
            _reads.erase(first);
        }
        std::exception_ptr error;
        for (bool again = true; again;) {
            again = false;
            error = nullptr;
            try {
                task->Run(Connected(connection));
            } catch (const DatabaseError& failure) {
                error = std::current_exception();
                again = failure.Passes() && Rest(connection, failure);
            } catch (...) { error = std::current_exception(); }
        }
        End(std::move(task), error);
    }
}

void MySqlDataContext::WriteAll() {
    for (;;) {
        Tasks tasks;
        {
            std::unique_lock lock(_mutex);
            _toWrite.wait_for(lock, Idle, [&] { return _ending || !_writes.empty(); });
            if (_writes.empty() && _ending) return;
            while (!_writes.empty() && tasks.size() < Together) {
                tasks.push_back(std::move(_writes.front()));
                _writes.pop_front();
            }
        }
        if (WriteTogether(tasks)) continue;
        if (_waiting) Log::Warning("The server ends without its database: {} writes are lost.", _waiting.load());
        return;
    }
}

bool MySqlDataContext::WriteTogether(std::span<std::unique_ptr<Task>> tasks) {
    const uint64_t mark = tasks.empty() ? _mark : ++_mark;
    std::exception_ptr error;
    for (bool again = true; again;) {
        again = false;
        error = nullptr;
        try {
            DbConnection& connection = Connected(_writer);
            if (tasks.empty()) connection.Run("do 0");
            else
                connection.Transaction([&] {
                    // When the answer to a COMMIT was lost, only the mark tells whether it took place.
                    if (connection
                            .Run("update db_writer set Mark = @mark where Id = 1 and Mark <> @mark",
                                {{"mark", static_cast<int64_t>(mark)}})
                            .changed == 0) {
                        return;
                    }
                    for (const auto& task : tasks) task->Run(connection);
                });
        } catch (const DatabaseError& failure) {
            if (_taken) return false;
            error = std::current_exception();
            if (failure.kind == DatabaseError::Kind::Unable && !_unable.exchange(true))
                Log::Warning("The database cannot write: {}. What is to be written waits.", failure.what());
            again = failure.Passes();
            if (again && !Rest(_writer, failure)) return false;
        } catch (...) { error = std::current_exception(); }
    }
    if (_unable.exchange(false)) Log::Warning("The database writes again; {} writes waited.", _waiting.load());
    if (error && tasks.size() > 1)  // one by one, so that only the write at fault fails
        return std::ranges::all_of(std::views::iota(std::size_t{0}, tasks.size()),
            [&](std::size_t i) { return WriteTogether(tasks.subspan(i, 1)); });
    if (error) Tell(error);
    for (auto& task : tasks) {
        {
            const std::scoped_lock lock(_mutex);
            _written = task->number;
            for (const int32_t account : task->accounts)
                if (const auto last = _lastWrites.find(account); last != _lastWrites.end() && last->second <= _written)
                    _lastWrites.erase(last);
        }
        End(std::move(task), error);
        --_waiting;
    }
    _changed.notify_all();
    _toRead.notify_all();
    return true;
}

DbConnection& MySqlDataContext::Connected(std::unique_ptr<DbConnection>& connection) {
    if (connection) return *connection;
    try {
        connection = std::make_unique<DbConnection>(_settings, Silence);
        if (&connection == &_writer) TakeBack(*connection);
    } catch (const DatabaseError& error) {
        connection.reset();
        if (!_taken && !_away.exchange(true))
            Log::Warning("The database does not answer: {}. What is to be written waits.", error.what());
        throw DatabaseError(error.what(), DatabaseError::Kind::Lost);  // whatever it was, there is no connection yet
    }
    if (_away.exchange(false)) Log::Warning("The database answers again; {} writes waited.", _waiting.load());
    return *connection;
}

// Checks on a new connection that the database is still ours. If another server has used it since our last write, it
// has saved characters after us, and our older saves must not replace those: then the mark is not ours. While the mark
// is ours, only our own lost connection can hold the lock, because the database has not noticed yet that it is gone.
void MySqlDataContext::TakeBack(DbConnection& connection) {
    connection.Run(BeMissed);
    const bool free = TakeLock(connection, 1);
    const auto row =
        connection.Run(fmt::format("select Mark, is_used_lock({}) from db_writer where Id = 1", Lock)).rows.at(0);
    const auto mark = static_cast<uint64_t>(Db::FromValue<int64_t>(row[0]));
    if (mark < _firstMark || mark > _mark) {
        if (!_taken.exchange(true))
            Log::Error(
                "Another server has used the database {} since this one wrote last, or a backup was restored. This one "
                "ends; what it had not written is lost.",
                _settings.Database);
        throw DatabaseError("the database is another server's", DatabaseError::Kind::Refused);
    }
    if (free) return;
    try {
        connection.Run(fmt::format("kill {}", Db::FromValue<int64_t>(row[1])));
    } catch (const DatabaseError&) {}  // it has gone by itself
    if (!TakeLock(connection, 5))
        throw DatabaseError("the lost connection still holds the database", DatabaseError::Kind::Lost);
}

// Waits a moment after a temporary error, before the same work is tried again. False: the server ends.
bool MySqlDataContext::Rest(std::unique_ptr<DbConnection>& connection, const DatabaseError& failure) {
    if (failure.kind == DatabaseError::Kind::Lost) connection.reset();
    std::unique_lock lock(_mutex);
    return !_changed.wait_for(lock, std::chrono::milliseconds(_away || _unable ? 200 : 5), [&] { return _ending; });
}
