#include "persistence/Database.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include <ranges>

namespace {
constexpr std::size_t Together = 50;      // writes in one transaction, when many wait
constexpr unsigned Silence = 60;          // seconds after which a server that says nothing counts as gone
constexpr std::chrono::seconds Idle{10};  // how often a writer without work checks its connection
constexpr std::chrono::seconds Pause{3};  // between two tries of what is kept

// The name of the lock that the writing connection holds, so that a database has one server. The lock ends with the
// connection: after a crash the next start need not wait.
constexpr const char* Lock = "concat('vaelmoor ', md5(database()))";

// If this machine dies, the database frees the lock after a minute in place of the usual eight hours. And rows or
// tables that an operator has locked hold up the other writes for a moment only, in place of a minute or a day.
constexpr const char* Manners =
    "set session wait_timeout = 60, session innodb_lock_wait_timeout = 1, session lock_wait_timeout = 2";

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
    _writer->Run(Manners);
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

void MySqlDataContext::Add(std::unique_ptr<Task> task) {
    const bool write = task->kind != Kind::Read;
    {
        const std::scoped_lock lock(_mutex);
        if (write) {
            task->number = ++_given;
            if (task->account != Nothing) _lastWrites[task->account] = _given;
            _writes.push_back(std::move(task));
            ++_waiting;
        } else {
            task->number = LastWrite(task->account);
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
                return std::ranges::find_if(_reads, [&](const auto& each) {
                    const auto trouble = each->account > 0 ? _inTrouble.find(each->account) : _inTrouble.end();
                    return each->number <= _written && (trouble == _inTrouble.end() || trouble->second.empty());
                });
            };
            _toRead.wait(lock, [&] { return _ending || ready() != _reads.end(); });
            if (_ending) return;
            const auto first = ready();
            task = std::move(*first);
            _reads.erase(first);
        }
        // It waits for a connection as long as it takes. But a read that fails on one again and again is itself at
        // fault, and this thread is needed for the others.
        std::exception_ptr error;
        int tries = 0;
        for (bool again = true; again;) {
            again = false;
            error = nullptr;
            try {
                DbConnection& connected = Connected(connection);
                ++tries;
                task->Run(connected);
            } catch (const DatabaseError& failure) {
                error = std::current_exception();
                again = failure.Passes() && tries < 3 && Rest(connection, failure);
            } catch (...) { error = std::current_exception(); }
        }
        End(std::move(task), error);
    }
}

void MySqlDataContext::WriteAll() {
    for (;;) {
        Tasks given, tasks;
        {
            std::unique_lock lock(_mutex);
            _toWrite.wait_for(lock, _troubles ? Pause : Idle, [&] { return _ending || !_writes.empty(); });
            if (_writes.empty() && _ending) break;
            while (!_writes.empty() && given.size() < Together) {
                given.push_back(std::move(_writes.front()));
                _writes.pop_front();
            }
        }
        const uint64_t last = given.empty() ? _written : given.back()->number;
        for (auto& task : given)
            if (!WaitsBehindKept(task)) tasks.push_back(std::move(task));
        if (!(tasks.size() == 1 ? WriteEach(tasks) : WriteTogether(tasks))) break;
        {
            const std::scoped_lock lock(_mutex);
            _written = last;
        }
        _changed.notify_all();
        _toRead.notify_all();
        if (!WriteKept()) break;
    }
    if (_waiting)
        Log::Warning("The server ends before the database has taken everything: {} writes are lost.", _waiting.load());
}

