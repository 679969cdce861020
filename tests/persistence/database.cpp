/*
 * Puts the data context through failing statements, lost connections, full tables and a second
 * server, and checks that each write is stored once and in order. Writes queue up by account and
 * run later, so a test collects their Later results and uses Wait, Ready or Finish to see how far
 * they got. Extra DbConnection objects cause the trouble from outside and look at the tables
 * directly. Log messages are counted through a subscription, and Log::Deliver has to run before
 * the count is read.
 */
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "persistence/Schema.h"
#include "support/TestDatabase.h"
#include <gmock/gmock.h>

namespace {
using namespace testing;
using Context = MySqlDataContext;

struct Database : Test {
    // Not part of the fixture's construction, because some tests put another server into database
    // first and one expects Initialize itself to fail. The notes table is made over a connection
    // of its own, past the queue.
    void Open() {
        Context::Initialize(database->settings);
        DbConnection(database->settings)
            .Run("create table notes (Id int primary key auto_increment, Text text not null)");
    }
    static auto Note(std::string text, int32_t account = 1) {
        // The text is captured by value, since the write runs after this function has returned.
        return Context::Instance().Write(account, [text](DbConnection& connection) {
            return connection.Run("insert into notes (Text) values (@text)", {{"text", text}}).newId;
        });
    }
    // Joins all notes in the order of their ids, so one comparison shows loss, doubling and order.
    // With no rows group_concat gives null, which the tests expect to read as an empty text.
    static std::string Notes(DbConnection& connection) {
        return Db::FromValue<std::string>(
            connection.Run("select group_concat(Text order by Id separator ' ') from notes").rows[0][0]);
    }
    std::unique_ptr<TestDatabase> database = std::make_unique<TestDatabase>();
    World world{World::Role::Server, 1};
    World::Use use{world};
};

// Waits like game code does and keeps either the answer or the error's text. The string is held by
// reference and has to outlive the routine.
Routine Ask(Later<int32_t> answer, std::string& heard) {
    try {
        heard = fmt::format("{}", co_await answer);
    } catch (const std::exception& error) { heard = error.what(); }
}

TEST_F(Database, WritesKeepTheirOrderAndOneThatFailsFailsAlone) {
    Open();
    Context& context = Context::Instance();
    std::string heard;
    const auto first = Note("a");
    world.GetRoutines().Start(
        Ask(context.Write({},
                [](DbConnection& connection) {
                    // This insert succeeds, and the one after it fails on the null text. Since a
                    // write is stored whole or not at all, 'half' must not show up among the
                    // notes.
                    connection.Run("insert into notes (Text) values ('half')");
                    return connection.Run("insert into notes (Text) values (@text)", {{"text", DbValue()}}).newId;
                }),
            heard),
        nullptr);
    Note("b");
    Note("'); drop table notes; --");
    // A read of the same account sees all of it, however many wait.
    EXPECT_EQ(context.Wait(context.Read(1, Notes)), "a b '); drop table notes; --");
    EXPECT_TRUE(first.Ready());
    EXPECT_THAT(heard, HasSubstr("cannot be null"));
}

TEST_F(Database, ReadsWaitOnlyForTheirAccountsWrites) {
    Open();
    Context& context = Context::Instance();
    std::atomic<bool> go = false;
    // Keeps account 7 busy until go is set. The flag is captured by reference, so the test has to
    // set it before it ends.
    const auto slow = context.Write(7, [&](DbConnection&) {
        while (!go) std::this_thread::yield();
        return true;
    });
    Note("late", 7);
    // The answer is empty although "late" was queued earlier, because that note still stands
    // behind the slow write of account 7.
    EXPECT_EQ(context.Wait(context.Read(8, Notes)), "");
    const auto same = context.Read(7, Notes);
    // A read with Nothing waits for no account's writes, so it overtakes the one for account 7
    // that was asked for before it.
    EXPECT_EQ(context.Wait(context.Read(Context::Nothing, Notes)), "");
    EXPECT_FALSE(same.Ready());
    go = true;
    EXPECT_EQ(context.Wait(same), "late");
    EXPECT_TRUE(slow.Ready());
}

TEST_F(Database, AServerThatGoesAwayAndComesBackLosesNothing) {
    // A server of its own, as stopping a shared one would break other tests.
    TestDatabaseServer own(BINARY_DIR "/database-that-goes");
    database = std::make_unique<TestDatabase>(own.settings);
    Open();
    Context& context = Context::Instance();
    int said = 0;
    const auto ears = Log::Subscribe([&](const LogMessage& message) { said += message.type != LogType::Log; });
    // Waits until the first note is stored, so that the context has a working connection to lose.
    context.Wait(Note("0"));
    EXPECT_FALSE(context.Busy());
    own.Stop();
    std::string expected = "0";
    for (int i = 1; i <= 200; ++i) {
        Note(std::to_string(i));
        expected += fmt::format(" {}", i);
    }
    const auto read = context.Read(1, Notes);
    // The loss is noticed in the background, so this looks again every 20 ms for up to a second.
    for (int i = 0; i < 50 && !context.Busy(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_TRUE(context.Busy());
    const auto before = std::chrono::steady_clock::now();
    // Delivering results must not wait for the database, or the whole game would stand still while
    // it is gone.
    context.Deliver();  // the world goes on
    EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::milliseconds(100));
    EXPECT_FALSE(read.Ready());
    own.Start();
    // The read was queued behind all 200 notes, so its answer has to hold "0 1 2" and so on up to
    // 200 without a gap.
    EXPECT_EQ(context.Wait(read), expected);
    EXPECT_FALSE(context.Busy());
    Log::Deliver();
    EXPECT_EQ(said, 2);  // gone, and back
    EXPECT_TRUE(context.Finish());
}

// It answers, but takes nothing at all.
TEST_F(Database, AReadOnlyServerLosesNothing) {
    Open();
    Context& context = Context::Instance();
    DbConnection other(database->settings);
    // The context updates db_writer along with its writes. Making that update fail holds all of
    // them up, whichever table they are for.
    other.Run(
        "create trigger fixed before update on db_writer for each row signal sqlstate 'HY000' set mysql_errno = "
        "1290");
    int said = 0;
    const auto ears = Log::Subscribe([&](const LogMessage& message) { said += message.type != LogType::Log; });
    const auto first = Note("first"), second = Note("second", 2);
    // Finish gives up after its second and says so with false. Neither write may be reported as
    // done or failed in the meantime.
    EXPECT_FALSE(context.Finish(std::chrono::seconds(1)) || first.Ready() || second.Ready());
    EXPECT_TRUE(context.Busy());
    other.Run("drop trigger fixed");
    // Ids grow as rows are inserted, so the larger one shows that the order held across two
    // accounts.
    EXPECT_GT(context.Wait(second), context.Wait(first));
    // Trouble that hits everybody makes the context busy, but it does not set single writes aside.
    EXPECT_FALSE(context.KeepsOut());
    Log::Deliver();
    EXPECT_EQ(said, 2);
}

// As on a disk with little room: some writes find it and others don't.
TEST_F(Database, AFullDatabaseStoresWhatItCanAndKeepsTheRest) {
    Open();
    Context& context = Context::Instance();
    DbConnection other(database->settings);
    // Rows of char(250) have a fixed size in a memory table, so 16384 bytes are full after a few
    // dozen of them. The limit is taken over when the table is created and has to be set before
    // that.
    other.Run("set session max_heap_table_size = 16384");
    other.Run("create table few (Id int primary key, Text char(250) not null) engine = memory");
    int said = 0;
    const auto ears = Log::Subscribe([&](const LogMessage& message) { said += message.type != LogType::Log; });
    int accounts = 0;
    // Goes on until a write has been set aside. The limit of 1000 only keeps a failure from
    // looping forever.
    while (!context.KeepsOut() && accounts < 1000) {
        ++accounts;
        // The id is a copy, because accounts has moved on by the time the write runs.
        context.Write(accounts, [id = int64_t{accounts}](DbConnection& connection) {
            // A table in memory takes nothing back, so several writes that failed together come twice.
            return connection.Run("replace into few values (@id, 'x')", {{"id", id}}).changed;
        });
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    ASSERT_TRUE(context.KeepsOut());
    // Another table has room, so this write goes through while the others wait.
    EXPECT_GT(context.Wait(Note("small", 1001)), 0);
    // The context is not busy, since the server takes other work, but Finish still has to say no
    // as long as writes are set aside.
    EXPECT_FALSE(context.Busy() || context.Finish(std::chrono::seconds(0)));
    // On disk the size limit is gone, and the waiting writes can be stored. The count below then
    // has to match the number of accounts, with none missing.
    other.Run("alter table few engine = innodb");
    EXPECT_TRUE(context.Finish());
    EXPECT_FALSE(context.KeepsOut());
    EXPECT_EQ(Db::FromValue<int>(other.Run("select count(*) from few").rows[0][0]), accounts);
    Log::Deliver();
    EXPECT_EQ(said, 5);  // three by name, "and others", and the end
}

// Whatever keeps one account from being stored, everybody else goes on, and its own writes keep their order.
TEST_F(Database, ALastingErrorOfOneAccountHoldsUpNobodyElse) {
    TestDatabaseServer own(BINARY_DIR "/database-in-trouble");
    database = std::make_unique<TestDatabase>(own.settings);
    Open();
    Context& context = Context::Instance();
    DbConnection other(database->settings), culprit(database->settings);
    // Without autocommit the culprit's update stays open and keeps its row locked until the
    // rollback, which has to come over the same connection.
    culprit.Run("set autocommit = 0");
    other.Run("create table people (Id int primary key, Deeds longtext not null)");
    // About 2.1 million characters: more than the 1048576 bytes that the third trouble allows, and
    // well below the 67108864 set afterwards.
    const std::string big(2 << 20, '.');
    // Returns the work of a write with its own copies of who and text, as it may be tried many
    // times later on. It appends, so a deed done twice would show.
    const auto deed = [&](int32_t who, const std::string& text) {
        return [=](DbConnection& connection) {
            return connection
                .Run("update people set Deeds = concat(Deeds, @text) where Id = @who",
                    {{"who", int64_t{who}}, {"text", text}})
                .changed;
        };
    };
    // One kind of trouble: a name for the failure message, the statement that starts it and the
    // one that ends it.
    struct Trouble {
        const char *name, *begin, *end;
    };
    for (const auto& [name, begin, end] : {
             Trouble{"a damaged table",
                 "create trigger bad before update on people for each row if new.Id = 7 then signal sqlstate 'HY000' "
                 "set mysql_errno = 1030; end if",
                 "drop trigger bad"},
             Trouble{"a locked row", "update people set Deeds = Deeds where Id = 7", "rollback"},
             Trouble{"a row that the server does not let in", "set global max_allowed_packet = 1048576",
                 "set global max_allowed_packet = 67108864"},
         }) {
        SCOPED_TRACE(name);
        // Gives both people empty deeds again. It comes before the trouble starts, because a
        // locked row 7 would stop this statement too.
        other.Run("replace into people values (7, ''), (8, '')");
        culprit.Run(begin);
        // The connection has the limits of its beginning.
        DbConnection(database->settings)
            .Run(fmt::format("kill {}", Db::FromValue<int64_t>(other
                                                                   .Run("select is_used_lock(concat('vaelmoor ', "
                                                                        "md5(database())))")
                                                                   .rows[0][0])));
        int said = 0;
        const auto ears = Log::Subscribe([&](const LogMessage& message) { said += message.type != LogType::Log; });
        context.Write(8, deed(8, "a"));
        const auto first = context.Write(7, deed(7, big)), second = context.Write(7, deed(7, "then"));
        // TryWrite does not stand in line behind the two stuck writes for good: it answers with
        // the given 99 when it cannot be stored. Its text must not turn up later either, or the
        // deeds would end in dots and not in "then".
        const auto online = context.TryWrite(7, deed(7, big), uint64_t{99});
        EXPECT_EQ(context.Wait(context.Write(8, deed(8, "b"))), 1u);
        EXPECT_EQ(context.Wait(online), 99u);
        const auto read = context.Read(7, [](DbConnection& connection) {
            return Db::FromValue<std::string>(
                connection.Run("select right(Deeds, 5) from people where Id = 7").rows[0][0]);
        });
        EXPECT_EQ(context.Wait(context.Write(8, deed(8, "c"))), 1u);
        EXPECT_FALSE(first.Ready() || second.Ready() || read.Ready() || context.KeepsOut());
        culprit.Run(end);
        // The last five characters hold the end of the big text and the whole small one, so the
        // two were stored in the order they were given.
        EXPECT_EQ(context.Wait(read), ".then");
        EXPECT_TRUE(first.Ready() && second.Ready());
        // Each letter is there once, although they were written while account 7 was stuck.
        EXPECT_EQ(Db::FromValue<std::string>(other.Run("select Deeds from people where Id = 8").rows[0][0]), "abc");
        Log::Deliver();
        EXPECT_EQ(said, 2);  // who, and the end
    }
}

// Others want to read as well.
TEST_F(Database, AReadThatFailsAgainAndAgainEnds) {
    Open();
    Context& context = Context::Instance();
    // A write is kept until it can be stored, but a read has somebody waiting for its answer, so
    // in the end it hands over the error.
    EXPECT_THROW(context.Wait(context.Read(Context::Nothing,
                     [](DbConnection& connection) {
                         return connection.Run("signal sqlstate 'HY000' set mysql_errno = 1030").changed;
                     })),
        DatabaseError);
}

// The connection dies after the COMMIT and before its answer: the work must not be done twice, and its result counts.
TEST_F(Database, ALostAnswerToACommitIsNoSecondWrite) {
    Open();
    Context& context = Context::Instance();
    DbConnection killer(database->settings);
    int runs = 0;
    const auto written = context.Write({}, [&](DbConnection& connection) {
        connection.Run("insert into notes (Text) values ('once')");
        // Reached only if the work is run again. By then a second 'once' would be in the table and
        // the result would be 2.
        if (++runs > 1) return runs;
        connection.Run("commit");  // as if it had come through; the one that follows finds no connection
        // The function ends its own connection, so the COMMIT that follows it gets no answer. The
        // context then has to find out that the work is already stored and keep the result 1.
        killer.Run(
            fmt::format("kill {}", Db::FromValue<int64_t>(connection.Run("select connection_id()").rows.at(0).at(0))));
        return runs;
    });
    EXPECT_EQ(context.Wait(written), 1);
    EXPECT_EQ(context.Wait(context.Read(Context::Everything, Notes)), "once");
    EXPECT_EQ(runs, 1);
}

// Not by a second start, nor by one that gets in while the first has lost its connection: then the first is out.
TEST_F(Database, TwoServersNeverWriteToOneDatabase) {
    Open();
    Context& first = Context::Instance();
    first.Wait(Note("first"));
    World other(World::Role::Server, 2);
    // Starts a second context in the other world. The Use ends with the call, so Note still writes
    // through the first one afterwards.
    const auto start = [&] {
        const World::Use use(other);
        Context::Initialize(database->settings);
    };
    EXPECT_THAT(start,
        ThrowsMessage<DatabaseError>(HasSubstr("another server runs on the database " + database->settings.Database)));

    DbConnection killer(database->settings);
    // The server that owns a database holds a named lock made from the database's name, and
    // is_used_lock gives the id of the connection holding it. Killing that connection frees the
    // lock without telling its owner.
    const auto cut = [&] {  // fails if nobody has it
        const auto id = killer.Run("select is_used_lock(concat('vaelmoor ', md5(database())))").rows[0][0];
        killer.Run(fmt::format("kill {}", Db::FromValue<int64_t>(id)));
    };
    DbConnection lost(database->settings);  // as if the database had not missed the old connection yet
    cut();
    lost.Run("select get_lock(concat('vaelmoor ', md5(database())), 5)");
    // The lock is held by another connection now, and the context gets it back by ending that one.
    // So the next statement on lost has to fail.
    first.Wait(Note("again"));  // it takes its place back
    EXPECT_THROW(lost.Run("select 1"), DatabaseError);
    cut();
    // Works this time, as the lock is free and the first context has not yet come back for it.
    start();
    Note("too late");
    // The first context learns of its loss in the background, so it gets up to four seconds, 200
    // times 20 ms.
    for (int i = 0; i < 200 && !first.IsTaken(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_TRUE(first.IsTaken());
    // The note written after the takeover is missing, because a context that has lost its place
    // stores nothing more.
    EXPECT_EQ(Notes(killer), "first again");
}

TEST_F(Database, AnUnknownServerStopsTheStartWithoutTellingSecrets) {
    DatabaseSettings wrong = database->settings;
    wrong.Password = "open sesame";
    try {
        Context::Initialize(wrong);
        // Reached only if the start succeeds, which would be the failure.
        FAIL();
    } catch (const DatabaseError& error) {
        EXPECT_THAT(error.what(), AllOf(HasSubstr("no connection to the database"), Not(HasSubstr("sesame"))));
    }
}
}
