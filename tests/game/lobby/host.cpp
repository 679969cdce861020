/*
 * Tests what surrounds the game in the server process: reading the settings, answering status
 * requests over HTTP, and writing logs. The trouble is real and comes from the operating system,
 * such as silent sockets, a pipe that nobody reads and a limit on file size. Log lines are handed
 * on by Log::Deliver to handlers that write files, store errors in the database or report them
 * from a client, so the tests call it before they look. Several tests also measure the time, and
 * then the end of the tested object counts as well.
 */
#include "engine/objects/World.h"
#include "foundation/Version.h"
#include "lobby/ServerSettings.h"
#include "lobby/ServerStatus.h"
#include "lobby/logs/ClientLogHandler.h"
#include "lobby/logs/LogHandler.h"
#include "lobby/logs/ServerLogHandler.h"
#include "persistence/repositories/Server.h"
#include "support/Folder.h"
#include "support/FreePort.h"
#include "support/TestDatabase.h"
#include <csignal>
#include <gmock/gmock.h>
#include <httplib.h>
#include <sys/resource.h>
#include <sys/stat.h>

using namespace testing;

TEST(ServerSettings, AreReadAndMissingPartsKeepTheirDefaults) {
    World world(World::Role::Server);
    // The settings belong to the current world, which is why a new one begins without any.
    const World::Use use(world);
    const Folder folder;
    EXPECT_EQ(ServerSettings::Instance(), nullptr);
    ServerSettings::Initialize(folder.Write("settings.json",
        R"({"Database": {"Server": "here", "Port": 3306, "Database": "d", "User": "u"}, "Unknown": 1})"));
    const Setting& settings = ServerSettings::Instance()->Settings;
    EXPECT_EQ(settings.Database.Server, "here");
    EXPECT_EQ(settings.Database.Port, 3306u);
    EXPECT_EQ(settings.Database.Password, "");
    EXPECT_FALSE(settings.Mail);
    EXPECT_EQ(settings.Game.StatusPort, 8080);
    // Error messages send people to this sample, so it has to be readable itself.
    ServerSettings::Initialize(SOURCE_DIR "/settings.sample.json");
    EXPECT_TRUE(ServerSettings::Instance()->Settings.Mail);
}

TEST(ServerSettings, AnErrorNamesTheFileThePlaceAndTheMend) {
    World world(World::Role::Server);
    const World::Use use(world);
    const Folder folder;
    const auto says = [&](const std::string& text, const std::string& place) {
        const auto file = folder.Write("settings.json", text);
        EXPECT_THAT([&] { ServerSettings::Initialize(file); },
            ThrowsMessage<Json::Error>(
                AllOf(HasSubstr("settings.json"), HasSubstr(place), HasSubstr("settings.sample.json"))));
    };
    says("{\n\"Database\": {,}}", "line 2");
    // The place is told as the path of keys down to the value, since a negative port is
    // well-formed JSON and only fails when it is converted.
    says(R"({"Database": {"Port": -1}})", "Database: Port: -1");
    says("[]", "not an object");
    // Not everything has a default: the server of the database must be named.
    says(R"({"Game": {"Port": 7771}})", "\"Server\" is missing");
    EXPECT_THROW(ServerSettings::Initialize(folder.path / "none.json"), Json::Error);
    // None of the failed attempts has left half-read settings behind.
    EXPECT_EQ(ServerSettings::Instance(), nullptr);
}

TEST(ServerStatus, AnswersEveryRequestFromTheFirstMoment) {
    const uint16_t port = FreePort();
    ServerStatus status(port);
    // The port is taken by the first one, so the second cannot listen; it tells so by this flag
    // and does not throw.
    EXPECT_FALSE(ServerStatus(port).IsListening());
    httplib::Client client("127.0.0.1", port);
    client.set_connection_timeout(2);
    const auto answer = client.Get("/status");
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->status, 200);
    // Before the first Show the answer says Status 1 and no players. Show(false, 12) turns that
    // into Status 2 with 12 players.
    EXPECT_EQ(answer->body, fmt::format(R"({{"Status":1,"OnlinePlayers":0,"Version":"{}"}})", GameVersion));
    status.Show(false, 12);
    // Another method, another path and a body get the same answer.
    const auto ready = client.Post("/status/any?thing", "body", "text/plain");
    ASSERT_TRUE(ready);
    EXPECT_THAT(ready->body, StartsWith(R"({"Status":2,"OnlinePlayers":12,)"));
}

