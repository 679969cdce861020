#pragma once
#include "engine/objects/Routine.h"
#include "persistence/Connection.h"
#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <span>
#include <thread>
#include <unordered_map>

// The server's one way to its database. Nothing here holds up the main loop: work is queued, and its result comes back
// there when the loop calls Deliver(). Work gets a connection, runs on another thread and so must own all that it uses:
//
//   const auto row = co_await MySqlDataContext::Instance().Read(accountId, [=](DbConnection& connection) { ... });
//
// Writes run one after another in the order in which they were given, each in a transaction: all of it or nothing. When
// the server goes away or can't write they wait and run again, so their work must be repeatable; any other error is
// thrown where the result is awaited. Reads run beside them and wait only for the writes given before that concern the
// same account.
//
// A full or damaged table, or a row that somebody has locked, stops only the writes that need it. Such a write is kept
// and tried again every few seconds, later ones of its account wait behind it, and all others go on. So a write that
// rests on another account's is given only when that one's answer is there.
class MySqlDataContext {
public:
    // In place of an account: which writes a read waits for. Everything leaves out those that are kept.
    enum : int32_t { Nothing = 0, Everything = -1 };
    // For writes that concern no account: only those of the same table wait for each other.
    template <class Row> static int32_t Table() {
        return -2 - static_cast<int32_t>(std::hash<std::string_view>()(Row::Table) % 1'000'000'000);
    }

    static constexpr int Readers = 4;  // threads, so a read can overtake an earlier one

    static MySqlDataContext& Instance();  // of the current world
    ~MySqlDataContext();
    // Brings the tables up to date, marks every character offline and starts the workers. An error says what stops the
    // start: another server that runs on the same database, for one.
    static void Initialize(const DatabaseSettings& settings);
    void Stop();  // writes everything that waits, and frees the database for the next server

    template <class Work> using Result = std::invoke_result_t<Work&, DbConnection&>;
    template <class Work> using Answer = Later<Result<Work>>;
    // `account` is whose data it changes. `refused` is the answer when the work fails, in place of an error.
    template <class Work> Answer<Work> Write(int32_t account, Work work, std::optional<Result<Work>> refused = {}) {
        return Queue(account, std::move(work), std::move(refused), Kind::Write);
    }
    // For what its caller can take back, or write again later: where another write would be kept, it fails.
    template <class Work> Answer<Work> TryWrite(int32_t account, Work work, std::optional<Result<Work>> refused = {}) {
        return Queue(account, std::move(work), std::move(refused), Kind::TryWrite);
    }
    template <class Work> Answer<Work> Read(int32_t account, Work work) {
        return Queue(account, std::move(work), std::optional<Result<Work>>(), Kind::Read);
    }

    // Called on the main loop in every frame: gives answers to those who await them. It always gives one, and then goes
    // on until `patience` is over; the rest comes in the next frames.
    void Deliver(std::chrono::nanoseconds patience = std::chrono::milliseconds(10));
    // Many writes wait: more copies of characters would only be older when their turn comes. The world itself goes on.
    bool Busy() const { return _waiting >= 2000 || _away || _unable; }
    // Nobody may log in, because it is uncertain that what he does will be stored.
    bool KeepsOut() const { return Busy() || _troubles > Few; }
    // Another server has taken the database over: this one must end, and nothing that it does is kept.
    bool IsTaken() const { return _taken; }
    // Only for the start, the end, tests and tools: this blocks.
    template <class T> T Wait(Later<T> later) {
        while (!later.Ready()) DeliverNext(std::chrono::seconds(1));
        return later.Take();
    }
    // Blocks until everything is written. Without a database it gives up after `patience` and returns false.
    bool Finish(std::chrono::seconds patience = std::chrono::seconds(60));
    // For use within a read: blocks until all writes given so far for the account are done. False: there were none.
    bool WaitForWrites(int32_t account);

private:
    static constexpr std::size_t Few = 3;  // accounts in trouble; with more of them it is the whole database's
    enum class Kind { Read, Write, TryWrite };
    struct Task {
        virtual ~Task() = default;
        virtual void Run(DbConnection& connection) = 0;
        // Frees what the work has captured, on the database's thread: freeing a whole character would hold up the main
        // loop.
        virtual void Release() = 0;
        virtual void Tell(std::exception_ptr error) = 0;  // on the main loop
        uint64_t number = 0;  // of a write its own; of a read that of the last write it waits for
        int32_t account = 0;
        Kind kind{};
    };
    template <class Work> struct TaskOf : Task {
        TaskOf(Work work, std::optional<Result<Work>> refused) : work(std::move(work)), refused(std::move(refused)) {}
        void Run(DbConnection& connection) override { result = (*work)(connection); }
        void Release() override { work.reset(); }
        void Tell(std::exception_ptr error) override {
            if (error && refused) later.Give(std::move(*refused));
            else if (error) later.Fail(std::move(error));
            else later.Give(std::move(*result));
        }
        std::optional<Work> work;
        std::optional<Result<Work>> result, refused;
        Answer<Work> later;
    };
    struct Finished {
        std::unique_ptr<Task> task;
        std::exception_ptr error;
    };
    using Tasks = std::vector<std::unique_ptr<Task>>;

    template <class Work>
    Answer<Work> Queue(int32_t account, Work work, std::optional<Result<Work>> refused, Kind kind) {
        auto task = std::make_unique<TaskOf<Work>>(std::move(work), std::move(refused));
        const auto later = task->later;
        task->account = account;
        task->kind = kind;
        Add(std::move(task));
        return later;
    }
    void Add(std::unique_ptr<Task> task);
    void Start(const DatabaseSettings& settings);
    void WriteAll();
    void ReadAll();
    // Writes the tasks in one transaction; a task that is still there afterwards is to be kept. Without tasks it only
    // checks the connection. False: the server ends, and the tasks could not be written.
    bool WriteTogether(std::span<std::unique_ptr<Task>> tasks);
    bool WriteEach(std::span<std::unique_ptr<Task>> tasks);
    bool WriteKept();
    bool WaitsBehindKept(std::unique_ptr<Task>& task);
    void EndWrite(std::unique_ptr<Task> task, std::exception_ptr error);
    void NoteTrouble(const Task& task, const DatabaseError& failure);
    DbConnection& Connected(std::unique_ptr<DbConnection>& connection);
    void TakeBack(DbConnection& connection);
    bool Rest(std::unique_ptr<DbConnection>& connection, const DatabaseError& failure);
    void End(std::unique_ptr<Task> task, std::exception_ptr error);
    void DeliverNext(std::chrono::milliseconds patience);
    uint64_t LastWrite(int32_t account) const;

    DatabaseSettings _settings;
    std::unique_ptr<DbConnection> _writer;
    std::vector<std::thread> _threads;
    mutable std::mutex _mutex;
    // In this order they tell that a write was given, a read was given, a write is done, an answer is ready.
    std::condition_variable _toWrite, _toRead, _changed, _finishedOne;
    std::deque<std::unique_ptr<Task>> _writes, _reads;
    std::unordered_map<int32_t, uint64_t> _lastWrites;  // of accounts with writes under way
    std::deque<Finished> _finished;
    uint64_t _given = 0, _written = 0;  // up to there every write is done or kept
    // Accounts whose last write met a lasting error, with the writes that are kept; none if only a TryWrite has failed.
    // The writing thread alone changes it.
    std::map<int32_t, std::deque<std::unique_ptr<Task>>> _inTrouble;
    int32_t _triedLast = 0;
    std::chrono::steady_clock::time_point _nextTry;
    std::atomic<std::size_t> _troubles = 0;  // the size of _inTrouble
    uint64_t _firstMark = 0, _mark = 0;      // the mark in db_writer: at this run's start, and of its last transaction
    std::atomic<std::size_t> _waiting = 0;   // writes
    std::atomic<bool> _away = false, _unable = false;  // the database does not answer; it answers but can't write
    std::atomic<bool> _taken = false;                  // by another server
    bool _ending = false, _gaveUp = false;
};
