#include "persistence/Database.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include <ranges>

namespace {
constexpr int Readers = 4;
constexpr std::size_t Together = 50;                    // writes in one transaction, when many wait
constexpr unsigned Silence = 60;                        // seconds after which a server that says nothing counts as gone

// No error entry: those are written to the database themselves.
void Tell(const std::exception_ptr& refused) {
    try {
        std::rethrow_exception(refused);
    } catch (const std::exception& error) {
        Log::Warning("Not written: {}", error.what());
    } catch (...) {
        Log::Warning("Not written.");
    }
}
}

MySqlDataContext& MySqlDataContext::Instance() { return World::Current().Of<MySqlDataContext>(); }

void MySqlDataContext::Initialize(const DatabaseSettings& settings) {
    DbConnection connection(settings);
    Schema::Prepare(connection);
    connection.Run("UPDATE characters set Online = 0 where Online = 1");
    Instance().Start(settings);
}

void MySqlDataContext::Start(const DatabaseSettings& settings) {
    settings_ = settings;
    std::random_device random;
    mark_ = (uint64_t{random()} << 31) + random();      // never that of an earlier run
    threads_.emplace_back([this] { WriteAll(); });
    for (int i = 0; i < Readers; ++i) threads_.emplace_back([this] { ReadAll(); });
}

MySqlDataContext::~MySqlDataContext() {
    if (threads_.empty()) return;
    if (!gaveUp_) Finish();
    {
        const std::scoped_lock lock(mutex_);
        ending_ = true;
    }
    changed_.notify_all(), toWrite_.notify_all();
    for (std::thread& each : threads_) each.join();
}

bool MySqlDataContext::Finish(std::chrono::seconds patience) {
    const auto end = std::chrono::steady_clock::now() + patience;
    while (waiting_ != 0 && std::chrono::steady_clock::now() < end) DeliverNext(std::chrono::milliseconds(100));
    Deliver();
    gaveUp_ = waiting_ != 0;
    return !gaveUp_;
}

void MySqlDataContext::Add(std::unique_ptr<Task> task, bool write) {
    {
        const std::scoped_lock lock(mutex_);
        if (write) {
            task->number = ++given_;
            for (const int32_t account : task->accounts) lastWrites_[account] = given_;
            writes_.push_back(std::move(task));
            ++waiting_;
        } else {
            task->number = LastWrite(task->accounts.front());
            reads_.push_back(std::move(task));
        }
    }
    // Waking everybody would take the main loop longer than the rest of a save.
    if (write) toWrite_.notify_one();
    else changed_.notify_all();
}

uint64_t MySqlDataContext::LastWrite(int32_t account) const {
    if (account == Everything) return given_;
    const auto last = lastWrites_.find(account);
    return last == lastWrites_.end() ? 0 : last->second;
}

bool MySqlDataContext::WaitForWrites(int32_t account) {
    std::unique_lock lock(mutex_);
    const uint64_t last = LastWrite(account);
    if (last <= written_) return false;
    changed_.wait(lock, [&] { return last <= written_ || ending_; });
    return true;
}

void MySqlDataContext::Deliver() {
    // What comes in a heap is spread over frames.
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(10);
    do {
        Finished next;
        {
            const std::scoped_lock lock(mutex_);
            if (finished_.empty()) return;
            next = std::move(finished_.front());
            finished_.pop_front();
        }
        next.task->Tell(std::move(next.error));
    } while (std::chrono::steady_clock::now() < end);
}

void MySqlDataContext::DeliverNext(std::chrono::milliseconds patience) {
    {
        std::unique_lock lock(mutex_);
        finishedOne_.wait_for(lock, patience, [&] { return !finished_.empty(); });
    }
    Deliver();
}

void MySqlDataContext::End(std::unique_ptr<Task> task, std::exception_ptr error) {
    {
        const std::scoped_lock lock(mutex_);
        finished_.push_back({std::move(task), std::move(error)});
    }
    finishedOne_.notify_all();
}