// Endless request lines, and links that hold on without a word, keep nobody from the answer, nor
// the server from its end.
TEST(ServerStatus, AnswersBesideThoseWhoHoldItUp) {
    const uint16_t port = FreePort();
    // Taken outside the block, so that the time which the server needs to shut down is measured
    // too.
    const auto begun = std::chrono::steady_clock::now();
    {
        ServerStatus status(port);
        std::vector<int> links;
        for (int i = 0; i < 50; ++i) {
            links.push_back(socket(AF_INET, SOCK_STREAM, 0));
            sockaddr_in at{
                .sin_family = AF_INET,
                .sin_port = htons(port),
                .sin_addr = {htonl(INADDR_LOOPBACK)},
                .sin_zero = {},
            };
            ASSERT_EQ(connect(links.back(), reinterpret_cast<sockaddr*>(&at), sizeof at), 0);
            // Links with an odd number begin a request and do not end it; the others say nothing
            // at all.
            if (i % 2) ASSERT_GT(send(links.back(), "GET /", 5, MSG_NOSIGNAL), 0);
        }
        const std::string endless(1 << 20, 'x');
        // Sends up to 100 pieces of one MiB until the server closes the link and send fails.
        // Reaching round 99 means that it would go on reading. MSG_NOSIGNAL turns the broken link
        // into an error, where SIGPIPE would end the test program.
        for (int i = 0; i < 100 && send(links[1], endless.data(), endless.size(), MSG_NOSIGNAL) > 0; ++i)
            EXPECT_LT(i, 99) << "it reads for ever";
        EXPECT_TRUE(httplib::Client("127.0.0.1", port).Get("/status"));
        // Tried only where the kernel offers IPv6, which this file in /proc shows.
        if (httplib::Client six("::1", port); std::filesystem::exists("/proc/net/if_inet6"))
            EXPECT_TRUE(six.Get("/status"));
        for (const int each : links) {
            char byte;
            // Blocks until the link ends: 0 is an orderly close and -1 a reset, while 1 would be a
            // byte of an answer.
            EXPECT_LE(recv(each, &byte, 1, 0), 0);  // closed by the server
            close(each);
        }
    }
    EXPECT_LT(std::chrono::steady_clock::now() - begun, std::chrono::seconds(5));
}