bool MySqlDataContext::WriteTogether(std::span<std::unique_ptr<Task>> tasks) {
    const uint64_t mark = tasks.empty() ? _mark : ++_mark;
    std::exception_ptr error;
    bool lasts = false;  // the error does, and concerns this one write
    int tries = 0;
    for (bool again = true; again;) {
        again = false;
        error = nullptr;
        const Task* running = nullptr;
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
                    for (const auto& task : tasks) {
                        running = task.get();
                        task->Run(connection);
                    }
                    running = nullptr;
                });
        } catch (const DatabaseError& failure) {
            if (_taken) return false;
            error = std::current_exception();
            if (running) {  // nothing was committed, and the database itself works: it has taken the mark
                // One that loses the connection twice does not only meet the database's end.
                again = failure.kind == DatabaseError::Kind::Lost && tasks.size() == 1 && ++tries < 2;
                lasts = failure.Passes() && tasks.size() == 1 && !again;
                if (lasts) NoteTrouble(*running, failure);
            } else {
                again = true;
                if (failure.kind != DatabaseError::Kind::Lost && !_unable.exchange(true))
                    Log::Warning("The database cannot write: {}. What is to be written waits.", failure.what());
            }
            if ((again || failure.Passes()) && !Rest(_writer, failure)) return false;
        } catch (...) { error = std::current_exception(); }
    }
    if (_unable.exchange(false)) Log::Warning("The database writes again; {} writes waited.", _waiting.load());
    if (error && tasks.size() > 1) return WriteEach(tasks);        // so that only the write at fault fails or waits
    if (lasts && tasks.front()->kind == Kind::Write) return true;  // its caller keeps it
    if (error && !lasts) Tell(error);
    for (auto& task : tasks) EndWrite(std::move(task), error);
    return true;
}

bool MySqlDataContext::WriteEach(std::span<std::unique_ptr<Task>> tasks) {
    for (auto& task : tasks) {
        if (WaitsBehindKept(task)) continue;
        if (!WriteTogether(std::span(&task, 1))) return false;
        if (!task) continue;
        const std::scoped_lock lock(_mutex);
        _inTrouble[task->account].push_back(std::move(task));
    }
    return true;
}

bool MySqlDataContext::WaitsBehindKept(std::unique_ptr<Task>& task) {
    const auto trouble = _inTrouble.find(task->account);
    if (trouble == _inTrouble.end() || trouble->second.empty() || task->kind != Kind::Write) return false;
    const std::scoped_lock lock(_mutex);
    trouble->second.push_back(std::move(task));
    return true;
}

// The accounts take turns, so that one whose trouble stays does not hold up those whose trouble is over. Each error
// ends the round and sets the time of the next one.
bool MySqlDataContext::WriteKept() {
    const auto keeps = [](const auto& each) { return !each.second.empty(); };
    while (std::chrono::steady_clock::now() >= _nextTry) {
        auto next = std::find_if(_inTrouble.upper_bound(_triedLast), _inTrouble.end(), keeps);
        if (next == _inTrouble.end()) next = std::ranges::find_if(_inTrouble, keeps);
        if (next == _inTrouble.end()) break;
        _triedLast = next->first;
        if (!WriteTogether(std::span(&next->second.front(), 1))) return false;
        _toRead.notify_all();
    }
    return true;
}

void MySqlDataContext::NoteTrouble(const Task& task, const DatabaseError& failure) {
    _nextTry = std::chrono::steady_clock::now() + Pause;
    if (task.kind == Kind::TryWrite && task.account == Nothing) return Log::Warning("Not written: {}", failure.what());
    {
        const std::scoped_lock lock(_mutex);
        if (!_inTrouble.try_emplace(task.account).second) return;  // told already
        _troubles = _inTrouble.size();
    }
    if (_troubles <= Few)
        Log::Warning(
            "Not stored yet: {}. It is tried again until the database takes it; all else goes on.", failure.what());
    else if (_troubles == Few + 1)
        Log::Warning(
            "Not stored yet: {}, and others. Nobody may log in until the database takes them.", failure.what());
}

void MySqlDataContext::EndWrite(std::unique_ptr<Task> task, std::exception_ptr error) {
    const int32_t account = task->account;
    const uint64_t number = task->number;
    const bool stays = error && task->kind == Kind::TryWrite;  // the trouble does, though nothing is kept
    End(std::move(task), error);                               // before the reads that wait for it can end
    {
        const std::scoped_lock lock(_mutex);
        if (const auto last = _lastWrites.find(account); last != _lastWrites.end() && last->second == number)
            _lastWrites.erase(last);
        if (const auto trouble = _inTrouble.find(account); trouble != _inTrouble.end()) {
            auto& kept = trouble->second;
            if (!kept.empty() && !kept.front()) kept.pop_front();  // it was this one
            if (kept.empty() && !stays) _inTrouble.erase(trouble);
            _troubles = _inTrouble.size();
            if (_inTrouble.empty()) Log::Warning("The database has taken everything that it had refused.");
        }
    }
    --_waiting;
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
    connection.Run(Manners);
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