void MySqlDataContext::ReadAll() {
    std::unique_ptr<DbConnection> connection;
    for (;;) {
        std::unique_ptr<Task> task;
        {
            std::unique_lock lock(mutex_);
            const auto ready = [&] { return std::ranges::find_if(reads_, [&](const auto& each) { return each->number <= written_; }); };
            changed_.wait(lock, [&] { return ending_ || ready() != reads_.end(); });
            if (ending_) return;
            const auto first = ready();
            task = std::move(*first);
            reads_.erase(first);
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
            } catch (...) {
                error = std::current_exception();
            }
        }
        End(std::move(task), error);
    }
}

void MySqlDataContext::WriteAll() {
    for (;;) {
        Tasks tasks;
        {
            std::unique_lock lock(mutex_);
            toWrite_.wait(lock, [&] { return ending_ || !writes_.empty(); });
            if (writes_.empty()) return;
            while (!writes_.empty() && tasks.size() < Together) {
                tasks.push_back(std::move(writes_.front()));
                writes_.pop_front();
            }
        }
        if (!WriteTogether(tasks)) return Log::Warning("The server ends without its database: {} writes are lost.", waiting_.load());
    }
}

bool MySqlDataContext::WriteTogether(std::span<std::unique_ptr<Task>> tasks) {
    const uint64_t mark = ++mark_;
    std::exception_ptr error;
    for (bool again = true; again;) {
        again = false;
        error = nullptr;
        try {
            DbConnection& connection = Connected(writer_);
            connection.Transaction([&] {
                // When the answer to a COMMIT was lost, only the mark tells whether it took place.
                if (connection.Run("update db_writer set Mark = @mark where Id = 1 and Mark <> @mark", {{"mark", static_cast<int64_t>(mark)}}).changed == 0) return;
                for (const auto& task : tasks) task->Run(connection);
            });
        } catch (const DatabaseError& failure) {
            error = std::current_exception();
            if (failure.kind == DatabaseError::Kind::Unable && !unable_.exchange(true))
                Log::Warning("The database cannot write: {}. What is to be written waits.", failure.what());
            again = failure.Passes();
            if (again && !Rest(writer_, failure)) return false;
        } catch (...) {
            error = std::current_exception();
        }
    }
    if (unable_.exchange(false)) Log::Warning("The database writes again; {} writes waited.", waiting_.load());
    if (error && tasks.size() > 1)                      // only the one at fault fails
        return std::ranges::all_of(std::views::iota(std::size_t{0}, tasks.size()), [&](std::size_t i) { return WriteTogether(tasks.subspan(i, 1)); });
    if (error) Tell(error);
    for (auto& task : tasks) {
        {
            const std::scoped_lock lock(mutex_);
            written_ = task->number;
            for (const int32_t account : task->accounts)
                if (const auto last = lastWrites_.find(account); last != lastWrites_.end() && last->second <= written_) lastWrites_.erase(last);
        }
        End(std::move(task), error);
        --waiting_;
    }
    changed_.notify_all();
    return true;
}

DbConnection& MySqlDataContext::Connected(std::unique_ptr<DbConnection>& connection) {
    if (connection) return *connection;
    try {
        connection = std::make_unique<DbConnection>(settings_, Silence);
    } catch (const DatabaseError& error) {
        if (!away_.exchange(true)) Log::Warning("The database does not answer: {}. What is to be written waits.", error.what());
        throw;
    }
    if (away_.exchange(false)) Log::Warning("The database answers again; {} writes waited.", waiting_.load());
    return *connection;
}

// After an error that passes the same work is tried again, unless the server ends: at once on a new connection, and while there
// is none every now and then.
bool MySqlDataContext::Rest(std::unique_ptr<DbConnection>& connection, const DatabaseError& failure) {
    if (failure.kind == DatabaseError::Kind::Lost) connection.reset();
    std::unique_lock lock(mutex_);
    return !changed_.wait_for(lock, std::chrono::milliseconds(away_ || unable_ ? 200 : 5), [&] { return ending_; });
}
