#pragma once
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "persistence/Database.h"
#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

// The MariaDB of a folder; it runs while a test that uses it does.
class TestDatabaseServer {
public:
    explicit TestDatabaseServer(std::string folder = BINARY_DIR "/database") : _folder(std::move(folder)) {
        std::filesystem::create_directories(_folder);
        _users = open((_folder + "/users").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
        flock(_users, LOCK_SH);
        Start();
    }
    ~TestDatabaseServer() { close(_users); }
    TestDatabaseServer(const TestDatabaseServer&) = delete;

    void Start() { settings = Json::Read<Answer>(Json::Parse(Ask("lend"))).Database; }
    void Stop() { Ask("stop"); }

    DatabaseSettings settings;  // may make databases

private:
    struct Answer {
        DatabaseSettings Database;
    };
    BOOST_DESCRIBE_CLASS(Answer, (), (Database), (), ())
    std::string Ask(const std::string& what) const {
        std::string answer;
        FILE* output = popen(("'" SOURCE_DIR "/tools/database' " + what + " '" + _folder + "'").c_str(), "re");
        for (char part[256]; fgets(part, sizeof part, output);) answer += part;
        if (pclose(output) != 0) throw std::runtime_error("tools/database " + what + " fails");
        return answer;
    }
    std::string _folder;
    int _users = -1;
};

// A fresh, empty database, dropped with its test:
//
//   TestDatabase database;
//   MySqlDataContext::Initialize(database.settings);      // in the current world
class TestDatabase {
public:
    explicit TestDatabase(DatabaseSettings server = Shared().settings)
        : settings(std::move(server)), _server(settings) {
        [[maybe_unused]] static const bool isClean = DropLeftOver(_server);
        static int count = 0;
        settings.Database = fmt::format("test_{}_{}", getpid(), count++);
        DbConnection(_server).Run(
            "create database " + settings.Database + " character set utf8mb4 collate utf8mb4_unicode_ci");
    }
    ~TestDatabase() {
        Guarded("test database", [&] { DbConnection(_server).Run("drop database " + settings.Database); });
    }
    TestDatabase(const TestDatabase&) = delete;
    static TestDatabaseServer& Shared() {
        static TestDatabaseServer server;
        return server;
    }

    DatabaseSettings settings;

private:
    // Drops the databases of processes that were killed: they are called "test_", the process, "_" and a number.
    static bool DropLeftOver(const DatabaseSettings& server) {
        DbConnection connection(server);
        for (const auto& row : connection.Run("show databases like 'test\\_%'").rows) {
            const auto& name = std::get<std::string>(row.front());
            if (kill(std::atoi(name.c_str() + 5), 0) && errno == ESRCH)
                connection.Run("drop database if exists " + name);
        }
        return true;
    }
    DatabaseSettings _server;
};