TEST(ServerStatus, OneAddressHoldsOnlyTwentyConnections) {
    const uint16_t port = FreePort();
    ServerStatus status(port);
    const auto connected = [&](uint32_t from) {
        const int link = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in here{AF_INET, 0, {htonl(from)}, {}},
            there{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
        EXPECT_EQ(bind(link, reinterpret_cast<const sockaddr*>(&here), sizeof here), 0);
        EXPECT_EQ(connect(link, reinterpret_cast<const sockaddr*>(&there), sizeof there), 0);
        return link;
    };
    std::vector<int> links;
    for (int i = 0; i < 30; ++i) links.push_back(connected(127u << 24 | 2));
    links.push_back(connected(127u << 24 | 3));
    std::this_thread::sleep_for(std::chrono::milliseconds(500));  // far less than an open one is kept
    int open = 0;
    for (const int link : links) {
        char byte;
        // Without waiting, an open but silent link reports EAGAIN. A closed one gives 0 or another
        // error and is not counted.
        open += recv(link, &byte, 1, MSG_DONTWAIT) < 0 && errno == EAGAIN;
        close(link);
    }
    // Twenty of the thirty from the first address and the single one from the second: 20 + 1.
    EXPECT_EQ(open, 21);
}

// Not in this file alone, so that the stack trace knows its name.
[[gnu::noinline]] void FailSomewhere() { throw std::runtime_error("it broke"); }

TEST(Logs, HoldNobodyUpWhenTheDiskHangs) {
    const Folder folder;
    const auto pipe = folder.path / "pipe";
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    const auto begun = std::chrono::steady_clock::now();
    const auto took = [&] { return std::chrono::steady_clock::now() - begun; };
    {
        LogFile file(pipe);  // nobody reads it: opening alone would wait for ever
        for (int i = 0; i < 200'000; ++i) file.Add({std::string(100, 'x'), {}, LogType::Log});
        // Adding 200,000 lines must not wait for the pipe.
        EXPECT_LT(took(), std::chrono::seconds(3));
    }
    // This includes the end of the LogFile, which has to give up on a pipe without a reader.
    EXPECT_LT(took(), std::chrono::seconds(10));
}

TEST(Logs, TellHowManyLinesAFullDiskRefused) {
    const Folder folder;
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Writing past the limit raises SIGXFSZ, which ends a process by default. Ignored, it lets the
    // write fail with an error, as on a full disk.
    const auto before = std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit goes down to ten bytes. The hard one stays, because an ordinary process
    // could not raise it again.
    const rlimit full{10, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    {
        LogFile file(folder.path / "log.txt");
        for (int i = 0; i < 3; ++i) file.Add({"refused", {}, LogType::Log});
        // Time for the three lines to be tried and refused; if the limit were lifted sooner, they
        // would be written after all.
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        setrlimit(RLIMIT_FSIZE, &usual);
        file.Add({"taken", {}, LogType::Log});
    }
    std::signal(SIGXFSZ, before);
    EXPECT_THAT(
        folder.Read("log.txt"), AllOf(HasSubstr("taken"), HasSubstr("3 lines were lost"), Not(HasSubstr("refused"))));
}

TEST(Logs, GoToTheFileOfTheirKindAndErrorsToTheDatabase) {
    const Folder folder;
    const TestDatabase database;
    World world(World::Role::Server);
    const World::Use use(world);
    MySqlDataContext::Initialize(database.settings);
    Log::Deliver();  // what earlier tests left
    Object& logs = world.Create("logs", [&](Object& object) {
        object.Add<LogHandler>(folder.path);
        object.Add<ServerLogHandler>();
    });
    Log::Info("a line");
    Log::Error("an error");
    // The exception ends in Guarded, which logs it with the name of the step in front.
    Guarded("a step", [] { FailSomewhere(); });
    Log::Deliver();
    ServerLogHandler::Instance()->LogTrading("a trade");
    logs.Destroy();
    world.Clean();  // an orderly end loses no line
    EXPECT_THAT(folder.Read(fmt::format("error_log_{}.txt", GameVersion)),
        ContainsRegex("^\n [-0-9]{10} [:0-9]{8} Error \n an error\n "));
    // The exception goes to the general log with its stack trace, while the plain error is found
    // only in the error log.
    EXPECT_THAT(folder.Read(fmt::format("log_{}.txt", GameVersion)),
        AllOf(HasSubstr("a step: it broke"), HasSubstr("FailSomewhere"), Not(HasSubstr("an error"))));

    auto& context = MySqlDataContext::Instance();
    const auto rows = context.Wait(context.Read(MySqlDataContext::Everything, [](DbConnection& connection) {
        std::vector<std::string> texts;
        for (const DbGameLog& row : Db::Select<DbGameLog>(connection, "select * from game_logs order by Id"))
            texts.push_back(row.Type + ": " + row.Message);
        return texts;
    }));
    // The rows come in the order in which they were written. The plain line is not among them, so
    // information stays out of the database.
    EXPECT_THAT(rows, ElementsAre("Error: an error", StartsWith("Exception: a step: it broke"), "LogTrading: a trade"));
}

TEST(Logs, AClientReportsEachErrorOnceACharacterIsThere) {
    const Folder folder;
    std::vector<std::string> reports;
    bool inWorld = false;
    World world(World::Role::Client);
    const World::Use use(world);
    world.Create("logs", [&](Object& object) {
        // The returned value says whether the report could be sent. After false the same error may
        // be reported later; after true its repetition is held back, so three failures give one
        // report. Warnings are not reported.
        object.Add<ClientLogHandler>(folder.path, [&](const std::string& message, const std::string&, LogType) {
            if (inWorld) reports.push_back(message);
            return inWorld;
        });
    });
    const auto fail = [] {
        Log::Error("broken");
        Log::Warning("no matter");
        Log::Deliver();
    };
    fail();
    EXPECT_THAT(reports, IsEmpty());
    inWorld = true;
    fail();
    fail();
    EXPECT_THAT(reports, ElementsAre("broken"));
}
